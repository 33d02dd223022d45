/*
 * Lets a party member strike back at a monster on top of what he is told to do. SetMyUnit has to
 * name the member first; then each blow reported to ActSelectReceivedDamage may become one plain
 * blow, which goes to the battle as an interrupt.
 */
using Vorn.Battle.Calc;
using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Strikes back beside whatever the member's strategy does.</summary>
public abstract class CounterActAction
{
    protected BattleUnitData? myUnit;

    public void SetMyUnit(BattleUnitData unit) => myUnit = unit;

    public abstract void ActSelectReceivedDamage(BattleUnitData[] target, BattleUnitData? users, Ability? ability, Item? item);
}

/// <summary>Answers every other blow of a monster.</summary>
public sealed class ActSelectPlayerInCounter : CounterActAction
{
    /// <summary>
    /// Each blow is rolled for on its own, so two answers in a row, or none in four blows, are
    /// possible.
    /// </summary>
    const int inHundred = 50;

    public override void ActSelectReceivedDamage(BattleUnitData[] target, BattleUnitData? users, Ability? ability, Item? item)
    {
        // Without a unit or its parameters there is nobody to answer, and blows from the party's
        // own members are left unanswered.
        if (
            myUnit?.BattleUnitDataInfo.Parameter is not { } me
            || users is null or BattlePlayerData
            || AbilityUtility.GetForAiType(ability) != (int)ForAiType.Physical
        )
            return;
        // A member whose HP this blow has brought to 0 does not strike back.
        if (!ability.Traits.IsMonsterBlow || !CommonUtility.GetBoolRand(inHundred, 100) || me.CurrentHP < 1)
            return;
        var counter = BattleProvider.CreateFightActData(myUnit, users, BattleActData.ActType.Interrupt);
        // Marked before it is handed over, so that whoever receives the decision already sees a
        // counter.
        counter.isCounter = true;
        BattlePlugManager.Instance.BattleStatusControl.BattleStatusControlInfo.ActDecision(counter);
    }
}
