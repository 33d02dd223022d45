/*
 * Decides what a player's weapon adds to a blow. SetAddtiionAbility queues spells as interrupting
 * acts, and SetAdditionCondition lays a condition on the first target; both judge by that target's
 * hit result and by chances from BattleExtraDesc. The spell step has to run first, because it sets
 * currentWeaponCategory, which the condition step reads, and isSkipAddCondition, by which the
 * caller leaves the condition out. The small helpers tell which arm swings and what the two hand
 * slots hold.
 */
using Vorn.Battle.Calc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Acts that strike with a weapon: some weapons add a spell to the blow, and some a condition.</summary>
public abstract class FightActFunctionToAddAbility : DoEffectActFunction
{
    /// <summary>
    /// Input to GetSwingingArm; set it from GetWeaponType before asking for the arm.
    /// </summary>
    protected BattleUtility.WeaponType useWeaponType;

    /// <summary>The spell that the weapon adds says enough.</summary>
    protected bool isSkipAddCondition;
    WeaponCategory currentWeaponCategory;

    protected OwnedCharacterData? Owner => Actor?.GetOwnedCharacterData();

    protected Weapon? Held(EquipSlotType hand) => Owner?.EquipmentData.GetValueOrDefault(hand)?.Weapon;

    protected bool Holds(int weaponId) => Held(EquipSlotType.Slot1)?.Id == weaponId || Held(EquipSlotType.Slot2)?.Id == weaponId;

    /// <summary>
    /// Compares the ContentId of the slot's entry, while Holds compares the Id of the weapon in it;
    /// the two ids are not interchangeable.
    /// </summary>
    bool IsInHand(int contentId) =>
        Owner?.EquipmentData is { } worn
        && (
            worn.GetValueOrDefault(EquipSlotType.Slot1)?.ContentId == contentId
            || worn.GetValueOrDefault(EquipSlotType.Slot2)?.ContentId == contentId
        );

    /// <summary>
    /// With no target or no result yet, this is Hit, so a missing calculation does not by itself
    /// stop an addition.
    /// </summary>
    HitType FirstHit => FirstTarget is { } first && FunctionGroup?.GetCalcResult(first) is { } result ? result.GetHitType() : HitType.Hit;

    protected BattleUtility.WeaponType GetWeaponType() =>
        IsSecondHand && Actor is BattlePlayerData ? BattleUtility.WeaponType.Sub : BattleUtility.WeaponType.Main;

    /// <summary>
    /// The number is cast as it stands, so the values of ArmType must agree with what
    /// GetDominationAttack returns.
    /// </summary>
    protected BattleActData.ArmType GetSwingingArm() => (BattleActData.ArmType)BattleUtility.GetDominationAttack(Actor, useWeaponType);

    /// <summary>
    /// An arm already set on the act wins over the one worked out from useWeaponType.
    /// </summary>
    protected BattleActData.ArmType GetUserArmType() =>
        BattleActData.UseArmType != BattleActData.ArmType.Non ? BattleActData.UseArmType : GetSwingingArm();

