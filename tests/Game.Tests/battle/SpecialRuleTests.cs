/*
 * Checks rare battle rules against made-up monsters and abilities, mostly by reading the result
 * that Duel.Do reckons, sometimes by calling the calculation directly to set rows or a trial.
 * xUnit builds a new instance for each case, so the Duel is set up before every one and disposed
 * after it. The tests write to shared managers such as UserDataManager and BattlePlugManager, and
 * so rely on that Duel being there. Monster, Undead and Key supply the figures on which the
 * expected numbers rest.
 */
using Game.Tests.Data;
using Vorn.Battle;
using Vorn.Battle.Calc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Systems;

namespace Game.Tests.Battle;

/// <summary>Rules that few acts meet: coins, rows, the undead, and coming back.</summary>
public sealed class SpecialRuleTests : IDisposable
{
    readonly Duel duel = new();

    public void Dispose() => duel.Dispose();

    /// <summary>
    /// Attack 20 and three blows are what the row test counts on; changing them moves its bounds.
    /// </summary>
    static Monster Monster(int flags = 0, int hp = 1000) =>
        new()
        {
            Lv = 16,
            Strength = 32,
            Magic = 32,
            Attack = 20,
            AttackCount = 3,
            Hp = hp,
            Mp = 100,
            MonsterFlagGroupId = flags,
        };

    static EnemyCharacterParameter Undead(bool isSafe = false, int hp = 1000) => new(Monster(hp: hp)) { undead = true, isAnzen = isSafe };

    /// <summary>
    /// ProcessProg names the rule to be tried, and the three data values are its arguments, whose
    /// meaning differs from key to key.
    /// </summary>
    static Ability Key(string key, int a = 100, int b = 0, int c = 0, int system = 1) =>
        new()
        {
            Id = 9000,
            TypeId = 2,
            SystemId = system,
            ProcessProg = key,
            DataA = a,
            DataB = b,
            DataC = c,
            AccuracyRate = 128,
        };

    /// <summary>As a spell does that a mirror sends back.</summary>
    [Fact]
    public void A_result_can_be_told_itself()
    {
        var result = new CalcResult();
        result.SetStatus(1, HitType.Hit, 1, [new Condition()]);
        // The result gets its own list back. If SetStatus emptied that list before reading the
        // argument, the condition would be lost; if it only appended, there would be two.
        result.SetStatus(2, HitType.Hit, 1, result.GetConditions());
        Assert.Single(result.GetConditions());
    }

    [Theory]
    [InlineData(CorpsId.Front, CorpsId.Front, 3), InlineData(CorpsId.Back, CorpsId.Front, 1), InlineData(CorpsId.Back, CorpsId.Back, 1)]
    public void Blows_reach_less_from_row_to_row(CorpsId user, CorpsId target, int hits)
    {
        var (one, other) = (new EnemyCharacterParameter(Monster()), new EnemyCharacterParameter(Monster()));
        var blow = new Blow(BattlePlugManager.Instance, one, other, MasterManager.GetData<Ability>(1200), null, Engine.Chance.Play)
        {
            UserRow = user,
            TargetRow = target,
        };
        // Each blow does 20 to 22, so three land between 60 and 66, and one between 20 and 22.
        // Only front against front keeps all three.
        Assert.InRange(ClacExecuteQelt.MainExecution(blow).Damage, 20 * hits, 22 * hits);
    }

    /// <summary>Who plays by himself asks what an act would do before he chooses one.</summary>
    [Theory]
    [
        InlineData("DRUG", 0, 0, 5),
        InlineData("GROWTH_POTION", 0, 0, 0),
        InlineData("COIN_ATTACK", 10, 4, 0),
        InlineData("GUARD_OFF", 100, 2, 5)
    ]
    public void What_is_only_asked_about_does_not_happen(string key, int a, int b, int c)
    {
        // The coin case needs money to throw.
        UserDataManager.Instance.OwendGil = 10000;
        var (fight, user, target) = (
            BattlePlugManager.Instance,
            new EnemyCharacterParameter(Monster()),
            new EnemyCharacterParameter(Monster())
        );
        // World reads the live objects, so the same four figures are compared before, after the
        // trial and after the real strike. A key added to the cases must change at least one of
        // them, or the last assertion fails.
        var untouched = World();
        Strike(isTrial: true);
        Assert.Equal(untouched, World());
        Strike(isTrial: false);
        Assert.NotEqual(untouched, World());

        void Strike(bool isTrial) =>
            ClacExecuteQelt.MainExecution(new(fight, user, target, Key(key, a, b, c), null, Engine.Chance.Play) { IsTrial = isTrial });
        (int, int, int, int) World() =>
            (user.ConfirmedProgMagic(), target.CurrentHP, target.ConfirmedAttack(), fight.BattleAddExpPlug.lostGil);
    }

