using Engine;
using Vorn.Data.Master;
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

    internal static List<BattleBaseFunction> OfItem(BattleActData act)
    {
        var functions = OfItemAlone(act);
        return [.. functions, .. functions.SelectMany(f => f.GetItemWearFunction(act))];
    }

    /// <summary>Weapons and armour do what their ability does.</summary>
    internal static List<BattleBaseFunction> OfItemAlone(BattleActData act)
    {
        var item = act.Item!;
        if (MasterManager.GetData<Ability>(item.Weapon?.TriggerAbilityId ?? item.Armor?.TriggerAbilityId ?? 0) is { } ability)
        {
            act.abilityList = [ability];
            act.useItemMessageId = item.Content?.MesIdName ?? "";
            return ParameterActFunctionManagment.GetFunction(ability);
        }
        return ParameterActFunctionManagment.GetFunction(item);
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

    public bool IsCure => baseFunctions.Exists(f => f.IsCure);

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
