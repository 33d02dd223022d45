/*
 * Carries out single battle acts and checks what they leave behind: HP, conditions, parameters,
 * rows, loot and the reported hit type. The tests share one Skirmish fixture, through which Do
 * performs a master ability, Use an item, and Apply a hand-made list of functions, each a type
 * with three values. Of(unit) opens a fighter's live parameters, which tests set up before the act
 * and read again after it. The result object tells what the act claims to have done, so many tests
 * compare that claim with the real change. xUnit builds a new instance of the class for each case,
 * so HP and conditions start afresh and Dispose closes the skirmish.
 */
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Systems;
using static Game.Tests.Battle.Skirmish;

namespace Game.Tests.Battle;

/// <summary>What whole acts do to those who fight.</summary>
public sealed class FunctionTests : IDisposable
{
    /// <summary>
    /// Ids of condition rows. They also stand in the expected strings, so "10 8" means queasy first
    /// and knotted after it.
    /// </summary>
    const int fallen = 5,
        knotted = 8,
        queasy = 10,
        dying = 4;

    readonly Skirmish skirmish = new();

    public void Dispose() => skirmish.Dispose();

    BattlePlayerData Hero => skirmish.Hero;
    BattlePlayerData Friend => skirmish.Friend;
    /// <summary>
    /// The monster in the middle, so that harm spilling over to a neighbour on either side would
    /// show.
    /// </summary>
    BattleEnemyData Enemy => skirmish.Enemies[1];

    /// <summary>
    /// Ids come in the order of the list, so expected strings depend on what was suffered first.
    /// The dying condition is left out, which lets cases that end at 0 HP compare just the
    /// conditions they are about.
    /// </summary>
    static string Conditions(BattleUnitData unit) =>
        string.Join(' ', Of(unit).CurrentConditionList.Where(c => c.Id != dying).Select(c => c.Id));

    /// <summary>
    /// Puts the row straight into the list without an act, so neither hit chance nor resistance has
    /// a say.
    /// </summary>
    static void Suffer(BattleUnitData unit, int condition) =>
        Of(unit).CurrentConditionList.Add(MasterManager.GetData<Condition>(condition)!);

    [Fact]
    public void A_stroke_hurts_one()
    {
        var result = skirmish.Do(Hero, MasterManager.GetData<Ability>(1)!, Enemy).GetCalcResult(Enemy)!;
        Assert.Equal(HitType.Hit, result.GetHitType());
        Assert.True(result.GetValue(false) > 0);
        // The neighbours keep their 500, and the HP missing from the target equal the value shown,
        // so a number that differs from the real loss fails here.
        Assert.Equal(
            (500, 500 - result.GetValue(false), 500),
            (Of(skirmish.Enemies[0]).CurrentHP, Of(Enemy).CurrentHP, Of(skirmish.Enemies[2]).CurrentHP)
        );
    }

    /// <summary>
    /// Breaks only when results are written to the target, since Calc does nothing and
    /// UpdateParameter throws.
    /// </summary>
    sealed class Failing : Vorn.Battle.Function.FunctionBase
    {
        protected override void Calc(Ability? ability, Vorn.Data.User.OwnedItemData? item) { }

        public override void UpdateParameter() => throw new InvalidOperationException("as a broken rule would");
    }

    [Fact]
    public void Where_an_act_fails_on_one_target_the_others_are_hit_all_the_same()
    {
        var act = new BattleActData(Hero, skirmish.Enemies, null, [MasterManager.GetData<Ability>(1)!], BattleActData.ActType.Normal);
        var group = new Vorn.Battle.Function.FunctionGroupInfo(act);
        // Reckons the hits but holds back the change of HP, which leaves a moment to swap the
        // function of one target before everything is written.
        group.HitCalc(isSkipParameterUpdate: true, isKeepTarget: true);
        group.baseFunctions[0].SetFunction(skirmish.Enemies[0], new Failing());
        // The exception from the first monster must not come out of this call, or the test ends
        // here. The range of 1 to 499 then shows that the others were hurt, but not felled.
        group.baseFunctions[0].UpdateParameter();
        Assert.All(skirmish.Enemies[1..], e => Assert.InRange(Of(e).CurrentHP, 1, 499));
    }