    [Fact]
    public void Coins_cost_what_they_are_thrown_for()
    {
        var purse = BattlePlugManager.Instance.BattleAddExpPlug;
        var (member, coins) = (Duel.Member.Parameter, Key("COIN_ATTACK", 10, 4, system: 3));
        // The price is the thrower's level times the first data value: at level 5 it is 50.
        int cost = member.ConfirmedLevel() * 10;
        UserDataManager.Instance.OwendGil = cost;
        Assert.Equal(HitType.Hit, Duel.Do(member, new EnemyCharacterParameter(Monster()), coins).GetHitType());
        Assert.Equal(cost, purse.lostGil);
        // The purse held exactly one throw. The second gives Zero, and lostGil stays where it was
        // instead of growing to twice the cost.
        Assert.Equal(HitType.Zero, Duel.Do(member, new EnemyCharacterParameter(Monster()), coins).GetHitType());
        Assert.Equal(cost, purse.lostGil);
    }

    /// <summary>Healing by a key on the undead; a safe one is spared. Outside battle all are alike.</summary>
    [Theory]
    [InlineData("HEAL_ALL", 0, false, true, HitType.Recovery, 991, 999)]
    [InlineData("HEAL_ALL", 0, true, true, HitType.Miss, 0, 0)]
    [InlineData("HEAL_ALL", 0, true, false, HitType.Recovery, 1000, 1000)]
    [InlineData("ELIXIR", 4, false, true, HitType.Hit, 991, 999)]
    [InlineData("ELIXIR", 4, true, true, HitType.Miss, 0, 0)]
    [InlineData("CURE_DEAD", 0, false, true, HitType.Miss, 0, 0)]
    public void What_heals_others_harms_the_undead(string key, int a, bool isSafe, bool isBattle, HitType hitType, int least, int most)
    {
        BattlePlugManager.Instance.isBattle = isBattle;
        var target = Undead(isSafe);
        // Outside battle the full 1000 is expected as healing, so the target starts hurt, with 1
        // HP.
        if (!isBattle)
            target.CurrentHP = 1;
        var result = Duel.Do(new EnemyCharacterParameter(Monster()), target, Key(key, a));
        Assert.Equal(hitType, result.GetHitType());
        // In battle 991 to 999 of 1000 HP is expected, which is all but 1 to 9.
        Assert.InRange(result.GetValue(true), least, most);
    }

    [Fact]
    public void Who_has_fallen_comes_back_with_a_share_of_his_HP()
    {
        var (healer, fallen, down) = (Duel.Member.Parameter, Duel.Member.Parameter, ConditionUtility.First(ConditionType.UnableFight)!);
        // While he still stands there is nobody to bring back, so the same key misses.
        Assert.Equal(HitType.Miss, Duel.Do(healer, fallen, Key("CURE_DEAD", 100, 0, 4)).GetHitType());
        // Both steps belong together: no HP, and the condition that marks him as unable to fight.
        fallen.CurrentHP = 0;
        fallen.CurrentConditionList.Add(down);
        var result = Duel.Do(healer, fallen, Key("CURE_DEAD", 100, 0, 4));
        // The last data value divides the maximum: with 4, somebody with 100 HP comes back with
        // 25. Duel.Do only reckons this and leaves him down, so the next key can be tried on him
        // as well.
        Assert.Equal((HitType.RecoveryCondition, fallen.ConfirmedMaxHp() / 4), (result.GetHitType(), result.GetValue(false)));
        Assert.Equal([down], result.GetConditions());
        // The MP variant reports the whole maximum of MP as its sub result. The pattern always
        // matches and just names the result, so that it can be asked twice.
        Assert.Equal(
            (HitType.MPRecovery, fallen.ConfirmedMaxMp()),
            Duel.Do(healer, fallen, Key("CURE_DEAD_MP", 100, 0, 4)) is var both ? (both.GetSubHitType(), both.GetSubValue(false)) : default
        );
    }

    [Fact]
    public void A_condition_that_is_resisted_does_not_take()
    {
        var (target, poison) = (new EnemyCharacterParameter(Monster()), ConditionUtility.First(ConditionType.Poison)!);
        var controller = BattleControllerManagement.currentProvider;
        // The provider keeps user and target, and the calls below ask about this pair; it must be
        // set first.
        controller.SetStatus(Duel.Member.Parameter, target, null, null);
        Assert.Equal([poison], controller.GetAddConditionStatus(poison.Id).GetConditions());
        // The list is indexed by the condition's id, not by its type.
        target.BaseResistanceCondtionList[poison.Id] = (int)ResistanceConditionType.Resist;
        var silence = ConditionUtility.First(ConditionType.Silence)!;
        // Asked about both at once, the resisted one drops out and the other still takes.
        Assert.Equal([silence], controller.GetAddConditionStatus([poison.Id, silence.Id]).GetConditions());
        target.CurrentConditionList.Add(ConditionUtility.First(ConditionType.UnableFight)!);
        // On somebody who can't fight even a condition he doesn't resist misses.
        Assert.Equal(HitType.Miss, controller.GetAddConditionStatus(silence.Id).GetHitType());
    }

