using Engine;
using Vorn.Battle;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Tests;
using Vorn.UI;
using Xunit.Abstractions;
using BattleState = Vorn.Battle.BattleController.BattleState;

namespace Game.Tests.Battle;

/// <summary>
/// How hard the fights of the story are for whoever comes to them as the story brings him there. The whole table, each fight so often for each
/// player: FIGHTS=20 in the environment, CHAPTER="Low Guild" for one part of the story, ONLY="45 46" for some fights, WAYS="Strikes Plans" for some players, and the filter JourneyTests.Table.
/// </summary>
[Trait("Speed", "Slow")]
public sealed class JourneyTests(ITestOutputHelper output)
{
    public enum Way
    {
        /// <summary>In the best that he can buy, and nothing but blows.</summary>
        Strikes,
        Auto,

        /// <summary>Braces whenever there is a warning, without reading it; else one casts, one heals, and the others strike.</summary>
        Braces,

        /// <summary>Braces when warned, mends whoever is hurt, and uses what his coat knows.</summary>
        Plans,

        /// <summary>The same with half of the marks still in the purse.</summary>
        Thrifty,

        /// <summary>Thrifty, too; he rides past all common fights of the chapter, and reads twice as long before each choice.</summary>
        Rides,

        /// <summary>The button, in the coats of the plan.</summary>
        CoatsAuto,

        /// <summary>With a plan: two who write weather, one who mends, and one who strikes.</summary>
        Casters,
        CastersAuto,

        /// <summary>As with a plan, but all in the coat that the list begins with.</summary>
        Alike,
        AlikeAuto,
        AlikeStrikes,
    }

    sealed class WhenAskedForAttribute : TheoryAttribute
    {
        public WhenAskedForAttribute()
        {
            if (times == 0)
                Skip = "Takes minutes: set FIGHTS";
        }
    }

    /// <param name="Lowest">What the party had left when it was worst off.</param>
    /// <param name="Lost">HP that the monsters took in all, healed or not, as a part of what the party has.</param>
    /// <param name="Spent">MP, as a part of what the party has.</param>
    sealed record Result(
        bool IsWon,
        float Seconds,
        double Health,
        double Lowest,
        double Lost,
        double Spent,
        Traveller.Watch Watch,
        int Surprised,
        string End
    );

    const float enough = 500;

    /// <summary>Fights that end in a scene say so: corvin_beaten, evenmouth_written.</summary>
    static readonly int[] endings = [77, 184];
    static readonly int times = int.TryParse(Environment.GetEnvironmentVariable("FIGHTS"), out int asked) ? asked : 0;

    static Outfit.Coats CoatsOf(Way way) =>
        way switch
        {
            Way.Strikes or Way.Auto => Outfit.Coats.None,
            Way.Alike or Way.AlikeAuto or Way.AlikeStrikes => Outfit.Coats.Alike,
            Way.Casters or Way.CastersAuto => Outfit.Coats.Casters,
            _ => Outfit.Coats.Mixed,
        };

    static Traveller.Habit HabitOf(Way way) =>
        way switch
        {
            Way.Strikes or Way.AlikeStrikes => Traveller.Habit.Strikes,
            Way.Braces => Traveller.Habit.Braces,
            _ => Traveller.Habit.Plans,
        };

    static bool IsAuto(Way way) => way is Way.Auto or Way.CoatsAuto or Way.AlikeAuto or Way.CastersAuto;

