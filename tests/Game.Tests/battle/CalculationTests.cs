/*
 * Works out single acts and compares the kind of hit and the amount with numbers reckoned by hand.
 * A user, a target and an ability or item go through Duel.Do; the private Do reduces the result to
 * a pair, and Duel.Range gives the least and the greatest of many throws, because damage has a
 * random part. Strong and Spell make units and abilities with known values, so the sums don't
 * depend on the game's tables. A Duel is held for the whole of each test, since tables and user
 * data are read through it.
 */
using Vorn.Battle;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;

namespace Game.Tests.Battle;

/// <summary>
/// What whole acts come to. Ordinary abilities and things are those of the game, whose numbers may change; where numbers matter, the test
/// brings its own.
/// </summary>
public sealed class CalculationTests : IDisposable
{
    readonly Duel duel = new();

    public void Dispose() => duel.Dispose();

    /// <summary>
    /// Static fields are filled before any test has its own Duel, which is why MasterRow opens one.
    /// The rows are shared by all the tests here and must not be changed.
    /// </summary>
    static readonly Ability fight = MasterRow<Ability>(1),
        blow = MasterRow<Ability>(1200);

    static T MasterRow<T>(int id)
        where T : MasterBase
    {
        // The tables can only be read while a Duel is open; the row itself is used after this one
        // is closed.
        using var d = new Duel();
        return MasterManager.GetData<T>(id)!;
    }

    /// <summary>Level 16, strength and magic 32: 16 x 32 / 128 = 4, 16 x 32 / 256 = 2. Nobody evades.</summary>
    static EnemyCharacterParameter Strong(
        int defense = 0,
        int abilityDefense = 0,
        int attack = 20,
        int hits = 3,
        int hp = 1000,
        int mp = 100
    ) =>
        Duel.Enemy(
            new()
            {
                Lv = 16,
                Strength = 32,
                Magic = 32,
                Attack = attack,
                AttackCount = hits,
                Defense = defense,
                AbilityDefense = abilityDefense,
                Hp = hp,
                Mp = mp,
            }
        );

    /// <summary>
    /// What the numbers mean depends on the key: b is the strength in the damage sums (40), while
    /// SET_STATUS_A reads a as a chance in percent.
    /// </summary>
    static Ability Spell(
        string key,
        int a = 100,
        int b = 40,
        int c = 0,
        int accuracy = 0,
        AbilitySystem system = AbilitySystem.Attack,
        int elements = 0
    ) =>
        new()
        {
            Id = 9000,
            TypeId = 2,
            SystemId = (int)system,
            ProcessProg = key,
            DataA = a,
            DataB = b,
            DataC = c,
            AccuracyRate = accuracy,
            AttributeGroupId = elements,
        };

    /// <summary>
    /// The values go into SystemId as numbers, so they have to agree with the tables; Works below
    /// relies on 1 for recovery as well.
    /// </summary>
    public enum AbilitySystem
    {
        Recovery = 1,
        Support = 2,
        Attack = 3,
    }

    /// <summary>
    /// The var pattern always matches and only gives the result a name inside the expression, so
    /// the default is never returned.
    /// </summary>
    static (HitType, int) Do(CharacterParameterBase user, CharacterParameterBase target, Ability ability) =>
        Duel.Do(user, target, ability) is var r ? (r.GetHitType(), r.GetValue(true)) : default;

    [Theory]
    [InlineData(20, 5, 45, 51)] // (20 + 0..2 - 5) x 3
    [InlineData(10, 30, 0, 0)]
    public void A_monsters_blow(int attack, int defense, int least, int most)
    {
        var target = Strong(defense);
        // In the second case 10 + 0..2 stays below the defense of 30, and the blow comes to 0, not
        // to something negative.
        Assert.Equal((least, most), Duel.Range(() => Do(Strong(attack: attack), target, blow).Item2));
        // A blow that is stopped entirely counts as Zero and not as Miss: it has struck, but
        // without effect.
        Assert.Equal(least == 0 ? HitType.Zero : HitType.Hit, Do(Strong(attack: attack), target, blow).Item1);
    }