    /// <summary>The target has 100 of 500 HP and is queasy.</summary>
    [Theory]
    [InlineData(FunctionType.OneDigitHP, 0, 0, 0, HitType.Hit, 1, 9, "10")]
    [InlineData(FunctionType.ResultValueFixedHPRecovery, 0, 4, 25, HitType.Recovery, 225, 225, "10")]
    [InlineData(FunctionType.AddCondition, knotted, 1, 0, HitType.Hit, 100, 100, "10 8")]
    [InlineData(FunctionType.AddCondition, queasy, 1, 0, HitType.Miss, 100, 100, "10")] // once is enough
    [InlineData(FunctionType.AddCondition, fallen, 1, 0, HitType.Hit, 0, 0, "10")] // HP tell the rest
    [InlineData(FunctionType.AddCondition, 11, 1, 0, HitType.Hit, 0, 0, "10 98")] // stone monsters break
    [InlineData(FunctionType.AddConditionMulti, knotted, 0, 0, HitType.Hit, 100, 100, "10 8")]
    [InlineData(FunctionType.RandoAddCondition, knotted, 1, 0, HitType.Hit, 100, 100, "10 8")]
    [InlineData(FunctionType.RecoveryCondition, queasy, 0, 0, HitType.Hit, 100, 100, "")]
    [InlineData(FunctionType.RecoveryCondition, knotted, 0, 0, HitType.Miss, 100, 100, "10")]
    [InlineData(FunctionType.RecoveryConditionMulti, queasy, 0, 0, HitType.Hit, 100, 100, "")]
    [InlineData(FunctionType.Dispel, queasy, 0, 0, HitType.Hit, 100, 100, "")]
    [InlineData(FunctionType.Defend, 0, 0, 0, HitType.Hit, 100, 100, "10 1")]
    [InlineData(FunctionType.PersistenceParameterFixed, 3, -40, 0, HitType.Hit, 100, 100, "10")]
    [InlineData(FunctionType.Non, 0, 0, 0, HitType.Hit, 100, 100, "10")]
    [InlineData(FunctionType.Recovery, 1, 2, 3, HitType.Miss, 100, 100, "10")] // healing goes by keys in this title
    public void Functions(FunctionType type, int value1, int value2, int value3, HitType hitType, int least, int most, string conditions)
    {
        // 100 of 500 leaves room both ways. The healing row, for example, gives 125, a quarter of
        // 500, and must end at exactly 225.
        Of(Enemy).CurrentHP = 100;
        Suffer(Enemy, queasy);
        // No ability is passed, so the outcome comes from the one function of the row and its
        // three values.
        var result = skirmish.Apply(Hero, null, [Enemy], (type, value1, value2, value3)).GetICalcResult()[Enemy];
        Assert.Equal((hitType, conditions), (result.GetHitType(), Conditions(Enemy)));
        // A range rather than a number, because OneDigitHP may leave anything from 1 to 9; the
        // other rows give the same bound twice.
        Assert.InRange(Of(Enemy).CurrentHP, least, most);
        // The -40 of this row lands on MP, which neither the HP range nor the conditions would
        // show.
        if (type == FunctionType.PersistenceParameterFixed)
            Assert.Equal(60, Of(Enemy).CurrentMP);
    }

