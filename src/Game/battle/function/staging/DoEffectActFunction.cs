/*
 * Runs the three phases of an act, each with its own state machine whose steps are virtual methods
 * for subclasses to replace. Preparation reckons the results, loads the effect and brings the
 * actor forward. The action goes Chating, Reflect, Attack, ReflectAttack, BattleEffect,
 * DoFucntionAction, ActEnd, which is not quite the order of the enum. The finish shows the numbers
 * and sends the actor back. The phases share FunctionGroup, ActEffectData and coolTime, so
 * InitPrepareState has to come before everything else.
 */
using Engine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>How most acts are shown: forward, the words, the effect on the targets, the numbers, and back.</summary>
public abstract partial class DoEffectActFunction : ActFunctionBase
{
    public enum ActPrepareState
    {
        LoadEffect,
        BeforeEffect,
        BeforeAction,
        End,
    }

    public enum ActActionState
    {
        Chating,
        Reflect,
        Attack,
        BattleEffect,
        ReflectAttack,
        DoFucntionAction,
        ActEnd,
    }

    public enum FinishingActState
    {
        ShowDamage,
        AfterAction,
        End,
    }

    /// <summary>
    /// Monsters whose flag group matches this take the act pose but do not step forward.
    /// </summary>
    const int keepsItsPlace = 20;
    /// <summary>
    /// Compared with coolTime. The effect must have run longer than effectTime and be gone;
    /// fastEffectTime ends it even while something is still seen.
    /// </summary>
    protected const float effectTime = 0.5f,
        fastEffectTime = 1;

    readonly StateMachine<ActPrepareState> stateMachinePrepare = new();
    readonly StateMachine<ActActionState> stateMachineAction = new();
    readonly StateMachine<FinishingActState> stateMachineFinishing = new();

    protected ActEffectData ActEffectData { get; } = new();

    /// <summary>Since the effect began.</summary>
    protected float coolTime;
    protected BattleActData.ArmType attackArmType;

    /// <summary>Where the finish begins.</summary>
    protected FinishingActState reservationState;
    /// <summary>
    /// The first three are read once in InitPrepareState and hold for the whole act. isFinishing
    /// guards the finish against a second start.
    /// </summary>
    bool isUseMagicSwordEffectAct,
        isFastEndActData,
        isContinuousFightActData,
        isFinishing;

    protected static SerialBattleUtilityBase Rules => BattleProviderManager.GetSerialBattleUtility();

    /// <summary>
    /// Only ties each state to its start and update; the order of the steps lies in the update
    /// methods. The virtual methods are bound here but run later, so an override is called as
    /// usual.
    /// </summary>
    protected DoEffectActFunction()
    {
        stateMachinePrepare.Add(ActPrepareState.LoadEffect, StartLoadEffect, UpdateLoadEffect);
        stateMachinePrepare.Add(ActPrepareState.BeforeEffect, StartBeforeEffect, UpdateBeforeEffect);
        stateMachinePrepare.Add(ActPrepareState.BeforeAction, StartBeforeAction, UpdateBeforeAction);
        stateMachinePrepare.Add(ActPrepareState.End, StartEnd);
        stateMachineAction.Add(ActActionState.Chating, StartChantingEffect, UpdateChantingEffect);
        stateMachineAction.Add(ActActionState.Reflect, StartReflectEffect, UpdateReflectEffect);
        stateMachineAction.Add(ActActionState.Attack, StartPlayEffectParent, UpdateAttackEffect);
        stateMachineAction.Add(ActActionState.ReflectAttack, StartReflectTarget, UpdateReflectTarget);
        stateMachineAction.Add(ActActionState.BattleEffect, () => ActEffectData.PlayBattleEffect(false), UpdateBattleEffect);
        stateMachineAction.Add(ActActionState.DoFucntionAction, null, UpdateDoFucntionAction);
        stateMachineAction.Add(ActActionState.ActEnd, StartAfterProduction);
        stateMachineFinishing.Add(FinishingActState.ShowDamage, StartShowDamage, UpdateShowDamage);
        stateMachineFinishing.Add(FinishingActState.AfterAction, AfterAction, UpdateAfterAction);
        stateMachineFinishing.Add(FinishingActState.End, End);
    }

    protected void ChangeActPrepareState(ActPrepareState state) => stateMachinePrepare.Change(state);

    protected void ChangeActActionState(ActActionState state) => stateMachineAction.Change(state);

    protected void ChangeFinishingActState(FinishingActState state) => stateMachineFinishing.Change(state);

    /// <summary>Nothing of the effect is seen any more. Blows in a row with a spell on the weapon don't wait for it.</summary>
    protected bool IsEffectOver => ActEffectData.CheckEmptyEffectParent() || isUseMagicSwordEffectAct && isContinuousFightActData;

