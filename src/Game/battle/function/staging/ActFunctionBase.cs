using Engine;
using Vorn.Battle.Function;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Stages one act in three phases: preparation, action, finish. Each is begun once, moved every frame and asked whether it is over. What the act does is reckoned before anybody moves.</summary>
public abstract partial class ActFunctionBase
{
    readonly List<FunctionGroupInfo> dustFunctionGroup = [];
    readonly List<BattlePlayerData> hideConditionEffectUnitList = [];

    public BattleActData BattleActData { get; private set; } = null!;

    /// <summary>What the act does.</summary>
    public FunctionGroupInfo? FunctionGroup { get; protected set; }

    protected static BattlePlugManager Battle => BattlePlugManager.Instance;
    protected static BattleActExection Execution => BattlePlugManager.Instance.BattleActExection;
    protected BattleUnitData? Actor => BattleActData.GetAttackData();
    protected BattleUnitData? FirstTarget => BattleActData.TargetUnitDatas.Length > 0 ? BattleActData.TargetUnitDatas[0] : null;
    protected AbilityType AbilityType => (AbilityType)(BattleActData.Ability?.TypeId ?? 0);
    protected bool IsSecondHand => BattleActData.CurrentActType == BattleActData.ActType.Two;

    public abstract void InitPrepareState();
    public abstract void UpdatePrepareState();
    public abstract bool IsEndPrepareState();
    public abstract void InitActionState();
    public abstract void UpdateActionState();
    public abstract bool IsEndActionState();
    public abstract void InitFinishingState();
    public abstract void UpdateFinishingState();
    public abstract bool IsEndFinishingState();

    public virtual void Init(BattleActData battleActData) => BattleActData = battleActData;

    public virtual void SetupFunctionGroup() => FunctionGroup = new(BattleActData);

    /// <summary>The battle ends in the middle of the act.</summary>
    public virtual void Clear() { }

    /// <summary>The act does again what it does.</summary>
    protected void RepeatFunctionGroup()
    {
        if (FunctionGroup != null)
            dustFunctionGroup.Add(FunctionGroup);
        SetupFunctionGroup();
    }

    /// <summary>The last one first.</summary>
    public List<FunctionGroupInfo> GetFunctionGroup() => FunctionGroup is null ? [] : [FunctionGroup, .. dustFunctionGroup];

    public OrderedMap<BattleUnitData, ICalcResult> GetICalcResult() => FunctionGroup?.GetICalcResult() ?? [];

    /// <summary>The unit stands still; without a figure it always does.</summary>
    protected internal static bool HasArrived(BattleUnitData? unit) =>
        unit?.GetAnimStateController() is not { } figure || figure.GetStandingState() == StandingState.Idle;

    protected static bool IsAnimEnd(BattleUnitData? unit) => unit?.GetAnimStateController()?.GetAnimator()?.IsAnimEnd() != false;

    protected static void Rest(BattleUnitData? unit)
    {
        unit?.ChangeAnimState(AnimState.Idle);
        unit?.SetIdleAnimState(IdleAnimState.Idle);
    }

    /// <summary>Back to his place, unless his next act follows at once.</summary>
    protected void StepBack() =>
        Actor?.SetStandingState(Execution.IsStackActInterruptByUnit(Actor) ? StandingState.Idle : StandingState.Wait);

    protected static void SetReadyAnimState(BattleActData act) =>
        act.GetAttackData()?.SetAttackAnimByType((AbilityType)(act.Ability?.TypeId ?? (int)AbilityType.Other));

    protected void IsNeededAttackAbility(BattleUnitData? unit)
    {
        foreach (var condition in unit?.BattleUnitDataInfo.BattleConditionFunction.ToArray() ?? [])
            condition.IsNeededAttackAbility(BattleActData.Ability);
    }

    /// <summary>A spell on the weapon shows itself.</summary>
    protected bool IsUseMagicSwordEffectAct() =>
        BattleActData.AttackUnitData?.BattleUnitDataInfo.BattleConditionFunction.Find(c => c.ConditionType == ConditionType.MagicSword)
            is ChangeEffect effect
        && effect.GetId() != 0;

    // Signs over a member would be in the way of what happens to him.
    protected void AddHideConditionEffectUnit(BattleUnitData unit)
    {
        if (unit is not BattlePlayerData member)
            return;
        ShowConditions(member, false);
        hideConditionEffectUnitList.Add(member);
    }

    public void ResetHideConditionEffectUnitList()
    {
        foreach (var member in hideConditionEffectUnitList)
            ShowConditions(member, true);
        hideConditionEffectUnitList.Clear();
    }

    static void ShowConditions(BattlePlayerData member, bool isShown)
    {
        if (member.BattleUnitDataInfo.BattleSpriteEntity is BattlePlayerEntity figure)
            figure.UseConditionEffect(isShown);
        member.BattleUnitDataInfo.BattleConditionFunction.Find(c => c.ConditionType == ConditionType.Doom)?.SetEffectView(isShown);
    }
}
