/*
 * Brings conditions to a target, and for some of them death or, for an undead, healing instead.
 * ConditionBringingFunction holds the tests for resistance and the way a condition is added.
 * AddConditionFunction.Calc looks the condition up and decides between hit, miss and recovery;
 * UpdateParameter has to follow it, for it uses the condition and calcResult left there, and tests
 * resistance once more. AddConditionFunctionQelt changes the second step so that death and
 * petrified enemies lose their HP.
 */
using Engine;
using Vorn.Battle.Calc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>What all effects share that bring conditions.</summary>
public abstract class ConditionBringingFunction : FunctionBase
{
    protected const int sure = 1;
    const int ignoresResistance = 4;

    /// <summary>Menus don't ask what a battle has changed.</summary>
    protected static OrderedMap<int, int> ResistanceConditionList(CharacterParameterBase target) =>
        !IsBattle && target is PlayerCharacterParameter member
            ? member.MenuResistanceCondtionList()
            : target.ConfirmedResistanceCondtionList();

    /// <summary>The target wards the condition off. What a member suffers already in spite of his armour befalls him again, too.</summary>
    protected bool Resists(Condition? condition, int id) =>
        ResistanceConditionList(target).GetValueOrDefault(id) == (int)ResistanceConditionType.Resist
        && !(
            condition != null
            && Carries(condition.ConditionType)
            && (target as PlayerCharacterParameter)?.parent is { } owner
            && owner.EquipmentData.Values.Any(i =>
                ResistanceUtility.GetResistance(i, ResistanceUtility.ResistanceType.Condition).ContainsKey(condition.Id)
            )
        );

    protected bool Carries(int conditionType) => target.CurrentConditionList.Exists(c => c.ConditionType == conditionType);

    /// <summary>
    /// For good means that the condition is there and can't be laid over itself, so giving it again
    /// needs a decision of its own.
    /// </summary>
    protected bool CarriesForGood(CharacterParameterBase unit, Condition? condition) =>
        condition != null && unit.CurrentConditionList.Contains(condition) && !condition.IsOverlaped();

    /// <summary>True if it has decided that the effect misses.</summary>
    protected bool CheckResistanceCondition(Condition? condition, int id)
    {
        // An ability whose content flags include ignoresResistance gets past this test even if the
        // target resists.
        if (GroupMasterUtility.GetContentFlagList(ability?.ContentFlagGroupId ?? 0).Contains(ignoresResistance) || !Resists(condition, id))
            return false;
        calcResult = BattleControllerManagement.currentProvider.GetFixedStatus(HitType.Miss);
        if (condition?.ConditionType != (int)ConditionType.Zombie)
            return true;
        // Who was to be killed on the way there is missed instead, and sees it once.
        calcResult.SetMissType(CalcResult.MissType.NonView);
        // Touches just a result of the same unit that is hidden and is not a miss yet; others stay
        // as they are.
        if (
            BattleUtility.GetUnitData(target) is { } unit
            && BattlePlugManager.Instance.BattleActExection.CalcResult?.GetValueOrDefault(unit) is { } shown
            && shown.GetHitType() != HitType.Miss
            && shown.GetMissType() == CalcResult.MissType.NonView
        )
        {
            shown.SetStatus(0, HitType.Miss);
            shown.SetMissType(CalcResult.MissType.Normal);
        }
        return true;
    }

    /// <summary>In battle the conditions settle among themselves later.</summary>
    protected void Append(Condition? condition)
    {
        if (condition is null)
            return;
        target.CurrentConditionList.Add(condition);
        if (!IsBattle)
            ConditionUtility.Conflict(target, condition.Id);
    }

    protected static bool StopsAtGuard(Condition? condition) =>
        condition != null && BattleProviderManager.GetSerialBattleUtility().IsInvalidGolemCondition(condition.Id);
}

/// <summary>Gives the target a condition.</summary>
public class AddConditionFunction : ConditionBringingFunction
{
    const int negates = 4,
        manyImages = 2;

    static readonly MasterIndex<EraseConditionGroup, int> eraseGroups = new(r => r.GroupId);

    /// <summary>One spell changes its user into the target.</summary>
    protected bool isChangeFusionToTarget;
    /// <summary>
    /// Set by Calc and read again by UpdateParameter. Without a row for Value1 it is null, and Is
    /// then answers no.
    /// </summary>
    protected Condition? condition;