    // Preparation: everything is reckoned, and the actor steps forward.
    public override void InitPrepareState()
    {
        // Read before the first state begins, because IsEffectOver and the end of the attack
        // effect depend on them.
        isUseMagicSwordEffectAct = IsUseMagicSwordEffectAct();
        isFastEndActData = Rules.IsFastEndActData(BattleActData);
        isContinuousFightActData = Rules.IsContinuousFightActData(BattleActData);
        (firstExecuteContinuousAct, twinLancerDamagedCount, twinAttackDamagedCount) = (FirstExecuteContinuousAct.Non, 1, 1);
        // Ready and the loading both use FunctionGroup, so it has to be made first. Ready comes
        // before loading, so the results are there when the effect is loaded.
        SetupFunctionGroup();
        Ready();
        ChangeActPrepareState(ActPrepareState.LoadEffect);
        attackArmType = (BattleActData.ArmType)
            BattleUtility.GetDominationAttack(Actor, IsSecondHand ? BattleUtility.WeaponType.Sub : BattleUtility.WeaponType.Main);
    }

    public override void UpdatePrepareState() => stateMachinePrepare.Update();

    /// <summary>
    /// Standing in End is not enough: the function group may still have something to finish from
    /// before.
    /// </summary>
    public override bool IsEndPrepareState() => stateMachinePrepare.Current == ActPrepareState.End && FunctionGroup!.IsPrevEnd();

    /// <summary>Lets the act happen. What is shown from here on has happened already.</summary>
    protected virtual void Ready()
    {
        FunctionGroup!.HitCalc(IsOnlyShown, false);
        // Handed over after each HitCalc, also for a repeated blow; otherwise the controller would
        // still hold the results of the blow before.
        Battle.EffectEntityController.ICalcResult = GetICalcResult();
    }

    /// <summary>It harms nobody.</summary>
    protected virtual bool IsOnlyShown => false;

    protected virtual void StartLoadEffect() => ActEffectData.Load(BattleActData, FunctionGroup);

    protected virtual void UpdateLoadEffect()
    {
        if (ActEffectData.IsCompleted())
            ChangeActPrepareState(ActPrepareState.BeforeEffect);
    }

    protected virtual void StartBeforeEffect() { }

    protected virtual void UpdateBeforeEffect()
    {
        if (IsEffectOver)
            ChangeActPrepareState(ActPrepareState.BeforeAction);
    }

    protected virtual void StartBeforeAction()
    {
        // The actor is not moved for such an act, and UpdateBeforeAction goes on as soon as he
        // stands still.
        if (BattleActData.isCopiedBaseAct)
            return;
        if (BattleActData.isCopiedAct)
            SetReadyAnimState(BattleActData);
        Actor?.ChangeAnimState(AnimState.Act);
        // An actor who is no monster gives flag group 0 here.
        if (MonsterFlagGroupUtility.IsMatcthingFlag(Actor?.GetMonster()?.MonsterFlagGroupId ?? 0, keepsItsPlace))
            return;
        if (BattleActData.counterCount == 2)
            Actor?.SetSelectedStandingState(StandingState.Idle);
        Actor?.SetStandingState(StandingState.Attack);
    }

    protected virtual void UpdateBeforeAction()
    {
        if (HasArrived(Actor))
            ChangeActPrepareState(ActPrepareState.End);
    }

    protected virtual void StartEnd()
    {
        // Enemies drop the act pose once they have arrived; members keep it for the action.
        if (Actor is BattleEnemyData)
            Rest(Actor);
    }

    // Action.
    public override void InitActionState()
    {
        // All three must hold: the weapon brought the ability, it is not physical, and its type is
        // not among the exceptions. Such a spell skips Chating and begins with Reflect.
        bool isCastByWeapon =
            (BattleActData.isChangeAbilityByWeapon || BattleActData.isAddAbilityByWeapon)
            && AbilityUtility.GetForAiType(BattleActData.Ability) != (int)ForAiType.Physical
            && !ActFunctionProvider.ExceptionViewMesAbilityTypeIds.Contains(AbilityType);
        if (!isCastByWeapon)
        {
            ChangeActActionState(ActActionState.Chating);
            return;
        }
        // With a wand the act pose stays, and the left hand gets its own ready pose. Without one
        // the actor goes back to Idle.
        if (!Execution.IsWonderWandFightMagic())
            Actor?.ChangeAnimState(AnimState.Idle);
        else if (attackArmType == BattleActData.ArmType.Left)
            Actor?.SetActAnimState(ActAnimState.LeftReadyAttack);
        Actor?.SetIdleAnimState(IdleAnimState.Idle);
        ChangeActActionState(ActActionState.Reflect);
    }

    public override void UpdateActionState() => stateMachineAction.Update();

