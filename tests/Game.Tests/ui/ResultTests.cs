/*
 * Shows battle results and checks what the player gets to read. Results come from
 * BattleResultProvider.Genelate for the party of a BattleMenuStage, and several tests then add to
 * their lists before showing them. Play goes through the pages with Z and returns the label texts
 * of each as one string. Tests that need a label's place or a click step the stage and
 * ResultUIManager themselves. In both cases the two must be stepped together, and the results
 * closed at the end.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Tests;

[Trait("Speed", "Slow")]
public sealed class ResultTests
{
    /// <summary>The pages and what they say, as the player goes through them with one key.</summary>
    static List<string> Play(BattleMenuStage stage, BattleResultData result)
    {
        List<string> pages = [];
        var results = ResultUIManager.Instance!;
        // One frame of the stage is followed by one update of the results, which this loop has to
        // call itself.
        void Step(int frames)
        {
            while (frames-- > 0)
            {
                stage.Step();
                results.UpdateController();
            }
        }
        results.Show(result, false);
        // Twenty pages are the limit, so a screen that never finishes fails at the assertion below
        // instead of hanging the run.
        for (int i = 0; i < 20 && !results.IsFinish(); i++)
        {
            // The page is read sixteen frames after the last key, which is early enough to catch
            // the first page while it still counts.
            Step(16);
            // Bars on both sides of each text let a test look for a whole label: "|100|" is found
            // neither in "|+100|" nor in "|1100|".
            string page = "|";
            foreach (var label in Scenes.Any<ResultMenuController>()!.Node.Gather<Label>())
                page += label.Text + "|";
            pages.Add(page);
            Input.Put(InputEvent.Press(Key.Z));
            Step(1);
            // The release gets a frame of its own, so that the next round's Z is a new press and
            // not a held key.
            Input.Put(InputEvent.Release(Key.Z));
            Step(1);
        }
        Assert.True(results.IsFinish());
        results.Close();
        return pages;
    }

    [Fact]
    public void Every_key_shows_the_next_thing_and_nothing_is_left_out()
    {
        using var stage = new BattleMenuStage("TING");
        var party = stage.Party.Select(p => p.ownedCharacterData!).ToList();
        BattleResultData Win(int exp, List<DropItemData> drops) =>
            new BattleResultProvider().Genelate(party, exp, 31, drops, new BattleSkillUpInformation([], 1, 0, 0));
        // A win that brings no experience and no things still has one page to go through.
        Assert.Single(Play(stage, Win(0, [])));

        var things = MasterManager.GetList<Item>().Take(12).Select(i => ContentUtitlity.GetContentByItem(i)!).ToList();
        // The 400 points show up as 100 for a member, and the twelve things are one of each kind.
        var pages = Play(stage, Win(400, [.. things.Select(t => new DropItemData(t.Id, 1))]));
        Assert.Equal(8, pages.Count); // counting, counted, four who have grown, two pages of things
        // The two forms tell the pages apart: a bare 100 while the number still runs, and +100
        // once the first key has ended the count.
        Assert.Contains("|100|", pages[0]);
        Assert.DoesNotContain("|+100|", pages[0]);
        Assert.DoesNotContain("|100|", pages[1]);
        Assert.Contains("|+100|", pages[1]);
        for (int i = 0; i < 4; i++)
            Assert.Contains(party[i].Name, pages[2 + i]);
        // The two last pages are joined because it does not matter on which of them a thing
        // stands.
        foreach (var thing in things)
            Assert.Contains(MessageManager.Instance!.GetMessage(thing.MesIdName), pages[6] + pages[7]);
    }

    [Fact]
    public void Lessons_follow_each_other_and_none_is_told_twice()
    {
        using var stage = new BattleMenuStage("TING");
        var party = stage.Party.Select(p => p.ownedCharacterData!).ToList();
        var result = new BattleResultProvider().Genelate(party, 0, 0, [], new BattleSkillUpInformation([], 1, 0, 0));
        OwnedAbility Owned(Ability ability) =>
            new(ability, ContentUtitlity.GetContentOfTypeValue(Defaine.Content.ContentType.Ability, ability.Id), 0);
        // The same ability goes to everyone in the result, yet its name may stand in only one line
        // at the end.
        var taught = Owned(MasterManager.GetList<Ability>().First(a => a.TypeId == (int)Defaine.Master.AbilityType.BlueMagic));
        foreach (var member in result.CharacterList)
            member.AbilityList.Add(taught);
        // Twelve more abilities for the first member make the list longer than one page can hold.
        result
            .CharacterList[0]
            .AbilityList.AddRange(MasterManager.GetList<Ability>().Where(a => a.AbilityGroupId == 4).Take(12).Select(Owned));
        int[] levels = [Rows.Command.lamp_1, Rows.Command.lamp_2];
        var lamps = levels.Select(id => ContentUtitlity.GetContentOfTypeValue(Defaine.Content.ContentType.Command, id)!).ToList();
        result.CharacterList[1].LearningList.AddRange(lamps.Select(c => c.Id));
        var pages = Play(stage, result);
        // With three lines to a page, 14 lines need four full pages and a fifth for the last two.
        Assert.Equal(5, pages.Count); // three of 14 lines are seen at a time, and the tenth begins anew
        // Distinct drops lines that are read again on a later page, so Single below counts
        // different lines and not repeated sightings.
        var lines = pages.SelectMany(p => p.Split('|')).Distinct().ToList();
        string lamp = IconTextUtility.GetRepraceIconText(MessageManager.Instance!.GetMessage(lamps[0].MesIdName));
        // The space before and the full stop after the name keep a longer name that merely begins
        // alike from matching.
        Assert.Single(lines, l => l.Contains($" {lamp}."));
        Assert.Single(lines, l => l.Contains(MessageManager.Instance!.GetMessage(taught.MesIdName)));
    }

    [Fact]
    public void Whoever_has_come_far_can_be_read()
    {
        using var stage = new BattleMenuStage("TING");
        var party = stage.Party.Select(p => p.ownedCharacterData!).ToList();
        var (client, hero) = (new OwnedCharacterClient(), party[0]);
        // The job is released for the user first, then for the hero, and only then switched to.
        new UserDataClient().AddReleaseJob(Rows.Job.lamplighter);
        client.ReleaseJob(hero.Id, Rows.Job.lamplighter);
        client.SwitchJob(hero.Id, Rows.Job.lamplighter);
        // One point below the highest total of this job, so that the smallest gain reaches the
        // last level. That gain is the 1 in the third place of BattleSkillUpInformation below,
        // where the other tests pass 0.
        hero.OwnedJob!.CurrentProficiency =
            MasterManager
                .GetList<ExpTable>()
                .Where(static e => e is { TypeId: (int)ExpTableType.JobExp, GroupId: Rows.Job.lamplighter })
                .Max(static e => e.TotalExp) - 1;
        // Only the difference is stored, so that the status's own experience and this addition
        // together make exactly what level 99 takes.
        hero.AdditionalExp = ExpUtility.GetLevelExp(99, ExpTableType.LevelExp) - hero.CharacterStatus.Exp;
        var results = ResultUIManager.Instance!;
        results.Show(new BattleResultProvider().Genelate(party, 0, 0, [], new BattleSkillUpInformation([], 1, 1, 0)), false);
        // The page is not active yet, so it is found only by gathering sleeping nodes too.
        var page = Scenes.Any<ResultMenuController>()!.Node.Gather<ResultStatusUpController>(asleep: true)[0]!;
        for (int i = 0; i < 200 && !page.Node.Active; i++)
        {
            // Z goes down on frames 0, 20, 40 and so on and is released on the frames between,
            // which gives at most ten separate presses before the loop gives up.
            Input.Put(i % 20 == 0 ? InputEvent.Press(Key.Z) : InputEvent.Release(Key.Z));
            stage.Step();
            results.UpdateController();
        }
        stage.Step(2);
        // Labels that are not running or hold no text are left out, as they take up no room on the
        // page.
        var labels = page.Node.Gather<Label>().Living().Where(static l => l.IsRunning && l.Text != "").ToList();
        Assert.All(labels, static l => Assert.True(TextRoomTests.HasRoom(l, l.Text), $"{l.Node.Name} {l.Text}"));
        var master = labels.Single(static l => l.Node.Name == "jobMasterText");
        var level = master.Node.Parent!.Find("afterValueText")!;
        // The word for a mastered job must not lie on the level beside it: the level is shown, and
        // the word has the smaller Y.
        Assert.True(level.Active && master.Node.WorldPlace.Y < level.WorldPlace.Y);
        results.Close();
    }

    [Fact]
    public void A_click_on_what_was_learnt_leads_on()
    {
        using var stage = new BattleMenuStage("TING");
        var party = stage.Party.Select(p => p.ownedCharacterData!).ToList();
        var result = new BattleResultProvider().Genelate(party, 0, 31, [], new BattleSkillUpInformation([], 1, 0, 0));
        // LearningList takes the id of the content, not that of the command, hence the way through
        // GetContentOfTypeValue.
        result
            .CharacterList[0]
            .LearningList.Add(ContentUtitlity.GetContentOfTypeValue(Defaine.Content.ContentType.Command, Rows.Command.lamp_1)!.Id);
        var results = ResultUIManager.Instance!;
        results.Show(result, false);
        // No key is pressed in these sixty frames, so the click is the first input the results
        // get.
        for (int i = 0; i < 60; i++)
        {
            stage.Step();
            results.UpdateController();
        }
        var notes = Box.Of(Scenes.Any<ResultSkillController>()!.Node);
        // The middle is worked out in the box's own measure and then turned into window
        // coordinates, which the click is given.
        var middle = notes.ToWindow(new(notes.Area.X + notes.Area.Width / 2, notes.Area.Y + notes.Area.Height / 2));
        stage.Click(middle.X, middle.Y);
        Assert.True(results.IsFinish());
        results.Close();
    }

    [Fact]
    public void Who_learns_a_command_better_is_not_told_that_it_is_new()
    {
        using var stage = new BattleMenuStage("TING");
        var party = stage.Party.Select(p => p.ownedCharacterData!).ToList();
        var result = new BattleResultProvider().Genelate(party, 0, 0, [], new BattleSkillUpInformation([], 1, 0, 0));
        int ContentOf(int command) => ContentUtitlity.GetContentOfTypeValue(Defaine.Content.ContentType.Command, command)!.Id;
        foreach (var member in party)
            member.LearningAbilitys.Clear();
        // The first member knew lamp_1 before the fight and the second did not, though both now
        // learn lamp_2. So only the first has grown better at something, and only that name may
        // stand beside the level-up words.
        result.CharacterList[0].BeforData.LearningAbilitys.Add(ContentOf(Rows.Command.lamp_1));
        foreach (var member in result.CharacterList.Take(2))
            member.LearningList.Add(ContentOf(Rows.Command.lamp_2));
        string grown = MessageManager.Instance!.GetMessage("MENU_BATTLE_MAGICAL_LEVEL_UP");
        var lines = Play(stage, result).SelectMany(p => p.Split('|')).Distinct().ToList();
        Assert.Single(lines, l => l.Contains(party[0].Name) && l.Contains(grown));
        Assert.DoesNotContain(lines, l => l.Contains(party[1].Name) && l.Contains(grown));
    }
}
