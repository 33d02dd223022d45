/*
 * Turns the act into a normal fight against a target drawn from the attacker's own side, the
 * reverse of the draw in ActSelect. The act comes back unchanged when its type must not be
 * overridden or nobody can be drawn.
 */
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle;

partial class ActSelectConfusion
{
    public override BattleActData GetDefaultAttack(BattleActData actData) =>
        !BattleUtility.IsDontOverrideActionType(actData) && DrawTarget(isMember: actData.GetAttackData() is BattlePlayerData) is { } target
            ? BattleProvider.CreateFightActData(actData.GetAttackData(), target, ActType.Normal)
            : actData;
}
