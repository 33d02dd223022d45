/*
 * Bends the numbers of an act by the state of user and target before anything is subtracted.
 * SpCalc is the way in: it sorts the act into Blow or Spell, then goes through money, bare hands,
 * throwing, ability marks, spread, equipment, rows and elements, and returns the last special
 * outcome. All steps work on the same fields, and some set attack or multiply afresh, so moving a
 * step changes the result. damageMagnification is left for FinishDamage, which applies it after
 * defence.
 */
using Serial;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle.Calc;

// The rule book between the numbers of a key and the dice: conditions, equipment, abilities, rows, species and elements. Of several decisions the latest counts.
partial class ClacExecuteQelt
{
    public enum SpCalcType
    {
        None,
        ZeroDamage,
        Critical,
        DamageReverse,
        Absorption,
        AbsorptionMp,
        Dead,
        Poison,
        Silence,
        Sleep,
        Mineralization,
        Miss,
    }

    // Contents: shields that stop blows, and the cloak that stops spells; support abilities; the belt of bare-hand fighters.
    static readonly (int Content, int Rate)[] blocking =
    [
        (Rows.Content.second_cloak, 32),
        (Rows.Content.toll_bar, 24),
        (Rows.Content.oyster_knife, 24),
        (Rows.Content.left_regards, 24),
    ];
    /// <summary>
    /// An EquipJobGroupId and no rate: armour of this group in Slot3 to Slot5 doubles accuracy.
    /// </summary>
    const int doublesAccuracy = 28;
    /// <summary>
    /// Hands replaces the numbers for these; other abilities keep theirs unless their type is named
    /// there.
    /// </summary>
    static readonly int[] bareHandAbilities =
    [
        Rows.Ability.fight,
        Rows.Ability.bump_into,
        Rows.Ability.stay_there,
        Rows.Ability.bare_blow,
        Rows.Ability.sword_dance,
        Rows.Ability.old_hands_18,
    ];
    static readonly int[] NotHalvedForAllAbilityId = [Rows.Ability.shove, Rows.Ability.last_word];

    SpCalcType special;
    /// <summary>
    /// Set at the start of SpCalc and read by the steps after it, so these steps must not run on
    /// their own.
    /// </summary>
    bool isPhysical,
        isThrown,
        isCoins,
        isMagicWeapon;

    /// <summary>
    /// The bound itself succeeds: a GetRandPlus of exactly 32 passes Roll(32).
    /// </summary>
    static bool Roll(int most) => CommonUtility.GetRandPlus(100) <= most;

    /// <summary>
    /// Whoever is in such a state can neither catch a blade nor turn a spell with mirror_tray, and
    /// Blow takes away his avoidance.
    /// </summary>
    static bool IsStopCondition(CharacterParameterBase unit) =>
        Has(unit, ConditionType.Sleep)
        || Has(unit, ConditionType.Paralysis)
        || Has(unit, ConditionType.Confusion)
        || Has(unit, ConditionType.Stop);

    /// <summary>
    /// Without characterData this and the questions below answer no, so such users gain nothing
    /// from equipment or support abilities.
    /// </summary>
    bool Sets(int contentId) => characterData?.EquipmentAbilitys.Contains(contentId) == true;

    bool Owns(int contentId) => Sets(contentId) || characterData?.OwnedAbilityList.Exists(a => a.ContentId == contentId) == true;

    bool UserWears(int contentId) => characterData?.EquipmentData.Values.Any(i => i.ContentId == contentId) == true;

    bool TargetWears(int contentId) => targetCharaData?.EquipmentData.Values.Any(i => i.ContentId == contentId) == true;

    Weapon? InHand(EquipSlotType hand) => characterData?.EquipmentData.GetValueOrDefault(hand)?.Weapon;

