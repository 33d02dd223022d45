/*
 * Leaves the choice to the player, as its base does, and adds a chance to strike back when the
 * WildFang condition has noted a defended blow. A counter replaces the base's handling of the
 * damage; without one the base goes on as usual.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle;

/// <summary>The player decides; a blow that was warded off may be answered with teeth.</summary>
public sealed class ActSelectWildFang : ActSelectPlayer
{
    const int CounterPer = 50,
        bite = 226,
        tear = 227;

    public override void ActSelectReceivedDamage(BattleUnitData[] target, BattleUnitData? users, Ability? ability, Item? item)
    {
        if (
            BattleUnitData.BattleUnitDataInfo.BattleConditionFunction.Find(f => f.ConditionType == ConditionType.WildFang)
            is WildFangConditionFunction { isDefendInvoke: true } fang
        )
        {
            // Reset before the roll, so a defended blow gives one chance even when the roll fails.
            fang.ResetDefendInvoked();
            // Two even rolls: 25 percent each for abilities 226 and 227, 50 for none.
            if (
                users != null
                && CommonUtility.GetBoolRand(CounterPer, 100)
                && MasterManager.GetData<Ability>(CommonUtility.GetBoolRand(50, 100) ? bite : tear) is { } counter
            )
            {
                SetActData(CreateActData(counter, [users], ActType.Interrupt));
                return;
            }
        }
        base.ActSelectReceivedDamage(target, users, ability, item);
    }
}
