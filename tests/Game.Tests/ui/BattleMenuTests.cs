/*
 * Checks the command menus while a real fight of four members runs behind them. A test calls Ask
 * to put one member before the menus, sends keys or clicks through the fight, and reads the result
 * from Commands, Chosen, BattleUIManager or acts. Ask empties acts and its callback fills it, so
 * an empty array means that nothing has been decided since. The fight goes on between the steps,
 * which is why Ask first drops whoever the battle itself may have asked.
 */
using Engine;
using Game.Tests.Battle;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Tests;

/// <summary>The menus of a real fight: four members, and two bells.</summary>
[Trait("Speed", "Slow")]
public sealed class BattleMenuTests : IDisposable
{
    readonly PlayedBattle fight = new(1, [1, 2, 3, 4]);
    BattleActData[] acts = [];

    public void Dispose() => fight.Dispose();

    static BattleInfomationController Menu => Scenes.Any<BattleInfomationController>()!;

    /// <summary>
    /// The row must hold a label on a node of just this name, for the result is used without a test
    /// for null.
    /// </summary>
    static string Text(Component row, string label) => row.Node.Gather<Label>().Find(l => l.Node.Name == label)!.Text;

    /// <summary>
    /// Read anew at each use, from the top row down, as a greater Y lies higher. Rows that are
    /// scrolled away are left out, so the length is what can be seen and not what the member knows.
    /// </summary>
    static string[] Commands =>
        [
            .. Menu
                .Node.Gather<BattleCommandSelectContentController>()
                .Living()
                .Where(r => r.IsRunning && IsInSight(r.Node))
                .OrderByDescending(r => r.Node.WorldPlace.Y)
                .Select(r => Text(r, "text")),
        ];

    /// <summary>
    /// A row can live and run while it is scrolled out of the window, so the scroll view above it
    /// is asked as well. Non is the one answer that counts as in sight.
    /// </summary>
    static bool IsInSight(Node row)
    {
        var view = row.Above<CustomScrollView>()!;
        return view.GetViewPortWithinRangeType(-row.Place.Y, 72) == CustomScrollView.WithinRangeType.Non;
    }

    /// <summary>Whoever the battle may have asked waits.</summary>
    void Ask(int member)
    {
        // Emptied before the question, so that a decision from an earlier one can't pass for the
        // new one. The steps let the menu take its new target, and the last line makes sure that
        // the battle did not put somebody else there meanwhile.
        acts = [];
        BattleUIManager.ForceExit();
        BattleUIManager.SetCommandSelectTarget(PlayedBattle.Players[member], decided => acts = [.. decided], false);
        fight.Host.Step(12);
        Assert.Same(PlayedBattle.Players[member], BattleUIManager.GetSelectedTarget());
    }

    /// <summary>Under the cursor.</summary>
    static string Chosen() =>
        Text(
            Menu.Node.Gather<BattleCommandSelectContentController>()
                .Living()
                .First(r => r.Node.Gather<Picture>().Living().Any(p => p.Node is { Name: "lit", Active: true })),
            "text"
        );

    [Fact]
    public void A_member_strikes_whom_the_player_points_at()
    {
        // IsWaiting tells whether the menu has gone on from the commands to the targets: Z goes
        // in, X comes back. In the second round one Down leads to Enemies[1], and the last Z
        // decides.
        Ask(1);
        Assert.False(BattleUIManager.IsWaiting());
        fight.Press(Key.Z, Key.DownArrow);
        Assert.True(BattleUIManager.IsWaiting());
        fight.Press(Key.X);
        Assert.False(BattleUIManager.IsWaiting());
        fight.Press(Key.Z, Key.DownArrow, Key.Z);
        var act = Assert.Single(acts);
        Assert.Same(PlayedBattle.Players[1], act.AttackUnitData);
        Assert.Same(PlayedBattle.Enemies[1], Assert.Single(act.TargetUnitDatas));

        Ask(2); // one click chooses a command
        var row = Menu.Node.Gather<BattleCommandSelectContentController>()[2]!;
        Assert.False(BattleUIManager.IsWaiting());
        // The zero point of the row's own box, turned into window coordinates, because that is
        // what the click takes.
        var place = Box.Of(row.Node).ToWindow(default);
        fight.Host.Click((int)place.X, (int)place.Y);
        fight.Host.Step(2);
        Assert.True(BattleUIManager.IsWaiting());
    }

