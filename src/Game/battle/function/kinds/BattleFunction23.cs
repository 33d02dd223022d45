using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Blows, whatever goes by a key, and all kinds without a class of their own. The title's rules for that key have a word in some steps.</summary>
public class BattleFunction23 : BattleBasicFunction
{
    static IUniqueUpdateParameterProvider Rules => UniqueUpdateParameterManagement.currentProvider;

    /// <summary>That of the thing worn, if the function comes from there.</summary>
    string GetUniqueKey() => equipment?.Weapon?.ProcessProg ?? equipment?.Armor?.ProcessProg ?? battleActData.Ability?.ProcessProg ?? "";

    public override void FixedTarget() => Rules.FixedTarget(battleActData, GetUniqueKey());

    public override void PrevCalc() => Rules.PrevCalc(battleActData, GetUniqueKey());

    public override bool IsPrevEnd() => Rules.IsPrevEnd(battleActData, GetUniqueKey());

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

    public override bool IsFunctionEnd() => base.IsFunctionEnd() && Rules.IsFunctionEnd(GetUniqueKey());

    protected override CalcInfo GetCalcInfo(BattleUnitData target) =>
        base.GetCalcInfo(target) with
        {
            isDominantArm = ActFunctionProvider.IsDominantArm(battleActData),
        };
}
