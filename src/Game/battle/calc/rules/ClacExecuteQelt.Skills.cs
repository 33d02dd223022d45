/*
 * Adjusts the running figures of a single attack for the abilities, weapons, gear, rows and
 * species involved. The rules take the same Blow, which answers questions about user, target and
 * weapon, and the same Sum, whose attack, multiplier, defense, accuracy or special outcome they
 * scale or replace. They don't call one another and meet only in Sum, so the order in which they
 * run matters: a rule that assigns a figure wipes out what an earlier one made of it. A trial blow
 * is reckoned too, but takes no money and marks no staged act.
 */
using Serial;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Systems;

namespace Vorn.Battle.Calc;

// What abilities, weapons and places change.
partial class ClacExecuteQelt
{
    /// <summary>For all who wear it.</summary>
    const int doublesAccuracy = 28;

    /// <summary>
    /// BareHands applies to these abilities besides the kinds it names itself. The second list
    /// holds the abilities whose accuracy Spreading leaves whole when they are aimed at many.
    /// </summary>
    static readonly int[] bareHandAbilities =

        [
            Rows.Ability.fight,
            Rows.Ability.bump_into,
            Rows.Ability.stay_there,
            Rows.Ability.bare_blow,
            Rows.Ability.sword_dance,
            Rows.Ability.old_hands_18,
        ],
        NotHalvedForAllAbilityId = [Rows.Ability.shove, Rows.Ability.last_word];

    /// <summary>
    /// Only the multiplier is halved for each such shot. Defense and avoidance drop to 0 as well,
    /// unless the weapon is a cane or of category 11, against which the target keeps both.
    /// </summary>
    static void DisorderlyShots(Blow blow, Sum sum)
    {
        const int whip = 11;
        if (!blow.IsPhysical || blow.AbilityKind != AbilityType.DisorderlyShoot)
            return;
        sum.Multiply /= 2;
        if (blow.Weapon.CategoryType is not ((int)WeaponCategory.Cane or whip))
            sum.Defense = sum.Avoidance = 0;
    }

    static void WeakCategories(Blow blow, Sum sum)
    {
        // Coins are left out, and only enemies have weak categories to look up.
        if (blow.WeakCategory == 0 || blow.IsCoins || blow.Target is not EnemyCharacterParameter)
            return;
        if (blow.Fight.GetUnit(blow.Target)?.GetMonster() is not { } monster)
            return;
        // FindLast lets the last row win if a monster is listed twice. A monster without a row, or
        // with a row that has no categories, isn't weak to anything.
        var kind = Array.FindLast(BattleExtraDesc.Current.monster_prog_list, e => e.monster_id == monster.Id);
        if (kind?.weak_category?.Contains(blow.WeakCategory) != true)
            return;
        (sum.Multiply, sum.Accuracy) = (sum.Multiply * 2, MustHitAccuracy);
        if (!blow.IsTrial)
            blow.StagedAct?.isDreaded = true;
    }

    /// <summary>Coins cost what they are thrown for.</summary>
    static void Coins(Blow blow, Sum sum)
    {
        if (!blow.IsCoins)
            return;
        // A user of level 20 with DataA 5 pays 100. If the purse can't cover that, the blow deals
        // nothing and nothing is taken.
        int cost = blow.User.ConfirmedLevel() * blow.Key.DataA;
        var purse = blow.Fight.BattleAddExpPlug;
        if (!purse.CanPay(cost))
            sum.SpCalcTypeValue = SpCalcType.ZeroDamage;
        else if (!blow.IsTrial)
            purse.SetLostGil(cost);
    }

    static void OnHimself(Blow blow, Sum sum)
    {
        if (blow.IsToHimself)
            sum.Accuracy = MustHitAccuracy;
    }