    [Theory]
    [InlineData(Rows.Ability.roll_call)]
    [InlineData(Rows.Ability.welcome_back)]
    public void Whoever_is_called_by_name_gets_back_what_was_crossed_out(int call)
    {
        int health = Of(Friend).CurrentHP;
        Suffer(Friend, Rows.Condition.crossed_name);
        Suffer(Friend, queasy);
        var result = skirmish.Do(Hero, MasterManager.GetData<Ability>(call)!, Friend);
        Assert.NotEqual(HitType.Miss, result.GetICalcResult()[Friend].GetHitType());
        // Only the crossed name is gone: queasy remains, and somebody who still stands gets no HP
        // from the call.
        Assert.Equal((health, $"{queasy}"), (Of(Friend).CurrentHP, Conditions(Friend)));
        // Being down takes both, 0 HP and the condition, so both are set by hand before the same
        // call is tried again.
        Of(Friend).CurrentHP = 0;
        Suffer(Friend, fallen);
        skirmish.Do(Hero, MasterManager.GetData<Ability>(call)!, Friend);
        Assert.True(Of(Friend).CurrentHP > 0, "still down");
    }

    [Theory]
    [InlineData(Rows.Ability.roll_call, false)]
    [InlineData(Rows.Ability.roll_call, true)]
    [InlineData(Rows.Ability.bottled_dawn, false)]
    [InlineData(Rows.Ability.bottled_dawn, true)]
    public void The_undead_fall_when_they_are_called_back_and_nobody_says_missed(int call, bool resists)
    {
        Of(Enemy).undead = true;
        // An entry of 1 for fallen is what Resistance_keeps_conditions_away uses, too, to keep
        // that condition off.
        if (resists)
            Of(Enemy).BaseResistanceCondtionList = new([KeyValuePair.Create(fallen, 1)]);
        var result = skirmish.Do(Hero, MasterManager.GetData<Ability>(call)!, Enemy).GetICalcResult()[Enemy];
        // HP and miss type are compared together. Without resistance the monster drops from 500 to
        // 0 and the result is marked NonView; with it, all 500 stay and the miss is a Normal one.
        Assert.Equal(
            resists ? (500, CalcResult.MissType.Normal) : (0, CalcResult.MissType.NonView),
            (Of(Enemy).CurrentHP, result.GetMissType())
        );
    }

    [Theory]
    [InlineData(FunctionType.PersistenceParameterFixed, 7, 0), InlineData(FunctionType.PersistenceParameterRange, 7, 7)]
    public void What_one_parameter_gains_lasts_whatever_conditions_come_and_go(FunctionType type, int least, int most)
    {
        // Looks the row up by its type, so the test does not hang on a particular id. The value
        // before the act is kept because only the difference of 7 matters.
        int attack = MasterManager.GetList<Parameter>().First(p => p.ParameterTypeId == (int)ParameterType.Attack).Id,
            before = BattleUtility.GetParameterValue(Of(Enemy), attack);
        // The fixed type takes its change from the second value, the range type from the second
        // and third. With 7 as both ends of the range nothing is left to chance.
        skirmish.Apply(Hero, null, [Enemy], (type, attack, least, most));
        // Refreshes the temporary parameters before comparing; the gain has to outlast that.
        BattlePlugManager.Instance.BattleStatusControl.UpdateTempParamter();
        Assert.Equal(before + 7, BattleUtility.GetParameterValue(Of(Enemy), attack));
    }

    [Theory]
    [InlineData(Rows.Content.kindler, Rows.Monster.washvine, true)]
    [InlineData(Rows.Content.kindler, Rows.Monster.sheepshank, false)]
    [InlineData(Rows.Content.letter_knife, Rows.Monster.foldout, true)]
    [InlineData(Rows.Content.boat_hook, Rows.Monster.sheepshank, true)]
    [InlineData(Rows.Content.boat_hook, Rows.Monster.washvine, false)]
    public void Some_monsters_dread_a_weapon(int weapon, int monster, bool isDreaded)
    {
        new OwnedItemClient().AddOwnedItem(weapon, 1);
        // The weapon has to be owned before it can be put into the hand, hence the line above.
        new OwnedCharacterClient().SetEquip(Hero.ownedCharacterData!, EquipSlotType.Slot1, MasterManager.GetData<Content>(weapon)!, false);
        Enemy.MonsterMaster = MasterManager.GetData<Monster>(monster)!;
        // The races are stored with the fighter's parameters, apart from the monster row, so
        // changing the row alone would leave the old ones in force.
        Of(Enemy).BaseRaceList = GroupMasterUtility.GetSpeciesList(Enemy.MonsterMaster.Species);
        // Measured before the monster is swapped for a blank one without races. Hero and weapon
        // stay the same for both sums, so their strength cancels out in the ratio.
        double known = Strikes();
        (Enemy.MonsterMaster, Of(Enemy).BaseRaceList) = (new() { Id = 9100 }, []);
        // A dreaded weapon has to do about twice the harm, any other about the same. Sums of 60000
        // and 30000, for example, give 2 and pass only as dreaded.
        Assert.InRange(known / Strikes(), isDreaded ? 1.6 : .8, isDreaded ? 2.6 : 1.2);

        double Strikes()
        {
            double sum = 0;
            // Blows vary, and 300 of them even that out enough for the bounds above. HP go back to
            // 500 before each, so the monster neither falls nor runs short of HP to lose.
            for (int i = 0; i < 300; i++)
            {
                Of(Enemy).CurrentHP = 500;
                sum += skirmish.Do(Hero, MasterManager.GetData<Ability>(1)!, Enemy).GetCalcResult(Enemy)!.GetValue(false);
            }
            return sum;
        }
    }