    SpCalcType SpCalc()
    {
        // Kept before any step touches accuracy, for the sure hit restored near the end.
        int before = accuracy,
            ownAccuracy = ability?.AccuracyRate ?? 0;
        bool isSure = ownAccuracy >= MustHitAccuracy || accuracy >= MustHitAccuracy;
        // Comes first because it decides isPhysical: a blow with a magic weapon goes through
        // Spell, even when its AiType is Physical.
        isMagicWeapon = rules.IsMagicAttackWeapon(weaponProg);
        isPhysical = !isMagicWeapon && (AiType == ForAiType.Physical || rules.IsWeaponDependentAbility(ability));
        (isThrown, isCoins) = (ability?.ProcessProg == "THROWING", ability?.ProcessProg == "COIN_ATTACK");

        bool isElementDoubled = false;
        if (isPhysical)
            Blow();
        else
            Spell(out isElementDoubled);
        if (target is EnemyCharacterParameter && !isCoins && weakCate != 0 && WeakMonsterCate.Contains(weakCate))
            (multiply, accuracy) = (multiply * 2, MustHitAccuracy);
        if (isCoins)
            PayCoins();
        if (TargetIsUser)
            accuracy = MustHitAccuracy;
        // Sets attack and multiply afresh for bare hands, so it must come before the critical hit,
        // whose doubling would otherwise be lost.
        Hands();
        // Attack 40 against defense 15 at multiply 2 would give 50; a critical hit makes it 80
        // against 0, thus 160.
        if (isPhysical && CommonUtility.GetBoolRand(data.CriticalRate, 100))
            (defense, attack, special) = (0, attack * 2, SpCalcType.Critical);
        if (InBattle && data.Prog is "HEALING_POTION" or "ETHER" && Owns(Rows.Content.good_measure))
            attack *= 2;
        // The roll stands last, so it is made just when the blade could be caught at all. The
        // missType has it shown as caught.
        if (
            !isMustHit
            && isPhysical
            && targetCharaData?.OwnedAbilityList.Exists(a => a.Ability.Id == Rows.Ability.old_habit) == true
            && !IsStopCondition(target)
            && CommonUtility.GetRandPlus(100) < 25
        )
            (special, missType) = (SpCalcType.Miss, CalcResult.MissType.Shiradori);
        // Throw replaces multiply and defense, so halvings made before it are gone while the marks
        // after it count.
        if (isThrown)
            Throw();
        if (
            !isThrown
            && !isCoins
            && (isPhysical || ability?.TypeId == (int)AbilityType.Accumulate)
            && Sets(Rows.Content.both_hands)
            && (IsGripped(EquipSlotType.Slot1, EquipSlotType.Slot2) || IsGripped(EquipSlotType.Slot2, EquipSlotType.Slot1))
        )
            attack *= 2;
        Marks();
        if (isPhysical && data.Prog != "MON_ATTACK" && Has(target, ConditionType.Defend))
            multiply /= 2;
        if (isWeaponProg && data.Prog != "AQ_BREATH" && IsWeaponMadeFor())
            (defense, attack, IsSpecies) = (0, attack * 2, true);
        // Spread reads the ability without asking again, hence the null check here.
        if (TargetAll && ability != null)
            Spread();
        // After Spread, so that an act at many gets back what the halving took: 80 becomes 40 and
        // then 80.
        if (
            isPhysical
            && characterData?.EquipmentData.Any(e =>
                e.Key is EquipSlotType.Slot3 or EquipSlotType.Slot4 or EquipSlotType.Slot5
                && e.Value.Armor?.EquipJobGroupId == doublesAccuracy
            ) == true
        )
            accuracy *= 2;
        // The multiply from Hands or earlier steps is replaced: level 40 and power 64 give 2560 /
        // 256 + 2 = 12.
        if (data.Prog == "PUNCH" && UserWears(Rows.Content.crate_straps) && Owns(Rows.Content.crate_hands))
            (attack, multiply) = (attack + 50, user.ConfirmedLevel() * user.ConfirmedPower() / 256 + 2);
        // An ordinary weapon gains twice, attack 30 and multiply 3 becoming 60 and 6; a magic one
        // gains in attack alone.
        if (AbilityId == Rows.Ability.sword_dance)
            (attack, multiply) = (attack * 2, isMagicWeapon ? multiply : multiply * 2);
        // Spell may have granted the same half already; the check keeps an attack of 100 at 150
        // instead of 225.
        if (!isElementDoubled && IsElementEnhanced())
            attack = attack * 3 / 2;
        if (
            weaponProg.weapon_prog == "HARP"
            && BattlePlugManager.Instance.BattleFieldConditionController.currentfieldConditionList.Contains(FieldConditionType.Mute) == true
        )
            special = SpCalcType.Miss;
        InRows();
        // One of the two applies the elements, never both, or weakness would count twice.
        if (!MagicSword())
            Elements();
        // Stands after the elements so that ZeroDamage replaces a reversal or absorption they
        // decided on.
        if (data.Prog == "MON_ATTACK" ? Has(user, ConditionType.Frog) : isPhysical && Has(target, ConditionType.PhysicalInvalidation))
            special = SpCalcType.ZeroDamage;
        if (data.Prog == "AQ_BREATH")
            Bubbles();
        if (AbilityId == Rows.Ability.same_level && user.ConfirmedLevel() == target.ConfirmedLevel())
            (attack, defense) = (attack * 8, 0);
        // Undoes whatever the steps did to accuracy, such as the quartering by Blind or the
        // halving by Spread, and puts back the value that made the hit sure.
        if (isSure)
            accuracy =
                before >= MustHitAccuracy ? before
                : ability is null ? MustHitAccuracy
                : ownAccuracy;
        // Outside of battle accuracy can't make an act fail.
        if (!InBattle)
            accuracy = MustHitAccuracy;
        if (ability?.ProcessProg == "ZOMBIE")
            Raise();
        return SpCalcTypeValue = special;
    }

