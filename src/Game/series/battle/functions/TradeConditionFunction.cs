/*
 * Swaps a fixed set of conditions between attacker and target. UpdateParameter first notes what
 * both sides have, then takes it from both, and only then gives each side the other's list. What
 * equipment or birth holds in place is still passed on, so the other side can gain it while the
 * owner keeps it.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>User and target change their conditions with each other. Another title of the series.</summary>
public sealed class TradeConditionFunction : FunctionBase
{
    /// <summary>
    /// Conditions outside this list are neither taken nor given.
    /// </summary>
    static readonly ConditionType[] traded =
    [
        ConditionType.Silence,
        ConditionType.Sleep,
        ConditionType.Blind,
        ConditionType.Poison,
        ConditionType.Mineralization,
        ConditionType.Confusion,
        ConditionType.Kappa,
        ConditionType.Doom,
        ConditionType.Zombie,
        ConditionType.Slip,
        ConditionType.Rivodido,
        ConditionType.Bersak,
        ConditionType.Blink,
        ConditionType.Regeneration,
        ConditionType.Heist,
        ConditionType.Slow,
        ConditionType.Stop,
        ConditionType.Shell,
        ConditionType.Proteus,
        ConditionType.Reflex,
        ConditionType.Reraise,
        ConditionType.Vanish,
    ];

    protected override void Calc(Ability? ability, OwnedItemData? item) => calcResult = Ask(ability, item).GetFixedStatus(HitType.Hit);

    public override void UpdateParameter()
    {
        // Both lists are made before anything changes; otherwise the second would already hold
        // conditions from the first.
        List<Condition> ofUser = Traded(attack),
            ofTarget = Traded(target);
        // Both losses come before both gains. If each side has Poison, each loses it and gets it
        // back; with the gains first, Take would skip it as present and Lose would then strip
        // both.
        Lose(attack, ofUser);
        Lose(target, ofTarget);
        Take(target, ofUser);
        Take(attack, ofTarget);
    }

    static List<Condition> Traded(CharacterParameterBase unit)
    {
        var has = unit.ConfirmedConditionList();
        // OfType drops the types for which no condition was found.
        return [.. traded.Select(ConditionUtility.First).OfType<Condition>().Where(has.Contains)];
    }

    /// <summary>What comes from equipment or birth stays.</summary>
    static void Lose(CharacterParameterBase unit, List<Condition> conditions)
    {
        // Stays 0 for units that are no enemies and for enemies without unit data or monster.
        int born = unit is EnemyCharacterParameter ? BattleUtility.GetUnitData(unit)?.GetMonster()?.InitialCondition ?? 0 : 0;
        foreach (var condition in conditions)
            if (condition.Id != born && (unit as PlayerCharacterParameter)?.EquipConditionList.Contains(condition) != true)
                unit.CurrentConditionList.Remove(condition);
    }

    static void Take(CharacterParameterBase unit, List<Condition> conditions)
    {
        // A resisted condition is not added, though its giver has already lost it.
        var resistances = unit.ConfirmedResistanceCondtionList();
        unit.CurrentConditionList.AddRange(conditions.Where(c => !resistances.ContainsKey(c.Id) && !unit.CurrentConditionList.Contains(c)));
    }
}
