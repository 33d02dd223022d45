using Engine;
using Vorn.Battle.Calc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle.Function;

// From an act whose turn has come to the HP that it takes, in the order in which that happens: all functions of the act, mostly one
// BattleFunction23; all its targets; and for each a UniqueFunction, which reckons (Calc) and then takes the HP (UpdateParameter).

partial class FunctionGroupInfo
{
    /// <summary>Settles the targets, reckons everything and lets it happen. What is shown afterwards has happened already.</summary>
    public void HitCalc(bool isSkipParameterUpdate, bool isKeepTarget)
    {
        if (!isKeepTarget && baseFunctions.Count > 0)
            baseFunctions[0].FixedTarget();
        foreach (var function in baseFunctions)
            function.PrevCalc();
        foreach (var function in baseFunctions)
        {
            function.HitCalc();
            if (!isSkipParameterUpdate)
                function.UpdateParameter();
        }
    }
}

/// <summary>What most functions do: every target is reckoned by itself, and a number shows what came of it.</summary>
public abstract partial class BattleBasicFunction : BattleBaseFunction, IViewEntityFunction, IViewHitCountFunction
{
    public override void FixedTarget() => TargetFunction.CommonExtractTarget(battleActData);

    public override void HitCalc() => SetupValueToDisplay(ICalcResultDic);

    protected void SetupValueToDisplay(OrderedMap<BattleUnitData, ICalcResult> results)
    {
        Actor?.ClearNormalAttackAddConditions();
        foreach (var target in Targets)
        {
            target.ClearNormalAttackAddConditions();
            var effect = MakeEffect(target);
            if (!results.TryGetValue(target, out var known))
            {
                var result = new CalcResult();
                results[target] = result;
                Reckon(effect, target, result);
            }
            else if (!IsMiss(target))
                Add(Run(effect, target), known);
            else
                continue;
            Battle.BattleActExection.CalcResult = ICalcResultDic;
        }
    }

    /// <summary>What happens to one target: a <see cref="UniqueFunction"/> (below) for all that harms or heals.</summary>
    IBattleFunction MakeEffect(BattleUnitData target)
    {
        // A sword that drinks the spell gives its owner MP.
        if (battleActData.isMagicSealSword)
            SetValue(1, 3, 0, Defaine.Master.FunctionType.Recovery);
        var effect = NewEffect();
        SetFunction(target, effect);
        Controller.SetCalcInfo(GetCalcInfo(target));
        if (battleActData.GetAttackParameter() is { } attacker)
            effect.FixedParameter(attacker);
        effect.SetAbilityItem(battleActData.Ability, battleActData.Item);
        return effect;
    }

    protected IBattleFunction NewEffect() =>
        ParameterActFunctionManagment.GetFunctionBaseCalc(typeId, Value1, Value2, Value3, battleActData.CurrentTargetType);

    /// <summary>Only the result: HP are lost in <see cref="UpdateParameter"/>.</summary>
    protected ICalcResult Run(IBattleFunction effect, BattleUnitData target)
    {
        // Its Calc, and what the undead make of it.
        effect.MainCalc(
            battleActData.GetAttackParameter(),
            target.BattleUnitDataInfo.Parameter!,
            battleActData.Ability,
            battleActData.Item
        );
        if (battleActData.fixedDamage > 0)
            effect.SetCalcResultStatus(battleActData.fixedDamage, HitType.Hit, 1, null, false);
        return effect.GetCalcResult();
    }

    void Reckon(IBattleFunction effect, BattleUnitData target, CalcResult result)
    {
        if (IsFixedMiss(effect, target))
            result.SetStatus(0, HitType.Miss);
        else
            result.Clone(Run(effect, target));
        if (Actor is { } actor && effect.GetAttackCalcResult() is { } own)
            ICalcAttackDic.TryAdd(actor, own);
    }

    /// <summary>An earlier function of the act has hit the target, too.</summary>
    static void Add(ICalcResult more, ICalcResult known)
    {
        if (more.GetHitType() != known.GetHitType())
            return;
        bool isValueOverFlow = known.IsValueOverFlow() || more.IsValueOverFlow();
        int value = known.GetValue(known.IsValueOverFlow()) + more.GetValue(more.IsValueOverFlow());
        known.SetStatus(value, known.GetHitType(), known.GetHitCount() + more.GetHitCount(), null, isValueOverFlow);
    }

    /// <summary>What formulas are told beside user and target.</summary>
    protected virtual CalcInfo GetCalcInfo(BattleUnitData target) =>
        new()
        {
            targetSum = Targets.Length,
            userCorpsId = BattleUtility.GetCorpsId(Actor),
            targetCorpsId = BattleUtility.GetCorpsId(target),
        };

    /// <summary>The target can't be hit at all. Cures reach it all the same.</summary>
    protected virtual bool IsFixedMiss(IBattleFunction effect, BattleUnitData target) =>
        IsInvalidBoss(target) || !effect.IsRecoveryConditionFunction() && IsMissTarget(target);

    protected bool IsInvalidBoss(BattleUnitData? target) =>
        target is null
        || target.BattleUnitDataInfo.Parameter is EnemyCharacterParameter
            && battleActData.Ability?.InvalidBoss is not (null or 0)
            && target.GetMonster()?.Boss is not (null or 0);

    protected static bool IsMissTarget(BattleUnitData target) =>
        target.BattleUnitDataInfo.Parameter?.ConfirmedConditionList().Exists(c => c.AttackTarget == (int)AttackTargetType.AlwaysMiss)
        == true;