    void Blow()
    {
        const int whip = 11;
        bool isFrog = Has(target, ConditionType.Frog),
            isChild = Has(target, ConditionType.Child);
        // Later factors still work on this 3: with Bersak it becomes 3 * 3 / 2 = 4.
        if (!isCoins && (Has(user, ConditionType.Frog) || Has(user, ConditionType.Child)))
            attack = 3;
        if (isFrog)
            avoidance_shield = avoidance = 0;
        // Accuracy 90 falls to 22, unless the ability or the weapon is exempt.
        if (
            Has(user, ConditionType.Blind)
            && AbilityId != Rows.Ability.toss
            && !isMagicWeapon
            && weaponProg.content_flag_group_id != (int)ContentFlagType.NoCollectionBlindAccuracy
        )
            accuracy /= 4;
        if (isFrog || isChild)
            defense = 0;
        // 30 becomes 60, while 60 stops at 99. A frog's 0 stays 0.
        if (isChild)
            avoidance = Math.Min(avoidance * 2, 99);
        // Comes after the child's doubling and clears it. Otherwise each blocking item the target
        // wears rolls for itself, and one success is enough for a miss.
        if (IsStopCondition(target))
            avoidance_shield = avoidance = 0;
        else if (!isMustHit && SystemType == AbilitySystemType.Attack && AiType == ForAiType.Physical)
            foreach (var (content, rate) in blocking)
                if (TargetWears(content) && Roll(rate))
                    (special, IsDefend) = (SpCalcType.Miss, true);
        if (Has(user, ConditionType.Bersak))
            attack = attack * 3 / 2;
        if (Has(target, ConditionType.Proteus) && (int)AiType != 4)
            multiply /= 2;
        if (ability?.TypeId != (int)AbilityType.DisorderlyShoot)
            return;
        multiply /= 2;
        // Any weapon but these two categories passes defence and avoidance in exchange for the
        // halved multiply.
        if (weapon.CategoryType is not ((int)WeaponCategory.Cane or whip))
            defense = avoidance = 0;
    }

    /// <summary>
    /// Tells SpCalc through the out value whether the element was already strengthened, so that
    /// equipment doesn't add to it.
    /// </summary>
    void Spell(out bool isElementDoubled)
    {
        bool harms = SystemType is AbilitySystemType.Attack or AbilitySystemType.Intercept;
        if (Has(target, ConditionType.Frog))
            defense = 0;
        // A harmful act must bring an ability to get here. ShellDying protects as long as its
        // function isn't limited; accuracy 90 and multiply 5 become 45 and 2.
        if (
            harms
            && ability!.ProcessProg != "GOBLIN_PUNCH"
            && (int)AiType != 4
            && (Has(target, ConditionType.Shell) || Has(target, ConditionType.ShellDying) && !IsShellLimited())
        )
            (accuracy, multiply) = (accuracy / 2, multiply / 2);
        // The element may come from the ability, the weapon or the item; ElementalPower is needed
        // in each case.
        isElementDoubled =
            Has(user, ConditionType.ElementalPower)
            && (
                ability?.AttributeId > 0
                || weaponProg.weapon_prog == "ELEMENT_DAMAGE"
                || item != null && (item.Item?.AttributeId > 0 || data.Prog == "ELEMENT_DAMAGE")
            );
        if (isElementDoubled)
            attack = attack * 3 / 2;
        // Confusion and Stop leave avoidance alone here, unlike in Blow.
        if (Has(target, ConditionType.Sleep) || Has(target, ConditionType.Paralysis))
            avoidance_shield = avoidance = 0;
        // Among other limits, a spell on oneself and one on a target in a stop condition are not
        // turned away.
        if (
            InBattle
            && TargetWears(Rows.Content.mirror_tray)
            && harms
            && ability!.ProcessProg != "LIBRARY"
            && !IsStopCondition(target)
            && Roll(32)
            && user != target
        )
            (special, IsDefend) = (SpCalcType.Miss, true);
    }

