using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Shows something when the act shows its results.</summary>
public interface IViewEntityFunction
{
    void ViewEntity();

    /// <summary>Asked every frame: everything that it showed has gone.</summary>
    bool IsFunctionEnd();
}

/// <summary>Counts blows while they fall.</summary>
public interface IViewHitCountFunction
{
    void HitCount();
    void DestoryHitCount();
}

/// <summary>Plays something of its own beside the act's effect.</summary>
public interface IPlayEffectFunction
{
    /// <summary>Asked every frame while the effect plays.</summary>
    bool IsPlayedEnd();
}

/// <summary>
/// One function of an act for all its targets: it settles who they are, reckons, applies, and shows what came of it. All functions of an act share their
/// results, so a later one builds on the earlier ones. It lives as long as the act.
/// </summary>
public abstract class BattleBaseFunction
{
    /// <summary>What is shown on each target, and on the user's side.</summary>
    protected internal OrderedMap<BattleUnitData, ICalcResult> ICalcResultDic = [],
        ICalcAttackDic = [];

    /// <summary>What it does to each target.</summary>
    protected readonly OrderedMap<BattleUnitData, List<IBattleFunction>> functionBases = [];
    protected BattleActData battleActData = null!;

    /// <summary>What they mean is up to each function.</summary>
    protected internal int Value1,
        Value2,
        Value3;

    /// <summary>What the user wears and owes the function to.</summary>
    protected OwnedItemData? equipment;
    protected internal FunctionType typeId;

    protected static BattlePlugManager Battle => BattlePlugManager.Instance;
    protected static ICalcControllerProvider Controller => BattleControllerManagement.currentProvider;
    protected BattleUnitData? Actor => battleActData.GetAttackData();
    protected BattleUnitData[] Targets => battleActData.TargetUnitDatas;
    protected BattleUnitData? FirstTarget => Targets.Length > 0 ? Targets[0] : null;

    /// <summary>It takes some condition away.</summary>
    public bool IsCure => functionBases.Values.Any(f => f.Exists(static b => b.IsRecoveryConditionFunction()));

    public void Init(
        BattleActData battleActData,
        OrderedMap<BattleUnitData, ICalcResult> calcResultDic,
        OrderedMap<BattleUnitData, ICalcResult> calcAttackDic
    ) => (this.battleActData, ICalcResultDic, ICalcAttackDic) = (battleActData, calcResultDic, calcAttackDic);

    public void SetValue(int value1, int value2, int value3, FunctionType typeId) =>
        (Value1, Value2, Value3, this.typeId) = (value1, value2, value3, typeId);

    public void SetWearEquipment(OwnedItemData equipment) => this.equipment = equipment;

    public void SetFunction(BattleUnitData target, IBattleFunction function)
    {
        if (!functionBases.TryGetValue(target, out var functions))
            functionBases[target] = functions = [];
        functions.Add(function);
    }

    // In the order in which an act asks for them.
    /// <summary>Only the first function of an act is asked whom it hits.</summary>
    public virtual void FixedTarget() { }

    public virtual void PrevCalc() { }

    /// <summary>Asked every frame: everything is loaded.</summary>
    public virtual bool IsPrevEnd() => true;

    public abstract void HitCalc();
    public abstract void UpdateParameter();

    /// <summary>The act's effect begins.</summary>
    public virtual void EffectRelationProcess() { }

    /// <summary>Every frame of the effect.</summary>
    public virtual void EffectAfterProcess() { }

    /// <summary>What the user's equipment adds to an ability, or to an item.</summary>
    public virtual List<BattleBaseFunction> GetWearFunction(BattleActData act) => [];

    public virtual List<BattleBaseFunction> GetItemWearFunction(BattleActData act) => [];

    public virtual bool IsMiss(BattleUnitData unit) =>
        ICalcResultDic.TryGetValue(unit, out var result) && result.GetHitType() == HitType.Miss;

    /// <summary>Every target without a result gets this one.</summary>
    protected void Fix(HitType hitType = HitType.Hit)
    {
        foreach (var target in Targets)
            Fix(target, hitType);
    }

    protected void Fix(BattleUnitData target, HitType hitType)
    {
        if (!ICalcResultDic.ContainsKey(target))
            ICalcResultDic[target] = Controller.GetFixedStatus(hitType);
    }

    /// <summary>The functions of all that a member wears; each knows what it comes from.</summary>
    protected static List<BattleBaseFunction> WearFunctions(BattleActData act, Predicate<FunctionGroup>? takes = null)
    {
        List<BattleBaseFunction> functions = [];
        foreach (var item in act.GetAttackData()?.GetOwnedCharacterData()?.EquipmentData.Values ?? Enumerable.Empty<OwnedItemData>())
        {
            if (MasterManager.GetData<FunctionGroup>(GetWearFunctionId(item)) is not { } group || takes?.Invoke(group) == false)
                continue;
            foreach (var function in ParameterActFunctionManagment.GetFunction(group))
            {
                function.SetWearEquipment(item);
                functions.Add(function);
            }
        }
        return functions;
    }

    protected static int GetWearFunctionId(OwnedItemData item) => item.Weapon?.WearFunctionGroupId ?? item.Armor?.WearFunctionGroupId ?? 0;
}
