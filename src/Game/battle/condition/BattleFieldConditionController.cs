using Vorn.Data;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Keeps the conditions that lie over the whole battle, one of each kind at most.</summary>
public sealed partial class BattleFieldConditionController
{
    static BattlePlugManager Battle => BattlePlugManager.Instance;

    /// <summary>In the order in which they came.</summary>
    public List<FieldConditionType> currentfieldConditionList { get; } = [];
    public Dictionary<FieldConditionType, BattleFieldConditionFunction> battleFieldConditionFunction { get; } = [];

    public void Add(FieldConditionType type, FieldConditionData data)
    {
        if (BattleFieldConditionFunctionManagement.currentProvider.GetBattleConditionFunction(type) is not { } function)
            return;
        if (currentfieldConditionList.Contains(type))
            Remove(type);
        function.Init(type, data);
        battleFieldConditionFunction[type] = function;
        currentfieldConditionList.Add(type);
        Battle.BattleStatusControl.UpdateTempParamter();
    }

    public void Remove(FieldConditionType type)
    {
        if (!battleFieldConditionFunction.Remove(type, out var function))
            return;
        currentfieldConditionList.Remove(type);
        function.Remove();
        Battle.BattleStatusControl.UpdateTempParamter();
    }

    /// <summary>They take this damage in somebody's place.</summary>
    public void CalcUpdate(int damage, CharacterParameterBase guarded) => Ask(f => f.CalcUpdate(damage, guarded));

    /// <summary>Shows what befell them.</summary>
    public void ViewCalcResult() => Ask(static f => f.CalcResult());

    void Ask(Action<BattleFieldConditionFunction> ask)
    {
        for (int i = currentfieldConditionList.Count - 1; i >= 0; i--)
        {
            var function = battleFieldConditionFunction[currentfieldConditionList[i]];
            ask(function);
            if (function.conditionEnd)
                Remove(currentfieldConditionList[i]);
        }
    }

    /// <summary>An act is over.</summary>
    public void DataClear()
    {
        foreach (var function in battleFieldConditionFunction.Values)
            function.DataClear();
    }

    /// <summary>The blow does not reach whom it was meant for, so it shows nothing on him.</summary>
    public bool IsOffEffect()
    {
        foreach (var function in battleFieldConditionFunction.Values)
            if (function.IsOffEffect())
                return true;
        return false;
    }

    /// <summary>The unit has brought it about.</summary>
    public bool IsUser(FieldConditionType type, BattleUnitData unit) =>
        battleFieldConditionFunction.TryGetValue(type, out var function)
        && function.User is { } user
        && BattleUtility.GetUnitData(user) == unit;

    public void BattleEndRecoveryFieldCondition()
    {
        foreach (var type in BattleProviderManager.GetSerialBattleUtility().GetEndRecoveryFieldConditions())
            Remove(type);
    }
}

/// <summary>A condition that lies over the whole battle.</summary>
public abstract partial class BattleFieldConditionFunction
{
    protected static BattlePlugManager Battle => BattlePlugManager.Instance;

    protected FieldConditionData Data { get; private set; } = null!;

    /// <summary>Who brought it about, and whom it protects.</summary>
    public CharacterParameterBase? User { get; protected set; }
    public List<CharacterParameterBase> targets { get; } = [];

    /// <summary>It is used up.</summary>
    public bool conditionEnd { get; protected set; }

    public void Init(FieldConditionType type, FieldConditionData data)
    {
        Data = data;
        Start();
    }

    protected abstract void Start();
    public abstract void Remove();

    public virtual void SetParameter(CharacterParameterBase user, CharacterParameterBase? target) { }

    public virtual void CalcUpdate(int damage, CharacterParameterBase guarded) { }

    public virtual void CalcResult() { }

    public virtual void DataClear() { }

    public virtual bool IsOffEffect() => false;
}