    /// <param name="until">Has seen enough.</param>
    static Result Fight(int chapter, int monsters, Way way, int luck, Func<bool>? until = null)
    {
        string party = "";
        using var fight = new PlayedBattle(monsters, Journey.Chapters[chapter].Members, members =>
        {
            Outfit.Prepare(members, chapter, monsters, CoatsOf(way), isThrifty: way is Way.Thrifty or Way.Rides, rides: way == Way.Rides);
            foreach (int told in endings)
                DataStorage.Instance.Set("ScenarioFlag1", told, 0);
            party =
                $"level {members[0].Parameter.ConfirmedLevel()}, {members.Average(m => m.Parameter.ConfirmedMaxHp()):0} HP, {members.Average(m => m.Parameter.ConfirmedMaxMp()):0} MP, "
                + $"attack {members.Average(m => m.Parameter.ConfirmedAttack()):0}, defence {members.Average(m => m.Parameter.ConfirmedDefense()):0}";
        });
        Chance.Play = new(luck);
        var watch = new Traveller.Watch { Reading = way == Way.Rides ? 4 : 2 };
        BattleUIManager.SetIsAuto(IsAuto(way));
        foreach (var member in PlayedBattle.Players)
            member.BattleUnitDataInfo.ActSelectController!.SetDafaultAct();
        var (lost, spent) = (new Drain(p => p.CurrentHP), new Drain(p => p.CurrentMP));
        float seconds = 0;
        double lowest = 1;
        for (; PlayedBattle.Controller.State == BattleState.Play && seconds < enough && until?.Invoke() != true; seconds += 1 / 60f)
        {
            watch.Riddle = Warning.Told();
            watch.WaitsForBlows = watch.Riddle == "IT_WAITS_FOR_BLOWS";
            if (MessageWindowClient.Instance is { } talk && talk.IsPlaying() && talk.IsEndWaiting())
                fight.Host.Tap(Key.Z);
            if (!IsAuto(way))
                foreach (var member in PlayedBattle.Players)
                    if (member.BattleUnitDataInfo.ActSelectController is { ActSelect: ActSelectPlayer } controller)
                        controller.SetAct(new Traveller(watch, HabitOf(way)), false);
            fight.Host.Step();
            lost.Look();
            spent.Look();
            lowest = Math.Min(lowest, PartyHealth());
        }
        if (Environment.GetEnvironmentVariable("DUMP") is { } dump)
            File.AppendAllLines(
                dump,
                BattleActLog.battleActLogDataList.Select(l =>
                    $"{monsters} {way} {luck} {l.BattleActData.AttackUnitData?.GetOwnedCharacterData()?.Id.ToString() ?? "monster"} {l.BattleActData.Ability?.Id ?? l.BattleActData.Item?.ContentId} {l.BattleActData.CurrentActType}: "
                    + string.Join(" ", l.CalcResult.Values.Select(r => $"{r.GetHitType()}{r.GetValue(true)}"))
                )
            );
        return new(
            PlayedBattle.Controller.State == BattleState.WinWait || endings.Any(f => DataStorage.Instance.Get("ScenarioFlag1", f) == 1),
            seconds,
            PartyHealth(),
            lowest,
            lost.Sum / (double)PlayedBattle.Players.Sum(p => Skirmish.Of(p).ConfirmedMaxHp()),
            spent.Sum / (double)PlayedBattle.Players.Sum(p => Skirmish.Of(p).ConfirmedMaxMp()),
            watch,
            Surprised(),
            $"{party}, against {string.Join(' ', PlayedBattle.Enemies.Select(e => Skirmish.Of(e).CurrentHP))}"
        );
    }

    static double PartyHealth() =>
        PlayedBattle.Players.Average(p => Math.Max(0, (double)Skirmish.Of(p).CurrentHP / Skirmish.Of(p).ConfirmedMaxHp()));

    /// <summary>What the members lose of something, whatever they get back.</summary>
    sealed class Drain(Func<CharacterParameterBase, int> value)
    {
        readonly int[] had = [.. PlayedBattle.Players.Select(p => value(Skirmish.Of(p)))];
        public int Sum { get; private set; }

        public void Look()
        {
            foreach (var (i, player) in PlayedBattle.Players.Index())
            {
                int has = value(Skirmish.Of(player));
                Sum += Math.Max(0, had[i] - has);
                had[i] = has;
            }
        }
    }