    public override void UpdateParameter()
    {
        var reflecting = battleActData.ReflectUnitDatas ?? [];
        foreach (var (unit, effects) in functionBases)
        {
            if (IsMiss(unit))
                continue;
            foreach (var effect in effects)
            {
                if (reflecting.Length > 0 && ICalcResultDic[unit] is var shown)
                    effect.SetCalcResultStatus(
                        shown.GetValue(false),
                        shown.GetHitType(),
                        shown.GetHitCount(),
                        shown.GetConditions(),
                        shown.IsValueOverFlow()
                    );
                effect.UpdateParameter();
                if (reflecting.Length > 0)
                    break; // what comes back works once
            }
            UpdateParameterSub(Actor, unit);
        }
        CountUpBattleConditionFunctions(reflecting);
    }

    protected virtual void UpdateParameterSub(BattleUnitData? attackUnit, BattleUnitData targetUnit) { }
}

/// <summary>Blows, whatever goes by a key, and all kinds without a class of their own. The title's rules for that key have a word in some steps.</summary>
public class BattleFunction23 : BattleBasicFunction
{
    static IUniqueUpdateParameterProvider Rules => UniqueUpdateParameterManagement.currentProvider;

    /// <summary>That of the thing worn, if the function comes from there.</summary>
    string GetUniqueKey() => equipment?.Weapon?.ProcessProg ?? equipment?.Armor?.ProcessProg ?? battleActData.Ability?.ProcessProg ?? "";

    public override void FixedTarget() => Rules.FixedTarget(battleActData, GetUniqueKey());

    public override void HitCalc()
    {
        string key = GetUniqueKey();
        Rules.HitCalc(battleActData, ICalcResultDic, key);
        if (BattleUtility.IsTwoAttackDamage(battleActData))
            ICalcResultDic.Clear();
        ReckonTargets();
        ICalcResultDic = BattleProviderManager.GetSerialBattleUtility().GetSerialCalcResultDic(ICalcResultDic, battleActData, key);
    }

    /// <summary>What an earlier function of the act came to stands.</summary>
    protected virtual void ReckonTargets()
    {
        if (ICalcResultDic.Count == 0)
            base.HitCalc();
    }

    protected override void UpdateParameterSub(BattleUnitData? attackUnit, BattleUnitData targetUnit) =>
        Rules.UpdateParameter(attackUnit, targetUnit, ICalcResultDic, GetUniqueKey());

    public override void CreateViewEntity(BattleUnitData unit, bool isRecovery)
    {
        base.CreateViewEntity(unit, isRecovery);
        Rules.CreateViewEntity(GetUniqueKey(), ICalcResultDic.GetValueOrDefault(unit)?.GetHitType() ?? HitType.Non);
    }

    protected override CalcInfo GetCalcInfo(BattleUnitData target) =>
        base.GetCalcInfo(target) with
        {
            isDominantArm = ActFunctionProvider.IsDominantArm(battleActData),
        };
}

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
        this.item = item;
        var controller = BattleControllerManagement.currentProvider;
        calcResult = ClacExecuteQelt.Reckon(attack, target, ability, item, controller.GetCalcInfo());
        bool hits =
            !(Misses(calcResult.GetHitType()) && Misses(calcResult.GetSubHitType()))
            && (calcResult.GetValue(false), calcResult.GetSubValue(false)) != (0, 0);
        if (!hits && IsBattle && Execution.inStagingBattleActData?.isGolemHit == true)
            hits = calcResult.GetHitType() == HitType.Hit;

        var beside = GetGroupHitType(ability, item);
        if (!Misses(beside))
            conditionHitType = beside == HitType.RecoveryCondition ? HitType.RecoveryCondition : HitType.Hit;
        else if (calcResult.GetHitType() == HitType.RecoveryCondition)
            conditionHitType = HitType.RecoveryCondition;
        else if (hits || beside == HitType.Non)
            conditionHitType = HitType.Hit;
        else
            calcResult = controller.GetFixedStatus(BattleProviderManager.GetSerialBattleUtility().GetSubHitType(target, ability, item));

        if (ability.Traits.Coaxes && !target.ConfirmedRaceList().Contains(beastSpecies))
            calcResult = controller.GetFixedStatus(HitType.Miss);
        if (calcResult.GetSubHitType() is not (HitType.MpAbs or HitType.HpAbs))
            return;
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
        second.MainCalc(attack, target, ability, item);
        var result = second.GetCalcResult().GetHitType();
        return result == HitType.Hit && second.IsRecoveryConditionFunction() ? HitType.RecoveryCondition : result;
    }

    /// <summary>Here HP and MP are lost and won. Nothing of it is seen yet.</summary>
    public override void UpdateParameter()
    {
        var type = calcResult.GetHitType();
        if (type == HitType.Recovery && IsBattle && Has(target, ConditionType.Zombie) && !HealsZombies())
            return;
        bool restores = type is HitType.Recovery or HitType.MPRecovery;
        if (conditionHitType == HitType.Hit)
        {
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
            case HitType.HpAbs when IsBattle && Has(attack, ConditionType.Zombie):
                return;
            case HitType.HpAbs:
                attack.CurrentHP += beside;
                break;
        }
        if (
            type == HitType.ZombieBreath
            && target.CurrentHP <= 0
            && ConditionUtility.First(ConditionType.Zombie) is { } zombie
            && !target.ConfirmedResistanceCondtionList().ContainsKey(zombie.Id)
        )
            target.CurrentConditionList.Add(zombie);
    }

    static bool Has(CharacterParameterBase unit, ConditionType type) => unit.CurrentConditionList.Exists(c => c.ConditionType == (int)type);

    bool HealsZombies() =>
        item?.ContentId == Rows.Content.name_tag
        || ability?.Id == Rows.Ability.good_morning
            && BattleUtility.GetUnitData(attack) is { } unit
            && Execution.GetActData(unit)?.isFormulation == true;
}
