/*
 * Shows a member's arms, weapon and shield while it strikes or defends. ReadyAttack takes the
 * weapon up and Attack begins the swing: it looks up the table row for the weapon's equipment
 * type, shows the first step and sets how long the pose lasts. UpdateAttack then moves through the
 * steps and plays the sound once. The weapon's motion type decides which arm pose is seen, and
 * PlayArm may mirror it. The shield methods switch the shield on while they are updated, and
 * HideShield switches it off.
 */
using Engine;
using static Vorn.Battle.CharacterMotionStructure;

namespace Vorn.Battle;

// What the arms do with weapons and shields.
partial class BattlePlayerAnimatorBase
{
    /// <summary>
    /// The row for the weapon in use, or null if the table has none; then there are no steps and no
    /// sound.
    /// </summary>
    BattleExtraDesc.WeaponAnimationTable? weaponAnimationData;
    int weaponAnimMotionIndex;

    /// <summary>Seconds of the present step, and of the whole swing.</summary>
    float weaponMotionTime,
        swingTime;
    bool playedWeaponSe;
    partial BattleWeapon? useBattleWeapon { get; set; }

    protected BattleWeapon? Weapon(bool isRight) => isRight ? BattlePlayerEntity.battleWeaponRight : BattlePlayerEntity.battleWeaponLeft;

    protected void PutWeaponsAway()
    {
        Weapon(true)?.EndUseWeapon();
        Weapon(false)?.EndUseWeapon();
    }

    void ReadyAttack(bool isRight)
    {
        // Both hands are cleared before the chosen weapon is started; the other way round it would
        // be ended again at once.
        PutWeaponsAway();
        var weapon = Weapon(isRight);
        weapon?.AttackMotion1();
        weapon?.StartUseWeapon();
        // Some weapons are held forward from the beginning.
        PlayArm(
            (isRight, weapon?.GetMotionType() ?? 1) switch
            {
                (true, 2 or 3) => KeyRightAttack,
                (true, 1 or 4) or (false, 4) => KeyReadyRightAttack,
                (false, 2 or 3) => KeyLeftAttack,
                (false, 1) => KeyReadyLeftAttack,
                _ => null,
            }
        );
        // Only a short pose; Attack sets the real length of the swing.
        Poses.AnimTime = briefly;
    }

    void Attack(bool isRight)
    {
        useBattleWeapon = Weapon(isRight);
        int type = useBattleWeapon?.GetEquipmentAssetTypeId() ?? 0;
        weaponAnimationData = Array.Find(BattleExtraDesc.Current.weapon_animation_table, row => row.equipment_asset_type_id == type);
        (weaponAnimMotionIndex, weaponMotionTime, swingTime, playedWeaponSe) = (0, 0, 0, false);
        useBattleWeapon?.StartUseWeapon();
        ShowWeaponMotion();
        // Compared with ReadyAttack, type 1 goes from ready to attack, type 2 keeps the attack
        // pose, and type 3 goes from attack back to ready. Type 4 uses the right arm even from the
        // left hand. An empty hand counts as type 1, and other types leave the pose alone.
        PlayArm(
            (isRight, useBattleWeapon?.GetMotionType() ?? 1) switch
            {
                (true, 3) => KeyReadyRightAttack,
                (true, 1 or 2 or 4) or (false, 4) => KeyRightAttack,
                (false, 3) => KeyReadyLeftAttack,
                (false, 1 or 2) => KeyLeftAttack,
                _ => null,
            }
        );
        var steps = weaponAnimationData?.weapon_motion_list;
        // The pose lasts for all steps together, but at least until the sound is due: steps of .1,
        // .2 and .1 with a delay of .5 give .5 seconds.
        Poses.AnimTime = weaponAnimationData is { } swing
            ? Math.Max(steps is { Length: > 0 } ? steps.Sum(s => s.view_second) : briefly, swing.se_delay_time)
            : briefly;
    }

    /// <summary>Who is seen from the other side strikes with the other arm.</summary>
    void PlayArm(string? key)
    {
        if (key is null)
            return;
        // The last arm of the switch stands for KeyReadyLeftAttack. Another key passed in here
        // would also become KeyReadyRightAttack.
        if (IsChangeAttackArm(BattlePlayerEntity.characterSR))
            key = key switch
            {
                KeyRightAttack => KeyLeftAttack,
                KeyLeftAttack => KeyRightAttack,
                KeyReadyRightAttack => KeyReadyLeftAttack,
                _ => KeyReadyRightAttack,
            };
        Play(key);
    }

    void ShowWeaponMotion()
    {
        // The index is capped at the last step. A weapon without steps gets its plain second
        // motion.
        if (weaponAnimationData?.weapon_motion_list is { Length: > 0 } steps)
            useBattleWeapon?.AttackMotion(steps[Math.Min(weaponAnimMotionIndex, steps.Length - 1)].shake_type_id);
        else
            useBattleWeapon?.AttackMotion2();
    }

    void UpdateAttack()
    {
        if (weaponAnimationData is not { } swing)
            return;
        weaponMotionTime += Clock.Delta;
        // Kept apart from weaponMotionTime, which starts again with each step, because the sound's
        // delay counts from the beginning of the swing.
        swingTime += Clock.Delta;
        var steps = swing.weapon_motion_list;
        // The last step stays until the swing is over. One update moves on by one step at most,
        // and time left over is dropped.
        if (weaponAnimMotionIndex < steps.Length - 1 && weaponMotionTime >= steps[weaponAnimMotionIndex].view_second)
        {
            weaponAnimMotionIndex++;
            weaponMotionTime = 0;
            ShowWeaponMotion();
        }
        if (playedWeaponSe || swingTime < swing.se_delay_time)
            return;
        playedWeaponSe = true;
        BattleUtility.PlaySe(swing.se_id, BattleUtility.GetSePosition(BattlePlayerEntity.Node.WorldPlace));
    }

    /// <summary>
    /// Lasts only while no defending update runs, since those make the shield active again.
    /// </summary>
    protected void HideShield()
    {
        if (BattlePlayerEntity.battleShield is { } shield)
            shield.Node.Active = false;
    }

    void UpdateDefend()
    {
        if (BattlePlayerEntity.battleShield is not { } shield)
            return;
        shield.Node.Active = true;
        // The first ability of the act being shown decides the motion; with no act or an empty
        // list it is 0.
        int ability = BattlePlugManager.Instance.BattleActExection.inStagingBattleActData?.abilityList is [var first, ..] ? first.Id : 0;
        if (Poses.GetSpriteIndex() == 0)
            shield.ShiledMotion1(ability);
        else
            shield.ShiledMotion2(ability);
    }

    /// <summary>
    /// Used for covering somebody and for a golem's shield alike, so a change here is seen in both.
    /// </summary>
    void UpdateDefendInstead()
    {
        if (BattlePlayerEntity.battleShield is not { } shield)
            return;
        shield.Node.Active = true;
        shield.DefendCharaMotion();
    }

    public override void UpdateGolem()
    {
        UpdateDefendInstead();
        // A missing controller does not match either, so the damage pose is played only by one
        // that is present and running.
        if (Controller is { IsStop: false })
            Play(KeyDamage);
    }

    public override void ExitGolem() => HideShield();
}