    [Theory]
    [InlineData(Rows.Content.hour_stick, Rows.Condition.ebb), InlineData(Rows.Content.sealing_wax, Rows.Condition.muffled)]
    public void What_is_held_can_do_more_than_strike(int weapon, int condition)
    {
        var held = new OwnedItemClient().CreateOwnedItem(MasterManager.GetData<Content>(weapon)!, 1)!;
        // The condition comes by chance, so there are up to 20 tries, ending with the first
        // condition of any kind. The check below then fails if none came, or a different one.
        for (int i = 0; i < 20 && Conditions(Enemy) == ""; i++)
            skirmish.Use(Hero, held, Enemy);
        Assert.Equal($"{condition}", Conditions(Enemy));
    }

    [Fact]
    public void Resistance_keeps_conditions_away()
    {
        // Both are needed: knotted would show in the list, while fallen would show as 0 HP, as the
        // rows of Functions have it.
        Of(Enemy).BaseResistanceCondtionList = new([KeyValuePair.Create(knotted, 1), KeyValuePair.Create(fallen, 1)]);
        skirmish.Apply(Hero, null, [Enemy], (FunctionType.AddCondition, knotted, 1, 0));
        skirmish.Apply(Hero, null, [Enemy], (FunctionType.AddCondition, fallen, 1, 0));
        Assert.Equal((500, ""), (Of(Enemy).CurrentHP, Conditions(Enemy)));
    }

    /// <summary>
    /// Each row gives a formula, its value and the percentage of HP left to the user. Formula 3
    /// with 0, and formula 9, must cost nothing instead of failing.
    /// </summary>
    [Theory]
    [
        InlineData(1, 0, 0),
        InlineData(2, 50, 50),
        InlineData(3, 4, 75),
        InlineData(3, 0, 100),
        InlineData(4, 25, 75),
        InlineData(5, 2, 50),
        InlineData(9, 9, 100)
    ]
    public void The_user_pays_with_HP(int formula, int value, int left)
    {
        var user = Of(Hero);
        // The expected rest is a part of the maximum, so the user has to start with full HP.
        user.CurrentHP = user.ConfirmedMaxHp();
        skirmish.Apply(Hero, null, [Enemy], (FunctionType.Dark, formula, value, 0));
        // Accepts rounding either way. With a maximum of 333 and 75 percent left, the bounds are
        // 24975 / 100 = 249 and 25074 / 100 = 250.
        Assert.InRange(user.CurrentHP, user.ConfirmedMaxHp() * left / 100, (user.ConfirmedMaxHp() * left + 99) / 100);
        Assert.Equal(500, Of(Enemy).CurrentHP);
    }

