/*
 * Plays a dance with its own effect and then the blows with the effects of the weapons.
 * ActEffectData holds the dance, weaponEffectData the blows, and both must be loaded before the
 * preparation goes on. While isDancing is set the base class's attack update is held back; once
 * the dance effect is gone, ReadyAttackAnim leads over to the blows.
 */
using Engine;

namespace Vorn.Battle;

/// <summary>A dance that ends in blows. The second hand only strikes.</summary>
public sealed class DanceActFunctionQelt : FightActFunctionQelt
{
    readonly ActEffectData weaponEffectData = new();
    bool isDancing;

    protected override void StartLoadEffect()
    {
        base.StartLoadEffect();
        weaponEffectData.LoadWeaponAsset(BattleActData, FunctionGroup);
    }

    protected override void UpdateLoadEffect()
    {
        // The single & asks both loaders every frame, even while the first is not ready.
        if (ActEffectData.IsCompleted() & weaponEffectData.IsCompleted())
            ChangeActPrepareState(ActPrepareState.BeforeEffect);
    }

    protected override void StartChantingEffect()
    {
        // Set before the return, so that the second hand gets its weapon type too.
        useWeaponType = GetWeaponType();
        if (IsSecondHand)
            return;
        Actor?.SetActAnimState(ActAnimState.ReadyAttack);
        ActEffectData.PlayChanting();
    }

    protected override void StartPlayEffect()
    {
        base.StartPlayEffect();
        if (IsSecondHand)
            return;
        isDancing = true;
        Actor?.GetAnimStateController()?.SetAttackAnimState(AttackState.Skill);
        Actor?.SetActAnimState(ActAnimState.Attack);
        ActEffectData.PlayAttack();
    }

    protected override void UpdateAttackEffect()
    {
        if (!isDancing)
            base.UpdateAttackEffect();
        else if (ActEffectData.CheckEmptyEffectParent())
        {
            isDancing = false;
            ReadyAttackAnim();
        }
    }

    protected override void ReadyAttackAnim()
    {
        // The dance has set Skill; the blows need Normal again before the base class readies them.
        Actor?.GetAnimStateController()?.SetAttackAnimState(AttackState.Normal);
        base.ReadyAttackAnim();
    }

    protected override void Swing(BattleActData.ArmType arm) => SwingArm(arm, weaponEffectData);

    protected override bool IsFinishUpdateAttackEffect()
    {
        // The end depends on the weapon effects, as the dance effect was already over before the
        // blows began.
        coolTime += Clock.Delta;
        return coolTime > effectTime && weaponEffectData.CheckEmptyEffectParent();
    }
}
