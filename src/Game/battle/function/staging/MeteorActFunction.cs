/*
 * Runs an act of four strikes, each with its own calculation, on two state machines: one loads the
 * effect and brings the actor forward, the other goes through chanting, attack and the wait for
 * the function group. Normally Strike calculates and shows the damage together, with more than
 * coolTime between strikes. For cave_in, BreakDown calculates one strike per update and keeps the
 * groups in functionGroups, and their damage follows at intervals once the effects are gone.
 * InitPrepareState has to come first, since the later phases rely on the function group it sets
 * up.
 */
using Engine;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Stones from the sky, one after the other, each with its own damage. When a cave comes down all of them fall at once, and only the damage comes one by one.</summary>
public sealed class MeteorActFunction : ActFunctionBase
{
    public enum ActPrepareState
    {
        LoadEffect,
        BeforeAction,
        End,
    }

    public enum ActActionState
    {
        Chating,
        Attack,
        DoFucntionAction,
        ActEnd,
    }

    const int attackCount = 4;

    /// <summary>Between two of them.</summary>
    const float coolTime = 1;

    readonly StateMachine<ActPrepareState> stateMachinePrepare = new();
    readonly StateMachine<ActActionState> stateMachineAction = new();
    readonly ActEffectData actEffectData = new();
    readonly List<FunctionGroupInfo> functionGroups = [];
    /// <summary>
    /// Filled just for cave_in: units over whom the effect has been started, so that it does not
    /// play twice for the same first target.
    /// </summary>
    readonly HashSet<BattleUnitData> effectPlayedUnits = [];
    /// <summary>
    /// Strikes calculated and, for cave_in, damages shown. Both run from 0 to attackCount, and the
    /// second is also the index into functionGroups.
    /// </summary>
    int currentAttackCount,
        currentShowDamageCount;
    /// <summary>
    /// Time since damage was last shown; before the first, time since the attack state began to
    /// update.
    /// </summary>
    float currentWaitTime;

    bool IsCaveIn => BattleActData.Ability?.Id == Rows.Ability.cave_in;

    public MeteorActFunction()
    {
        stateMachinePrepare.Add(ActPrepareState.LoadEffect, StartLoadEffect, () =>
        {
            if (actEffectData.IsCompleted())
                stateMachinePrepare.Change(ActPrepareState.BeforeAction);
        });
        stateMachinePrepare.Add(ActPrepareState.BeforeAction, StartBeforeAction, () =>
        {
            if (HasArrived(Actor))
                stateMachinePrepare.Change(ActPrepareState.End);
        });
        stateMachinePrepare.Add(ActPrepareState.End);
        stateMachineAction.Add(ActActionState.Chating, StartChantingEffect, () =>
        {
            if (actEffectData.CheckEmptyEffectParent())
                stateMachineAction.Change(ActActionState.Attack);
        });
        stateMachineAction.Add(ActActionState.Attack, StartAttackEffect, UpdateAttackEffect);
        stateMachineAction.Add(ActActionState.DoFucntionAction, null, () =>
        {
            if (FunctionGroup!.IsPleyEffect())
                stateMachineAction.Change(ActActionState.ActEnd);
        });
        stateMachineAction.Add(ActActionState.ActEnd);
    }

    public override void InitPrepareState()
    {
        SetupFunctionGroup();
        stateMachinePrepare.Change(ActPrepareState.LoadEffect);
    }

    public override void UpdatePrepareState() => stateMachinePrepare.Update();

    /// <summary>
    /// Arrival alone is not enough: the function group must also have finished its own preparation.
    /// </summary>
    public override bool IsEndPrepareState() => stateMachinePrepare.Current == ActPrepareState.End && FunctionGroup!.IsPrevEnd();

    /// <summary>The effect falls on those who can be hit now; the act keeps its own targets.</summary>
    void StartLoadEffect()
    {
        var shown = new BattleActData(BattleActData);
        if (BattleActData.isCopiedAct)
            TargetFunction.CommonExtractTarget(shown);
        var meant = shown.TargetUnitDatas;
        var reachable = BattleActData.IsTargetUnits(meant).ToArray();
        // Nobody can be reached, and at least one of those meant was removed without having a
        // NotTarget condition. If two were meant and one left that way, default targets are used;
        // if the removed one has NotTarget, the empty list stays.
        bool hasLeft =
            reachable.Length == 0
            && Array.Exists(meant, t =>
                t.IsRemove
                && t.BattleUnitDataInfo.Parameter?.ConfirmedConditionList().Exists(c => c.AttackTarget == (int)AttackTargetType.NotTarget)
                    != true
            );
        shown.TargetUnitDatas = hasLeft ? ActUtility.GetDefaultTarget(BattleActData, false, false) : reachable;
        actEffectData.Load(shown, null);
    }

