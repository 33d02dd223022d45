using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;
namespace Vorn.Battle;

/// <summary>What a condition does to its bearer; one for each condition row that he has.</summary>
public abstract partial class BattleConditionFunction
{
    public Condition? Condition { get; set; }
    public ConditionType ConditionType { get; set; }
    /// <summary>How often it still helps.</summary>
    public int RemainingNumber { get; set; }
    public bool IsLimitationCondition { get; set; }
    public bool isEnableUseContentFlagGroup { get; set; }

    /// <summary>What it changes in its bearer: parameters, the way elements and conditions are taken, and against whom he is strong.</summary>
    public IReadOnlyDictionary<int, int> parameterGroupDic { get; protected set; } = GroupMasterUtility.EmptyResistance;
    public IReadOnlyDictionary<int, int> attributeGroupDic { get; protected set; } = GroupMasterUtility.EmptyResistance;
    public IReadOnlyDictionary<int, int> resistanceConditionDic { get; protected set; } = GroupMasterUtility.EmptyResistance;
    public IReadOnlyList<int> activeRaceList { get; protected set; } = [];

    /// <summary>It ends.</summary>
    public virtual void Remove() { }
    /// <summary>Whom its bearer must hit; null if it does not care.</summary>
    public virtual BattleUnitData[]? ForciblyTarget(Ability? ability, BattleActData.TargetType targetType) => null;

    // What befalls its bearer may end it.
    public virtual void CountUpNumberOfExecutions(int addCount, bool isContinuousActOnTheWay) { }
    public virtual void CountUpNumberOfExecutionsMagic(int addCount) { }
    public virtual void RecordReceiveOfExecutionsAttiribute(int attribute, bool isContinuousActOnTheWay, bool isUpdateOnly) { }
    public virtual bool CountUpMagicCheckAbility(Ability? ability, Item? item) => true;

    /// <summary>The condition lets this ability fail against its bearer.</summary>
    public virtual bool IsInvalidAbility(Ability? ability, bool isLog) => false;
}

/// <summary>A condition that gives the bearer's acts another effect.</summary>
public interface ChangeEffect { int GetId(); }

/// <summary>A condition that only its row tells of.</summary>
public sealed partial class NonConditionFunction : BattleConditionFunction;

/// <summary>Images of the bearer that blows hit in his place.</summary>
public sealed partial class BlinkConditionFunction : BattleConditionFunction { public bool IsInvalidAttack(BattleActData act) => RemainingNumber > 0; }

/// <summary>Somebody else decides what the bearer does.</summary>
public sealed partial class EnemyManipulateConditionFunction : BattleConditionFunction;
public sealed partial class ManipulateConditionFunction : BattleConditionFunction;

/// <summary>A sword that drinks spells.</summary>
public sealed partial class MagicSealSwordConditionFunction : BattleConditionFunction { public void SetRecoveryValue(int value) { } }

/// <summary>A spell that lies on the bearer's weapon.</summary>
public sealed partial class MagicSwordConditionFunction : BattleConditionFunction
{
    public Ability? MsAbility { get; set; }
    /// <summary>The present blow carries it.</summary>
    public bool IsHit { get; set; }
}

/// <summary>Keeps everybody's conditions.</summary>
public sealed partial class BattleConditionController
{
    /// <summary>Gives a unit the first condition of that kind at once.</summary>
    public void InterruptAddCondition(BattleUnitData unit, ConditionType type) { if (ConditionUtility.First(type) is { } condition) unit.BattleUnitDataInfo.Parameter?.CurrentConditionList.Add(condition); }
    /// <summary>A calculation has ended.</summary>
    public void CalcEndUpdate() { }
}

/// <summary>A condition that lies over the whole battle.</summary>
public abstract partial class BattleFieldConditionFunction
{
    /// <summary>Whom it protects.</summary>
    public List<CharacterParameterBase> targets { get; } = [];
    /// <summary>Takes over whom the user's act is meant for.</summary>
    public virtual void SetParameter(CharacterParameterBase user, CharacterParameterBase target) { }
}

/// <summary>Keeps the conditions that lie over the whole battle.</summary>
public sealed partial class BattleFieldConditionController
{
    public List<FieldConditionType> currentfieldConditionList { get; } = [];
    public Dictionary<FieldConditionType, BattleFieldConditionFunction> battleFieldConditionFunction { get; } = [];
    public void Add(FieldConditionType type, FieldConditionData data) { }
    public void Remove(FieldConditionType type) { }
    /// <summary>The unit has brought it about.</summary>
    public bool IsUser(FieldConditionType type, BattleUnitData unit) => false;
    /// <summary>Shows what befell them.</summary>
    public void ViewCalcResult() { }
    /// <summary>They take this damage.</summary>
    public void CalcUpdate(int damage) { }
}