    /// <summary>Those who had no turn between the first announcement and its stroke.</summary>
    static int Surprised()
    {
        var log = BattleActLog.battleActLogDataList;
        bool IsMonsters(BattleActLogData l) =>
            l.BattleActData is { AttackUnitData: BattleEnemyData, CurrentActType: not BattleActData.ActType.Interrupt };
        int told = log.FindIndex(l => Warning.IsAnnouncement(l.BattleActData.Ability)),
            stroke = told < 0 ? -1 : log.FindIndex(told + 1, IsMonsters);
        return stroke < 0
            ? 0
            : log[stroke].CalcResult.Keys.Except(log.GetRange(told, stroke - told).Select(l => l.BattleActData.AttackUnitData)).Count();
    }

    Result Tell(int chapter, int monsters, Way way, int luck)
    {
        var result = Fight(chapter, monsters, way, luck);
        output.WriteLine(
            $"{monsters} {way}: {(result.IsWon ? "won" : "lost")} after {result.Seconds:0} s with {result.Health:P0}, {result.End}"
        );
        return result;
    }

    static int[] Common(int chapter)
    {
        new PlayedBattle(1).Dispose(); // reads the tables
        return [.. Journey.Chapters[chapter].Random.SelectMany(r => Journey.Parties(r.Region)).Select(p => p.Monsters).Distinct()];
    }

    [Theory]
    [InlineData(2), InlineData(3), InlineData(4), InlineData(5), InlineData(6), InlineData(7)]
    public void Whoever_only_strikes_wins_the_hardest_common_fight(int chapter)
    {
        int hardest = Common(chapter).MaxBy(m => Journey.Worth(m, monster => monster.Exp));
        var result = Tell(chapter, hardest, Way.Strikes, luck: 1);
        Assert.True(result.IsWon);
        Assert.InRange(result.Seconds, 5, 120);
    }

    public static IEnumerable<object[]> Bosses =>
        Journey.Chapters.Index().SelectMany(c => c.Item.Bosses.Select(boss => new object[] { c.Index, boss }));

    [Theory, MemberData(nameof(Bosses))]
    public void A_boss_falls_to_a_plan_at_the_first_or_second_try(int chapter, int boss)
    {
        var first = Tell(chapter, boss, Way.Plans, luck: 1);
        Assert.InRange(first.Surprised, 0, 1);
        Assert.True(first.IsWon || Tell(chapter, boss, Way.Plans, luck: 2).IsWon);
    }

    /// <summary>The pelican carries him past whatever else he would have learnt from.</summary>
    [Theory]
    [InlineData(Rows.MonsterParty.three_hares)]
    [InlineData(Rows.MonsterParty.summit_weather)]
    [InlineData(Rows.MonsterParty.the_duel)]
    public void Who_rides_is_as_ready_as_who_walks(int monsters)
    {
        int chapter = Array.FindIndex(Journey.Chapters, c => c.Scenes.Contains(monsters));
        Assert.True(Tell(chapter, monsters, Way.Rides, luck: 1).IsWon || Tell(chapter, monsters, Way.Rides, luck: 2).IsWon);
    }

    /// <summary>Not even in the best that money can buy.</summary>
    [Theory, MemberData(nameof(Bosses))]
    public void Nobody_walks_over_a_boss_by_blows_alone(int chapter, int boss)
    {
        var result = Tell(chapter, boss, Way.Strikes, luck: 1);
        Assert.True(!result.IsWon || result.Health < .6, $"{result.Health:P0} of the party's HP are left");
    }

