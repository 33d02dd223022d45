using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Another ability works within the same act, with its own targets, effect and numbers.</summary>
public sealed class ContinuousAbilityActFunction : BattleBaseFunction, IViewEntityFunction, IPlayEffectFunction
{
    FunctionGroupInfo? functionGroupInfo;

    /// <summary>Null when nothing of it is seen.</summary>
    ActEffectData? actEffectData;
    bool isFirstClock = true,
        isFirstEffect = true;

    /// <summary>Its effect comes over the numbers, not before them.</summary>
    bool IsOverNumbers => Value3 == 1;
    static bool IsEffectOver => Battle.EffectEntityController.CheckEmptyEffectParent();

    static bool IsFallen(BattleUnitData unit) => BattleUtility.CheckHaveConditions(unit, ConditionType.UnableFight);

    public override void FixedTarget() { }

    public override void HitCalc() { }

    public override void UpdateParameter()
    {
        if (MasterManager.GetData<Ability>(Value1) is not { } ability)
            return;
        var chained = new BattleActData(battleActData);
        chained.SetChangeAbility(ability, false);
        ChangeTargets(chained, ability);
        bool isSeen =
            ability.BattleEffectAssetId != 0
            && (ability.Id != Rows.Ability.answered || Array.TrueForAll(chained.TargetUnitDatas, IsFallen));
        functionGroupInfo = new(chained);
        functionGroupInfo.HitCalc(false, true);
        if (isSeen)
            (actEffectData = new()).Load(chained, functionGroupInfo);
    }

    /// <summary>A guest raises one who has fallen.</summary>
    void ChangeTargets(BattleActData chained, Ability ability)
    {
        if (ability.Id != Rows.Ability.answered)
            chained.ChangeTargetUnits(ActUtility.GetDefaultTarget(chained, false, false));
        else if (!battleActData.isCallSummon)
            chained.ChangeTargetUnits(battleActData.FirstSelectedTargetUnitDatas);
        else if (Array.FindAll(Battle.GetPlayerUnits(), m => !BattleUtility.IsExclusionTarget(m) && IsFallen(m)) is { Length: > 0 } fallen)
            chained.ChangeTargetUnits(fallen[CommonUtility.GetRand(fallen.Length)]);
        else if (Actor is { } actor)
            chained.ChangeTargetUnits(actor);
    }

    void PlayIfReady()
    {
        if (actEffectData?.IsCompleted() != true || !IsEffectOver)
            return;
        isFirstEffect = false;
        Battle.EffectEntityController.ICalcResult = functionGroupInfo!.GetICalcResult();
        actEffectData.PlayAttack();
    }

    public bool IsPlayedEnd()
    {
        if (actEffectData is null || IsOverNumbers)
            return true;
        if (!isFirstEffect)
            return IsEffectOver;
        PlayIfReady();
        return false;
    }

    public void ViewEntity() { }

    public bool IsFunctionEnd()
    {
        if (functionGroupInfo is null)
            return true;
        if (isFirstClock)
        {
            isFirstClock = false;
            functionGroupInfo.ViewEntity();
            if (IsOverNumbers)
                PlayIfReady();
        }
        return (!IsOverNumbers || actEffectData is null || IsEffectOver) && functionGroupInfo.IsFunctionEnd();
    }
}
