/*
 * Leaves the normal turn to the player and answers a physical blow with ability 261 as an
 * interrupt. Having answered, it has the SpSwordSky condition removed, which is what keeps it to
 * one answer.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle;

/// <summary>Answers the next blow with the sword, once.</summary>
public sealed class ActSelectSpSwordSky : ActSelect
{
    const int answer = 261,
        passes = 125;

    public override void ActSelectNormal() => ActUtility.AskPlayer(BattleUnitData, DecisionDelegate);

    public void DecisionDelegate(List<BattleActData> acts) => SetActData(acts.FirstOrDefault());

    public override void ActSelectReceivedDamage(BattleUnitData[] target, BattleUnitData? users, Ability? ability, Item? item)
    {
        // Without an attacker, for ability 125 or for a blow that is not physical, it returns
        // early and the condition stays for a later blow.
        if (
            users is null
            || AbilityUtility.GetForAiType(ability) != (int)ForAiType.Physical
            || ability?.Id == passes
            || MasterManager.GetData<Ability>(answer) is not { } counter
        )
            return;
        SetActData(CreateActData(counter, [users], ActType.Interrupt));
        BattlePlugManager.Instance.BattleConditionController.InterruptRemoveCondition(BattleUnitData, ConditionType.SpSwordSky);
    }
}
