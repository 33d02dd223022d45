/*
 * Sorts ability ranges into groups by side and by one or all targets. The groups overlap: OneSide,
 * for instance, counts as single and as all for both sides.
 */
using Vorn.Defaine.Master;
using static Vorn.Defaine.Master.AbilityRangeType;

namespace Vorn.Systems;

/// <summary>What a range lets the player choose.</summary>
public static class BattleTargetSelectUtility
{
    public static bool IsSelf(AbilityRangeType range) => range is Self;

    public static bool IsEnemyOnly(AbilityRangeType range) =>
        range is SingleEnemy or AllEnemy or RandomEnemy or EnemySide or AllEnemyBySide;

    /// <summary>
    /// Ranges that can go to either side, such as OneSide, are neither member-only nor enemy-only.
    /// </summary>
    public static bool IsMemberOnly(AbilityRangeType range) => range is SingleMember or AllMember or Self or AllOtherSelf;

    public static bool IsMemberAll(AbilityRangeType range) => range is AllMember or OneSide or OneSideAll;

    public static bool IsPlayerSingle(AbilityRangeType range) => range is SingleMember or Self or OneSide or OneSideSingle or AllOtherSelf;

    /// <summary>
    /// RandomEnemy counts as all although it is no single choice, and EnemySide is both here and in
    /// IsEnemySingle.
    /// </summary>
    public static bool IsEnemyAll(AbilityRangeType range) =>
        range is AllEnemy or OneSide or OneSideAll or RandomEnemy or EnemySide or AllEnemyBySide;

    public static bool IsEnemySingle(AbilityRangeType range) => range is SingleEnemy or OneSide or OneSideSingle or EnemySide;
}