    protected bool Is(ConditionType type) => condition?.ConditionType == (int)type;

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        // Remembered before the swap, because the test for a condition already carried is about
        // the one who was chosen, not the one who changes.
        var chosen = target;
        isChangeFusionToTarget = ability.Traits.IsFusion;
        condition = MasterManager.GetData<Condition>(Value1);
        // With user A and chosen B, attack becomes B and target A while the controller is asked;
        // afterwards attack is set to A too, so the rest works on A alone.
        if (isChangeFusionToTarget)
            (attack, target) = (target, attack);
        var controller = Ask(ability, item);
        if (isChangeFusionToTarget)
            attack = target;
        // Has to run before the cases below, of which the first depends on the flag.
        CheckOverrideUnableFightToUndead();
        // The order counts: an undead is healed by its full HP before anything else is asked, and
        // resistance comes last, just before the chance. With Value2 at sure no chance is
        // reckoned. If CheckResistanceCondition answers true, it has already set the miss.
        if (overrideFunctionToUndead)
            calcResult = controller.GetFixedResultValueRecoveryStatus(target.ConfirmedMaxHp());
        else if (CarriesForGood(chosen, condition) && Again() is { } again)
            calcResult = controller.GetFixedStatus(again);
        else if (Is(ConditionType.Blink) && HasManyImages())
            calcResult = controller.GetFixedStatus(HitType.Miss);
        else if (!CheckResistanceCondition(condition, Value1))
            calcResult = Value2 == sure ? controller.GetFixedStatus(HitType.Hit) : controller.GetAddConditionStatus(Value1);
    }

    /// <summary>What comes of a condition that the target has already; null if it counts as new.</summary>
    HitType? Again()
    {
        // A row whose two conditions differ makes the act miss; if they are the same, null lets
        // the condition through as new.
        if (Array.Find(eraseGroups[condition!.EraseConditionGroupId], r => r.TypeId == negates) is { } row)
            return row.ConditionId != row.EraseCondition ? HitType.Miss : null;
        if (Is(ConditionType.MagicSword))
        {
            if (BattleUtility.GetUnitData(target) is not { } unit)
                return null;
            // The sword that is already drawn takes over the latest ability. The hit is reported,
            // but UpdateParameter adds no second entry.
            if (
                unit.BattleUnitDataInfo.BattleConditionFunction.Find(f => f is MagicSwordConditionFunction)
                is MagicSwordConditionFunction sword
            )
                sword.MsAbility = unit.BattleUnitDataInfo.LastAbility;
            return HitType.Hit;
        }
        // The answer is not needed, as a miss comes out either way; the call matters because it
        // may correct the result already shown for this unit.
        if (Is(ConditionType.Zombie))
            CheckResistanceCondition(condition, Value1);
        return HitType.Miss;
    }

    bool HasManyImages()
    {
        var images = BattleUtility
            .GetUnitData(target)
            ?.BattleUnitDataInfo.BattleConditionFunction.FindAll(f => f.ConditionType == ConditionType.Blink)
            ?? [];
        // TrueForAll is true for an empty list, hence the count. Blinks with 3 and 4 left make a
        // new one miss; with 2 and 4 it goes through.
        return images.Count > 0 && images.TrueForAll(f => f.RemainingNumber > manyImages);
    }

    public override void UpdateParameter()
    {
        if (
            BattlePlugManager.Instance.BattleActExection.inStagingBattleActData?.skipAddConditionUnitData.Contains(target) == true
            && Is(ConditionType.Double)
        )
            return;
        if (StopsAtGuard(condition))
            return;
        if (overrideFunctionToUndead)
        {
            // An undead gets the reckoned value as HP, and the condition is not added.
            BattleUtility.ChangeTemporaryParameter(target, ParameterType.HP, calcResult.GetValue(true));
            return;
        }
        // Tested again here, since ignoresResistance in Calc only affects the hit; a fatal fusion
        // gets past it.
        if (Resists(condition, Value1) && !IsFatalFusion)
            return;
        // Looked up anew rather than taken from the field, because AddConditionFunctionQelt may
        // have put another id into Value1 after Calc.
        var given = MasterManager.GetData<Condition>(Value1);
        if (given?.ConditionType == (int)ConditionType.MagicSword && Carries(given.ConditionType))
            return;
        // The target has to know who commands it, so the attacker's unit is handed over before the
        // condition is added.
        if (given?.ConditionType == (int)ConditionType.EnemyManipulate)
            BattleUtility.GetUnitData(target)?.SetManipulatedUnitData(BattleUtility.GetUnitData(attack));
        Append(given);
    }

    protected bool IsFatalFusion =>
        Value1 == (int)ConditionType.UnableFight && BattleProviderManager.GetSerialBattleUtility().IsFusionAbility(ability);
}

/// <summary>In this title death and stone leave no HP.</summary>
public sealed class AddConditionFunctionQelt : AddConditionFunction
{
    public override void UpdateParameter()
    {
        // Death between two enemies is left to the base, which adds the condition; in other pairs
        // HP goes to 0 here and the method ends without adding it.
        if (Is(ConditionType.UnableFight) && (attack, target) is not (EnemyCharacterParameter, EnemyCharacterParameter))
        {
            // One ability ignores resistance, those with KillsAllButSafe ask IsAnzen instead, and
            // the rest go by the resistance to UnableFight.
            bool resists = ability switch
            {
                { Id: Rows.Ability.every_fifth } => false,
                { Traits.KillsAllButSafe: true } => target.IsAnzen(),
                _ => ResistanceConditionList(target).GetValueOrDefault((int)ConditionType.UnableFight)
                    == (int)ResistanceConditionType.Resist,
            };
            // An undead for whom Calc chose recovery keeps its HP, even in a fatal fusion.
            if (!overrideFunctionToUndead && (!resists || IsFatalFusion))
                target.CurrentHP = 0;
            return;
        }
        if (Is(ConditionType.Mineralization) && target is EnemyCharacterParameter)
        {
            // Has to be asked before Value1 is replaced, as the resistance belongs to the
            // condition that was sent.
            if (target.ConfirmedResistanceCondtionList().GetValueOrDefault(Value1) == (int)ResistanceConditionType.Resist)
                return;
            // The base then adds the monster's own kind of stone, because it looks the condition
            // up by this new id.
            Value1 = Rows.Condition.monument_of_a_monster;
            target.CurrentHP = 0;
        }
        base.UpdateParameter();
    }
}
