/*
 * Carries out the steps shared by functions that treat each target separately. HitCalc builds an
 * effect for each target, stores it in functionBases and puts its result into the shared
 * ICalcResultDic; UpdateParameter later applies those effects to the units and then counts the act
 * for conditions. A later function of the same act finds the earlier results and adds to them.
 * HitCalc must run before UpdateParameter, which otherwise finds no effects to apply. Subclasses
 * can steer this through GetCalcInfo, IsFixedMiss and UpdateParameterSub.
 */
using Engine;
using Vorn.Data;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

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
            // No entry means that this is the first function to reckon the target. Otherwise the
            // new result is added to the known one, unless that was a miss: then nothing is
            // reckoned, and UpdateParameter passes over the unit as well.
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
        // NewEffect reads typeId and the three values, so the replacement by SetValue above has to
        // come first.
        var effect = NewEffect();
        SetFunction(target, effect);
        // Set anew for each target before its formula runs, because targetCorpsId can differ
        // between them.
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
        // A fixed damage replaces what the formula gave, hit type included: with a fixedDamage of
        // 100 a calculated miss becomes one hit for 100. A target that Reckon finds to be a fixed
        // miss doesn't get this far.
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
        // TryAdd keeps the first result for the user; those from later targets don't change it.
        if (Actor is { } actor && effect.GetAttackCalcResult() is { } own)
            ICalcAttackDic.TryAdd(actor, own);
    }

    /// <summary>An earlier function of the act has hit the target, too.</summary>
    static void Add(ICalcResult more, ICalcResult known)
    {
        // Results of different kinds aren't summed, and the known one stays as it was. Equal kinds
        // are: 30 with 1 hit and 20 with 1 hit become 50 with 2 hits. Each part is read according
        // to its own overflow flag, and one flagged part is enough to flag the sum.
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

    /// <summary>
    /// Holds for a missing target, and for an enemy when both the ability's InvalidBoss and the
    /// monster's Boss are neither null nor 0. An act without an ability isn't stopped by the second
    /// case. IsFixedMiss asks this before its exception for cures, so it stops cures, too.
    /// </summary>
    protected bool IsInvalidBoss(BattleUnitData? target) =>
        target is null
        || target.BattleUnitDataInfo.Parameter is EnemyCharacterParameter
            && battleActData.Ability?.InvalidBoss is not (null or 0)
            && target.GetMonster()?.Boss is not (null or 0);

    protected static bool IsMissTarget(BattleUnitData target) =>
        target.BattleUnitDataInfo.Parameter?.ConfirmedConditionList().Exists(c => c.AttackTarget == (int)AttackTargetType.AlwaysMiss)
        == true;

    /// <summary>Where one target fails, the others get their share all the same.</summary>
    public override void UpdateParameter()
    {
        var reflecting = battleActData.ReflectUnitDatas ?? [];
        foreach (var (unit, effects) in functionBases)
            if (!IsMiss(unit))
                try
                {
                    UpdateTarget(unit, effects, isReflected: reflecting.Length > 0);
                }
                catch (Exception e)
                {
                    Battle.BattleActExection.OutputError(nameof(UpdateParameter), e);
                }
        // Reached even if a target failed above, since exceptions are caught inside the loop.
        CountUpBattleConditionFunctions(reflecting);
    }

    void UpdateTarget(BattleUnitData unit, List<IBattleFunction> effects, bool isReflected)
    {
        foreach (var effect in effects)
        {
            // Normally each effect applies its own share. Once any unit reflects, the effect takes
            // over the shared result, which may already be a sum of several functions; the break
            // below keeps the next effect in the list from applying that sum again.
            if (isReflected && ICalcResultDic[unit] is var shown)
                effect.SetCalcResultStatus(
                    shown.GetValue(false),
                    shown.GetHitType(),
                    shown.GetHitCount(),
                    shown.GetConditions(),
                    shown.IsValueOverFlow()
                );
            effect.UpdateParameter();
            if (isReflected)
                break; // what comes back works once
        }
        UpdateParameterSub(Actor, unit);
    }

    /// <summary>
    /// Called once for each target after its effects, and not reached if one of them throws.
    /// </summary>
    protected virtual void UpdateParameterSub(BattleUnitData? attackUnit, BattleUnitData targetUnit) { }
}
