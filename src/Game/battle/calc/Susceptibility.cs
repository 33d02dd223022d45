/*
 * Decides whether a condition may be laid on a target, by checks that go from the strictest to the
 * exceptions. Who has fallen takes nothing more, a condition already there must be repeatable, and
 * only then does resistance count.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Calc;

/// <summary>Whom a condition can befall.</summary>
static class Susceptibility
{
    public static bool Takes(BattlePlugManager fight, CharacterParameterBase target, Ability? ability, Condition condition)
    {
        if (ConditionUtility.IsHavingCondition(target, ConditionType.UnableFight))
            return false;
        if (target.CurrentConditionList.Contains(condition) && !ConditionUtility.IsRepeatable(condition))
            return false;
        var member = target as PlayerCharacterParameter;
        // Members have a resistance list of their own outside battle; for enemies the confirmed
        // list serves everywhere.
        var resistances =
            !fight.isBattle && member != null ? member.MenuResistanceCondtionList() : target.ConfirmedResistanceCondtionList();
        // Only the value Resist protects; a condition that is missing or has another value gets
        // through.
        if (resistances.GetValueOrDefault(condition.Id) != (int)ResistanceConditionType.Resist)
            return true;
        // What a member suffers already despite of his armour befalls him again, too.
        return member != null
                && ConditionUtility.IsHavingCondition(target, (ConditionType)condition.ConditionType)
                && member.parent.EquipmentData.Values.Any(i =>
                    ResistanceUtility.GetResistance(i, ResistanceUtility.ResistanceType.Condition).ContainsKey(condition.Id)
                )
            || condition.Id == (int)ConditionType.UnableFight && BattleProviderManager.GetSerialBattleUtility().IsFusionAbility(ability);
    }
}
