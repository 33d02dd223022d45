/*
 * Rechecks a decided act against the present state of the battle, and withdraws it when it can no
 * longer happen. IsPlayAct is the entry for a whole act and hands over to IsUseItem or
 * IsAbilityAct by its use type; the latter also asks IsSelectableCommand whether conditions forbid
 * it. These checks change nothing, while RemoveActReady alters the battle's progress and the stack
 * of acts.
 */
using Vorn.Battle.Function;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

// Whether what was decided can still be done.
partial class BattleUtility
{
    static BattleActExection Execution => BattlePlugManager.Instance.BattleActExection;

    /// <summary>The unit has decided and waits for its act.</summary>
    public static bool IsActReady(BattleUnitData unit) =>
        (BattlePlugManager.Instance.BattleProgress as BattleProgressATB)?.IsChantTimeActDataByUnit(unit) == true
        || Execution.IsStackActNormal(unit);

    /// <summary>What the unit has decided does not happen, and it waits anew.</summary>
    public static void RemoveActReady(BattleUnitData unit)
    {
        // Without this return, a unit that has decided nothing would lose the gauge it has filled
        // so far.
        if (!IsActReady(unit))
            return;
        // Null when the battle runs on another kind of progress; then only the stacked act is
        // removed.
        var progress = BattlePlugManager.Instance.BattleProgress as BattleProgressATB;
        progress?.RemoveChantData(unit);
        Execution.RemoveAct(unit);
        progress?.ChangeATBGaugeByUnitData(unit, 0);
    }

    /// <summary>
    /// An act without an attacker passes, and a use type other than item or ability fails.
    /// </summary>
    public static bool IsPlayAct(BattleActData act, bool isMp) =>
        act.GetAttackData() is not { } attacker
        || act.CurrentUseType switch
        {
            BattleActData.UseType.Item => IsUseItem(attacker, act.Item, act.isCopiedAct),
            BattleActData.UseType.Ability => IsAbilityAct(act, isMp),
            _ => false,
        };

    public static bool IsAbilityAct(BattleActData act, bool isMp)
    {
        if (act.Ability is not { } ability)
            return true;
        if (act.GetAttackData() is not { } attacker || !IsSelectableCommand(attacker.BattleUnitDataInfo.Parameter!, ability, act.Command))
            return false;
        // A copied act skips the item and cost checks below, but conditions have already been able
        // to forbid it above.
        if (act.isCopiedAct)
            return true;
        // Throwing needs a throwable item with a copy nobody wears: with Count 2 and EquipCount 2
        // nothing is left, so the act fails.
        if (
            (AbilityType)ability.TypeId is AbilityType.Throwing or AbilityType.Throw
            && (act.Item is not { } item || item.Count - item.EquipCount < 1 || !item.IsThrowing)
        )
            return false;
        return !isMp || BattleProviderManager.GetSerialBattleUtility().IsUsableAbility(attacker, ability);
    }

    public static bool IsUseItem(BattleUnitData unit, OwnedItemData? item, bool isCopiedAct)
    {
        if (item is null)
            return false;
        if (isCopiedAct)
            return true;
        // An equipped item counts only while the unit's own equipment holds the same ContentId, so
        // a unit without character data fails here.
        return item.IsEquipped
            ? unit.GetOwnedCharacterData()?.EquipmentData.Values.Any(i => i.ContentId == item.ContentId) == true
            : item.Count - item.EquipCount > 0;
    }

    /// <summary>Whether no condition of the unit forbids the ability or the command.</summary>
    public static bool IsSelectableCommand(CharacterParameterBase parameter, Ability? ability, Command? command) =>
        ConditionUtility.IsSelectable(parameter, ability, command);

    /// <summary>What monsters do beside plain blows stays as it was decided.</summary>
    public static bool IsDontOverrideActionType(BattleActData act) =>
        IsDontOverrideActionType(GetUnitType(act.GetAttackData()), (AbilityType)(act.Ability?.TypeId ?? 0));

    /// <summary>
    /// GetUnitType yields Enemy for whatever is not a member, null included, so an act without an
    /// attacker is judged as a monster's.
    /// </summary>
    public static bool IsDontOverrideActionType(UnitType unitType, AbilityType abilityType) =>
        unitType == UnitType.Enemy && abilityType != AbilityType.Fight;

    /// <summary>The line that tells of acts.</summary>
    public static void SetCommandMessageAtKey(string key) => UI.BattleUIManager.SetCommadnMessage(BattleMessage.Of(key));
}
