/*
 * Takes conditions off a target: one entry of one condition, one entry of each in a group, or all
 * entries of a group. Calc settles the outcome and UpdateParameter edits the list afterwards. The
 * single cure has a second path, steered by overrideFunctionToUndead, that costs HP instead; both
 * steps read that flag, so they belong on one instance and in that order.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Takes away one entry of a condition. In one title that harms the undead.</summary>
public sealed class RecoveryConditionFunction : FunctionBase
{
    public override bool IsRecoveryConditionFunction() => true;

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        var controller = Ask(ability, item);
        // Has to precede the branch below, which reads the flag it sets.
        CheckOverrideReviveToUndead(Value1);
        if (overrideFunctionToUndead)
            calcResult =
                target.CurrentHP > 0
                && target.ConfirmedResistanceCondtionList().GetValueOrDefault(Value1) != (int)ResistanceConditionType.Resist
                    ? controller.GetFixedBaseValueMagicStatus(target.ConfirmedMaxHp())
                    : controller.GetFixedStatus(HitType.Miss);
        else
            calcResult = target.CurrentConditionList.Exists(c => c.Id == Value1)
                ? controller.GetFixedStatus(HitType.Hit)
                : controller.GetRecoveryCondition(Value1);
    }

    /// <summary>
    /// Needs the title's rule, a running battle, an undead target and a condition of type
    /// UnableFight, all together. Being a plain assignment, it also clears the flag when one of
    /// them fails.
    /// </summary>
    void CheckOverrideReviveToUndead(int conditionId) =>
        overrideFunctionToUndead =
            BattleProviderManager.GetSerialBattleUtility().IsDeathReversedForUndead
            && IsBattle
            && target.IsUndead()
            && MasterManager.GetData<Condition>(conditionId)?.ConditionType == (int)ConditionType.UnableFight;

    public override void UpdateParameter()
    {
        // The amount is added to HP, hence the minus: a value of 80 goes in as -80.
        if (overrideFunctionToUndead)
            BattleUtility.ChangeTemporaryParameter(target, ParameterType.HP, -calcResult.GetValue(false));
        else
            target.RemoveFirstCondition(Value1);
    }
}

/// <summary>Takes away one entry of each condition of a group.</summary>
public sealed class RecoveryConditionMultiFunction : FunctionBase
{
    /// <summary>
    /// Kept from Calc for UpdateParameter; while empty, nothing is removed.
    /// </summary>
    IReadOnlyList<int> conditionIds = [];

    public override bool IsRecoveryConditionFunction() => true;

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        conditionIds = GroupMasterUtility.GetConditions(Value1);
        // One matching entry makes the whole group a hit; ids the target lacks are passed over
        // later.
        bool helps =
            target.CurrentConditionList.Exists(c => conditionIds.Contains(c.Id))
            || BattleProviderManager.GetSerialBattleUtility().IsSpecialMonsterTreatment();
        calcResult = Ask(ability, item).GetFixedStatus(helps ? HitType.Hit : HitType.Miss);
    }

    public override void UpdateParameter()
    {
        foreach (int id in conditionIds)
            target.RemoveFirstCondition(id);
    }
}

/// <summary>Takes away every entry of each condition of a group.</summary>
public sealed class DispelFunction : FunctionBase
{
    protected override void Calc(Ability? ability, OwnedItemData? item) => calcResult = Ask(ability, item).GetAddConditionStatus(0);

    public override void UpdateParameter()
    {
        // Looked up here because Calc keeps no ids.
        var ids = GroupMasterUtility.GetConditions(Value1);
        target.CurrentConditionList.RemoveAll(c => ids.Contains(c.Id));
        // Of all parameters only these are set, not added to.
        BattleUtility.ChangeTemporaryParameter(target, ParameterType.DefenseCount, 0);
        BattleUtility.ChangeTemporaryParameter(target, ParameterType.MagicDefenseCount, 0);
    }
}

static class ConditionLists
{
    /// <summary>
    /// Removes the earliest entry only. From ids 5, 7, 5, removing 5 leaves 7, 5; an absent id
    /// gives index -1 and changes nothing.
    /// </summary>
    public static void RemoveFirstCondition(this CharacterParameterBase unit, int id)
    {
        if (unit.CurrentConditionList.FindIndex(c => c.Id == id) is >= 0 and var at)
            unit.CurrentConditionList.RemoveAt(at);
    }
}