    [Theory]
    [InlineData("ELEMENT_DAMAGE", 10, 180, 210)] // (40 + 0..5 - 10) x (2 + 4)
    [InlineData("FLARE", 64, 228, 234)] // (40 + 0..1 - 2) x 6
    [InlineData("HEAL", 64, 240, 270)]
    public void Spells(string key, int abilityDefense, int least, int most)
    {
        var target = Strong(abilityDefense: abilityDefense, hp: 5000);
        // The multiplier is 2 + 4 = 6. FLARE lets only 2 of the 64 defense count, so (40 - 2) x 6
        // = 228 is its least; HEAL ignores defense: 40 x 6 = 240 up to 45 x 6 = 270.
        Assert.Equal((least, most), Duel.Range(() => Do(Strong(), target, Spell(key, accuracy: 128)).Item2));
    }

    /// <summary>Fire of 40 against a target that takes it in some way: weak doubles the attack and pierces, half halves the multiplier.</summary>
    [Theory]
    [
        InlineData(ResistanceAttributeType.Normal, HitType.Hit, 180, 210),
        InlineData(ResistanceAttributeType.Weak, HitType.Hit, 480, 540),
        InlineData(ResistanceAttributeType.Half, HitType.Hit, 90, 105)
    ]
    [
        InlineData(ResistanceAttributeType.Invalid, HitType.Zero, 0, 0),
        InlineData(ResistanceAttributeType.Absorption, HitType.Hit, -270, -240)
    ]
    public void Elements_are_taken_as_they_come(ResistanceAttributeType taken, HitType hitType, int least, int most)
    {
        // Only the attribute group of this ability is used, to give the test's own spell the
        // element of fire; strength and accuracy stay those of Spell.
        var fire = MasterManager
            .GetList<Ability>()
            .First(a =>
                a.ProcessProg == "ELEMENT_DAMAGE"
                && GroupMasterUtility.GetActiveAttributeList(a.AttributeGroupId).Contains((int)AttributeType.Flame)
            );
        var spell = Spell("ELEMENT_DAMAGE", elements: fire.AttributeGroupId);
        var target = Strong(abilityDefense: 10, hp: 5000);
        target.ChangeResistanceAttributeList((int)AttributeType.Flame, (int)taken);
        // Normal is (40..45 - 10) x 6. Weak doubles the attack and skips the defense: 80 x 6 = 480
        // up to 90 x 6 = 540. Half makes the multiplier 3: 30 x 3 = 90 up to 35 x 3 = 105.
        // Absorption turns 240..270 negative, so the least is -270.
        Assert.Equal((least, most), Duel.Range(() => Do(Strong(), target, spell).Item2));
        Assert.Equal(hitType, Do(Strong(), target, spell).Item1);
    }

    [Fact]
    public void Drains_give_to_the_user_what_the_target_loses()
    {
        // The amount is random, so the result is compared with itself: what the user gets must
        // equal what the target loses.
        var result = Duel.Do(Strong(), Strong(abilityDefense: 10), Spell("DRAIN", accuracy: 128));
        Assert.Equal(
            (HitType.Hit, HitType.HpAbs, result.GetValue(false)),
            (result.GetHitType(), result.GetSubHitType(), result.GetSubValue(false))
        );
        // The target has only 12 MP, far less than the spell would take, and neither side of the
        // exchange may go beyond that.
        result = Duel.Do(Strong(), Strong(mp: 12), Spell("ASPIL", accuracy: 128));
        Assert.Equal(
            (HitType.MPHit, 12, HitType.MpAbs, 12),
            (result.GetHitType(), result.GetValue(false), result.GetSubHitType(), result.GetSubValue(false))
        );
        // User and target are the same here, so there is nothing to gain: both amounts must be 0.
        var member = Duel.Member.Parameter;
        result = Duel.Do(member, member, Spell("DRAIN", accuracy: 128));
        Assert.Equal(
            (HitType.Zero, 0, HitType.HpAbs, 0),
            (result.GetHitType(), result.GetValue(false), result.GetSubHitType(), result.GetSubValue(false))
        );
    }