    /// <summary>The spell comes right after the blow.</summary>
    protected void SetAddtiionAbility()
    {
        // With split_nib in hand a Zero result passes as Hit and may still bring a spell; without
        // it, Zero ends the method below.
        var hit = FirstHit == HitType.Zero && IsInHand(Rows.Content.split_nib) ? HitType.Hit : FirstHit;
        // A target at 0 HP or less counts as fallen unless it has the Zombie condition. Without a
        // Parameter the comparison is false, so it counts as standing.
        bool hasFallen =
            FirstTarget is { } first && first.BattleUnitDataInfo.Parameter?.CurrentHP <= 0 && !first.HasCondition(ConditionType.Zombie);
        if (Actor is not BattlePlayerData || hit != HitType.Hit || hasFallen)
            return;
        useWeaponType = GetWeaponType();
        // Taken from Slot1 whichever arm strikes, and 0 if no weapon is there.
        currentWeaponCategory = (WeaponCategory)(Held(EquipSlotType.Slot1)?.CategoryType ?? 0);
        if (Held(GetUserArmType() == BattleActData.ArmType.Right ? EquipSlotType.Slot1 : EquipSlotType.Slot2) is not { } weapon)
            return;
        foreach (var addition in BattleExtraDesc.Current.add_ability_weapon)
        {
            if (addition.weapon_id != weapon.Id)
                continue;
            // Marked as soon as a row fits the weapon, even if the roll below fails or the spell
            // is not found.
            BattleActData.isAddOrChangeAbilityEffectiveWeapon = true;
            // The row succeeds when the roll is below ability_per. Rows are rolled one by one, so
            // a weapon with two rows can add two spells.
            if (
                CommonUtility.GetRandPlus(100) >= addition.ability_per
                || MasterManager.GetData<Ability>(addition.ability_id) is not { } spell
            )
                continue;
            Execution.SetInterruptFirstBattleActData(
                new(Actor, BattleActData.TargetUnitDatas, null, [spell], BattleActData.ActType.Interrupt)
                {
                    isAddAbilityByWeapon = true,
                    isCounter = BattleActData.isCounter,
                }
            );
            // Joined with |=, so a later spell without DrinksMp can't clear what an earlier one
            // set.
            isSkipAddCondition |= IsInHand(Rows.Content.split_nib) && spell.Traits.DrinksMp;
        }
    }

    /// <summary>The target suffers from what the weapon carries. An aimed shot is more exact about it.</summary>
    protected void SetAdditionCondition(bool isAimed)
    {
        if (
            Actor is not BattlePlayerData
            || FirstTarget?.BattleUnitDataInfo.Parameter is not { } target
            || BattleUtility.GetExcludeSubWeaponEquipData(Owner) is not { } worn
        )
            return;
        var weapon = worn.Values.FirstOrDefault(i => i.Weapon != null)?.Weapon;
        // An aimed shot looks in both hands, any other blow just at the first worn entry that has
        // a weapon. The farewell_knife test below follows the same rule, and adds nothing while
        // the actor is confused.
        bool isCharming = isAimed ? Holds(Rows.Weapon.charming_blade) : weapon?.Id == Rows.Weapon.charming_blade;
        if (
            (isAimed ? Holds(Rows.Weapon.farewell_knife) : weapon?.Id == Rows.Weapon.farewell_knife)
            && BattleUtility.CheckHaveConditions(Actor, ConditionType.Confusion)
        )
            return;
        // Hit always passes. Zero passes for a blow that is not aimed, and for an aimed one just
        // with charming_blade in hand. Any other result ends it.
        if (FirstHit != HitType.Hit && !(FirstHit == HitType.Zero && (!isAimed || isCharming)))
            return;
        // The first row whose content is worn decides alone, so the order of the table matters
        // when several would fit.
        if (
            Array.Find(BattleExtraDesc.Current.add_condition_weapon, a => worn.Values.Any(i => i.ContentId == a.content_id))
                is not { } addition
            || MasterManager.GetData<Condition>(addition.add_condition_id) is not { } condition
        )
            return;
        bool isBlow = AbilityUtility.GetForAiType(BattleActData.Ability) == (int)ForAiType.Physical;
        // An ability that is not physical carries the condition just when it is not aimed and
        // comes from charming_blade or a Harp.
        if (!isBlow && (isAimed || !isCharming && currentWeaponCategory != WeaponCategory.Harp))
            return;
        // The value 1 blocks the condition; one that is missing from the list gives the default
        // and goes on to the roll.
        if (target.ConfirmedResistanceCondtionList().GetValueOrDefault(condition.Id) == 1)
            return;
        if (!isAimed && isCharming && condition.ConditionType == (int)ConditionType.Throb && target.IsAnzen())
            return;
        if (!CommonUtility.GetBoolRand(addition.add_condition_per, 100))
            return;
        // An unaimed UnableFight takes the HP to 0 instead of joining the list, where an aimed one
        // goes like other conditions.
        if (!isAimed && condition.ConditionType == (int)ConditionType.UnableFight)
            target.CurrentHP = 0;
        else
            target.CurrentConditionList.Add(condition);
    }
}
