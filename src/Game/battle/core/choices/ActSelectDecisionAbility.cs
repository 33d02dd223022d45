/*
 * On a normal turn, looks up the ability whose id was set beforehand and submits an act that the
 * unit aims at itself alone. An id without a row in the master data leaves the turn without an
 * act.
 */
using Vorn.Data.Master;

namespace Vorn.Battle;

/// <summary>Does one and the same thing to itself, again and again.</summary>
public sealed class ActSelectDecisionAbility : ActSelect, IAIAccessor
{
    int selectedAbilityId;

    public bool IsReadyFinalAttack { get; private set; }

    public void SetAbilityId(int abilityId) => selectedAbilityId = abilityId;

    public override void ActSelectNormal()
    {
        if (MasterManager.GetData<Ability>(selectedAbilityId) is { } ability)
            SetActData(CreateActData(ability, [BattleUnitData], BattleActData.ActType.Normal));
    }

    /// <summary>
    /// Once raised the flag stays up, even if a later call finds the unit no longer falling;
    /// ResetReadyFlag takes it down.
    /// </summary>
    public override void ActSelectFinalAttack(BattleUnitData[] target, BattleUnitData? users, Ability? ability, Item? item) =>
        IsReadyFinalAttack |= IsFalling;

    public void ResetReadyFlag() => IsReadyFinalAttack = false;

    public void SetActData(int abilityId, BattleUnitData[]? target, BattleActData.ActType actType, bool isCounter) =>
        SetActData(ActUtility.CreateEnemyAiBattleActData(abilityId, BattleUnitData, target, actType, false));
}
