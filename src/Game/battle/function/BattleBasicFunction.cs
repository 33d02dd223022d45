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

    protected IBattleFunction MakeEffect() =>
        ParameterActFunctionManagment.GetIBattleFunction(typeId, Value1, Value2, Value3, battleActData.CurrentTargetType);

    protected void Run(IBattleFunction effect, BattleUnitData target)
    {
        effect.MainCalc(
            battleActData.GetAttackParameter(),
            target.BattleUnitDataInfo.Parameter!,
            battleActData.Ability,
            battleActData.Item
        );
        if (battleActData.fixedDamage > 0)
            effect.SetCalcResultStatus(battleActData.fixedDamage, HitType.Hit, 1, null, false);
    }

    protected void SetupValueToDisplay(OrderedMap<BattleUnitData, ICalcResult> results)
    {
        Actor?.ClearNormalAttackAddConditions();
        foreach (var target in Targets)
        {
            target.ClearNormalAttackAddConditions();
            // A sword that drinks the spell gives its owner MP.
            if (battleActData.isMagicSealSword)
                SetValue(1, 3, 0, Defaine.Master.FunctionType.Recovery);
            var effect = MakeEffect();
            SetFunction(target, effect);
            Controller.SetCalcInfo(GetCalcInfo(target) with { isSideAttack = IsSideAttack(target) });
            effect.SetTargetType(battleActData.CurrentTargetType);
            if (battleActData.GetAttackParameter() is { } attacker)
                effect.FixedParameter(attacker);
            effect.SetAbilityItem(battleActData.Ability, battleActData.Item);

            if (results.TryGetValue(target, out var known))
            {
                if (IsMiss(target))
                    continue;
                Run(effect, target);
                var more = effect.GetCalcResult();
                if (more.GetHitType() == known.GetHitType())
                    known.SetStatus(
                        known.GetValue(known.IsValueOverFlow()) + more.GetValue(more.IsValueOverFlow()),
                        known.GetHitType(),
                        known.GetHitCount() + more.GetHitCount(),
                        null,
                        known.IsValueOverFlow() || more.IsValueOverFlow()
                    );
            }
            else
            {
                var result = new CalcResult();
                results[target] = result;
                if (IsFixedMiss(effect, target))
                    result.SetStatus(0, HitType.Miss);
                else
                {
                    Run(effect, target);
                    result.Clone(effect.GetCalcResult());
                }
                if (Actor is { } actor && effect.GetAttackCalcResult() is { } own)
                    ICalcAttackDic.TryAdd(actor, own);
            }
            Battle.BattleActExection.CalcResult = ICalcResultDic;
        }
    }

    /// <summary>What formulas are told beside user and target.</summary>
    protected virtual CalcInfo GetCalcInfo(BattleUnitData target)
    {
        var (act, user, other) = (battleActData, Actor?.GetOwnedCharacterData(), target.GetOwnedCharacterData());
        var (row, otherRow) = (BattleUtility.GetCorpsId(Actor), BattleUtility.GetCorpsId(target));
        return act.Ability is { } ability
            ? BattleUtility.SetCalcInfo(user, other, Targets.Length, ability, act.Command, row, otherRow, target.GetMonster())
            : BattleUtility.SetCalcInfo(user, other, Targets.Length, act.Item, act.Command, row, otherRow, target.GetMonster());
    }

    /// <summary>Somebody in the middle is struck from behind.</summary>
    bool IsSideAttack(BattleUnitData target) =>
        BattleProviderManager.GetSerialBattleUtility().HasSideAttacks
        && target.currentUnitPositionType == BattleUnitData.UnitPositionType.Center
        && (target.currentDirection, Actor?.currentUnitPositionType)
            is
                (BattleUnitData.SideAttackDirection.Right, BattleUnitData.UnitPositionType.Left)
                or
                (BattleUnitData.SideAttackDirection.Left, BattleUnitData.UnitPositionType.Right);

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
                effect.SetUniqueCondition();
                if (reflecting.Length > 0)
                    break; // what comes back works once
            }
            UpdateParameterSub(Actor, unit);
        }
        CountUpBattleConditionFunctions(reflecting);
    }

    protected virtual void UpdateParameterSub(BattleUnitData? attackUnit, BattleUnitData targetUnit) { }
}