    [Theory]
    [InlineData(500)]
    [InlineData(20)] // no more than there was
    public void What_is_drunk_from_one_goes_to_the_other(int hp)
    {
        var spell = MasterManager.GetList<Ability>().First(a => a.ProcessProg == "ELEMENT_DAMAGE");
        (Of(Hero).CurrentHP, Of(Enemy).CurrentHP) = (1, hp);
        // The order matters: the first function does the harm, and Absorption feeds on what was
        // done before it.
        var result = skirmish
            .Apply(
                Hero,
                spell,
                [Enemy],
                (FunctionType.Unique, 0, 0, 0),
                (FunctionType.Absorption, 1, 0, AbilityUtility.GetForAiType(spell))
            )
            .GetICalcResult()[Enemy];
        // Hero starts at 1 HP and may not pass the maximum. If the monster had 20 HP, the shown
        // value is at most 20 and Hero ends with 21 at most.
        Assert.Equal(Math.Min(Of(Hero).ConfirmedMaxHp(), 1 + result.GetValue(false)), Of(Hero).CurrentHP);
        Assert.InRange(result.GetValue(false), 1, hp);
    }

    /// <summary>The hill heals everybody once for each monster that it hits; whoever got up on the wrong side gains nothing.</summary>
    [Theory]
    [InlineData(Rows.Ability.orchard_hill, 0)]
    [InlineData(Rows.Ability.candle, Rows.Condition.wrong_side)]
    public void As_much_is_healed_as_is_shown(int ability, int condition)
    {
        // Makes room for repeated healing. At the maximum HP would stop growing, and the
        // comparison could no longer tell a wrong sum from a full bar.
        Friend.ownedCharacterData!.Parameter.AddtionalMaxHp = 5000;
        Of(Friend).CurrentHP = 1;
        if (condition != 0)
            Suffer(Friend, condition);
        // The hill is aimed at the monsters, yet Friend must have an entry in the result; the
        // candle is aimed at Friend directly.
        var shown = skirmish
            .Do(Hero, MasterManager.GetData<Ability>(ability)!, condition == 0 ? skirmish.Enemies : [Friend])
            .GetICalcResult()[Friend];
        Assert.Equal(Of(Friend).CurrentHP - 1, shown.GetValue(false));
    }

    [Fact]
    public void Nobody_is_fed_who_would_be_struck_by_the_other_hand()
    {
        var owner = Hero.ownedCharacterData!;
        new OwnedCharacterClient().AddAbility(owner.Id, Rows.Ability.one_each);
        Hold(EquipSlotType.Slot1, Rows.Content.soup_ladle);
        Assert.True(BattleUtility.HealsByBlow(owner));
        // The ladle alone heals by its blow, but with a knife in the other hand the answer must
        // turn to no.
        Hold(EquipSlotType.Slot2, Rows.Content.gut_knife);
        Assert.False(BattleUtility.HealsByBlow(owner));

        void Hold(EquipSlotType hand, int weapon)
        {
            new OwnedItemClient().AddOwnedItem(weapon, 1);
            new OwnedCharacterClient().SetEquip(owner, hand, MasterManager.GetData<Content>(weapon)!, false);
        }
    }

    [Fact]
    public void A_monster_is_robbed_once()
    {
        // Sums the counts, so several pieces in one stack are not taken for one.
        int things() => BattlePlugManager.Instance.FixedStatusInfo.haveItems.Sum(i => i.Count);
        Enemy.MonsterMaster = new() { Id = 9100, StealContentId1 = MasterManager.GetList<Content>().First(c => c.TypeId == 1).Id };
        // Theft is the second function because it depends on the step before it having hit. Three
        // rounds must yield exactly one thing.
        for (int i = 0; i < 3; i++)
            skirmish.Apply(Hero, null, [Enemy], (FunctionType.Non, 0, 0, 0), (FunctionType.StealItem, 0, 0, 0));
        Assert.Equal(1, things());
        // This monster has not been robbed yet, so the rule of one theft for each monster is not
        // what keeps the count at 1.
        skirmish.Apply(Hero, null, [skirmish.Enemies[0]], (FunctionType.Recovery, 0, 0, 0), (FunctionType.StealItem, 0, 0, 0)); // the hand missed
        Assert.Equal(1, things());
    }