    /// <summary>What comes of it when somebody reads what is announced, and when he does what has always helped.</summary>
    [Theory]
    [InlineData(Rows.MonsterParty.summit_weather, Rows.Ability.sneeze, Way.Braces, Rows.Ability.cloudburst)]
    [InlineData(Rows.MonsterParty.the_duel, Rows.Ability.touched, Way.Braces, Rows.Ability.forty_lunges)]
    [InlineData(Rows.MonsterParty.the_duel, Rows.Ability.touched, Way.Strikes, Rows.Ability.forty_lunges)]
    [InlineData(Rows.MonsterParty.boss_old_toll, Rows.Ability.three_strokes, Way.Braces, Rows.Ability.seven_strokes)]
    [InlineData(Rows.MonsterParty.boss_old_toll, Rows.Ability.three_strokes, Way.Strikes, Rows.Ability.seven_strokes)]
    [InlineData(Rows.MonsterParty.boss_homecarrier, Rows.Ability.empty_house, Way.Braces, Rows.Ability.full_house)]
    [InlineData(Rows.MonsterParty.boss_county, Rows.Ability.wait_and_stare, Way.Strikes, Rows.Ability.charge)]
    [InlineData(Rows.MonsterParty.boss_blue_pencil, Rows.Ability.chew_its_end, Way.Strikes, Rows.Ability.crossing_out)]
    [InlineData(Rows.MonsterParty.boss_unwriter, Rows.Ability.wait_and_stare, Way.Strikes, Rows.Ability.write_over)]
    public void A_riddle_has_a_right_answer_and_a_wrong_one(int monsters, int right, Way other, int wrong)
    {
        int chapter = Array.FindIndex(Journey.Chapters, c => c.Scenes.Contains(monsters));
        Assert.Equal((right, wrong), (Answer(Way.Plans), Answer(other)));

        int Answer(Way way)
        {
            int answer = 0;
            Fight(chapter, monsters, way, luck: 1, until: () => (answer = Comes()) != 0);
            return answer;
        }

        int Comes() =>
            BattleActLog.battleActLogDataList.Select(l => l.BattleActData.Ability?.Id ?? 0).FirstOrDefault(a => a == right || a == wrong);
    }

    [WhenAskedFor]
    [InlineData(0), InlineData(1), InlineData(2), InlineData(3), InlineData(4), InlineData(5), InlineData(6), InlineData(7), InlineData(8)]
    public void Table(int chapter)
    {
        string[] only = Environment.GetEnvironmentVariable("ONLY")?.Split(' ') ?? [];
        if (Environment.GetEnvironmentVariable("CHAPTER") is { } wanted && wanted != Journey.Chapters[chapter].Name)
            return;
        foreach (int monsters in Common(chapter).Concat(Journey.Chapters[chapter].Scenes))
        {
            if (only.Length > 0 && !only.Contains($"{monsters}"))
                continue;
            foreach (var way in Enum.GetValues<Way>())
            {
                bool isAsked = Environment.GetEnvironmentVariable("WAYS")?.Split(' ').Contains($"{way}") ?? true;
                bool hasCoats = chapter >= Journey.Trades || way <= Way.Rides;
                if (!isAsked || !hasCoats)
                    continue;
                Result[] all = [.. Enumerable.Range(1, times).Select(luck => Fight(chapter, monsters, way, luck))];
                var used = all.SelectMany(r => r.Watch.Used)
                    .GroupBy(u => u.Key, u => u.Value)
                    .OrderByDescending(g => g.Sum())
                    .Select(g => $"{g.Key} {(double)g.Sum() / times:0.#}");
                output.WriteLine(
                    $"{Journey.Chapters[chapter].Name, -13} {monsters, 3} {way, -12} won {all.Count(r => r.IsWon), 2} of {times}, {all.Average(r => r.Seconds), 3:0} s, {all.Average(r => r.Health), 5:P0} HP left ({all.Average(r => r.Lowest):P0} at worst), {all.Average(r => r.Lost), 5:P0} lost, {all.Average(r => r.Spent), 4:P0} MP; {string.Join(", ", used)}; {all[0].End}"
                );
            }
        }
    }
}
