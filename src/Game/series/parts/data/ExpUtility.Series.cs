using Vorn.Defaine.Master;

namespace Vorn.Systems;

partial class ExpUtility
{
    /// <summary>From the level that is reached to the next one on the character's curve; below 0 at the top.</summary>
    public static int GetExpDifference(int groupId, int expValue, ExpTableType type) =>
        Reached(groupId, expValue, type).MaxBy(r => r.TotalExp) is { } reached
            ? GetNextTotalExp(groupId, expValue, ExpTableType.LevelExp) - reached.TotalExp
            : 0;

    public static int GetMaxTotalExp(int groupId, ExpTableType type) => curves[(groupId, type)] is [.., var last] ? last.TotalExp : 0;
}