    [Theory]
    [InlineData(90, 88, 92), InlineData(50, 47, 53), InlineData(100, 100, 100), InlineData(128, 100, 100)]
    public void Chances_hold_over_many_throws(int a, int least, int most)
    {
        var spell = Spell("SET_STATUS_A", a: a, system: AbilitySystem.Support);
        var (user, target) = (Strong(), Strong());
        int hits = Enumerable.Range(0, 20000).Count(_ => Do(user, target, spell).Item1 == HitType.Hit);
        // 20000 throws divided by 200 gives percent: 18000 hits are 90. The lower limit is strict,
        // so for 100 and 128 not a single throw may fail.
        Assert.InRange(hits / 200.0, least, most + 1);
    }

    [Fact]
    public void Healing_arrives_and_outside_battle_only_where_something_is_missing()
    {
        var (healer, hurt) = (Companion(0), Companion(1));
        hurt.CurrentHP = 1;
        // The id is in both tuples only to name the ability when the assertion fails. 300 throws
        // each, none of which may be anything but Recovery.
        foreach (var healing in MasterManager.GetList<Ability>().Where(a => a.ProcessProg is "HEAL" or "HEAL_ALL"))
            Assert.Equal(
                (healing.Id, 0),
                (healing.Id, Enumerable.Range(0, 300).Count(_ => Do(healer, hurt, healing).Item1 != HitType.Recovery))
            );
        // From here on the same spell is cast outside battle: it works on whoever is at 1 HP and
        // misses whoever is at full health.
        BattlePlugManager.Instance.isBattle = false;
        var spell = Spell("HEAL", system: AbilitySystem.Recovery);
        Assert.Equal(HitType.Recovery, Do(healer, hurt, spell).Item1);
        hurt.CurrentHP = hurt.ConfirmedMaxHp();
        Assert.Equal(HitType.Miss, Do(healer, hurt, spell).Item1);
    }

    static PlayerCharacterParameter Companion(int index)
    {
        // Adds the second member only when he is missing, so that both calls in a test speak of
        // the same party.
        if (UserDataManager.Instance.OwnedCharacterList.Count < 2)
            new OwnedCharacterClient().AddFromMaster(MasterManager.GetData<CharacterStatus>(2), "");
        return UserDataManager.Instance.OwnedCharacterList[index].Parameter;
    }

    [Fact]
    public void Conditions_weigh_on_both_sides()
    {
        var target = Strong(defense: 18);
        // Without conditions: (20..22 - 18) x 3 = 6..12.
        Assert.InRange(Do(Strong(), target, blow).Item2, 6, 12);
        target.CurrentConditionList.Add(ConditionUtility.First(ConditionType.Defend)!);
        Assert.InRange(Do(Strong(), target, blow).Item2, 2, 4); // 3 hits, halved: 1
        var user = Strong();
        user.CurrentConditionList.Add(ConditionUtility.First(ConditionType.Bersak)!);
        // The target still defends, so the multiplier stays 1: 30 - 18 = 12 up to 33 - 18 = 15.
        Assert.InRange(Do(user, target, blow).Item2, 12, 15); // (20..22) x 1.5 - 18
    }