    void StartBeforeAction()
    {
        Actor?.ChangeAnimState(AnimState.Act);
        if (BattleActData.counterCount == 2)
            Actor?.SetSelectedStandingState(StandingState.Idle);
        Actor?.SetStandingState(StandingState.Attack);
    }

    public override void InitActionState() => stateMachineAction.Change(ActActionState.Chating);

    public override void UpdateActionState() => stateMachineAction.Update();

    public override bool IsEndActionState() => stateMachineAction.Current == ActActionState.ActEnd;

    void StartChantingEffect()
    {
        Actor?.SetActAnimState(ActAnimState.ReadyAttack);
        actEffectData.PlayChanting();
    }

    void StartAttackEffect()
    {
        Actor?.SetActAnimState(ActAnimState.Attack);
        // For cave_in the effect waits for BreakDown, which first calculates the strike and hands
        // over the current targets.
        if (!IsCaveIn)
            actEffectData.PlayFixedAttack();
    }

    void UpdateAttackEffect()
    {
        currentWaitTime += Clock.Delta;
        if (currentAttackCount < attackCount)
        {
            // A cave-in does not wait between strikes, so its four are done in four updates.
            // Otherwise the first falls after coolTime, and ShowDamage restarts the wait for the
            // next.
            if (IsCaveIn)
                BreakDown();
            else if (currentWaitTime > coolTime)
                Strike();
            return;
        }
        // Effects still running hold back the end of the act and, for cave_in, its first damage.
        if (!actEffectData.CheckEmptyEffectParent())
            return;
        // For cave_in, indexes 0 to 3 are shown one by one; at count 4 the act moves on. The wait
        // kept growing while the effects ran, so the first damage may appear as soon as they are
        // gone.
        if (!IsCaveIn || currentShowDamageCount == attackCount)
            stateMachineAction.Change(ActActionState.DoFucntionAction);
        else if (currentWaitTime > coolTime)
            ShowDamage(functionGroups[currentShowDamageCount++]);
    }

    void Reckon()
    {
        currentAttackCount++;
        // Repeated before HitCalc, so that the calculation belongs to this strike, and the effects
        // get its result after that.
        RepeatFunctionGroup();
        FunctionGroup!.HitCalc(false, false);
        Battle.EffectEntityController.ICalcResult = GetICalcResult();
    }

    void Strike()
    {
        Reckon();
        Actor?.SetActAnimState(ActAnimState.Idle);
        ShowDamage(FunctionGroup!);
    }

    void BreakDown()
    {
        Reckon();
        // Kept before the early return, so a strike that plays no effect still shows its damage
        // later.
        functionGroups.Add(FunctionGroup!);
        if (FirstTarget is not { } first || effectPlayedUnits.Contains(first))
            return;
        // The effect was loaded with the targets of the preparation; this gives it those of the
        // present strike. If the first targets are A, B, A, B and each stands alone, the effect
        // starts twice.
        actEffectData.OverrideBattleActData(BattleActData);
        actEffectData.PlayFixedAttack();
        effectPlayedUnits.UnionWith(BattleActData.TargetUnitDatas);
    }

    void ShowDamage(FunctionGroupInfo functions)
    {
        // Restarting the wait here keeps the gap between damages the same for both kinds of act.
        currentWaitTime = 0;
        foreach (var target in BattleActData.TargetUnitDatas)
            target.GetAnimStateController()?.AnimDamage(true);
        functions.ViewEntity();
        Execution.SetCounter();
    }

    public override void InitFinishingState()
    {
        foreach (var unit in Battle.GetUnits())
            if (unit.GetAnimStateController() is { isDamage: true } figure) // each stone may have found another target
                figure.AnimDamage(false);
        StepBack();
        Rest(Actor);
        IsNeededAttackAbility(Actor);
    }

    public override void UpdateFinishingState() { }

    public override bool IsEndFinishingState() => HasArrived(Actor);
}
