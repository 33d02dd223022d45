/*
 * Turns the key of an act into numbers and a HitType. Several short rules first look for acts that
 * are settled without it and finish them with End. Others gather accuracy and shields, which
 * Misses later draws against. Steps then runs the key's steps in order, and Settle writes the
 * outcome of each into Sum. What a step leaves there, such as FallsAsUndead, is picked up by later
 * rules.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;
using static Vorn.Systems.AddStatusCalcType;

namespace Vorn.Battle.Calc;

// What the key says, from its five numbers to its last step.
partial class ClacExecuteQelt
{
    /// <summary>
    /// Played on a harp these abilities miss, muted or not. The oddHarps are those that Mute
    /// doesn't stop.
    /// </summary>
    static readonly int[] HarpUnexplodedAbilityIds =
        [Rows.Ability.four_reeds, Rows.Ability.come_by, Rows.Ability.strike_home, Rows.Ability.sword_dance],
        oddHarps = [Rows.Weapon.tow_rope, Rows.Weapon.odd_harp];

    static void StagedActs(Blow blow, Sum sum)
    {
        if (!blow.Ability.Traits.IsStaged)
            return;
        sum.SubHitType = HitType.Hit;
        sum.End(0, HitType.Hit);
    }

    static void UnknownKeys(Blow blow, Sum sum)
    {
        if (!blow.HasKey)
            sum.End(0, HitType.Miss);
    }

    static void OddLamp(Blow blow, Sum sum)
    {
        if (blow.Item?.ContentId == Rows.Content.odd_lamp)
            sum.End(0, HitType.Hit);
    }

    /// <summary>Who can't be heard plays in vain, and some acts need another weapon.</summary>
    static void SilencedHarps(Blow blow, Sum sum)
    {
        const int bell = 17;
        var weapon = blow.Weapon;
        bool isHarp = weapon.CategoryType == (int)WeaponCategory.Harp,
            isHeard = isHarp || weapon.CategoryType == bell;
        // Mute stops harps and bells alike, but only for acts that need the weapon. The second
        // half asks for a harp, so a bell is spared there.
        if (
            isHeard && !oddHarps.Contains(weapon.Id) && blow.UserHas(ConditionType.Mute) && blow.IsNeedingWeapon
            || isHarp && HarpUnexplodedAbilityIds.Contains(blow.AbilityId)
        )
            sum.End(0, HitType.Miss);
    }

    /// <summary>It calls back who has fallen; outside battle it is wasted on others.</summary>
    static void NameTag(Blow blow, Sum sum)
    {
        if (blow.Item?.ContentId != Rows.Content.name_tag)
            return;
        // In battle it isn't wasted here. The other branch writes the flag either way, so outside
        // battle it becomes false.
        if (!blow.IsInBattle && !blow.TargetHas(ConditionType.Zombie) && !blow.Traits.BringsBack)
            sum.End(0, HitType.Miss);
        else
            sum.IsNotReverseUndeadDamage =
                blow.IsInBattle
                && blow.Traits.HealsAndCures
                && blow.Target is PlayerCharacterParameter
                && blow.Target.IsUndead()
                && ConditionUtility.IsHavingCondition(blow.Target, ConditionType.Zombie);
    }

    static void EmptyKeys(Blow blow, Sum sum)
    {
        if (blow.Key.Prog == "")
            sum.End(0, HitType.Hit);
    }

    static void SureForMembers(Blow blow, Sum sum)
    {
        // Both are needed: the accuracy spares the act the draws in Misses, and IsMustHit keeps
        // BlockingGear from stopping it.
        if (blow.Traits.IsSureForMembers && blow.Target is PlayerCharacterParameter)
            (sum.Accuracy, sum.IsMustHit) = (MustHitAccuracy, true);
    }

    static void Shields(Blow blow, Sum sum)
    {
        if (blow.TargetMember is not { } member)
            return;
        foreach (var hand in (ReadOnlySpan<EquipSlotType>)[EquipSlotType.Slot1, EquipSlotType.Slot2])
            if (member.EquipmentData.GetValueOrDefault(hand)?.Armor is { } shield)
                sum.ShieldAvoidance +=
                    blow.AiType == ForAiType.Physical || blow.AiType < 0 ? shield.EvasionRate : shield.AbilityEvasionRate;
    }

    static void OwnAccuracy(Blow blow, Sum sum)
    {
        // Fills in only what is still 0. An ability with a rate of 0 keeps it, as the thing is
        // asked only when there is no ability.
        if (sum.Accuracy == 0)
            sum.Accuracy = blow.Ability?.AccuracyRate ?? blow.Item?.Item?.AccuracyRate ?? 0;
        // Keeps the accuracy as it is at this point, whatever is done to Accuracy afterwards.
        sum.Aim = sum.Accuracy;
    }

    static void Steps(Blow blow, Sum sum)
    {
        var status = new CalcStatus(blow);
        foreach (var step in CalcMaster.GetProgList(blow.Key.Prog).Steps)
        {
            var result = step.Execute(status);
            Settle(blow, sum, step, result);
            // Checked right after Settle, so a step that ends the sum adds no conditions and no
            // second value.
            if (sum.IsOver)
                return;
            if (result.conditions != null)
                sum.Conditions.AddRange(result.conditions);
            if (result.subCalcType == AddStatusSubCalcType.HealMp)
                (sum.SubValue, sum.SubHitType) = (result.subValue, HitType.MPRecovery);
            // Overrides the amount Settle has just chosen, after each step, so the last step's
            // amount stands.
            if (blow.Traits.IsFusion)
                (sum.Damage, sum.IsConfirmed) = (result.Fixeddamage, true);
            if (step.Name is "Add_Breath" or "Add_Breath3")
                sum.IsNotReverseUndeadDamage = true;
            // Stops the steps without ending the sum; what this one brought has been taken over
            // above.
            if (result.calcType == Level5DeathUndeadHeal)
                return;
        }
    }

    /// <summary>What a step has decided.</summary>
    static void Settle(Blow blow, Sum sum, CalcMaster.Step step, AddStatusCalcResultData result)
    {
        // A type without a case changes nothing.
        switch (result.calcType)
        {
            case DamageConfirm:
                // Hands back the present HitType, so only the amount is settled and a kind chosen
                // by an earlier step stays.
                Confirm(sum.HitType);
                if (step.Name == "Add_HealAll" && blow.Target.IsUndead() && !blow.IsForMany)
                    sum.NeedsRoll = false;
                break;
            case Hit:
                (sum.HitType, sum.NeedsRoll) = (HitType.Hit, false);
                break;
            // Spelled out in full because the bare name would mean this class's method Silph.
            case AddStatusCalcType.Silph:
                sum.HitType = HitType.Hit;
                break;
            case Miss or Invalid:
                sum.End(0, HitType.Miss);
                break;
            // Unlike the cases that go through Confirm, this sets amount and kind but leaves
            // IsConfirmed alone.
            case Heal or Heal_DamageConfirm:
                (sum.Damage, sum.HitType) = (result.Fixeddamage, HitType.Recovery);
                break;
            case HealMp:
                (sum.HitType, sum.NeedsRoll) = (HitType.MPRecovery, false);
                break;
            case MpHit:
                sum.HitType = HitType.MPHit;
                break;
            case Undead:
                sum.IsReversedForUndead = true;
                break;
            case UndeadUnableFight:
                sum.IsReversedForUndead = sum.FallsAsUndead = true;
                break;
            case UndeadHeal:
                Confirm(HitType.Recovery);
                break;
            case Return:
                // Ends with what the steps before have reached, not with 0.
                sum.End(sum.Damage, sum.HitType);
                break;
            case HealMp_DamageConfirmHit:
                Confirm(HitType.MPRecovery);
                break;
            case Heal_DamageConfirmHit or Level5DeathUndeadHeal:
                Confirm(HitType.Recovery, isSure: true);
                break;
            case RecoveryCondition or Zombie:
                Confirm(HitType.RecoveryCondition, isSure: true);
                break;
            case AllHitAndZeroDamage:
                Confirm(HitType.Hit, isSure: true);
                break;
        }

        void Confirm(HitType type, bool isSure = false)
        {
            (sum.Damage, sum.IsConfirmed, sum.HitType) = (result.Fixeddamage, true, type);
            // Can only take the roll away: once a step has made the hit sure, a later one doesn't
            // bring the roll back.
            sum.NeedsRoll &= !isSure;
        }
    }

    static void FallingUndead(Blow blow, Sum sum)
    {
        if (sum.FallsAsUndead && !blow.IsTrial)
            blow.Target.CurrentHP = 0;
    }
}