    [Fact]
    public void A_member_strikes_by_the_key_of_his_weapon()
    {
        var member = Duel.Member;
        Assert.Equal(HitType.Hit, Do(member.Parameter, Strong(), fight).Item1);
        var (weapon, p) = (member.EquipmentData.Values.First(i => i.Weapon is { TypeId: 1 }).Weapon!, member.Parameter);
        // Whole-number division, then 2 added: level 16 and power 32 would give 4 + 2 = 6.
        int multiply = p.ConfirmedLevel() * p.ConfirmedPower() / 128 + 2;
        // The limits are wide on purpose, with room for a random share, a doubled blow and one
        // more step of the multiplier. An attack of 10 with a multiplier of 2 may do 20 to (10 +
        // 3) x 2 x 3 = 78.
        Assert.InRange(Do(p, Strong(), fight).Item2, weapon.Attack * multiply, (weapon.Attack + 3) * 2 * (multiply + 1));
        // With no key in the list no calculation is found for the weapon, and the same blow
        // misses.
        BattleExtraDesc.Current.weapon_prog_list = [];
        Assert.Equal((HitType.Miss, 0), Do(p, Strong(), fight));
    }

    [Fact]
    public void The_left_handed_strike_with_the_hand_that_holds_the_weapon()
    {
        // A new member is put at the end of the list, which is why the next line takes the last
        // one.
        new OwnedCharacterClient().AddFromMaster(MasterManager.GetList<CharacterStatus>().First(s => s.DominantArm == 2), "");
        var left = UserDataManager.Instance.OwnedCharacterList[^1];
        // A left-handed character holds his weapon in the second slot, so the dominant arm must
        // lead there and the other arm to the first.
        Assert.Equal(1, left.EquipmentData[EquipSlotType.Slot2].Weapon!.TypeId);
        Assert.Equal(left.EquipmentData[EquipSlotType.Slot2].Weapon, BattleUtility.GetStrikingWeapon(left, isDominantArm: true));
        Assert.Equal(left.EquipmentData[EquipSlotType.Slot1].Weapon, BattleUtility.GetStrikingWeapon(left, isDominantArm: false));
    }

    /// <summary>Everybody of the same level, nobody resists: whatever never works then is a mistake in the tables.</summary>
    [Fact]
    public void Every_ability_and_item_of_the_game_can_work()
    {
        // The undead target is there for acts that work on nobody else. Failures are collected and
        // compared at the end, so one run names them all.
        var (member, ghost, useless) = (Duel.Member, Strong(), new List<string>());
        ghost.undead = true;
        member.Parameter.AddtionalLevel = 60; // some spells look for threes, fours and fives
        member.OwnedAbilityList.Clear();
        // Plenty of gil, so that an act that costs money doesn't fail for want of it.
        UserDataManager.Instance.OwendGil = 99999;
        foreach (var ability in MasterManager.GetList<Ability>().Where(a => a.BattleFunctionGroupId != 0))
            if (!Works(ability, null, ability.SystemId))
                useless.Add($"{ability.Id} {ability.ProcessProg}");
        foreach (var item in MasterManager.GetList<Item>().Where(i => i.BattleFunctionGroupId != 0))
            if (
                !Works(
                    null,
                    new OwnedItemClient().CreateOwnedItem(
                        MasterManager.GetList<Content>().First(c => c.TypeId == 1 && c.TypeValue == item.Id),
                        1
                    ),
                    item.SystemId
                )
            )
                useless.Add($"item {item.Id}");
        Assert.Equal("", string.Join(", ", useless));

        bool Works(Ability? ability, OwnedItemData? item, int system)
        {
            // Recovery is tried on the member alone; everything else on a monster, the member and
            // the undead, and one success on any of them is enough.
            CharacterParameterBase[] targets = system == 1 ? [member.Parameter] : [Strong(), member.Parameter, ghost];
            return targets.Any(target =>
                Enumerable
                    .Range(0, 200)
                    .Any(i =>
                    {
                        // Even tries meet a target with 2 HP and odd ones a fallen one, so that
                        // healing and reviving both get their chance, a hundred times each.
                        bool isDown = i % 2 == 1;
                        target.CurrentConditionList.Clear();
                        target.CurrentHP = isDown ? 0 : 2;
                        if (isDown)
                            target.CurrentConditionList.Add(ConditionUtility.First(ConditionType.UnableFight)!);
                        return Duel.Do(member.Parameter, target, ability, item).GetHitType() != HitType.Miss;
                    })
            );
        }
    }
}
