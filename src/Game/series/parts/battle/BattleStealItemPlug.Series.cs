/*
 * Tells which contents can be stolen from a monster, where skill decides how many of its steal
 * numbers are open.
 */
using Vorn.Data.Master;

namespace Vorn.Battle;

partial class BattleStealItemPlug
{
    public int StealContentId(Monster monster, int stealNumber) => monster.StealContentIdAt(stealNumber);

    /// <summary>What somebody so skilled may find on it.</summary>
    public static List<int> GetStealContentIds(Monster monster, int jobProficiencyValue)
    {
        // The count rises at 1, 31, 71 and 99: a skill of 70 opens numbers 1 and 2, and 71 adds
        // number 3.
        int count = jobProficiencyValue switch
        {
            <= 0 => 0,
            <= 30 => 1,
            <= 70 => 2,
            < 99 => 3,
            _ => 4,
        };
        // Steal numbers start at 1, and a count of 0 gives an empty list.
        return [.. Enumerable.Range(1, count).Select(monster.StealContentIdAt)];
    }
}
