/*
 * Plays a weapon attack as a loop of swings within the act's attack phase. StartPlayEffect enters
 * ReadyAttack and starts the hit count; once the actor has arrived, Attack begins, and
 * UpdateEffect either goes back to ReadyAttack for another swing or enters End, which hands over
 * to DoFucntionAction. The abstract class keeps this flow and repeatCount, while the subclass
 * supplies Swing and picks arm, animation and effect. Whatever asks for the swinging arm needs
 * useWeaponType first, so StartChantingEffect sets it before the ready pose.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Blows, swing by swing: as many as their hits deserve. The targets feel each of them.</summary>
public abstract class FightActFunction : FightActFunctionToAddAbility
{
    public enum FightState
    {
        ReadyAttack,
        Attack,
        End,
    }

    readonly StateMachine<FightState> stateMachine = new();

    /// <summary>Swings so far.</summary>
    protected int repeatCount;

    protected FightActFunction()
    {
        stateMachine.Add(FightState.ReadyAttack, null, UpdateReadyAttackEffect);
        stateMachine.Add(FightState.Attack, StartEffect, UpdateEffect);
        stateMachine.Add(FightState.End, () => ChangeActActionState(ActActionState.DoFucntionAction));
    }

    protected override void StartChantingEffect()
    {
        // ReadyAttackAnim asks GetSwingingArm, which reads this field, so the two lines can't
        // change places.
        useWeaponType = GetWeaponType();
        ReadyAttackAnim();
    }

    protected virtual void ReadyAttackAnim()
    {
        // Without a swinging arm the pose stays as it is, for arm is bound here only when it is
        // not Non.
        if (GetSwingingArm() is not BattleActData.ArmType.Non and var arm)
            Actor?.SetActAnimState(arm == BattleActData.ArmType.Left ? ActAnimState.LeftReadyAttack : ActAnimState.ReadyAttack);
    }

    protected override void StartPlayEffectParent() => StartPlayEffect();

    protected override void StartPlayEffect()
    {
        stateMachine.Change(FightState.ReadyAttack);
        FunctionGroup!.HitCount();
    }

    protected override void UpdateAttackEffect() => stateMachine.Update();

    void UpdateReadyAttackEffect()
    {
        // This wait comes before every swing, not just the first, since a repeat passes through
        // ReadyAttack again.
        if (HasArrived(Actor))
            stateMachine.Change(FightState.Attack);
    }

    void StartEffect()
    {
        // Counted before the swing, so that 1 means the first swing below and IsRepertEffect
        // compares swings begun with swings due. If two are due, 1 < 2 brings another round and 2
        // < 2 ends the loop.
        repeatCount++;
        coolTime = 0;
        Swing(GetSwingingArm());
        if (repeatCount == 1)
            Critical();
        Reaction();
    }

    /// <summary>The arm moves, and its effect plays.</summary>
    protected abstract void Swing(BattleActData.ArmType arm);

    protected virtual void Critical()
    {
        if (Rules.IsCriticalHit(FunctionGroup, FirstTarget))
            Flash();
    }

    void UpdateEffect()
    {
        // Asked before the pose falls back to Idle, and the return keeps a repeated round from
        // reaching the test for End in the same update.
        if (IsRepertEffect())
        {
            stateMachine.Change(FightState.ReadyAttack);
            ReadyAttackAnim();
            return;
        }
        if (IsAnimEnd(Actor))
            Actor?.SetActAnimState(ActAnimState.Idle);
        // An actor without an animation controller, or no actor, counts as idle; otherwise the act
        // would wait here for a pose that can't come.
        if (IsFinishUpdateAttackEffect() && Actor?.GetAnimStateController() is null or { currentActAnimState: ActAnimState.Idle })
            stateMachine.Change(FightState.End);
    }

    /// <summary>The hits of this weapon are worth another swing.</summary>
    protected virtual bool IsRepertEffect() =>
        IsAnimEnd(Actor)
        && FirstTarget is { } first
        && repeatCount < BattleUtility.GetSwingTimes(FunctionGroup?.GetCalcResult(first)?.GetHitCount() ?? 0, Actor);

    protected override void StartShowDamage()
    {
        // Closes the hit count begun in StartPlayEffect before the base class shows the damage.
        FunctionGroup!.DestoryHitCount();
        base.StartShowDamage();
    }
}

/// <summary>Blows in this title. A second weapon strikes in an act of its own.</summary>
public class FightActFunctionQelt : FightActFunction
{
    const int emptyHand = 2;

    public override void InitPrepareState()
    {
        base.InitPrepareState();
        if (AbilityType == AbilityType.DisorderlyShoot)
            return;
        // The spell goes first because it may set isSkipAddCondition, and it also notes the weapon
        // category that the condition step reads. DisorderlyShoot gets neither of them.
        SetAddtiionAbility();
        if (!isSkipAddCondition)
            SetAdditionCondition(isAimed: false);
    }

    /// <summary>One weapon only charms.</summary>
    protected override bool IsOnlyShown =>
        BattleActData.Ability?.Id == Rows.Ability.fight
        && BattleUtility.GetExcludeSubWeaponEquipData(Owner)?.Values.FirstOrDefault(i => i.Weapon != null)?.Weapon?.Id
            == Rows.Weapon.charming_blade;

    protected override void StartPlayEffect()
    {
        base.StartPlayEffect();
        BattleUtility.AddOrRemoveNonDeadCondition(BattleActData);
    }

    protected override void ReadyAttackAnim()
    {
        // The left pose needs something other than emptyHand in Slot2. A slot without a weapon
        // gives null, which differs from 2 as well, so the left pose is kept there.
        if (GetSwingingArm() is not BattleActData.ArmType.Non and var arm)
            Actor?.SetActAnimState(
                arm == BattleActData.ArmType.Left && Held(EquipSlotType.Slot2)?.TypeId != emptyHand
                    ? ActAnimState.LeftReadyAttack
                    : ActAnimState.ReadyAttack
            );
    }

    protected override void Swing(BattleActData.ArmType arm)
    {
        // Arm and weapons are noted on the act before SwingArm, which hands the same act to
        // IsTwinSwordStyleAttack.
        BattleActData.SetAttackedArmType(arm);
        if (Actor is BattlePlayerData)
            BattleActData.SetAttackUnitEquipmentWepons([
                .. new[] { Held(EquipSlotType.Slot1), Held(EquipSlotType.Slot2) }.OfType<Data.Master.Weapon>(),
            ]);
        // Left stands for Slot2 and Right for Slot1. With Non, the weapon noted earlier stays.
        if (arm != BattleActData.ArmType.Non)
            BattleActData.SetAttackedWeapon(Held(arm == BattleActData.ArmType.Left ? EquipSlotType.Slot2 : EquipSlotType.Slot1));
        SwingArm(arm, ActEffectData);
    }

    protected void SwingArm(BattleActData.ArmType arm, ActEffectData effects)
    {
        // Set one way or the other at every swing, so nothing is carried over from the swing
        // before.
        if (Rules.IsTwinSwordStyleAttack(BattleActData, 0))
            Actor?.SetIsDualWield(); // nobody sinks down between his two blows
        else
            Actor?.SetIsDualWieldDefault();
        if (arm == BattleActData.ArmType.Left)
        {
            Actor?.SetActAnimState(ActAnimState.LeftAttack);
            effects.PlayLeftAttack();
        }
        else if (arm == BattleActData.ArmType.Right)
        {
            Actor?.SetActAnimState(ActAnimState.Attack);
            effects.PlayAttack();
        }
    }
}
