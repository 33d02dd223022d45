/*
 * Covers acts with little to show and acts that fail. NonEffectActFunction just lets the function
 * group calculate and display, and NonMesViewActFunction does the same but hides the message. The
 * two failing acts switch off the MP cost and tell a FailureMessage: UnexplodedActFunction when
 * its finishing phase begins, DoEffectUnexplodedActFunction within its attack phase. Both add up
 * Clock.Delta and compare it with times from BattleConstants, so they need their update calls to
 * move on.
 */
using Engine;
using Vorn.Battle.Function;
using Vorn.Data.Master;

namespace Vorn.Battle;

/// <summary>An act that just happens.</summary>
public class NonEffectActFunction : ActFunctionBase
{
    public override void InitPrepareState()
    {
        // The later steps use FunctionGroup without a null check, so it has to be set up here.
        SetupFunctionGroup();
        if (BattleActData.isCopiedAct)
            Actor?.SetIdleAnimState(IdleAnimState.Ready);
    }

    public override void UpdatePrepareState() { }

    public override bool IsEndPrepareState() => FunctionGroup!.IsPrevEnd();

    public override void InitActionState()
    {
        // HitCalc comes before ViewEntity, which shows what was calculated.
        FunctionGroup!.HitCalc(false, false);
        FunctionGroup.ViewEntity();
    }

    public override void UpdateActionState() { }

    public override bool IsEndActionState() => FunctionGroup!.IsFunctionEnd();

    public override void InitFinishingState()
    {
        // When the utility sees no need to wait, the actor keeps his stance and is not sent to
        // rest. Without an actor it is asked with a null result.
        if (
            !BattleProviderManager
                .GetSerialBattleUtility()
                .IsWaitAnimCalcResult(Actor is { } actor ? FunctionGroup!.GetCalcResult(actor) : null, BattleActData)
        )
            return;
        Actor?.SetStandingState(StandingState.Wait);
        Rest(Actor);
    }

    public override void UpdateFinishingState() { }

    public override bool IsEndFinishingState() => true;
}

/// <summary>The same, and nobody reads its name: another act follows from it.</summary>
public sealed class NonMesViewActFunction : NonEffectActFunction
{
    public override void InitPrepareState()
    {
        base.InitPrepareState();
        // In a series of second-hand blows, the conditions are dealt with here just at the act
        // marked Last, not after each one.
        if (IsSecondHand && BattleActData.ContinuousFight == BattleActData.ContinuousFightStatus.Last)
            BattleUtility.AddOrRemoveNonDeadCondition(BattleActData);
    }

    public override void InitActionState()
    {
        base.InitActionState();
        BattleMessage.Hide();
        Execution.EndViewTime();
    }
}

/// <summary>The act fails, and a message tells it. It costs nothing.</summary>
public sealed class UnexplodedActFunction : ActFunctionBase
{
    readonly FailureMessage message;
    float waitNothingActionTime;

    public UnexplodedActFunction()
        : this("", true) { }

    /// <param name="isUseMessageConclusion">The name is a key that leads to the message.</param>
    public UnexplodedActFunction(string mesId, bool isUseMessageConclusion = true) => message = new(mesId, isUseMessageConclusion);

    public override void InitPrepareState()
    {
        // The act carries this mark so that a failure takes no MP.
        BattleActData.IsExecuteMp = false;
        Actor?.ChangeAnimState(AnimState.Act);
        Actor?.SetStandingState(StandingState.Attack);
    }

    public override void UpdatePrepareState() { }

    public override bool IsEndPrepareState() => HasArrived(Actor);

    /// <summary>
    /// The same timer serves the action and the finishing phase, so each of them starts it from 0.
    /// </summary>
    public override void InitActionState() => waitNothingActionTime = 0;

    public override void UpdateActionState() => waitNothingActionTime += Clock.Delta;

    public override bool IsEndActionState() => waitNothingActionTime > BattleConstants.WaitNothingActionTime / 2;

    public override void InitFinishingState()
    {
        StepBack();
        Rest(Actor);
        // Reset as the message appears; otherwise the time already waited in the action phase
        // would shorten its display.
        waitNothingActionTime = 0;
        message.Show(BattleActData);
    }

    public override void UpdateFinishingState() => waitNothingActionTime += Clock.Delta;

    public override bool IsEndFinishingState()
    {
        // The message has to stand for its full time, even if the actor is back sooner. If he is
        // later, Hide is called again at every check until he arrives.
        if (waitNothingActionTime <= BattleConstants.DrawMessageTimeForAfterAction)
            return false;
        BattleMessage.Hide();
        return HasArrived(Actor);
    }
}

/// <summary>Why an act came to nothing.</summary>
readonly record struct FailureMessage(string MesId, bool IsKey)
{
    const string noEffect = "BATTLE_NO_EFFECT";

    public void Show(BattleActData act)
    {
        string id = MesId == "" ? noEffect : MesId;
        // A key is looked up by ShowKey, while Show takes the id as the text itself.
        if (IsKey)
            BattleMessage.ShowKey(id);
        else
            BattleMessage.Show(id);
        // Who would have gone on has lost his turn.
        if (
            act is { Ability.Id: Rows.Ability.two_bells, AttackUnitData: { } actor }
            && !actor.HasCondition(Vorn.Defaine.ConditionType.Quick)
        )
            (BattlePlugManager.Instance.BattleProgress as BattleProgressATB)?.SetNextTurn(actor);
    }
}

/// <summary>The act is shown up to the moment in which it comes to nothing.</summary>
public sealed class DoEffectUnexplodedActFunction : DoEffectActFunction
{
    readonly FailureMessage message = new("", true);
    /// <summary>
    /// Splits the attack phase in two: false while the effect seems to go on, true while the
    /// message stands.
    /// </summary>
    bool isTold;

    public DoEffectUnexplodedActFunction() => reservationState = FinishingActState.AfterAction;

    protected override bool IsOnlyShown => true;

    public override void InitPrepareState()
    {
        base.InitPrepareState();
        // Set after the base preparation, so that nothing done there can switch the cost on again.
        BattleActData.IsExecuteMp = false;
    }

    protected override void StartPlayEffect() => (coolTime, isTold) = (0, false);

    protected override void UpdateAttackEffect()
    {
        coolTime += Clock.Delta;
        // First wait: past WaitNothingActionTime the poses fall back, the message appears and
        // coolTime starts again at 0. The second wait then measures the message alone, and being
        // an else branch it can't end in the same update.
        if (!isTold && coolTime > BattleConstants.WaitNothingActionTime)
        {
            (isTold, coolTime) = (true, 0);
            Actor?.SetActAnimState(ActAnimState.Idle);
            foreach (var target in BattleActData.TargetUnitDatas)
                target.GetAnimStateController()?.AnimDamage(false);
            Rest(Actor);
            Actor?.SetStandingState(StandingState.Wait);
            message.Show(BattleActData);
        }
        else if (isTold && coolTime > BattleConstants.DrawMessageTimeForAfterAction)
        {
            BattleMessage.Hide();
            // Reached just after the message is hidden, so the next state does not begin beneath
            // it.
            ChangeActActionState(ActActionState.DoFucntionAction);
        }
    }
}