    [Fact]
    public void Other_lists_lie_beside_the_commands_and_long_ones_move()
    {
        Ask(0);
        // The list on the left holds a single command. Both Right and X must lead back to the very
        // same usual rows.
        string[] usual = Commands;
        fight.Press(Key.LeftArrow);
        string place = Assert.Single(Commands);
        fight.Press(Key.LeftArrow, Key.RightArrow);
        Assert.Equal(usual, Commands);
        fight.Press(Key.LeftArrow, Key.X);
        Assert.Equal(usual, Commands);
        Assert.DoesNotContain(place, usual);
        fight.Press(Key.DownArrow, Key.Z); // to brace needs no target
        Assert.Same(PlayedBattle.Players[0], Assert.Single(Assert.Single(acts).TargetUnitDatas));

        // The three commands go in right behind the one with Id 1: found at index 0, they take 1,
        // 2 and 3. Without it FindIndex gives -1, and they would begin at 0.
        var known = PlayedBattle.Players[0].ownedCharacterData!.CommandList;
        known.InsertRange(known.FindIndex(c => c.Id == 1) + 1, ((int[])[8, 10, 16]).Select(id => MasterManager.GetData<Command>(id)!));
        Ask(0);
        Assert.Equal(4, Commands.Length);
        Assert.Equal(usual[0], Commands[0]);
        // Up on the first row goes round to the last one. The list is longer than its four visible
        // rows, so it has to scroll, and the former first row is no longer on top.
        fight.Press(Key.UpArrow);
        Assert.Equal(usual[^1], Commands[^1]);
        Assert.NotEqual(usual[0], Commands[0]);
    }

