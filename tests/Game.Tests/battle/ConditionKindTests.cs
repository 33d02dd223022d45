/*
 * Checks single conditions on a hero and an enemy from a shared Sickbed fixture. A test puts rows
 * into a unit's CurrentConditionList, through bed.Give or by hand, and
 * Conditions.CheckAddCondition brings the unit's functions in line with those rows. Time is moved
 * by bed.Pass, which can stop early on a predicate and returns how much has passed. What is then
 * read is whether the unit can act, its HP, its power or what it still holds. Taking the rows away
 * has to undo the effect, so many tests end by looking for remains.
 */
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using static Game.Tests.Battle.Sickbed;
using static Game.Tests.Battle.Skirmish;

namespace Game.Tests.Battle;

/// <summary>What single conditions do to those who have them.</summary>
[Trait("Speed", "Slow")]
public sealed class ConditionKindTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case, so each case has its own bed. The rounds of a loop
    /// inside one test share it, which is why those loops must clean up before the next round.
    /// </summary>
    readonly Sickbed bed = new();
    BattlePlayerData Hero => bed.Hero;
    static BattlePlugManager Battle => BattlePlugManager.Instance;

    public void Dispose() => bed.Dispose();

    /// <summary>Every kind comes, goes and leaves nobody held, whoever has it and in whatever company.</summary>
    [Fact]
    public void All_conditions_leave_their_bearers_as_they_found_them()
    {
        // Left out, together with Non, because the asserts below demand a bearer who is free again
        // once his rows are gone.
        ConditionType[] forGood = [ConditionType.Escape, ConditionType.Circle];
        // GetValues returns one entry per name, so names that share a value would be run twice
        // without Distinct.
        foreach (var type in Enum.GetValues<ConditionType>().Distinct())
        foreach (var unit in new BattleUnitData[] { Hero, bed.Enemy })
        {
            if (type == ConditionType.Non || forGood.Contains(type))
                continue;
            bed.Give(unit, type);
            bed.Pass(0.5);
            // Clears all units and not just the bearer, since a condition can bring another one to
            // somebody else, as EnemyManipulate brings Manipulate to the controller.
            foreach (var everybody in Battle.GetUnits())
                Of(everybody).CurrentConditionList.Clear();
            // A kind that costs HP may have left the bearer at 0. CheckAddCondition would then add
            // UnableFight, and the assert would blame the wrong condition.
            Of(unit).CurrentHP = Of(unit).ConfirmedMaxHp();
            Conditions.CheckAddCondition();
            Assert.True(unit.IsActable(), $"{type} holds {unit.GetType().Name}");
            // The type stands on both sides only so that a failure names the condition; what is
            // compared is the pace of time, which must be back at 1.
            Assert.Equal((type, 1f), (type, unit.timeMagnification));
            Assert.Empty(Battle.BattleFieldConditionController.currentfieldConditionList);
        }
    }

    /// <summary>Also those that only other titles of the series give.</summary>
    [Fact]
    public void Whatever_is_made_by_hand_lets_its_bearer_go()
    {
        Type[] forGood = [typeof(EscapeConditionFunction), typeof(CircleConditionFunction)];
        // Finds the kinds by reflection, so a new subclass in the same assembly is tested without
        // being listed here. The count below keeps the test from passing on an empty or nearly
        // empty scan.
        var kinds = typeof(BattleConditionFunction)
            .Assembly.GetTypes()
            .Where(t => t.IsSubclassOf(typeof(BattleConditionFunction)) && !t.IsAbstract)
            .Except(forGood)
            .ToArray();
        Assert.True(kinds.Length > 100);
        foreach (var kind in kinds)
        foreach (var unit in new BattleUnitData[] { Hero, bed.Enemy })
        {
            // Needs a public constructor without parameters; a kind that has none fails here with
            // an exception.
            var function = (BattleConditionFunction)Activator.CreateInstance(kind)!;
            var row = new Condition
            {
                Id = 9000,
                ConditionType = 9000,
                UntilType = (int)ConditionUntilType.Continuation,
                UntilValue = 1,
                RateType1 = 1,
                RateValue1 = 1,
            };
            // The function is attached by hand, so the row's type doesn't choose it. Row and
            // function belong together: taking the row out of the list is what later makes
            // CheckAddCondition drop the function.
            Of(unit).CurrentConditionList.Add(row);
            function.Init(unit, row);
            unit.BattleUnitDataInfo.BattleConditionFunction.Add(function);
            // Runs each of these hooks once while the condition is held, so a kind that throws in
            // one of them, or holds its bearer from there, is found.
            Conditions.Update();
            Conditions.EntityUpdate();
            Conditions.ActEndUpdate();
            Conditions.ActDecisionUpdate(unit, AbilityType.Fight);
            Of(unit).CurrentConditionList.Clear();
            Of(unit).CurrentHP = Of(unit).ConfirmedMaxHp();
            Conditions.CheckAddCondition();
            Assert.True(unit.IsActable(), $"{kind.Name} holds {unit.GetType().Name}");
            Assert.Empty(unit.BattleUnitDataInfo.BattleConditionFunction);
        }
    }

    /// <summary>Spells as they stand in the tables, from one that brings trouble to one that ends it; 0 for none.</summary>
    [Theory]
    [InlineData(129, ConditionType.Poison, 110)]
    [InlineData(130, ConditionType.Sleep, 121)]
    [InlineData(111, ConditionType.Silence, 121)]
    [InlineData(116, ConditionType.Confusion, 121)]
    [InlineData(118, ConditionType.Bersak, 121)]
    [InlineData(151, ConditionType.Stop, 0)]
    [InlineData(145, ConditionType.Slow, 148)] // the tide turns
    [InlineData(148, ConditionType.Heist, 125)]
    [InlineData(113, ConditionType.Child, 113)] // twice is none
    [InlineData(408, ConditionType.Frog, 408)]
    [InlineData(408, ConditionType.Frog, 121)]
    public void Spells_bring_and_end_conditions(int spell, ConditionType type, int cure)
    {
        void Cast(int id)
        {
            bed.Skirmish.Do(bed.Friend, MasterManager.GetData<Ability>(id)!, Hero);
            Conditions.CheckAddCondition();
        }
        // One cast need not take hold, so up to 40 are allowed. Stopping at the first success
        // matters: with 113 or 408 one more hit would take the condition away again.
        for (int i = 0; i < 40 && !Hero.HasCondition(type); i++)
            Cast(spell);
        Assert.Contains(type, Held(Hero));
        if (cure == 0)
            return;
        for (int i = 0; i < 40 && Hero.HasCondition(type); i++)
            Cast(cure);
        // Stricter than asking for the type alone: when 148 ends Slow, it must not leave Heist in
        // its place.
        Assert.Empty(Held(Hero));
    }

    [Theory]
    [InlineData(ConditionType.Sleep, ConditionType.Paralysis)]
    [InlineData(ConditionType.Stop, ConditionType.Sleep)]
    [InlineData(ConditionType.Paralysis, ConditionType.Paralysis)]
    public void Whoever_is_held_twice_must_be_freed_twice(ConditionType first, ConditionType second)
    {
        bed.Give(Hero, first, second);
        Assert.False(Hero.IsActable());
        Take(Hero, first);
        // With two different kinds the other one still holds him after the first is taken. With
        // Paralysis twice, first == second is true, so he is expected to be free at once, and the
        // second Take must do no harm.
        Assert.Equal(first == second, Hero.IsActable());
        Take(Hero, second);
        Assert.True(Hero.IsActable());
    }

    [Theory]
    [InlineData(null, true)]
    [InlineData(ConditionType.Stop, false)]
    [InlineData(ConditionType.Jump, false)]
    public void Poison_wears_down_whom_it_reaches(ConditionType? also, bool hurts)
    {
        bed.Give(Hero, ConditionType.Poison);
        if (also is { } type)
            bed.Give(Hero, type);
        // The loss is a whole-number share of the HP at the start, but at least 1. With 100 HP and
        // a rate of 10 the step is 10, so 90 and then 80 are expected: the second loss is as large
        // as the first, not 9.
        int before = Of(Hero).CurrentHP,
            step = Math.Max(1, before / ConditionUtility.First(ConditionType.Poison)!.RateValue1);
        float cycle = BattleUtility.CalcATBProgressCycleForVital(Hero, false);
        // The two waits add up to two cycles and 0.6, so the first check sees one tick and the
        // second sees two, provided that a cycle is longer than 0.6.
        bed.Pass(cycle + 0.4);
        Assert.Equal(hurts ? before - step : before, Of(Hero).CurrentHP);
        bed.Pass(cycle + 0.2);
        Assert.Equal(hurts ? before - 2 * step : before, Of(Hero).CurrentHP);
    }

    [Fact]
    public void Strength_comes_back_sooner_to_who_knows_magic()
    {
        // Leaves room to heal, so that the first tick shows as HP above 1 and ends the wait.
        Of(Hero).CurrentHP = 1;
        bed.Give(Hero, ConditionType.Regeneration);
        double passed = bed.Pass(30, () => Of(Hero).CurrentHP > 1);
        // More magic shortens the wait. With magic 20 the range is 90 * 8 / 60 - 0.2 = 11.8 to 90
        // * 10.5 / 60 = 15.75; with magic 50 it begins at 7.8.
        Assert.InRange(passed, (110 - Of(Hero).ConfirmedMagic()) * 8 / 60.0 - 0.2, (110 - Of(Hero).ConfirmedMagic()) * 10.5 / 60.0); // a tick in a frame at most, and frames are long here
        // One tick gives level times vitality over 16, capped at the maximum. Level 16 and
        // vitality 10 give 10, so HP goes from 1 to 11.
        Assert.Equal(
            Math.Min(Of(Hero).ConfirmedMaxHp(), 1 + Of(Hero).ConfirmedLevel() * Of(Hero).ConfirmedVitality() / 16),
            Of(Hero).CurrentHP
        );
    }

    /// <summary>Steps go by the player's speed, not by that of the battle.</summary>
    [Theory]
    [InlineData(null, 3)]
    [InlineData(ConditionType.Heist, 1)]
    [InlineData(ConditionType.Stop, 100)]
    public void Doom_counts_down(ConditionType? also, int steps)
    {
        UserDataManager.Instance.Config.BattleSpeed = 2;
        // Written by hand instead of taken from the tables, so that the count surely starts at 3.
        Of(bed.Enemy)
            .CurrentConditionList.Add(
                new()
                {
                    Id = 9404,
                    ConditionType = (int)ConditionType.Doom,
                    UntilType = (int)ConditionUntilType.Continuation,
                    UntilValue = 3,
                }
            );
        if (also is { } type)
            Of(bed.Enemy)
                .CurrentConditionList.Add(
                    new()
                    {
                        Id = 9000,
                        ConditionType = (int)type,
                        UntilType = (int)ConditionUntilType.Continuation,
                    }
                );
        Conditions.CheckAddCondition();
        double passed = bed.Pass(60, () => bed.Enemy.HasCondition(ConditionType.UnableFight)) / Speed;
        // A step lasts 4/3 seconds: three steps take 4, the single one with Heist 1.33. The 100
        // steps for Stop stand for never: the wait runs its full 60, which must come to about 6
        // after the division by Speed.
        Assert.InRange(passed, Math.Min(6, steps * 4 / 3.0) - 0.1, Math.Min(6, steps * 4 / 3.0) + 0.2);
    }

    [Fact]
    public void Stone_rises_step_by_step_and_a_second_spell_hurries_it()
    {
        var slowly = new Condition
        {
            Id = 9405,
            ConditionType = (int)ConditionType.SlowlyMineralization,
            UntilType = (int)ConditionUntilType.Continuation,
            OverlappedType = 1,
        };
        // Adds the same row the given number of times and measures how long it takes to turn to
        // stone. The check for an empty list shows that the slow condition went when the stone
        // came, and it gives the next call a clean hero.
        double Last(int times)
        {
            for (int i = 0; i < times; i++)
                Of(Hero).CurrentConditionList.Add(slowly);
            Conditions.CheckAddCondition();
            double passed = bed.Pass(1000, () => Hero.HasCondition(ConditionType.Mineralization));
            Take(Hero, ConditionType.Mineralization);
            Assert.Empty(Held(Hero));
            return passed;
        }
        double cycle = BattleUtility.CalcATBProgressCycleForVital(Hero, true);
        int steps = GameConstantIntUtility.GetValue1ByKey("MAX_GRADUAL_PETRIFICATION") - 1;
        // Were the constant 10 and a cycle 3, there would be 9 steps: one spell should take 26 to
        // 36. A second spell saves one step, which gives 23 to 33. The upper bound allows one
        // extra unit of time per step.
        Assert.InRange(Last(1), steps * cycle - 1, steps * cycle + steps);
        Assert.InRange(Last(2), (steps - 1) * cycle - 1, (steps - 1) * cycle + steps);
    }

    /// <summary>
    /// Builds an act with just the columns the cases vary; the two counts stay 0 unless given.
    /// </summary>
    static Ability Ability(AbilityType type, int attackCount = 0, int invalidReflection = 0) =>
        new()
        {
            Id = 9000,
            TypeId = (int)type,
            SystemId = 3,
            AttackCount = attackCount,
            InvalidReflection = invalidReflection,
        };

    /// <summary>
    /// The row's RateValue1 is 4, and Wall stops Black acts below it: 3 fails, 4 gets through. A
    /// set InvalidReflection or a White act also gets past Wall.
    /// </summary>
    [Theory]
    [InlineData(ConditionType.Invincible, AbilityType.Fight, 0, 0, true)]
    [InlineData(ConditionType.Wall, AbilityType.Black, 3, 0, true)]
    [InlineData(ConditionType.Wall, AbilityType.Black, 4, 0, false)]
    [InlineData(ConditionType.Wall, AbilityType.Black, 3, 1, false)]
    [InlineData(ConditionType.Wall, AbilityType.White, 3, 0, false)]
    [InlineData(ConditionType.Silence, AbilityType.Fight, 0, 0, false)]
    public void Some_conditions_let_acts_fail(ConditionType type, AbilityType ability, int attackCount, int invalidReflection, bool fails)
    {
        Of(Hero)
            .CurrentConditionList.Add(
                new()
                {
                    Id = 9000,
                    ConditionType = (int)type,
                    UntilType = (int)ConditionUntilType.Continuation,
                    RateValue1 = 4,
                }
            );
        // Creates the function that is read at index 0 below; without this call the list would be
        // empty and the index would throw.
        Conditions.CheckAddCondition();
        Assert.Equal(
            fails,
            Hero.BattleUnitDataInfo.BattleConditionFunction[0].IsInvalidAbility(Ability(ability, attackCount, invalidReflection), false)
        );
    }

    [Fact]
    public void Images_go_one_by_one()
    {
        bed.Give(Hero, ConditionType.Blink);
        Assert.Equal(2, Hero.BlinkCopiedCount);
        bed.Give(Hero, ConditionType.Blink);
        // The second spell brings the reserve to 3 while no more than 2 images are shown. So the
        // first blow changes nothing to the eye, and the loop expects 2, 1, 0.
        Assert.Equal((2, 3), (Hero.BlinkCopiedCount, Function<BlinkConditionFunction>(Hero).RemainingNumber));
        int[] seen = [2, 1, 0];
        foreach (int left in seen)
        {
            // Walks a copy, because a blow may end a condition and change the list meanwhile.
            foreach (var function in Hero.BattleUnitDataInfo.BattleConditionFunction.ToArray())
                function.CountUpNumberOfExecutions(1, false);
            bed.Pass(0.3);
            Assert.Equal(left, Hero.BlinkCopiedCount);
        }
        Assert.Empty(Held(Hero));
    }

    [Fact]
    public void Age_takes_strength_until_it_is_healed()
    {
        int power = Of(Hero).ConfirmedPower();
        bed.Give(Hero, ConditionType.Aging);
        bed.Pass(10); // one second of the clock
        Assert.True(Of(Hero).ConfirmedPower() < power);
        Take(Hero, ConditionType.Aging);
        // Exactly equal, so the loss has to be undone in full and not merely halted.
        Assert.Equal(power, Of(Hero).ConfirmedPower());
    }

    [Fact]
    public void A_controlled_monster_obeys_until_one_of_both_fails()
    {
        // Controller and target are set first, so that the bond has both its ends when
        // EnemyManipulate begins to work. The hero gets Manipulate from it without being given it.
        bed.Enemy.SetManipulatedUnitData(Hero);
        Hero.BattleUnitDataInfo.TargetedUnitDatas = [bed.Enemy];
        bed.Give(bed.Enemy, ConditionType.EnemyManipulate);
        bed.Pass(0.3);
        Assert.True(bed.Enemy.IsManipulate && Hero.HasCondition(ConditionType.Manipulate) && !bed.Enemy.IsActable());
        bed.Give(Hero, ConditionType.Sleep);
        bed.Pass(0.5);
        // Sleep strikes the controller alone, yet all three marks of the bond have to go: the
        // flag, his condition and the monster's.
        Assert.False(
            bed.Enemy.IsManipulate || Hero.HasCondition(ConditionType.Manipulate) || bed.Enemy.HasCondition(ConditionType.EnemyManipulate)
        );
        Assert.True(bed.Enemy.IsActable());
    }

    [Fact]
    public void Who_hides_alone_has_left()
    {
        bed.Give(Hero, ConditionType.Hide);
        bed.Pass(0.3);
        Assert.False(Hero.HasCondition(ConditionType.Escape));
        // Hiding alone is not leaving. Once the friend has fallen nobody of the party is left in
        // sight, and Hide turns into Escape.
        bed.Give(bed.Friend, ConditionType.UnableFight);
        bed.Pass(0.3);
        Assert.True(Hero.HasCondition(ConditionType.Escape));
    }

    [Fact]
    public void Two_make_a_pair()
    {
        bed.Give(Hero, ConditionType.Pair);
        bed.Pass(0.2);
        Assert.Empty(Held(Hero)); // alone
        bed.Give(Hero, ConditionType.Pair);
        // Both get Pair before time passes, since a single one is gone after 0.2, as just shown.
        bed.Give(bed.Friend, ConditionType.Pair);
        bed.Pass(0.2);
        bed.Give(Hero, ConditionType.PairSkill);
        bed.Give(bed.Friend, ConditionType.PairSkill);
        // Once both have PairSkill, the hero can act and his friend is held.
        Assert.Equal((true, false), (Hero.IsActable(), bed.Friend.IsActable()));
    }
}
