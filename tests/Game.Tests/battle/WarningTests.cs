/*
 * Checks how a monster's announced stroke waits, how it can be answered, and that it comes. Some
 * tests play a PlayedBattle in running time with key presses; others queue acts in a StagedFight
 * through SetActData and play them out with Finish, where the order of decisions matters. Warning
 * answers what stands announced, and BattleActLog shows afterwards who did what. The tests take
 * Warning.Of at 0 or above as a warning that still stands, and below 0 as one that is over.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Game.Tests.Battle;

/// <summary>What a monster announces can be answered, and comes.</summary>
[Trait("Speed", "Slow")]
public sealed class WarningTests
{
    [Fact]
    public void A_stroke_waits_for_a_reader_but_not_for_ever_and_a_brace_counts_as_soon_as_it_is_chosen()
    {
        // The stroke must still be waiting after aSentence and must have come within longEnough of
        // the brace.
        const float aSentence = 4,
            longEnough = 25;
        using var fight = new PlayedBattle(Rows.MonsterParty.lamp_borrower, [1, 3]);
        var wickling = PlayedBattle.Enemies[0];
        fight.Until(() => Warning.Of(wickling) >= 0, 60);
        fight.Until(() => BattleUIManager.GetSelectedTarget() != null, 20);
        var reader = BattleUIManager.GetSelectedTarget()!;
        fight.Pass(aSentence);
        Assert.True(Warning.Of(wickling) >= 0);
        fight.Press(Key.DownArrow, Key.Z);
        // No time passes between the keys and this check, so Defend must be there from the choice
        // on, not from the member's turn.
        Assert.True(reader.HasCondition(ConditionType.Defend));
        fight.Until(() => Warning.Of(wickling) < 0, longEnough);
    }

    /// <summary>
    /// Four members who each read for 15 seconds make at least 60 seconds in which the stroke has
    /// to hold back.
    /// </summary>
    [Fact]
    public void Everybody_has_a_turn_before_the_stroke_even_if_each_of_them_reads_slowly()
    {
        const float slowly = 15;
        using var fight = new PlayedBattle(Rows.MonsterParty.lamp_borrower, [1, 2, 3, 4]);
        var wickling = PlayedBattle.Enemies[0];
        fight.Until(() => Warning.Of(wickling) >= 0, 60);
        // A set, because the same member may be asked twice before another is asked once; he then
        // adds nothing and the loop goes on until all have braced.
        HashSet<BattleUnitData> braced = [];
        while (braced.Count < PlayedBattle.Players.Length)
        {
            fight.Until(() => BattleUIManager.GetSelectedTarget() != null, 20);
            var reader = BattleUIManager.GetSelectedTarget()!;
            fight.Pass(slowly);
            Assert.True(Warning.Of(wickling) >= 0, $"Only {braced.Count} had a turn");
            fight.Press(Key.DownArrow, Key.Z);
            Assert.True(reader.HasCondition(ConditionType.Defend));
            braced.Add(reader);
        }
    }

    /// <summary>Below some HP it has other habits, but first it does what it has told.</summary>
    [Fact]
    public void What_was_announced_comes_even_if_a_blow_changes_the_mind_of_the_monster()
    {
        using var fight = new PlayedBattle(Rows.MonsterParty.boss_old_toll, [1, 3]);
        var toll = PlayedBattle.Enemies[0];
        fight.Until(() => Warning.Of(toll) >= 0, 60);
        // Setting the HP is no blow in itself, so the monster is told of one by hand in the next
        // call. That is where it could change its mind.
        Skirmish.Of(toll).CurrentHP = 100;
        toll.BattleUnitDataInfo.ActSelectController!.ActSelectReceivedDamage(
            [toll],
            PlayedBattle.Players[0],
            HitType.Hit,
            MasterManager.GetData<Ability>(Rows.Ability.fight),
            null
        );
        fight.Until(() => Warning.Of(toll) < 0, 60);
        // The last act of the monster at the moment its warning ends must be the announced one.
        var stroke = BattleActLog.battleActLogDataList.FindLast(l => l.BattleActData.AttackUnitData == toll)!;
        Assert.Equal(Rows.Ability.seven_strokes, stroke.BattleActData.Ability!.Id);
    }

    /// <summary>Called by name early, late, or never.</summary>
    [Theory]
    [InlineData(Rows.Ability.cross_name)]
    [InlineData(Rows.Ability.write_over)]
    [InlineData(0)]
    public void No_wave_comes_unannounced_whenever_somebody_is_called_by_name(int calledAfter)
    {
        // Counts the passes of the loop, each one second long.
        const float aFewRounds = 300;
        using var fight = new PlayedBattle(Rows.MonsterParty.boss_unwriter, [1, 3]);
        var wave = PlayedBattle.Enemies[0];
        Skirmish.Of(wave).CurrentHP = 2900;
        // Searches the log anew at each call, since it grows while the fight runs.
        List<BattleActLogData> Acts() => BattleActLog.battleActLogDataList.FindAll(l => l.BattleActData.AttackUnitData == wave);
        for (int i = 0; i < aFewRounds; i++)
        {
            fight.Pass(1);
            foreach (var member in PlayedBattle.Players)
            {
                var body = (Vorn.Data.PlayerCharacterParameter)Skirmish.Of(member);
                // Refilled every second, so that the party lasts through all 300.
                body.BaseMaxHp = body.CurrentHP = 999;
                // Taking crossed_name away stands for calling the member by name. It happens while
                // the monster's last act is the given one: right after cross_name is early, after
                // write_over is late. If the monster has not acted yet, the left side is null and
                // matches nothing, not even 0.
                if (Acts().LastOrDefault()?.BattleActData.Ability?.Id == calledAfter)
                    body.CurrentConditionList.RemoveAll(static c => c.Id == Rows.Condition.crossed_name);
            }
        }
        int[] done = [.. Acts().Select(a => a.BattleActData.Ability!.Id)];
        // Places of the waves among the monster's acts. If page_of_ink stands at 5, the act at 4
        // must be draw_breath. A wave at 0 would fail too, as there is no act before it. At least
        // two waves are demanded, since a check over none would pass.
        int[] waves = [.. done.Index().Where(a => a.Item == Rows.Ability.page_of_ink).Select(a => a.Index)];
        Assert.InRange(waves.Length, 2, 99);
        Assert.All(waves, w => Assert.Equal(Rows.Ability.draw_breath, done[w - 1]));
    }

    /// <summary>The striker's turn comes first, as he has decided first; a friend still plays his own act.</summary>
    [Fact]
    public void Who_braces_while_the_stroke_waits_in_line_is_ready_for_it()
    {
        using var fight = new StagedFight();
        Chance.Play = new(1);
        var (hero, friend, monster) = (fight.Skirmish.Hero, fight.Skirmish.Friend, fight.Skirmish.Enemies[0]);
        // Both get the same HP, enough to live through the stroke, so that their damage can be
        // compared.
        foreach (var member in (BattleUnitData[])[hero, friend])
            ((Vorn.Data.PlayerCharacterParameter)Skirmish.Of(member)).BaseMaxHp = Skirmish.Of(member).CurrentHP = 999;
        fight.Progress.SetActData(StagedFight.Act(hero, Rows.Ability.soup_round, BattleActData.ActType.Normal, hero, friend));
        fight.Progress.SetActData(StagedFight.Act(monster, Rows.Ability.last_page, BattleActData.ActType.Normal, hero, friend));
        // One frame lies between, so the friend's brace is queued after the stroke has been
        // decided and while it still waits behind the hero's act.
        fight.Frame();
        fight.Progress.SetActData(StagedFight.Act(friend, Rows.Ability.brace, BattleActData.ActType.Normal, friend));
        fight.Finish();
        var stroke = BattleActLog.battleActLogDataList.Find(l => l.BattleActData.AttackUnitData == monster)!.CalcResult;
        // The hero, who has not braced, is the measure: if he takes 500, the friend may take 1 to
        // 300. The lower bound makes sure that the stroke hit him at all.
        Assert.InRange(stroke[friend].GetValue(true), 1, stroke[hero].GetValue(true) * .6);
    }

    /// <summary>Nobody is punished for a blow that he had chosen before the monster began to wait for one.</summary>
    [Theory]
    [InlineData(0, false), InlineData(1, true)]
    public void Only_a_blow_against_better_knowledge_is_written_back(int decidedAfter, bool isDefied)
    {
        using var fight = new StagedFight();
        var (hero, monster) = (fight.Skirmish.Hero, fight.Skirmish.Enemies[0]);
        fight.Progress.SetActData(StagedFight.Act(monster, Rows.Ability.lie_in_wait, BattleActData.ActType.Normal, monster));
        fight.Finish();
        Assert.False(Warning.IsDefied(monster, hero));
        var blow = StagedFight.Act(hero, Rows.Ability.fight, BattleActData.ActType.Normal, monster);
        // The blow is queued after the monster's act in both cases, so the moment of its decision
        // is set by hand: 0 counts as before the waiting began, 1 as after it.
        blow.DecidedAfter = decidedAfter;
        fight.Progress.SetActData(blow);
        fight.Finish();
        Assert.Equal(isDefied, Warning.IsDefied(monster, hero));
    }

    /// <summary>A blow from before the warning is no answer, but a brace is, however quick.</summary>
    [Theory]
    [InlineData(Rows.Ability.brace, true), InlineData(Rows.Ability.fight, false)]
    public void The_stroke_comes_as_soon_as_all_have_answered(int ability, bool isDue)
    {
        using var fight = new StagedFight();
        var (hero, friend, monster) = (fight.Skirmish.Hero, fight.Skirmish.Friend, fight.Skirmish.Enemies[0]);
        fight.Progress.SetActData(StagedFight.Act(monster, Rows.Ability.draw_breath, BattleActData.ActType.Normal, monster));
        fight.Finish();
        // Both members give the same answer, a brace aimed at themselves or a blow at the monster.
        // One who had not answered would keep the stroke waiting for another reason than the one
        // tested.
        foreach (var member in (BattleUnitData[])[hero, friend])
            fight.Progress.SetActData(
                StagedFight.Act(member, ability, BattleActData.ActType.Normal, ability == Rows.Ability.brace ? member : monster)
            );
        fight.Finish();
        Assert.Equal(isDue, Warning.IsDue(monster));
    }

    /// <summary>What acts are called stands beside it.</summary>
    [Fact]
    public void A_warning_stays_in_sight_while_others_act()
    {
        using var fight = new PlayedBattle(Rows.MonsterParty.lamp_borrower, [1, 3]);
        // Waits until the warning is told and the message window takes no height over the battle.
        fight.Until(static () => Warning.Told() != "" && MessageWindowClient.Instance.HeightOverBattle == 0, 60);
        BattleUIManager.SetCommandMessage("Candle");
        BattleUIManager.SetActiveCommadnMessage(true);
        // Two steps let the new line be laid out before its box is measured.
        fight.Host.Step(2);
        var lines = Scenes.Any<BattleMenuController>()!.Node.Gather<BattleCommandMessageController>().Living().ToList();
        float[] sides = [.. lines.SelectMany(static l => Sides(Box.Of(l.Node))).Order()];
        Assert.Equal(4, sides.Length);
        // The two lines lie apart if one of them owns the two leftmost sides. Lines from 10 to 90
        // and 100 to 180 sort to 10, 90, 100, 180, and the first pair is a line. From 10 to 110
        // and 100 to 180 the first pair is 10, 100, which is none.
        Assert.Contains(lines, l => Sides(Box.Of(l.Node)).SequenceEqual(sides[..2]));

        // Left and right edge in window coordinates, so that boxes of different nodes can be
        // compared.
        static float[] Sides(Box box) => [box.ToWindow(new(box.Area.X, 0)).X, box.ToWindow(new(box.Area.Right, 0)).X];
    }

    /// <summary>The line may have missed. Who has no pockets has his name.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_name_is_asked_for_only_where_a_line_went_through_somebody(bool isCrossedOut)
    {
        using var fight = new PlayedBattle(Rows.MonsterParty.boss_unwriter, [1, 3]);
        var wave = PlayedBattle.Enemies[0];
        // The second member has lost his items but not his name. That alone must not make the
        // monster ask.
        Skirmish.Of(PlayedBattle.Players[1]).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.crossed_items)!);
        bool isAsked = false;
        int answer = 0;
        fight.Until(
            () =>
            {
                // Done inside the condition so that it is repeated throughout the wait: in the
                // false case crossed_name is taken away whenever it appears, as if the line had
                // missed.
                foreach (var member in PlayedBattle.Players)
                    Skirmish.Of(member).CurrentConditionList.RemoveAll(c => !isCrossedOut && c.Id == Rows.Condition.crossed_name);
                // Once true it stays true, as the question may be gone again before the monster's
                // answering act ends the wait.
                isAsked |= MessageWindowClient.Instance.CurrentMessageId == "BOSS_UNWRITER_NAME" || Warning.Told() != "";
                var last = BattleActLog.battleActLogDataList.FindLast(l => l.BattleActData.AttackUnitData == wave);
                answer = last?.BattleActData.Ability?.Id ?? 0;
                return answer is Rows.Ability.write_over or Rows.Ability.wait_and_stare;
            },
            60
        );
        // Both halves must fit: asked and then write_over, or not asked and then wait_and_stare.
        Assert.Equal((isCrossedOut, isCrossedOut ? Rows.Ability.write_over : Rows.Ability.wait_and_stare), (isAsked, answer));
    }

    [Fact]
    public void Nobody_is_asked_to_say_a_name_that_was_said()
    {
        using var fight = new StagedFight();
        var (hero, monster) = (fight.Skirmish.Hero, fight.Skirmish.Enemies[0]);
        // The name must be crossed out before the breath is drawn, so each act is finished before
        // the next is queued.
        foreach (int ability in (int[])[Rows.Ability.cross_name, Rows.Ability.draw_breath])
        {
            fight.Progress.SetActData(StagedFight.Act(monster, ability, BattleActData.ActType.Normal, hero));
            fight.Finish();
        }
        (monster.Told, monster.ToldWith) = ("BOSS_UNWRITER_NAME", Rows.Ability.draw_breath);
        Assert.Equal(monster.Told, Warning.Told());
        // Nothing else changes between the two checks, so the warning falls silent because the
        // hero's conditions are gone.
        Skirmish.Of(hero).CurrentConditionList.Clear();
        Assert.Equal("", Warning.Told());
    }

    [Fact]
    public void Whoever_is_quick_enough_for_another_turn_before_the_stroke_is_still_braced()
    {
        using var fight = new PlayedBattle(Rows.MonsterParty.lamp_borrower, [1, 3]);
        var wickling = PlayedBattle.Enemies[0];
        fight.Until(() => Warning.Of(wickling) >= 0, 60);
        fight.Until(() => BattleUIManager.GetSelectedTarget() != null, 20);
        var reader = BattleUIManager.GetSelectedTarget()!;
        fight.Press(Key.DownArrow, Key.Z);
        fight.Pass(3); // he has taken his stance
        // Gives him a turn ahead of the stroke; his stance must outlast it because the warning he
        // answered still stands.
        PlayedBattle.Parts.BattleProgress.SetNextTurn(reader);
        fight.Pass(.1f);
        Assert.True(reader.HasCondition(ConditionType.Defend));
        // An old stance answers nothing new.
        var log = BattleActLog.battleActLogDataList;
        // The old announcement is added once more at the end, so the log now holds one that is
        // later than his brace. The next turn is otherwise brought about like the last, yet this
        // time it ends his stance.
        log.Add(log.Find(static a => Warning.IsAnnouncement(a.BattleActData.Ability))!);
        PlayedBattle.Parts.BattleProgress.SetNextTurn(reader);
        fight.Pass(.1f);
        Assert.False(reader.HasCondition(ConditionType.Defend));
    }
}
