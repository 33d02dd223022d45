/*
 * Tells which parameters carry a count, and overwrites a member's growth gains from a single
 * GrowthCurve row. The gains are assigned, not added, so they do not pile up when the method is
 * called again.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;

namespace Vorn.Systems;

partial class ParameterUtility
{
    /// <summary>Whether the status screen writes a count beside it.</summary>
    public static bool IsCount(ParameterType kind) =>
        kind
            is ParameterType.Attack
                or ParameterType.Defense
                or ParameterType.AbilityDefense
                or ParameterType.AccuracyRate
                or ParameterType.EvasionRate;

    /// <summary>Sets the gains to those of this row.</summary>
    public static void SetGrowthParameter(OwnedCharacterData member, GrowthCurve row)
    {
        var p = member.Parameter;
        (p.AddtionalPower, p.AddtionalVitality, p.AddtionalAgility) = (row.Strength, row.Vitality, row.Agility);
        p.AddtionalIntelligence = row.Intelligence;
        p.AddtionalSpirit = row.Spirit;
        p.AddtionalMagic = row.Magic;
        p.AddtionalLuck = row.Luck;
        // Maximum MP counts are kept separately for the levels 1 to 8, and the row is asked for
        // each.
        for (int level = 1; level <= 8; level++)
            p.AddtionalMaxMpCountList[level] = row.MagicalTimesAt(level);
        // Has to follow the loop, since the limits handed to LowerTo are the new maxima just
        // written.
        p.CurrentMpCountList.LowerTo(level => p.AddtionalMaxMpCountList[level]);
    }
}
