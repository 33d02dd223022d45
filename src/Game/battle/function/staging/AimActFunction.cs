/*
 * Plays a shot as a small state machine inside the attack step of the action phase.
 * StartPlayEffect enters AimReady, and UpdateAttackEffect moves the machine on through ReadyAttack
 * and Attack to End. End then sends the outer machine straight to DoFucntionAction, so the steps
 * ReflectAttack and BattleEffect are passed over.
 */
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Takes aim, and shoots once.</summary>
public sealed class AimActFunction : FightActFunctionToAddAbility
{
    public enum AimState
    {
        AimReady,
        ReadyAttack,
        Attack,
        End,
    }

    readonly StateMachine<AimState> stateMachine = new();

    public AimActFunction()
    {
        stateMachine.Add(AimState.AimReady, () => TakeStance(AttackState.Skill, ActAnimState.Attack), UpdateAimReadyEffect);
        stateMachine.Add(
            AimState.ReadyAttack,
            () => Actor?.SetActAnimState(ActAnimState.ReadyAttack),
            () =>
            {
                if (HasArrived(Actor))
                    stateMachine.Change(AimState.Attack);
            }
        );
        stateMachine.Add(AimState.Attack, StartEffect, UpdateEffect);
        stateMachine.Add(AimState.End, () => ChangeActActionState(ActActionState.DoFucntionAction));
    }

    public override void InitPrepareState()
    {
        base.InitPrepareState();
        SetAddtiionAbility();
        if (!isSkipAddCondition)
            SetAdditionCondition(isAimed: true);
    }

    protected override void StartPlayEffect() => stateMachine.Change(AimState.AimReady);

    protected override void UpdateAttackEffect() => stateMachine.Update();

    void TakeStance(AttackState stance, ActAnimState pose)
    {
        Actor?.GetAnimStateController()?.SetAttackAnimState(stance);
        Actor?.SetActAnimState(pose);
    }

    /// <summary>
    /// IsAnimEnd is also true without a figure, so such an actor does not get stuck here. The Skill
    /// stance is taken back before the bow pose of the next state.
    /// </summary>
    void UpdateAimReadyEffect()
    {
        if (!IsAnimEnd(Actor))
            return;
        Actor?.GetAnimStateController()?.SetAttackAnimState(AttackState.Normal);
        stateMachine.Change(AimState.ReadyAttack);
    }

    void StartEffect()
    {
        // The clock starts with the shot, so the time spent aiming does not count towards the end
        // of the effect.
        coolTime = 0;
        Actor?.SetActAnimState(ActAnimState.Attack);
        ActEffectData.PlayAttack();
    }

    void UpdateEffect()
    {
        if (IsAnimEnd(Actor))
            Actor?.SetActAnimState(ActAnimState.Idle);
        // IsFinishUpdateAttackEffect adds to coolTime whenever it is asked, so it stands first:
        // behind the pose check, the clock would stand still until the actor is idle.
        if (IsFinishUpdateAttackEffect() && Actor?.GetAnimStateController() is null or { currentActAnimState: ActAnimState.Idle })
            stateMachine.Change(AimState.End);
    }
}
