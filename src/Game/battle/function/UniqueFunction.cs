/*
 * Reckons the harm or healing of an ability or item, then asks the second function of its group
 * how the conditions fare. Calc leaves its outcome in calcResult, conditionHitType and, for
 * absorption, attackCalcResult. UpdateParameter has to run after it, because it reads the first
 * two to change HP, MP and conditions. Both ask IsWasted, which judges by calcResult and so needs
 * that to be set first.
 */
using Vorn.Battle.Calc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>What the key of an ability or item says: in this title all that harms or heals. Conditions that it brings go by the group's second function, too.</summary>
public sealed class UniqueFunction : FunctionBase
{
    const int beastSpecies = 2;

    /// <summary>Whether its conditions are given or cured.</summary>
    HitType conditionHitType = HitType.Non;

    static bool Misses(HitType type) => type is HitType.Non or HitType.Miss;

    static BattleActExection Execution => BattlePlugManager.Instance.BattleActExection;

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        // Kept because HealsZombies looks at the item again when UpdateParameter asks IsWasted.
        this.item = item;
        var controller = BattleControllerManagement.currentProvider;
        // Noted before the reckoning, which may itself bring the target's HP down to 0; the
        // comparison further down tells the two states apart.
        int hp = target.CurrentHP;
        calcResult = ClacExecuteQelt.Reckon(attack, target, ability, item, controller.GetCalcInfo());
        // The type stays Recovery, so IsWasted is still true in UpdateParameter and nothing is
        // changed there.
        if (IsWasted)
            calcResult.SetStatus(0, HitType.Recovery);
        // One of the two results must be more than a miss, and one of the two values must differ
        // from zero.
        bool hits =
            !(Misses(calcResult.GetHitType()) && Misses(calcResult.GetSubHitType()))
            && (calcResult.GetValue(false), calcResult.GetSubValue(false)) != (0, 0);
        // A blow that a golem takes counts as a hit even if both values are 0.
        if (!hits && IsBattle && Execution.inStagingBattleActData?.isGolemHit == true)
            hits = calcResult.GetHitType() == HitType.Hit;

        var beside = GetGroupHitType(ability, item);
        // The group's own answer goes first, then a cure found by the reckoning. Non means that
        // the group has no say, so conditions are given; a Miss with no hit beside it leads to the
        // last branch, which replaces the whole result.
        if (!Misses(beside))
            conditionHitType = beside == HitType.RecoveryCondition ? HitType.RecoveryCondition : HitType.Hit;
        else if (calcResult.GetHitType() == HitType.RecoveryCondition)
            conditionHitType = HitType.RecoveryCondition;
        else if (hits || beside == HitType.Non)
            conditionHitType = HitType.Hit;
        else
        {
            calcResult = controller.GetFixedStatus(BattleProviderManager.GetSerialBattleUtility().GetSubHitType(target, ability, item));
            if (hp > 0 && target.CurrentHP == 0)
                calcResult.SetMissType(CalcResult.MissType.NonView); // whoever falls by being called back was not missed
        }

