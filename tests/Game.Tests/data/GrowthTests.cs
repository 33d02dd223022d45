/*
 * Checks how experience and job proficiency turn into levels, parameters and abilities. The
 * constructor fills growth tables with numbers simple enough to add up by hand. Each test lets a
 * hero join, gives him experience or proficiency and calls StatusUpProvider.Execution, which
 * changes the character it is given and returns it. The number passed to Execution is the seed of
 * the random gains.
 */
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Systems;
using static Game.Tests.Data.Party;

namespace Game.Tests.Data;

public sealed class GrowthTests : IDisposable
{
    readonly Party party = new();

    /// <summary>
    /// User data is shared by all tests, so the hero's experience and levels must not outlive this
    /// one.
    /// </summary>
    public void Dispose()
    {
        UserDataManager.Instance.Initialize();
        party.Dispose();
    }

    /// <summary>Level n begins at 10 x (n - 1) experience; each adds 10 to 20 HP, 1 MP and 1 strength; levels 50 and on take their values from sets.</summary>
    public GrowthTests()
    {
        Tables.Fill<IntermediateGrowthCurve>("id=1 character_id=1 job_id=1 growth_curve_group_id=7 exp_table_group_id=3");
        // The first rows are for the character: level 99 begins at 980. Those of type 101 are for
        // the job: 200 reaches level 2 and 400 level 4.
        Tables.Fill<ExpTable>([
            .. Enumerable.Range(1, 99).Select(n => $"id={n} type_id=1 group_id=3 lv={n} total_exp={10 * (n - 1)}"),
            .. Enumerable.Range(1, 5).Select(n => $"id={n + 100} type_id=101 group_id=1 lv={n} total_exp={100 * n}"),
        ]);
        // Rows up to 49 give their own strength (insert_type_2=1); from 50 on a parameter set is
        // used instead.
        Tables.Fill<GrowthCurve>([
            .. Enumerable
                .Range(1, 99)
                .Select(n =>
                    $"id={n} group_id=7 lv={n} insert_type_1=2 hp_value1=10 hp_value2=20 mp_value1=1 mp_value2=1 insert_type_2={(n < 50 ? 1 : 2)} strength=1"
                ),
        ]);
        // Either set gives one point, so the sum of vitality and agility is known although the
        // choice between them is not.
        Tables.Fill<ParameterSet>("id=1 growth_curve_group_id=7 vitality=1", "id=2 growth_curve_group_id=7 agility=1");
        Tables.Fill<Learning>([
            .. Enumerable
                .Range(1, 5)
                .Select(n => $"id={n} type_id=5 job_id=1 value1={n} content_id={(n < 5 ? new[] { 11, 12, 13, 14 }[n - 1] : 999)}"),
        ]);
    }

    [Fact]
    public void A_life_from_level_1_to_99()
    {
        var hero = party.Join(1);
        var growth = new StatusUpProvider();
        Assert.Equal(1, hero.Parameter.ConfirmedLevel());
        int hp = hero.Parameter.NaturalMaxHp();
        for (int battle = 0; hero.Parameter.ConfirmedLevel() < 99; battle++)
        {
            int before = hero.Parameter.ConfirmedLevel();
            // Less than the 10 that a level needs, so a battle brings one level at most and
            // sometimes none: 7, 14, 21 and 28 experience stand for levels 1, 2, 3 and 3.
            Client.AddExp(hero.Id, 7);
            growth.Execution(hero, battle);
            Assert.InRange(hero.Parameter.ConfirmedLevel(), before, before + 1);
            int gained = hero.Parameter.NaturalMaxHp() - hp;
            Assert.True(
                hero.Parameter.ConfirmedLevel() == before ? gained == 0 : gained is >= 10 and <= 20,
                $"{gained} HP at level {before + 1}"
            );
            hp = hero.Parameter.NaturalMaxHp();
        }
        // 140 battles of 7 make exactly the 980 at which level 99 begins, and no further level is
        // left to reach.
        Assert.Equal((980, 0), (hero.CurrentExp, hero.GetNextExp()));
        // Level 1 gains nothing: MP come from levels 2 to 99 (98), strength from 2 to 49 (48),
        // vitality or agility from 50 to 99 (50).
        Assert.Equal(
            (98, 48, 50),
            (
                hero.Parameter.AddtionalMaxMp,
                hero.Parameter.AddtionalPower,
                hero.Parameter.AddtionalVitality + hero.Parameter.AddtionalAgility
            )
        );
        Client.AddExp(hero.Id, 9999);
        Assert.Equal(99, growth.Execution(hero, 1).Parameter.ConfirmedLevel());
    }

    [Fact]
    public void The_same_seed_gives_the_same_gains()
    {
        var hero = party.Join(1);
        hero.AdditionalExp = 400;
        var growth = new StatusUpProvider();
        // Each run gets its own copy, because growth changes the character and a second run on the
        // same one would find no level left to gain.
        Assert.Equal(growth.Execution(new(hero), 5).ToJSON(), growth.Execution(new(hero), 5).ToJSON());
        // 400 / 10 + 1 = 41.
        Assert.Equal(41, growth.Execution(hero, 5).Parameter.ConfirmedLevel());
    }

    [Fact]
    public void A_job_teaches_at_each_level_that_it_reaches()
    {
        var hero = party.Join(1);
        hero.OwnedJob!.CurrentProficiency = 450;
        // The 450 already include the 250 of this fight, so the job stood at 200 before. Only
        // levels 3 and 4 are newly reached, and they teach 13 and 14; 11 and 12 are not made up
        // for.
        new StatusUpProvider().Execution(hero, 0, new([], 0, 250, 0)); // from level 2 to 4
        Assert.Equal((4, 2), (hero.OwnedJob.Level, hero.LearningAbilitys.Count));
        Assert.Equal([13, 14], hero.LearningAbilitys);
    }
}