    /// <summary>Whoever has not learned it strikes twice at most with his bare hands.</summary>
    static void BareHands(Blow blow, Sum sum)
    {
        // Who masters crate_hands is left to CrateStraps, so the two rules don't both set the
        // multiplier of one blow.
        if (!new KeyTraits(blow.WeaponKey.weapon_prog).IsBareHanded || blow.Masters(Rows.Content.crate_hands))
            return;
        if (blow.User is not PlayerCharacterParameter && blow.UserHas(ConditionType.Bersak))
            return;
        // The figures are replaced, not scaled: the multiplier becomes 2 and attack is the
        // weapon's own plus a draw on a quarter of the level, Draw(5) at level 20. What earlier
        // rules made of either is lost.
        if (
            bareHandAbilities.Contains(blow.AbilityId)
            || blow.AbilityKind is AbilityType.Accumulate or AbilityType.JumpDown or AbilityType.AimQelt or AbilityType.DisorderlyShoot
        )
            (sum.Attack, sum.Multiply) = (blow.Weapon.Attack + blow.Draw(blow.User.ConfirmedLevel() / 4), 2);
    }

    /// <summary>
    /// A critical blow ignores defense and doubles the attack reached so far. It also overwrites
    /// the special outcome, so a later rule that sets one wins over it.
    /// </summary>
    static void CriticalBlows(Blow blow, Sum sum)
    {
        if (blow.IsPhysical && blow.IsLucky(blow.Key.CriticalRate))
            (sum.Defense, sum.Attack, sum.SpCalcTypeValue) = (0, sum.Attack * 2, SpCalcType.Critical);
    }

    static void GoodMeasure(Blow blow, Sum sum)
    {
        if (blow.IsInBattle && (blow.Traits.IsMedicine || blow.Traits.IsMedicineForMp) && blow.Masters(Rows.Content.good_measure))
            sum.Attack *= 2;
    }

    /// <summary>Between two hands.</summary>
    static void CaughtBlades(Blow blow, Sum sum)
    {
        // The draw stands last, so chance is asked only when all else allows the catch, and then
        // 25 in 100 succeed. A blow already marked as must-hit can't be caught.
        if (
            !sum.IsMustHit
            && blow.IsPhysical
            && blow.TargetMember?.OwnedAbilityList.Exists(a => a.Ability.Id == Rows.Ability.old_habit) == true
            && !blow.IsTargetHelpless
            && blow.Draw(100) < 25
        )
            (sum.SpCalcTypeValue, sum.MissType) = (SpCalcType.Miss, CalcResult.MissType.Shiradori);
    }

    static void Throws(Blow blow, Sum sum)
    {
        if (!blow.IsThrown)
            return;
        var user = blow.User;
        // The random part is drawn only from attack 8 up, since an eighth of less is 0. An attack
        // of 40 gives (40 + Int(0, 5)) * 2. Without a thrown weapon the attack stays, while
        // multiplier and defense are still replaced below.
        if (blow.Item?.Weapon is { } thrown)
            sum.Attack = (thrown.Attack + (thrown.Attack >= 8 ? blow.Dice.Int(0, thrown.Attack / 8) : 0)) * 2;
        // Strength and agility are divided separately, each losing its own fraction: level 50,
        // power 60 and agility 40 give 23 + 15 + 2 = 40.
        sum.Multiply = user.ConfirmedLevel() * user.ConfirmedPower() / 128 + user.ConfirmedLevel() * user.ConfirmedAgility() / 128 + 2;
        sum.Defense = blow.Target.ConfirmedDefense();
    }

    static void BothHands(Blow blow, Sum sum)
    {
        // Accumulate passes even when the blow isn't physical; thrown things and coins don't,
        // whatever else holds.
        if (blow.IsThrown || blow.IsCoins || !blow.IsPhysical && blow.AbilityKind != AbilityType.Accumulate)
            return;
        if (
            blow.Sets(Rows.Content.both_hands)
            && (IsGripped(EquipSlotType.Slot1, EquipSlotType.Slot2) || IsGripped(EquipSlotType.Slot2, EquipSlotType.Slot1))
        )
            sum.Attack *= 2;

        // The free hand must hold the bare_hand row. A slot for which InHand returns null doesn't
        // count as free.
        bool IsGripped(EquipSlotType hand, EquipSlotType other) =>
            blow.InHand(hand) is { } held
            && ProviderManager.Instance.EquipmentAbilityProvider.IsBothHandsWeaponByWeaponId(held.Id)
            && blow.InHand(other)?.Id == Rows.Weapon.bare_hand;
    }