    [Theory]
    [InlineData(true, MonsterPartyNotEscapeType.Non, 2, HitType.Hit)]
    [InlineData(true, MonsterPartyNotEscapeType.Enemy, 2, HitType.Hit)]
    [InlineData(true, MonsterPartyNotEscapeType.Player, 2, HitType.Miss)]
    [InlineData(false, MonsterPartyNotEscapeType.Player, 2, HitType.Hit)]
    [InlineData(false, MonsterPartyNotEscapeType.All, 1, HitType.Miss)]
    public void Leaving(bool isParty, MonsterPartyNotEscapeType kept, int value, HitType outcome)
    {
        BattlePlugManager.Instance.escapeType = kept;
        BattleUnitData user = isParty ? Hero : Enemy;
        Assert.Equal(outcome, skirmish.Apply(user, null, [user], (FunctionType.Escape, value, 0, 0)).GetICalcResult()[user].GetHitType());
        // The manager is shared between tests, so the ban on leaving is lifted again.
        BattlePlugManager.Instance.escapeType = MonsterPartyNotEscapeType.Non;
    }

    [Fact]
    public void Members_change_rows()
    {
        skirmish.Apply(Hero, null, [Hero], (FunctionType.Change, 0, 0, 0));
        Assert.Equal((CorpsId.Back, CorpsId.Front), (Hero.corps!.Id, Friend.corps!.Id));
        // With both as targets each takes the row that the other held, so the two moves do not
        // cancel out.
        skirmish.Apply(Hero, null, [Hero, Friend], (FunctionType.Change, 0, 0, 0));
        Assert.Equal((CorpsId.Front, CorpsId.Back), (Hero.corps!.Id, Friend.corps!.Id));
    }

    [Fact]
    public void Songs_add_up_until_the_battle_ends()
    {
        // A positive value makes the change a gain, and the group is looked up so that no id is
        // fixed here.
        int group = MasterManager.GetList<ParameterGroup>().First(g => g.VerticalId != 3 && g.Value > 0).GroupId;
        var (parameter, change) = GroupMasterUtility.GetParameterDic(group, null).First();
        int before = BattleUtility.GetParameterValue(Of(Enemy), parameter);
        for (int i = 0; i < 2; i++)
            skirmish.Apply(Hero, null, [Enemy], (FunctionType.PersistenceParameterFixedBattle, group, 0, 0));
        // The second song adds to the first instead of replacing it: a change of 5 sung twice
        // makes 10.
        Assert.Equal(before + 2 * change, BattleUtility.GetParameterValue(Of(Enemy), parameter));
    }

    [Fact]
    public void Every_ability_and_every_thing_can_be_used_by_anybody_on_anybody()
    {
        // Passes if nothing throws. The acts share one skirmish, so later ones meet fighters
        // already changed by earlier ones.
        foreach (var ability in MasterManager.GetList<Ability>().Where(a => a.BattleFunctionGroupId != 0))
        foreach (BattleUnitData user in new BattleUnitData[] { Hero, skirmish.Enemies[0] })
        foreach (BattleUnitData target in new BattleUnitData[] { Friend, Enemy })
            Try($"ability {ability.Id} by {user.GetType().Name} on {target.GetType().Name}", () => skirmish.Do(user, ability, target));
        // The pattern skips contents for which no item is made, as well as items without a battle
        // function.
        foreach (var content in MasterManager.GetList<Content>())
            if (new OwnedItemClient().CreateOwnedItem(content, 1) is { BattleFunctionGroupId: not 0 } item)
                foreach (BattleUnitData target in new BattleUnitData[] { Friend, Enemy })
                    Try($"thing {content.Id} on {target.GetType().Name}", () => skirmish.Use(Hero, item, target));
        static void Try(string what, System.Action act)
        {
            try
            {
                act();
            }
            catch (Exception e)
            {
                // Names the act that failed, which the loops would otherwise hide, and keeps the
                // cause as inner exception.
                throw new InvalidOperationException(what, e);
            }
        }
    }
}
