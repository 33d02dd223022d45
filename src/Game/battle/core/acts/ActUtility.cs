/*
 * Both forms answer with the targets already at hand: the act's own, or the very array that was
 * passed in.
 */
using Vorn.Data.Master;
namespace Vorn.Battle;

/// <summary>Whom an act means when nobody has chosen.</summary>
public static partial class ActUtility
{
    public static BattleUnitData[] GetDefaultTarget(BattleActData act, bool isDefaultTarget, bool isRandom) => act.TargetUnitDatas;
    public static BattleUnitData[] GetDefaultTarget(Ability ability, BattleUnitData attack, BattleUnitData[] targets, bool isDefaultTarget, bool isRandom) => targets;
}