    static void TakenAim(Blow blow, Sum sum)
    {
        // The two conditions make only physical blows sure, whereas take_aim does so for whatever
        // it is used with.
        bool isSure = blow.IsPhysical && (blow.UserHas(ConditionType.AlwaysHit) || blow.TargetHas(ConditionType.AlwaysHitReverse));
        if (isSure || blow.AbilityId == Rows.Ability.take_aim)
            sum.Accuracy = MustHitAccuracy;
    }

    static void SavedStrength(Blow blow, Sum sum)
    {
        // Magnification is assigned, not multiplied. Spreading assigns it too, so whichever of the
        // two runs later prevails.
        if (blow.AbilityKind == AbilityType.Accumulate)
            sum.Magnification = 2;
    }

    /// <summary>What the ability says of itself.</summary>
    static void ContentFlags(Blow blow, Sum sum)
    {
        const int human = 1,
            againstHumans = 6;
        // The flags are applied in ascending number, because halving and doubling don't commute
        // once fractions are cut: 5 halved and then doubled is 4, doubled and then halved 5. An
        // act without an ability asks for group 0.
        foreach (int flag in GroupMasterUtility.GetContentFlagList(blow.Ability?.ContentFlagGroupId ?? 0).Order())
            switch (flag)
            {
                case againstHumans when blow.Target.ConfirmedRaceList().Contains(human):
                    sum.Attack *= 2;
                    break;
                case (int)ContentFlagType.MultiplyHalf:
                    sum.Multiply /= 2;
                    break;
                case (int)ContentFlagType.MultiplyDouble:
                    sum.Multiply *= 2;
                    break;
                case (int)ContentFlagType.AttackDouble:
                    sum.Attack *= 2;
                    break;
                case (int)ContentFlagType.NoDefence:
                    sum.Defense = 0;
                    break;
                case (int)ContentFlagType.AttackHalfDouble:
                    // Multiplying before dividing keeps the half: 15 becomes 45 and then 22, where
                    // 15 / 2 * 3 would give 21.
                    sum.Attack = sum.Attack * 3 / 2;
                    break;
            }
    }

    /// <summary>The weapon, or whatever makes its bearer strong, is meant for one of the target's species.</summary>
    static void Species(Blow blow, Sum sum)
    {
        // Weapons of the bubbling sort are left to Bubbles, which has factors of its own.
        if (!blow.IsKeyOfWeapon || blow.Traits.IsBubbles)
            return;
        var races = blow.Target.ConfirmedRaceList();
        if (!races.Exists(blow.User.ConfirmedActiveRaceList().Contains))
            return;
        // A player's active races include those granted by weapons. The match counts only if it
        // comes from something other than a weapon or from the very weapon that strikes, so the
        // weapon in the other hand can't lend its species to this blow. Other users need only the
        // match above.
        if (
            blow.User is PlayerCharacterParameter player
            && !races.Exists(player.ConfirmedActiveRaceListExceptWeapon().Contains)
            && !races.Exists(GroupMasterUtility.GetSpeciesList(blow.Weapon.EffectiveSpecies).Contains)
        )
            return;
        (sum.Defense, sum.Attack, sum.IsSpecies) = (0, sum.Attack * 2, true);
        if (!blow.IsTrial)
            blow.StagedAct?.isDreaded = true;
    }

    /// <summary>What is meant for many reaches each of them less well.</summary>
    static void Spreading(Blow blow, Sum sum)
    {
        if (!blow.IsForMany || blow.Ability is not { } ability)
            return;
        bool isBlow = blow.SystemType == AbilitySystemType.Attack && blow.AiType == ForAiType.Physical,
            isSpell = blow.SystemType == AbilitySystemType.Intercept && ability.TypeId is 1 or 2;
        // Accuracy is halved but kept at 1 or more: 75 becomes 37, and 1 stays 1. SureHits can
        // restore a sure aim afterwards, but not if it runs before this.
        if ((isBlow || isSpell) && !NotHalvedForAllAbilityId.Contains(ability.Id))
            sum.Accuracy = Math.Max(sum.Accuracy / 2, 1);
        // This holds for the exempt abilities as well, since only their accuracy is spared.
        if (ability.RengeId == (int)AbilityRangeType.OneSide)
            sum.Magnification = 0.5f;
    }