    [Fact]
    public void A_grey_command_tells_why_as_soon_as_the_cursor_is_on_it()
    {
        Skirmish.Of(PlayedBattle.Players[0]).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.crossed_name)!);
        Ask(0);
        // Sleeping nodes are gathered too, so the label is found whether it shows or not, and the
        // same object can be asked again after the cursor has moved on.
        var why = Menu.Node.Gather<Label>(asleep: true).Living().First(static l => l.Node.Name == "whyText");
        Assert.Equal((true, MenuText.Named("CONDITION_CROSSED_NAME")), (why.IsRunning, why.Text));
        fight.Press(Key.DownArrow); // to brace
        Assert.False(why.IsRunning);
    }

    [Fact]
    public void A_change_of_rows_says_which_way_it_goes()
    {
        foreach (var (row, said) in ((CorpsId, string)[])[(CorpsId.Front, "Step Back"), (CorpsId.Back, "Step Up")])
        {
            ((BattlePlayerData)PlayedBattle.Players[0]).corps!.Id = row;
            // The row is set before the question, and the command is then named after the move
            // away from it: whoever stands in front reads "Step Back".
            Ask(0);
            fight.Press(Key.LeftArrow);
            Assert.EndsWith(said, Assert.Single(Commands));
        }
    }

    [Fact]
    public void The_pause_stops_everything_and_its_last_key_means_nothing_else()
    {
        Ask(0);
        fight.Press(Key.Space);
        Assert.True(BattleUIManager.IsPause());
        Assert.Equal(0, Clock.Scale);
        // Two rows down lies an entry that asks back with a popup. Once that is answered, two Up
        // bring the cursor to the first entry again, which is what the held key below will choose.
        fight.Press(Key.DownArrow, Key.DownArrow, Key.Z);
        Assert.NotNull(Scenes.Any<CommonPopup>());
        fight.Press(Key.Z, Key.UpArrow, Key.UpArrow); // begins with "No"
        Assert.Null(Scenes.Any<CommonPopup>());
        // Z closes the pause and stays down for 40 frames. If the menu behind took the held key
        // for its own, it would already wait for a target; a fresh press has to do that.
        fight.Host.Hold(Key.Z, 40);
        Assert.False(BattleUIManager.IsPause());
        Assert.False(BattleUIManager.IsWaiting());
        fight.Press(Key.Z);
        Assert.True(BattleUIManager.IsWaiting());
    }

    [Fact]
    public void What_lies_behind_the_pause_rests_with_it()
    {
        Ask(0);
        fight.Press(Key.Space);
        foreach (string sign in (string[])["autoButton", "escapeButton"])
        {
            // Both signs are clicked in their middle while the pause lies over them. Had a click
            // gone through, auto or escape would be on once the pause is closed.
            var area = Box.Of(Scenes.Any<BattleMenuController>()!.Node.Find("signs")!.Find(sign)!);
            var place = area.ToWindow(new(area.Area.X + area.Area.Width / 2, area.Area.Y + area.Area.Height / 2));
            fight.Host.Click((int)place.X, (int)place.Y);
        }
        fight.Press(Key.Space);
        Assert.Equal((false, false, false), (BattleUIManager.IsPause(), BattleUIManager.IsAuto(), BattleUIManager.IsEscape()));
    }

    [Fact]
    public void The_pause_repeats_what_is_said_without_its_marks()
    {
        MessageWindowClient.Instance.Play("HELP_SHANTYMAN", WindowType.Battle, WindowAnchor.Non, true, SpeakerAnchor.Left, true);
        fight.Host.Step(4);
        fight.Press(Key.Space);
        // The hint is plain text: the speaker's name, a line break, and then the words.
        Assert.StartsWith("Shantyman\n", Text(Scenes.Any<BattlePauseController>()!, "hintText"));
    }

    [Fact]
    public void Weapons_change_hands_in_the_middle_of_a_fight()
    {
        var member = PlayedBattle.Players[0].ownedCharacterData!;
        var worn = member.EquipmentData[EquipSlotType.Slot1];
        Ask(0);
        fight.Press(Key.UpArrow, Key.Z, Key.Return); // things, and then what he holds
        Assert.Contains(Menu.Node.Gather<BattleEquipSelectContentController>().Living(), r =>
            r.IsRunning && r.Data?.ContentId == worn.ContentId
        );
        // Taking the weapon off empties the slot at once but is no act of the fight. So acts stays
        // empty, and after X it is still the same member's turn to choose.
        fight.Press(Key.Z, Key.LeftArrow, Key.UpArrow, Key.Z); // nothing is the first of all choices
        Assert.True(member.EquipmentData[EquipSlotType.Slot1].IsRemoveItem);
        Assert.Empty(acts);
        fight.Press(Key.X);
        Assert.False(BattleUIManager.IsWaiting());
        Assert.Same(PlayedBattle.Players[0], BattleUIManager.GetSelectedTarget());
    }

    [Fact]
    public void Who_was_cut_short_goes_on_with_his_own_hand()
    {
        // With the memory on, the menu has something to mix up: the hand that one member had
        // reached when another was asked.
        UserDataManager.Instance.Config.IsCursorMemory = true;
        var member = PlayedBattle.Players[0].ownedCharacterData!;
        int worn = member.EquipmentData[EquipSlotType.Slot1].ContentId;
        Ask(0);
        fight.Press(Key.UpArrow, Key.Z, Key.Return, Key.RightArrow, Key.Z); // something for his left hand
        Ask(1);
        fight.Press(Key.UpArrow, Key.Z, Key.Return, Key.Z); // somebody else looks at his right one
        Ask(0);
        // These keys choose "nothing" for the hand that is being looked at. He was at his left
        // one, so Slot1 must keep its weapon; if the other member's right hand had been taken
        // over, Slot1 would now be empty.
        fight.Press(Key.Z, Key.LeftArrow, Key.UpArrow, Key.Z);
        Assert.Equal(worn, member.EquipmentData[EquipSlotType.Slot1].ContentId);
    }

    [Fact]
    public void Every_trouble_of_a_member_is_seen()
    {
        int[] troubles = [Rows.Condition.fogged, Rows.Condition.queasy, Rows.Condition.muffled, Rows.Condition.wrong_side];
        var icons = troubles.Select(static t => ConditionIconController.GetIcon(MasterManager.GetData<Condition>(t)!)!.Name).ToHashSet();
        var row = Menu.Node.Gather<UI.BattleConditionController>()[0]!;
        foreach (int trouble in troubles)
            Skirmish.Of(PlayedBattle.Players[0]).CurrentConditionList.Add(MasterManager.GetData<Condition>(trouble)!);
        // The icons need not be there together. Whatever is active in any of 240 frames is
        // collected by the name of its sprite.
        HashSet<string> seen = [];
        for (int i = 0; i < 240; i++)
        {
            fight.Host.Step();
            foreach (var icon in row.Node.Gather<Picture>())
                if (icon.Node.Active)
                    seen.Add(icon.Sprite!.Name);
        }
        // The expected part comes first here: each of the four icons must have been seen, and
        // further ones do no harm.
        Assert.Superset(icons, seen);
    }

    [Fact]
    public void What_is_crossed_out_stays_in_sight_beside_what_helps()
    {
        var row = Menu.Node.Gather<UI.BattleConditionController>()[0]!;
        foreach (int condition in (int[])[Rows.Condition.crossed_name, Rows.Condition.warm, Rows.Condition.oilskin])
            Skirmish.Of(PlayedBattle.Players[0]).CurrentConditionList.Add(MasterManager.GetData<Condition>(condition)!);
        // Lets the display settle first, because from here on the first picture must be active in
        // each single frame.
        fight.Host.Step(60);
        HashSet<string> told = [];
        for (int i = 0; i < 240; i++)
        {
            fight.Host.Step();
            Assert.True(row.Node.Gather<Picture>()[0]!.Node.Active);
            told.Add(row.Node.Gather<Label>()[0]!.Text);
        }
        // The label changes between exactly two texts, while the picture beside it stays.
        Assert.Equal(2, told.Count);
    }

    [Fact]
    public void Whoever_is_called_by_name_is_no_longer_crossed_out()
    {
        new OwnedItemClient().AddOwnedItem(Rows.Content.name_tag, 1);
        var member = PlayedBattle.Players[0];
        var troubles = Menu.Node.Gather<UI.BattleConditionController>()[0]!.Node;
        // Looks at the pictures and not at the condition list, so the test waits for what the
        // player sees.
        bool IsTold() => troubles.Gather<Picture>().Living().Any();
        // The enemies are told to keep still, so that no act of theirs comes between the call and
        // the checks.
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        Skirmish.Of(member).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.crossed_name)!);
        fight.Until(IsTold);
        // The act is handed to the battle directly, without the menus.
        new BattlePlayController().ActDecisionDelegate(
            new(
                PlayedBattle.Players[1],
                [member],
                MasterManager.GetData<Command>(Rows.Command.items),
                [UserDataManager.Instance.SearchOwnedItem(Rows.Content.name_tag)!],
                BattleActData.ActType.Normal
            )
        );
        // The sign must go while the act still runs, so it can't be the end of the act that takes
        // it away.
        fight.Until(() => !IsTold(), 10);
        Assert.False(PlayedBattle.Parts.BattleActExection.GetActFunction()!.IsEndActionState()); // he is still being called
    }

    /// <summary>Two are crossed out: the second Name Tag is for the second of them.</summary>
    [Fact]
    public void Nobody_is_called_by_two_at_once()
    {
        var (lost, alsoLost) = (PlayedBattle.Players[0], PlayedBattle.Players[3]);
        // Two tags, one for each of the calls below.
        PlayedBattle.Parts.FixedStatusInfo.haveItems.Find(i => i.ContentId == Rows.Content.name_tag)!.Count = 2;
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        foreach (var member in (BattleUnitData[])[lost, alsoLost])
            Skirmish.Of(member).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.crossed_name)!);
        Assert.Same(lost, Call(1));
        // The first act has to be with the battle before the second question, for the next
        // suggestion depends on who is already being called.
        new BattlePlayController().ActDecisionDelegate(acts[0]);
        Assert.Same(alsoLost, Call(2));
    }

    [Fact]
    public void Whoever_is_crossed_out_is_called_before_whoever_has_fallen()
    {
        // The fallen one stands first in the party and the crossed out one last. A choice by place
        // alone would therefore name the wrong member.
        var (fallen, lost) = (PlayedBattle.Players[0], PlayedBattle.Players[3]);
        PlayedBattle.Parts.FixedStatusInfo.haveItems.Find(i => i.ContentId == Rows.Content.name_tag)!.Count = 2;
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        PlayedBattle.Fell([fallen]);
        Skirmish.Of(fallen).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.lamp_out)!);
        Skirmish.Of(lost).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.crossed_name)!);
        Assert.Same(lost, Call(1));
        new BattlePlayController().ActDecisionDelegate(acts[0]);
        Assert.Same(fallen, Call(2));
    }

    /// <summary>Whom a Name Tag is meant for if the player only says yes.</summary>
    BattleUnitData Call(int member)
    {
        Ask(member);
        // Goes down to "Items" but at most once through the visible rows, so a missing command
        // ends in a failed check and not in an endless loop.
        for (int i = 0; i < Commands.Length && Chosen() != "Items"; i++)
            fight.Press(Key.DownArrow);
        // Opens the items, moves on to the tag, takes it, and accepts the target that is offered.
        // The check after it makes sure that it was the tag.
        fight.Press(Key.Z, Key.RightArrow, Key.Z, Key.Z); // behind the cordials
        Assert.Equal(Rows.Content.name_tag, Assert.Single(acts).Item!.ContentId);
        return Assert.Single(acts[0].TargetUnitDatas);
    }

    [Fact]
    public void What_goes_into_her_own_blade_is_not_offered_to_a_friend()
    {
        Ask(2);
        // This loop has no other end, so "Cast" must be among the commands of the member asked.
        while (Chosen() != "Cast")
            fight.Press(Key.DownArrow);
        fight.Press(Key.Z);
        fight.Host.Step(12);
        fight.Press(Key.Z);
        // Read before the last confirmation, so it is the target that the menu proposes by itself.
        Assert.Equal("Odile", Text(Scenes.Any<BattleDeedController>()!, "whomText"));
    }

    [Fact]
    public void Everybody_begins_with_his_own_last_command_and_leaders_with_those_of_their_monster()
    {
        Ask(0);
        string first = Chosen();
        fight.Press(Key.UpArrow);
        string last = Chosen();
        // Z makes the last row the one that member 0 has really used.
        fight.Press(Key.Z);
        foreach (bool remembers in (bool[])[true, false])
        {
            UserDataManager.Instance.Config.IsCursorMemory = remembers;
            Ask(0);
            Assert.Equal(remembers ? last : first, Chosen());
            // Member 1 has chosen nothing yet, so he begins at the top with or without the memory.
            Ask(1);
            Assert.Equal(first, Chosen());
        }
        UserDataManager.Instance.Config.IsCursorMemory = true;
        Ask(0);
        // From here on the row is merely pointed at and not confirmed. Handing the turn on with
        // Return must be enough to have it remembered.
        fight.Press(Key.UpArrow);
        string pointedAt = Chosen();
        Assert.NotEqual(last, pointedAt);
        fight.Press(Key.Return); // somebody else first
        Ask(0);
        Assert.Equal(pointedAt, Chosen());

        var (leader, monster) = (PlayedBattle.Players[2].ownedCharacterData!, PlayedBattle.Enemies[0].MonsterMaster!);
        // Both the monster's id and the condition are set before the question, and the commands
        // then come from the monster's group.
        leader.ManipulateMonsterId = monster.Id;
        leader.Parameter.CurrentConditionList.Add(
            MasterManager.GetList<Condition>().First(c => c.ConditionType == (int)ConditionType.Manipulate)
        );
        BattleUIManager.ForceExit();
        BattleUIManager.SetCommandSelectTarget(PlayedBattle.Players[2], _ => { }, false);
        // Commands counts visible rows, so this holds as long as the whole group fits into the
        // view.
        Assert.Equal(MasterManager.GetList<CommandGroup>().Count(g => g.GroupType == monster.CommandGroupType), Commands.Length);
    }

    [Fact]
    public void The_commands_come_back_after_whatever_took_their_place()
    {
        Ask(0);
        var window = Scenes.Any<BattleCommandSelectController>()!.Node;
        // The height at rest, taken before anything moves. Each return of the window is measured
        // against it.
        float there = window.WorldPlace.Y;
        fight.Press(Key.DownArrow, Key.DownArrow, Key.Z); // a short list of crafts
        Assert.False(window.IsShown);
        fight.Host.Step(12);
        fight.Press(Key.X);
        Assert.False(BattleUIManager.IsWaiting());
        fight.Host.Step(12);
        Assert.Equal((true, there), (window.IsShown, window.WorldPlace.Y));
        // Shown again after five frames, perhaps in the middle of its way out; even so it must end
        // at the same height and not drift.
        BattleUIManager.Show(false);
        fight.Host.Step(5);
        BattleUIManager.Show(true);
        fight.Host.Step(12);
        Assert.Equal(there, window.WorldPlace.Y);
    }

    [Fact]
    public void The_pen_begins_on_the_same_row_when_that_is_crossed_out()
    {
        Ask(0);
        string usual = Chosen();
        // Added between two questions, so the second one builds the rows with the condition in
        // place.
        Skirmish.Of(PlayedBattle.Players[0]).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.crossed_name)!);
        Ask(0);
        Assert.Equal(usual, Chosen());
    }
}