    public override bool IsEndActionState() => stateMachineAction.Current == ActActionState.ActEnd;

    protected virtual void StartChantingEffect()
    {
        Actor?.SetActAnimState(ActAnimState.ReadyAttack);
        ActEffectData.PlayChanting();
    }

    protected virtual void UpdateChantingEffect()
    {
        if (IsEffectOver)
            ChangeActActionState(ActActionState.Reflect);
    }

    protected virtual void StartReflectEffect() => ActEffectData.PlayReflect();

    /// <summary>
    /// With no reflecting units there is nothing to wait for, whatever effect is still seen.
    /// </summary>
    protected bool IsFinishUpdateReflectEffect() => BattleActData.ReflectUnitDatas is null or [] || IsEffectOver;

    void UpdateReflectEffect()
    {
        // With no targets left the act jumps to ActEnd, so neither reactions nor the attack effect
        // are started.
        if (IsFinishUpdateReflectEffect())
            ChangeActActionState(BattleActData.TargetUnitDatas.Length > 0 ? ActActionState.Attack : ActActionState.ActEnd);
    }

    protected virtual void StartPlayEffectParent()
    {
        // Before StartPlayEffect, so that shields and protectors are in place when the effect
        // begins.
        Reaction();
        StartPlayEffect();
        FunctionGroup?.EffectRelationProcess();
        if (FunctionGroup?.IsCure == true)
            Execution.RunViewUpdate(); // the sign in the party's panel goes when the cure is seen, not when everybody is back in his place
    }

    protected virtual void StartPlayEffect()
    {
        // Both clocks count from the start of the effect: one for its length, the other for
        // holding the targets.
        coolTime = startAnimResumeWaitTime = 0;
        // Only a left hand casting with a wand is left out; it keeps the pose from
        // InitActionState.
        if (attackArmType == BattleActData.ArmType.Right || !Execution.IsWonderWandFightMagic())
            Actor?.SetActAnimState(ActAnimState.Attack);
        ActEffectData.PlayAttack();
        SetIsStopReflectedUnitMotion(true);
    }

    protected virtual void UpdateAttackEffect()
    {
        // While the targets are held, coolTime does not run either, so the effect's minimum time
        // is counted after the hold.
        if (IsShowingDamageEarly())
            return;
        FunctionGroup?.EffectAfterReactionProcess();
        if (IsFinishUpdateAttackEffect())
            ChangeActActionState(ActActionState.ReflectAttack);
    }

    /// <summary>Asking lets the time of the effect pass.</summary>
    protected virtual bool IsFinishUpdateAttackEffect()
    {
        coolTime += Clock.Delta;
        // && binds before ||, so there are two ways out. At 0.6 an effect that is gone ends the
        // step; one still seen goes on until past 1, and then only with a spell on the weapon and
        // isFastEndActData.
        return coolTime > effectTime && ActEffectData.CheckEmptyEffectParent()
            || isUseMagicSwordEffectAct && isFastEndActData && coolTime > fastEffectTime;
    }

    protected virtual void StartReflectTarget()
    {
        ActEffectData.PlayReflectTarget();
        // Releases the reflected units that StartPlayEffect has stopped.
        SetIsStopReflectedUnitMotion(false);
    }

    protected virtual void UpdateReflectTarget()
    {
        if (IsEffectOver)
            ChangeActActionState(ActActionState.BattleEffect);
    }

    void UpdateBattleEffect()
    {
        if (IsEffectOver)
            ChangeActActionState(ActActionState.DoFucntionAction);
    }

    void UpdateDoFucntionAction()
    {
        // The last wait of the action: the function group itself says when its effects are
        // through.
        if (FunctionGroup!.IsPleyEffect())
            ChangeActActionState(ActActionState.ActEnd);
    }

    // Finish: numbers, and back.
    public override void InitFinishingState()
    {
        if (isFinishing)
            return; // the numbers came with the effect
        isFinishing = true;
        // ShowDamage unless a subclass has set another state, as it is the first value of the
        // enum.
        ChangeFinishingActState(reservationState);
    }

    public override void UpdateFinishingState() => stateMachineFinishing.Update();

    public override bool IsEndFinishingState() => stateMachineFinishing.Current == FinishingActState.End;

    protected virtual void AfterAction()
    {
        // The actor is at rest before his conditions are told which ability was used.
        Rest(Actor);
        IsNeededAttackAbility(Actor);
    }

    void UpdateAfterAction()
    {
        if (IsFinishedAfterAction())
            ChangeFinishingActState(FinishingActState.End);
    }

    /// <summary>
    /// The act is over only when the actor stands still again, so the way back belongs to it.
    /// </summary>
    protected virtual bool IsFinishedAfterAction() => HasArrived(Actor);

    protected virtual void End() { }
}