    /// <summary>Four members, one of whom can't fight.</summary>
    [Theory]
    [InlineData(100, 33), InlineData(2, 1), InlineData(0, 0)]
    public void Experience_is_shared_by_those_who_stand(int experience, int share)
    {
        var client = new OwnedCharacterClient();
        // Adds three to the one member who is there already.
        for (int status = 2; status <= 4; status++)
            client.AddFromMaster(MasterManager.GetData<CharacterStatus>(status), "");
        var party = UserDataManager.Instance.OwnedCharacterList.ToArray();
        party[3].Parameter.CurrentConditionList.Add(ConditionUtility.First(ConditionType.UnableFight)!);
        // Copied as numbers beforehand, because the result provider raises the proficiency on the
        // members themselves.
        int[] before = [.. party.Select(m => m.OwnedJob?.CurrentProficiency ?? 0)];
        var result = new BattleResultProvider().Genelate(party, experience, 50, [], new([], 5, 7, 0));
        // The fallen fourth is left out of the division and gets nothing.
        Assert.Equal([share, share, share, 0], UserDataManager.Instance.OwnedCharacterList.Select(m => m.AdditionalExp));
        Assert.Equal((3, 50, 7, 4), (result.DistributionExpCount, result.GetGil, result.GetAbp, result.CharacterList.Count));
        // The 7 points of proficiency are not divided: the first member gets them whole, the
        // fourth none.
        Assert.Equal(
            [before[0] + 7, before[3]],
            new[] { 0, 3 }.Select(i => UserDataManager.Instance.OwnedCharacterList[i].OwnedJob?.CurrentProficiency ?? 0)
        );
        // A share of 33 is enough to lift the first member above level 1; the smaller cases make
        // no claim about levels.
        if (experience == 100)
            Assert.True(UserDataManager.Instance.OwnedCharacterList[0].Parameter.ConfirmedLevel() > 1);
    }

    /// <summary>Fire on the blade, against a monster that fears it, takes it as anything, or drinks it.</summary>
    [Theory]
    [
        InlineData(ResistanceAttributeType.Weak, 2),
        InlineData(ResistanceAttributeType.Normal, 1),
        InlineData(ResistanceAttributeType.Absorption, -1)
    ]
    public void A_spell_on_the_blade_brings_its_element(ResistanceAttributeType taken, int factor)
    {
        var (unit, target) = (new BattlePlayerData { ownedCharacterData = Duel.Member }, new EnemyCharacterParameter(Monster()));
        unit.BattleUnitDataInfo.Parameter = Duel.Member.Parameter;
        BattlePlugManager.Instance.BattleStatusControl.BattleStatusControlInfo.BattlePlayerDatasList.Add(unit);
        var (magicSword, function) = (
            ConditionUtility.First(ConditionType.MagicSword)!,
            new MagicSwordConditionFunction { isEnableUseContentFlagGroup = true }
        );
        Duel.Member.Parameter.CurrentConditionList.Add(magicSword);
        // The spell is set as the unit's last ability before Init is called, so the function finds
        // it there.
        unit.BattleUnitDataInfo.LastAbility = MasterManager.GetData<Ability>(90);
        function.Init(unit, magicSword);
        unit.BattleUnitDataInfo.BattleConditionFunction.Add(function);
        target.ChangeResistanceAttributeList((int)AttributeType.Flame, (int)taken);

        var weapon = Duel.Member.EquipmentData.Values.First(i => i.Weapon?.TypeId == 1).Weapon!;
        // Enters the weapon in group 1, so the test doesn't depend on which weapon of type 1 the
        // member wears.
        Tables.Fill<WeaponGroup>($"id=1 group_id=1 weapon_id={weapon.Id}");
        var (least, most) = Duel.Range(() => Duel.Do(Duel.Member.Parameter, target, MasterManager.GetData<Ability>(1)).GetValue(false));
        // Absorbed harm is negative; turning the sign lets one check serve for all three cases.
        Assert.InRange(least * Math.Sign(factor), 0, int.MaxValue);
        // Whole-number division: level 10 and power 30 give 300 / 128 = 2, plus 2 makes 4.
        int multiply = Duel.Member.Parameter.ConfirmedLevel() * Duel.Member.Parameter.ConfirmedPower() / 128 + 2;
        // The roll nearest to zero is the bare attack. With attack 10 and a multiplier of 4, Weak
        // gives at least 80, Normal at least 40, and Absorption at most -40, which is why most is
        // read there.
        Assert.Equal(weapon.Attack * factor * multiply, factor < 0 ? most : least);
    }
}
