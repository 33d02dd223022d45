using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Blows, whatever goes by a key, and all kinds without a class of their own. The title's rules for that key have a word in every step.</summary>
public sealed class BattleFunction23 : BattleBasicFunction
{
    const int unreckonedSort = 696,
        unreckonedGroup = 557;

    static IUniqueUpdateParameterProvider Rules => UniqueUpdateParameterManagement.currentProvider;
    static bool HasOwnResults => BattleProviderManager.GetSerialBattleUtility().HasOwnResults;

    /// <summary>That of the thing worn, if the function comes from there.</summary>
    string GetUniqueKey() => equipment?.Weapon?.ProcessProg ?? equipment?.Armor?.ProcessProg ?? battleActData.Ability?.ProcessProg ?? "";

    public override void FixedTarget()
    {
        Rules.SetAbility(battleActData.Ability);
        Rules.FixedTarget(battleActData, GetUniqueKey());
    }

    public override void PrevCalc() => Rules.PrevCalc(battleActData, GetUniqueKey());

    public override bool IsPrevEnd() => Rules.IsPrevEnd(battleActData, GetUniqueKey());

    public override void HitCalc()
    {
        string key = GetUniqueKey();
        Rules.HitCalc(battleActData, ICalcResultDic, key);
        if (BattleUtility.IsTwoAttackDamage(battleActData))
            ICalcResultDic.Clear();
        if (ICalcResultDic.Count > 0)
        {
            if (HasOwnResults)
                SetUpFunctions();
        }
        else if (!(HasOwnResults && battleActData.Ability is { SortId: unreckonedSort, BattleFunctionGroupId: unreckonedGroup }))
            base.HitCalc();
        ICalcResultDic = BattleProviderManager.GetSerialBattleUtility().GetSerialCalcResultDic(ICalcResultDic, battleActData, key);
    }

    /// <summary>The effects for results that were there already.</summary>
    void SetUpFunctions()
    {
        foreach (var target in Targets)
        {
            if (ICalcResultDic[target].GetHitType() == HitType.Non)
                continue;
            var effect = MakeEffect();
            SetFunction(target, effect);
            Run(effect, target);
        }
    }

    protected override void UpdateParameterSub(BattleUnitData? attackUnit, BattleUnitData targetUnit) =>
        Rules.UpdateParameter(attackUnit, targetUnit, ICalcResultDic, GetUniqueKey());

    public override void CreateViewEntity(BattleUnitData unit, bool isRecovery)
    {
        base.CreateViewEntity(unit, isRecovery);
        Rules.CreateViewEntity(GetUniqueKey(), ICalcResultDic.GetValueOrDefault(unit)?.GetHitType() ?? HitType.Non);
    }

    public override bool IsFunctionEnd() => base.IsFunctionEnd() && Rules.IsFunctionEnd(GetUniqueKey());

    protected override CalcInfo GetCalcInfo(BattleUnitData target) =>
        base.GetCalcInfo(target) with
        {
            isDominantArm = ActFunctionProvider.IsDominantArm(battleActData),
        };
}