    static void SureGear(Blow blow, Sum sum)
    {
        // Any asks for one such piece in slots 3 to 5, so two of them still double the accuracy
        // only once.
        if (
            blow.IsPhysical
            && blow.Member?.EquipmentData.Any(static e =>
                e.Key is EquipSlotType.Slot3 or EquipSlotType.Slot4 or EquipSlotType.Slot5
                && e.Value.Armor?.EquipJobGroupId == doublesAccuracy
            ) == true
        )
            sum.Accuracy *= 2;
    }

    static void CrateStraps(Blow blow, Sum sum)
    {
        // The multiplier is computed anew: level 50 and power 60 give 3000 / 256 = 11, plus 2 =
        // 13. A halving done before this rule would be lost.
        if (blow.Traits.IsBareHanded && blow.UserWears(Rows.Content.crate_straps) && blow.Masters(Rows.Content.crate_hands))
            (sum.Attack, sum.Multiply) = (sum.Attack + 50, blow.User.ConfirmedLevel() * blow.User.ConfirmedPower() / 256 + 2);
    }

    static void SwordDance(Blow blow, Sum sum)
    {
        if (blow.AbilityId != Rows.Ability.sword_dance)
            return;
        sum.Attack *= 2;
        // With a magic weapon only the attack is doubled.
        if (!blow.IsMagicWeapon)
            sum.Multiply *= 2;
    }

    /// <summary>From the back row blows reach less, and into it. What flies doesn't care.</summary>
    static void InRows(Blow blow, Sum sum)
    {
        if (blow.SystemType != AbilitySystemType.Attack || blow.AiType != ForAiType.Physical || blow.Traits.IsMonsterAct)
            return;
        // These reach equally far from any row: thrown things, coins, weapons with a BackFlag and
        // the two abilities named here.
        if (blow.IsThrown || blow.IsCoins || blow.Weapon.BackFlag != 0 || blow.AbilityId is Rows.Ability.come_by or Rows.Ability.shove)
            return;
        if (blow.UserRow == CorpsId.Back)
            sum.Multiply /= 2;
        if (blow.TargetRow == CorpsId.Back)
            sum.Multiply /= 2;
        // The two halvings add up, so 8 becomes 2 when both stand at the back. A multiplier of 1
        // would vanish, hence the floor, which also lifts a 0 that arrived here.
        sum.Multiply = Math.Max(sum.Multiply, 1);
    }

    /// <summary>The weapon that breathes hurts some species far more.</summary>
    static void Bubbles(Blow blow, Sum sum)
    {
        const int burning = 4;
        if (!blow.Traits.IsBubbles)
            return;
        var races = blow.Target.ConfirmedRaceList();
        if (races.Contains(burning))
            sum.Attack *= 8;
        // Both factors can meet: race 4 that is also among the weapon's species takes 64 times the
        // attack. Only the weapon's own list is asked here, not the bearer's races.
        if (blow.IsKeyOfWeapon && races.Exists(GroupMasterUtility.GetSpeciesList(blow.Weapon.EffectiveSpecies).Contains))
            sum.Attack *= 8;
    }

    static void SameLevel(Blow blow, Sum sum)
    {
        // Levels must be exactly equal; one apart and the attack stays as it was.
        if (blow.AbilityId == Rows.Ability.fair_fight && blow.User.ConfirmedLevel() == blow.Target.ConfirmedLevel())
            (sum.Attack, sum.Defense) = (sum.Attack * 8, 0);
    }

    /// <summary>Whatever was sure at the beginning is sure again, and outside battle everything is.</summary>
    static void SureHits(Blow blow, Sum sum)
    {
        // Aim is preferred to the ability's own rate, and either is taken over as it stands,
        // without being trimmed to MustHitAccuracy. Below that limit the accuracy worked out by
        // the other rules remains, so this has to follow whatever may lower it.
        int own = blow.Ability?.AccuracyRate ?? 0;
        if (!blow.IsInBattle)
            sum.Accuracy = MustHitAccuracy;
        else if (sum.Aim >= MustHitAccuracy)
            sum.Accuracy = sum.Aim;
        else if (own >= MustHitAccuracy)
            sum.Accuracy = own;
    }
}
