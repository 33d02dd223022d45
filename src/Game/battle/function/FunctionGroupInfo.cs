using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>
/// All functions of one act, driven as one: what its row of function_group names, and what the user's equipment adds. Whoever repeats the damage of an act makes
/// a new group.
/// </summary>
public sealed partial class FunctionGroupInfo
{
    readonly OrderedMap<BattleUnitData, ICalcResult> iCalcResult = [],
        iCalcResultAttack = [];

    public List<BattleBaseFunction> baseFunctions { get; set; } = [];
    public BattleActData BattleActData { get; }

    public FunctionGroupInfo(BattleActData battleActData)
    {
        BattleActData = battleActData;
        if (battleActData.Ability != null)
            baseFunctions = OfAbility(battleActData);
        else if (battleActData.Item != null)
            baseFunctions = OfItem(battleActData);
        foreach (var function in baseFunctions)
            function.Init(battleActData, iCalcResult, iCalcResultAttack);
    }

    internal static List<BattleBaseFunction> OfAbility(BattleActData act)
    {
        var functions = act.Ability is { } ability ? ParameterActFunctionManagment.GetFunction(ability) : [];
        return [.. functions, .. functions.SelectMany(f => f.GetWearFunction(act))];
    }

    /// <summary>Weapons and armour do what their ability does.</summary>
    internal static List<BattleBaseFunction> OfItem(BattleActData act)
    {
        var item = act.Item!;
        List<BattleBaseFunction> functions;
        if (MasterManager.GetData<Ability>(item.Weapon?.TriggerAbilityId ?? item.Armor?.TriggerAbilityId ?? 0) is { } ability)
        {
            act.abilityList = [ability];
            act.useItemMessageId = item.Content?.MesIdName ?? "";
            functions = ParameterActFunctionManagment.GetFunction(ability);
        }
        else
            functions = ParameterActFunctionManagment.GetFunction(item);
        return [.. functions, .. functions.SelectMany(f => f.GetItemWearFunction(act))];
    }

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

    public bool IsPrevEnd() => baseFunctions.TrueForAll(f => f.IsPrevEnd());

    public bool IsPleyEffect() => baseFunctions.TrueForAll(f => f is not IPlayEffectFunction playing || playing.IsPlayedEnd());

    public void EffectRelationProcess()
    {
        foreach (var function in baseFunctions)
            function.EffectRelationProcess();
    }

    public void EffectAfterReactionProcess()
    {
        foreach (var function in baseFunctions)
            function.EffectAfterProcess();
    }

    // The first function shows for all.
    public void ViewEntity()
    {
        if (baseFunctions is [IViewEntityFunction first, ..])
            first.ViewEntity();
    }

    public void HitCount()
    {
        if (baseFunctions is [IViewHitCountFunction first, ..])
            first.HitCount();
    }

    public void DestoryHitCount()
    {
        if (baseFunctions is [IViewHitCountFunction first, ..])
            first.DestoryHitCount();
    }

    /// <summary>Everybody is asked every time, since asking lets their time pass.</summary>
    public bool IsFunctionEnd()
    {
        bool isEnd = true;
        foreach (var function in baseFunctions)
            if (function is IViewEntityFunction viewing)
                isEnd &= viewing.IsFunctionEnd();
        return isEnd;
    }

    /// <summary>What was done to each unit.</summary>
    public OrderedMap<BattleUnitData, ICalcResult> GetICalcResult() =>
        baseFunctions.Count > 0 ? baseFunctions[0].ICalcResultDic : iCalcResult;

    public ICalcResult? GetCalcResult(BattleUnitData unit) => iCalcResult.GetValueOrDefault(unit);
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

    /// <summary>Mostly a <see cref="UniqueFunction"/>.</summary>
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

    protected ICalcResult Run(IBattleFunction effect, BattleUnitData target)
    {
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
