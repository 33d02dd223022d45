using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>
/// What a condition does to its bearer; one for each condition row that he has. The rows are the truth: whoever gives or takes a condition changes them,
/// and the <see cref="BattleConditionController"/> makes and drops these objects accordingly.
/// </summary>
public abstract partial class BattleConditionFunction
{
    protected static BattlePlugManager Battle => BattlePlugManager.Instance;
    protected static BattleProgressATB? BattleProgressATB => Battle.BattleProgress as BattleProgressATB;

    /// <summary>Who suffers from it.</summary>
    public BattleUnitData BattleUnitData { get; private set; } = null!;

    /// <summary>Who acted on him last when it came; mostly who brought it.</summary>
    public BattleUnitData? TargetedUnit { get; private set; }
    public Condition Condition { get; private set; } = null!;
    public ConditionType ConditionType { get; protected set; }

    protected CharacterParameterBase Parameter => BattleUnitData.BattleUnitDataInfo.Parameter!;
    protected BattleSpriteEntity? Figure => BattleUnitData.BattleUnitDataInfo.BattleSpriteEntity;
    protected AnimStateController? Animation => BattleUnitData.GetAnimStateController();

    /// <summary>The bearer had no other condition of this kind when it came, or has this very one more than once.</summary>
    public bool isFirst { get; protected set; } = true;
    protected bool isOverlapping = true;
    public bool IsLimitationCondition { get; set; }
    public bool isEnableUseContentFlagGroup { get; set; }

    /// <summary>What it changes in its bearer: parameters, the way elements and conditions are taken, and against whom he is strong.</summary>
    public IReadOnlyDictionary<int, int> parameterGroupDic { get; protected set; } = GroupMasterUtility.EmptyResistance;
    public IReadOnlyDictionary<int, int> attributeGroupDic { get; protected set; } = GroupMasterUtility.EmptyResistance;
    public IReadOnlyDictionary<int, int> resistanceConditionDic { get; protected set; } = GroupMasterUtility.EmptyResistance;
    public IReadOnlyList<int> activeRaceList { get; protected set; } = [];

    public void Init(BattleUnitData battleUnitData, Condition condition)
    {
        (BattleUnitData, TargetedUnit, Condition, ConditionType) = (
            battleUnitData,
            battleUnitData.BattleUnitDataInfo.LastTargetedUnitData,
            condition,
            (ConditionType)condition.ConditionType
        );
        if (Until == ConditionUntilType.MonitoringUnitDead)
            monitoringUnit = BattleUtility.GetRandomAttackTargetDecision(
                battleUnitData is BattlePlayerData ? Battle.GetEnemyUnits() : Battle.GetPlayerUnits()
            );
        parameterGroupDic = GroupMasterUtility.GetParameterDic(condition.ParameterGroupId, Parameter);
        attributeGroupDic = GroupMasterUtility.GetResistanceAttributeDic(condition.AttributeGroupId);
        resistanceConditionDic = GroupMasterUtility.GetResistanceConditionDic(condition.ConditionGroupId);
        activeRaceList = GroupMasterUtility.GetRaceList(condition.SpeciesGroupId);
        isFirst =
            battleUnitData.IsAdditionalCondition
            || Parameter.CurrentConditionList.Count(c => c.ConditionType == condition.ConditionType) == 1;
        isOverlapping = Parameter.CurrentConditionList.Count(c => c.Id == condition.Id) > 1;
        Start();
    }

    /// <summary>Who has taken the last blow in his place: the sign that is shown, 0 for nobody.</summary>
    public virtual int Defender => 0;

    /// <summary>It begins.</summary>
    protected virtual void Start() { }

    /// <summary>Whenever time passes for the bearer.</summary>
    protected virtual void Update() { }

    /// <summary>It is over: what it changed is undone.</summary>
    public virtual void Remove() { }

    // What happens around it.
    /// <summary>Nobody acts at the moment.</summary>
    public virtual void ActEndUpdate() { }

    /// <summary>One of several acts in a row is over.</summary>
    public virtual void ActEndTargetedUpdate() { }

    public virtual void ActDecisionUpdate(BattleUnitData attack, AbilityType abilityType) { }

    public virtual void EquipChangeUpdate() { }

    /// <summary>A calculation has ended.</summary>
    public virtual void CalcEndUpdate() { }

    /// <summary>A song goes on.</summary>
    public virtual void UpdateValue() { }

    /// <summary>Every frame, for what is seen of it.</summary>
    protected virtual void EntityUpdate()
    {
        if (BattleUnitData is BattlePlayerData)
            Animation?.SetIsCorpsFront(IsFrontCorps);
    }

    /// <summary>False lets the battle wait for it.</summary>
    public virtual bool IsEnd() => true;

    /// <summary>The unit brought it.</summary>
    public bool IsTargetedUnit(BattleUnitData unit) => unit == TargetedUnit;

    /// <summary>Summoned ones don't share the picture with signs over the party.</summary>
    public virtual void SetEffectView(bool isActive) => Signs?.GetConditionEffectEntity(ConditionType)?.Node.Active = isActive;

    /// <summary>Whom an act must hit now; null if it does not care.</summary>
    public virtual BattleUnitData[]? ForciblyTarget(Ability? ability, BattleActData.TargetType targetType) => null;

    /// <summary>The condition lets this ability fail against its bearer.</summary>
    public bool IsInvalidAbility(Ability? ability, bool isLog) => ability != null && IsInvalid(ability);

    protected virtual bool IsInvalid(Ability ability) =>
        AbilityUtility.GetForAiType(ability) is var kind and not 0 && kind == Condition?.InvalidType;

    /// <summary>One of the row's two amounts: as it stands, in percent of a value, or as a part of the most.</summary>
    protected int GetRateValue(int typeIndex, int value, int maxValue)
    {
        var (type, rate) = typeIndex switch
        {
            1 => (Condition.RateType1, Condition.RateValue1),
            2 => (Condition.RateType2, Condition.RateValue2),
            _ => (0, 0),
        };
        return type switch
        {
            1 => rate,
            2 => (int)MathF.Floor(rate / 100f * value),
            3 when rate != 0 => (int)MathF.Floor((float)maxValue / rate),
            _ => 0,
        };
    }

    protected bool Has(ConditionType type) => BattleUtility.CheckHaveConditions(BattleUnitData, type);

    /// <summary>The bearer loses this condition once.</summary>
    protected void DropRow() => Parameter.CurrentConditionList.Remove(Condition);
}
