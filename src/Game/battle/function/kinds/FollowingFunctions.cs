using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Other music for the battle.</summary>
public sealed class BattleChangeBgmFunction : BattleBasicFunction
{
    public override void FixedTarget() { }

    public override void HitCalc()
    {
        if (Value1 != 0)
            _ = Change(Value1, Value2);
    }

    public override void UpdateParameter() { }

    /// <summary>Goes on by itself while the battle does.</summary>
    static async Task Change(int music, int seconds)
    {
        AudioManager.Instance?.Suspend(BgmChannel.Secondary, seconds);
        await Wait.Seconds(seconds);
        AudioManager.Instance?.PlayBgm(music, BgmChannel.Secondary, 0, 0, 0, false);
    }
}

/// <summary>After one certain ability another one works on the same targets, and shows its own numbers.</summary>
public sealed class BattleContinuousFunction : BattleBasicFunction
{
    readonly OrderedMap<BattleUnitData, ICalcResult> onlyCalcResult = [];
    float progressTimer;
    bool viewIsVisibled,
        nextAbilityIsActivate = true;

    public override void FixedTarget() { }

    public override void HitCalc()
    {
        nextAbilityIsActivate = battleActData.Ability?.Id == Value1;
        if (!nextAbilityIsActivate)
            return;
        if (
            MasterManager.GetData<Ability>(Value2) is { } ability
            && MasterManager.GetData<FunctionGroup>(ability.BattleFunctionGroupId)?.First is { Function: { } function } use
        )
        {
            SetValue(use.Value1, use.Value2, use.Value3, (FunctionType)function.TypeId);
            battleActData = new(Actor, Targets, null, [ability], BattleActData.ActType.Normal);
        }
        SetupValueToDisplay(onlyCalcResult);
    }

    public override void UpdateParameter()
    {
        if (!nextAbilityIsActivate)
            return;
        foreach (var (unit, effects) in functionBases)
        {
            if (IsMiss(unit))
                continue;
            foreach (var effect in effects)
                effect.UpdateParameter();
            UpdateParameterSub(Actor, unit);
        }
    }

    public override bool IsMiss(BattleUnitData unit) =>
        onlyCalcResult.TryGetValue(unit, out var result) && result.GetHitType() == HitType.Miss;

    public override void ViewEntity() { }

    public override void CreateViewEntity(BattleUnitData unit, bool isRecovery)
    {
        if (!onlyCalcResult.TryGetValue(unit, out var result))
            return;
        CreateDamageView(unit, result.GetValue(false), result.GetHitType(), isRecovery, result.GetMissType());
        if (ICalcAttackDic.TryGetValue(unit, out var own))
            CreateDamageView(unit, own.GetValue(false), own.GetHitType(), isRecovery, result.GetMissType());
    }

    public override bool IsFunctionEnd()
    {
        progressTimer += BattleUtility.GetTime();
        if (!viewIsVisibled)
        {
            if (progressTimer <= 0)
                return false;
            foreach (var unit in Battle.GetUnits())
                CreateViewEntity(unit, false);
            viewIsVisibled = true;
        }
        return !IsViewed;
    }
}

/// <summary>The user chooses among the targets.</summary>
public sealed class SelectiongFunction : BattleBaseFunction
{
    public override void FixedTarget() => TargetFunction.CommonExtractTarget(battleActData);

    public override void HitCalc() => Fix();

    public override void UpdateParameter()
    {
        var next = new ActSelectSelecting();
        next.SetNextTargets([.. Targets]);
        Actor?.BattleUnitDataInfo.ActSelectController?.SetAct(next, false);
    }
}

/// <summary>One thing heals all who still stand; without it an ability follows instead.</summary>
public sealed class BattleFunction48 : BattleBaseFunction, IViewEntityFunction
{
    readonly LiveList<ViewDamageEntity> viewDamageEntities = new();

    public override void FixedTarget() { }

    public override void HitCalc()
    {
        var stock = Battle.FixedStatusInfo.GetItemData(Value1);
        bool isThere = stock is { Count: > 0 };
        int standing = Targets.Count(t => !t.HasCondition(ConditionType.UnableFight));
        foreach (var target in Targets)
        {
            Controller.SetStatus(battleActData.GetAttackParameter(), target.BattleUnitDataInfo.Parameter!, null, stock);
            var result = isThere ? Controller.GetFixedRecoveryStatus(standing) : Controller.GetFixedStatus(HitType.Miss);
            if (!ICalcResultDic.TryAdd(target, result))
                ICalcResultDic[target].Update(result);
        }
        if (isThere)
        {
            Battle.FixedStatusInfo.UseItem(stock!);
            stock!.Count--;
        }
        else if (MasterManager.GetData<Ability>(Value2) is { } ability)
            Battle.BattleActExection.SetBattleActData(new BattleActData(Actor, Targets, null, [ability], BattleActData.ActType.Interrupt));
    }

    public override void UpdateParameter()
    {
        foreach (var target in Targets)
            if (!IsMiss(target))
                BattleUtility.ChangeTemporaryParameter(
                    target.BattleUnitDataInfo.Parameter!,
                    ParameterType.HP,
                    ICalcResultDic[target].GetValue(false)
                );
    }

    public void ViewEntity()
    {
        foreach (var target in Targets)
        {
            if (IsMiss(target))
                continue;
            var result = ICalcResultDic[target];
            int value = result.GetValue(false);
            bool isNothing = value == 0 && result.GetHitType() is HitType.Non or HitType.Hit or HitType.MPHit;
            if (!isNothing && BattleUtility.CreateDamageView(target, value, true, false) is { } number)
                viewDamageEntities.Add(number);
        }
    }

    public bool IsFunctionEnd()
    {
        foreach (var number in viewDamageEntities)
            if (number != null)
                return false;
        return true;
    }
}