    /// <summary>
    /// A target without unit data counts as not limited, so its ShellDying protects.
    /// </summary>
    bool IsShellLimited() =>
        BattleUtility
            .GetUnitData(target)
            ?.BattleUnitDataInfo.BattleConditionFunction.Exists(f => f.ConditionType == ConditionType.ShellDying && f.IsLimitationCondition)
        == true;

    /// <summary>Coins cost what they are thrown for.</summary>
    void PayCoins()
    {
        int cost = user.ConfirmedLevel() * data.DataA;
        var purse = BattlePlugManager.Instance.BattleAddExpPlug;
        // What is already marked as lost can't be spent again. With 200 owned, 100 lost and a cost
        // of 150 the act does nothing and costs nothing; an exact sum suffices.
        if (UserDataManager.Instance.OwendGil - purse.lostGil < cost)
            special = SpCalcType.ZeroDamage;
        else
            purse.SetLostGil(cost);
    }

    /// <summary>Whoever has not learned it strikes twice at most with his bare hands.</summary>
    void Hands()
    {
        // Users who are not player characters keep their numbers under Bersak.
        if (
            weaponProg.weapon_prog != "PUNCH"
            || Owns(Rows.Content.crate_hands)
            || Has(user, ConditionType.Bersak) && user is not PlayerCharacterParameter
        )
            return;
        // Without an ability the type is null and matches none of these, so AbilityId alone
        // decides.
        if (
            !bareHandAbilities.Contains(AbilityId)
            && (AbilityType?)ability?.TypeId
                is not (AbilityType.Accumulate or AbilityType.JumpDown or AbilityType.AimQelt or AbilityType.DisorderlyShoot)
        )
            return;
        (attack, multiply) = (weapon.Attack + CommonUtility.GetRandPlus(user.ConfirmedLevel() / 4), 2);
    }

    void Throw()
    {
        int level = user.ConfirmedLevel();
        // Below 8 an eighth rounds to 0, so there is no roll and the attack is just doubled.
        if (item?.Weapon is { } thrown)
            attack = (thrown.Attack + (thrown.Attack >= 8 ? CommonUtility.GetRand(thrown.Attack / 8) : 0)) * 2;
        (multiply, defense) = (level * user.ConfirmedPower() / 128 + level * user.ConfirmedAgility() / 128 + 2, target.ConfirmedDefense());
    }

    /// <summary>
    /// The other slot must really hold bare_hand; a slot without an entry gives null and doesn't
    /// count.
    /// </summary>
    bool IsGripped(EquipSlotType hand, EquipSlotType other) =>
        InHand(hand) is { } held
        && ProviderManager.Instance.EquipmentAbilityProvider.IsBothHandsWeaponByWeaponId(held.Id)
        && InHand(other)?.Id == Rows.Weapon.bare_hand;

    /// <summary>What the ability says of itself.</summary>
    void Marks()
    {
        const int human = 1,
            againstHumans = 6;
        if (AbilityId == Rows.Ability.take_aim)
            accuracy = MustHitAccuracy;
        // Doubles the finished damage after defence, unlike the flags below that double attack.
        if (ability?.TypeId == (int)AbilityType.Accumulate)
            damageMagnification = 2;
        // Sorted because halving rounds down: multiply 5 halved and then doubled is 4, the other
        // way round 5.
        foreach (int flag in GroupMasterUtility.GetContentFlagList(ability?.ContentFlagGroupId ?? 0).Order())
            switch (flag)
            {
                case againstHumans when target.ConfirmedRaceList().Contains(human):
                    attack *= 2;
                    break;
                case (int)ContentFlagType.MultiplyHalf:
                    multiply /= 2;
                    break;
                case (int)ContentFlagType.MultiplyDouble:
                    multiply *= 2;
                    break;
                case (int)ContentFlagType.AttackDouble:
                    attack *= 2;
                    break;
                case (int)ContentFlagType.NoDefence:
                    defense = 0;
                    break;
                case (int)ContentFlagType.AttackHalfDouble:
                    attack = attack * 3 / 2;
                    break;
            }
    }