        // Comes after the rest so that it overrules whatever was reckoned for a target that is no
        // beast.
        if (ability.Traits.Coaxes && !target.ConfirmedRaceList().Contains(beastSpecies))
            calcResult = controller.GetFixedStatus(HitType.Miss);
        if (calcResult.GetSubHitType() is not (HitType.MpAbs or HitType.HpAbs))
            return;
        // What was drained from the target is shown to the attacker as a recovery: 40 MP absorbed
        // becomes an MPRecovery of 40.
        attackCalcResult = new CalcResult();
        attackCalcResult.SetStatus(
            calcResult.GetSubValue(false),
            calcResult.GetSubHitType() == HitType.MpAbs ? HitType.MPRecovery : HitType.Recovery
        );
    }

    /// <summary>What the second function of the group would do, as far as it gives or cures conditions.</summary>
    HitType GetGroupHitType(Ability? ability, OwnedItemData? item)
    {
        int? id = IsBattle
            ? ability?.BattleFunctionGroupId ?? item?.BattleFunctionGroupId
            : ability?.MenuFunctionGroupId ?? item?.MenuFunctionGroupId;
        // Non is kept apart from Miss on purpose: Calc gives conditions on Non but may turn a Miss
        // into a failure of the whole act.
        if (
            MasterManager.GetData<FunctionGroup>(id ?? 0)?.Second is not { } use
            || (FunctionType)use.FunctionId
                is not (
                    FunctionType.AddCondition
                    or FunctionType.AddConditionMulti
                    or FunctionType.RecoveryCondition
                    or FunctionType.RecoveryConditionMulti
                    or FunctionType.RandoAddCondition
                )
        )
            return HitType.Non;
        var second = ParameterActFunctionManagment.GetFunctionBaseCalc(
            (FunctionType)use.FunctionId,
            use.Value1,
            use.Value2,
            use.Value3,
            targetType
        );
        // The second function is merely calculated here; its UpdateParameter is not called, since
        // the conditions are taken from calcResult.
        second.MainCalc(attack, target, ability, item);
        var result = second.GetCalcResult().GetHitType();
        return result == HitType.Hit && second.IsRecoveryConditionFunction() ? HitType.RecoveryCondition : result;
    }

    /// <summary>Here HP and MP are lost and won. Nothing of it is seen yet.</summary>
    public override void UpdateParameter()
    {
        var type = calcResult.GetHitType();
        if (IsWasted)
            return;
        // Settles the sign of the value further down. A condition that is really removed sets it
        // too, so a cure adds its value instead of taking it.
        bool restores = type is HitType.Recovery or HitType.MPRecovery;
        if (conditionHitType == HitType.Hit)
        {
            // An entry in the base resistances keeps a condition off, whatever its degree.
            foreach (var condition in calcResult.GetConditions())
                if (
                    !target.BaseResistanceCondtionList.ContainsKey(condition.Id)
                    && !BattleProviderManager.GetSerialBattleUtility().IsInvalidGolemCondition(condition.Id)
                )
                    target.CurrentConditionList.Add(condition);
        }
        else if (conditionHitType == HitType.RecoveryCondition)
            foreach (var condition in calcResult.GetConditions())
                restores |= target.CurrentConditionList.Remove(condition);

        int value = calcResult.GetValue(calcResult.IsValueOverFlow()),
            beside = calcResult.GetSubValue(false);
        if (type is HitType.MPHit or HitType.MPRecovery)
            target.CurrentMP += restores ? value : -value;
        else
            target.CurrentHP += restores ? value : -value;
        switch (calcResult.GetSubHitType())
        {
            case HitType.MPRecovery:
                target.CurrentMP += beside;
                break;
            case HitType.MpAbs:
                attack.CurrentMP += beside;
                break;
            // A zombie drains without gaining HP, and the return also passes over the turning into
            // a zombie below.
            case HitType.HpAbs when IsBattle && Has(attack, ConditionType.Zombie):
                return;
            case HitType.HpAbs:
                attack.CurrentHP += beside;
                break;
        }
        // Has to follow the change of HP, because the breath turns those whom it leaves without
        // any. An entry of whatever degree in the resistances prevents it.
        if (
            type == HitType.ZombieBreath
            && target.CurrentHP <= 0
            && ConditionUtility.First(ConditionType.Zombie) is { } zombie
            && !target.ConfirmedResistanceCondtionList().ContainsKey(zombie.Id)
        )
            target.CurrentConditionList.Add(zombie);
    }

    static bool Has(CharacterParameterBase unit, ConditionType type) => unit.CurrentConditionList.Exists(c => c.ConditionType == (int)type);

    /// <summary>Healing does nothing for whoever got up on the wrong side.</summary>
    bool IsWasted => calcResult.GetHitType() == HitType.Recovery && IsBattle && Has(target, ConditionType.Zombie) && !HealsZombies();

    /// <summary>
    /// The item works in any case, the ability just while the attacker's own act is marked
    /// isFormulation.
    /// </summary>
    bool HealsZombies() =>
        item?.ContentId == Rows.Content.name_tag
        || ability?.Id == Rows.Ability.good_morning
            && BattleUtility.GetUnitData(attack) is { } unit
            && Execution.GetActData(unit)?.isFormulation == true;
}