    /// <summary>The weapon, or whatever makes its bearer strong, is meant for one of the target's species.</summary>
    bool IsWeaponMadeFor()
    {
        var races = target.ConfirmedRaceList();
        // No shared species means no bonus, whatever the weapon is.
        if (!races.Exists(user.ConfirmedActiveRaceList().Contains))
            return false;
        // For a player character the match must come from what he has apart from weapons or from
        // the weapon in use; a species owed to something else doesn't count.
        return user is not PlayerCharacterParameter player
            || races.Exists(player.ConfirmedActiveRaceListExceptWeapon().Contains)
            || races.Exists(GroupMasterUtility.GetSpeciesList(weapon.EffectiveSpecies).Contains);
    }

    /// <summary>What is meant for many reaches each of them less well.</summary>
    void Spread()
    {
        // Kept at 1 or more, since 1 / 2 would round to 0.
        if (
            (
                SystemType == AbilitySystemType.Attack && AiType == ForAiType.Physical
                || SystemType == AbilitySystemType.Intercept && ability!.TypeId is 1 or 2
            ) && !NotHalvedForAllAbilityId.Contains(AbilityId)
        )
            accuracy = Math.Max(accuracy / 2, 1);
        // Replaces a magnification of 2 that Marks may have set, and takes effect after defence.
        if (ability!.RengeId == (int)AbilityRangeType.OneSide)
            damageMagnification = 0.5f;
    }

    bool IsElementEnhanced()
    {
        if (characterData is null)
            return false;
        var elements = GroupMasterUtility.GetActiveAttributeList(ability?.AttributeGroupId ?? -1);
        // 0 stands for no element and must not match, hence the second check below.
        int ofItem = data.Prog == "ELEMENT_DAMAGE" && item?.Item is { } thing ? thing.AttributeId : 0;
        // One fitting piece is enough, and further ones add nothing.
        return characterData.EquipmentData.Values.Any(i =>
            Array.Find(BattleExtraDesc.Current.attribute_enhancement_weapon, e => e.content_id == i.ContentId) is { } grows
            && Array.Exists(grows.attribute_ids, a => elements.Contains(a) || a == ofItem && ofItem != 0)
        );
    }

    /// <summary>From the back row blows reach less, and into it. What flies doesn't care.</summary>
    void InRows()
    {
        if (
            AbilityId is Rows.Ability.come_by or Rows.Ability.shove
            || SystemType != AbilitySystemType.Attack
            || AiType != ForAiType.Physical
            || isThrown
            || isCoins
            || data.Prog == "MON_ATTACK"
            || weapon.BackFlag != 0
        )
            return;
        // Each back row halves for itself, so a multiply of 6 becomes 3 and then 1.
        if (UserCorpsId == CorpsId.Back)
            multiply /= 2;
        if (TargetCorpsId == CorpsId.Back)
            multiply /= 2;
        // Without this a multiply of 2 would end at 0 between two back rows, and the blow would do
        // nothing.
        multiply = Math.Max(multiply, 1);
    }

    /// <summary>The weapon that breathes hurts some species far more.</summary>
    void Bubbles()
    {
        const int burning = 4;
        var races = target.ConfirmedRaceList();
        if (races.Contains(burning))
            attack *= 8;
        // Both factors can meet: an attack of 10 becomes 640.
        if (isWeaponProg && races.Exists(GroupMasterUtility.GetSpeciesList(weapon.EffectiveSpecies).Contains))
            attack *= 8;
    }

    /// <summary>Who has fallen stands up again, but not as himself.</summary>
    void Raise()
    {
        // A target that resists the Zombie condition stays fallen. The list is changed at once,
        // during the reckoning.
        if (
            ConditionUtility.First(ConditionType.Zombie) is { } zombie
            && !target.ConfirmedResistanceCondtionList().ContainsKey(zombie.Id)
            && ConditionUtility.First(ConditionType.UnableFight) is { } fallen
        )
            target.CurrentConditionList.Remove(fallen);
        // Set in either case, whether or not the target stood up.
        missType = CalcResult.MissType.NonView;
    }
}
