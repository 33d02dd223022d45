/*
 * Plays fights through the window: each test begins a PlayedBattle in touch mode, clicks where a
 * node or a figure is drawn, and reads the outcome from the battle UI and the controller's state.
 * The Tap overloads all end in the one that takes a window position, which clicks and steps the
 * host. Fight strings such taps together until the battle leaves Play. Since the UI needs time to
 * open and close, most taps are followed by Pass or Step before anything is checked.
 */
using System.Numerics;
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;
using BattleState = Vorn.Battle.BattleController.BattleState;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Game.Tests.Battle;

/// <summary>Whole fights by taps alone.</summary>
[Trait("Speed", "Slow")]
public sealed class TappedFightTests : IDisposable
{
    const int fightCommand = 1;
    PlayedBattle? fight;

    public void Dispose() => fight?.Dispose();

    /// <summary>
    /// Raises each of the two members with 9. Tests that need other members, crafts or things build
    /// their own PlayedBattle instead and assign it to the same field, so that Dispose still ends
    /// it.
    /// </summary>
    void Begin(int monsters) => fight = new(monsters, [1, 2], party => party.ForEach(m => Data.TrainedParty.Raise(m, 9)), isTouch: true);

    void Tap(Node node)
    {
        var box = Box.Of(node);
        // The middle of the area is reckoned in the box's own units and only then turned into
        // window pixels. An area at 10 that is 40 wide is tapped at 30.
        Tap(box.ToWindow(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2)));
    }

    void Tap(Vector2 place)
    {
        // The click takes whole pixels, so fractions are cut off. The steps after it let the UI
        // take the tap in before the caller looks.
        fight!.Host.Click((int)place.X, (int)place.Y);
        fight.Host.Step(4);
    }

    void Tap(BattleUnitData unit)
    {
        var bounds = BattleCursorUtility.BoundsOf(unit);
        // A figure has no box of its own here: the middle of its bounds goes to the canvas first
        // and from there to the window.
        Tap(Canvas.ToWindow(BattleCursorUtility.ToCanvas(new(bounds.X + bounds.Width / 2, bounds.Y + bounds.Height / 2))));
    }

    /// <summary>
    /// Null means that no running tile has this command, which Fight takes as "not yet". The
    /// command menu itself has to exist, or the lookup throws.
    /// </summary>
    static BattleCommandSelectContentController? Tile(int command) =>
        Scenes
            .Any<BattleCommandSelectController>()!
            .Node.Gather<BattleCommandSelectContentController>()
            .Living()
            .FirstOrDefault(r => r.IsRunning && r.TargetCommand?.Id == command);

    /// <summary>Strikes whenever somebody can.</summary>
    void Fight()
    {
        // The limit keeps a stuck fight from running forever. Running out of rounds raises
        // nothing, so callers check the state afterwards.
        for (int i = 0; i < 3600 && PlayedBattle.Controller.State == BattleState.Play; i++)
        {
            fight!.Host.Step();
            if (BattleUIManager.GetSelectedTarget() is null)
                continue;
            // Somebody has been selected, but the tiles need some frames before they run and can
            // be tapped.
            fight.Host.Step(20);
            if (Tile(fightCommand) is not { } tile)
                continue;
            Tap(tile.Node);
            // Picks the last enemy that can still be targeted; Last throws if there is none.
            var monster = PlayedBattle.Enemies.Last(e => !BattleUtility.IsNotTargeting(e));
            // The second tap comes only while the UI still waits for a target, so a strike that
            // the first one has settled isn't followed by a stray tap.
            for (int tap = 0; tap < 2 && BattleUIManager.IsWaiting(); tap++)
                Tap(monster);
        }
    }

    [Fact]
    public void The_commands_lie_under_the_thumb_that_the_player_has_chosen()
    {
        Begin(1);
        // Both edges are turned into window pixels, as the two parts may lie in different boxes
        // and could not be compared otherwise.
        static float Left(Component part) => Box.Of(part.Node).ToWindow(new(Box.Of(part.Node).Area.X, 0)).X;
        static bool AreRight() =>
            Left(Scenes.Any<BattleCommandSelectController>()!) > Left(Scenes.Any<BattlePlayerInfomationController>()!);
        Assert.True(AreRight());
        // Changed in the middle of the fight: the layout has to follow within two steps, and the
        // fight has to be winnable by taps on the moved tiles.
        UserDataManager.Instance.Config.IsRightBattleCommand = false;
        fight!.Host.Step(2);
        Assert.False(AreRight());
        Fight();
        Assert.Equal(BattleState.WinWait, PlayedBattle.Controller.State);
    }

    [Fact]
    public void It_is_won_and_left()
    {
        Begin(1);
        Fight();
        Assert.Equal(BattleState.WinWait, PlayedBattle.Controller.State);
        fight!.Until(BattleState.WinResult);
        fight.Pass(.5f);
        fight.Press(Key.X); // the device's own key
        Assert.True(QuitQuestion.Instance!.IsOpen);
        fight.Pass(.4f);
        fight.Press(Key.Z); // no
        Assert.False(QuitQuestion.Instance.IsOpen);
        // Refusing closes the question only; the scene is still the battle.
        Assert.Equal(State.Battle, PlayedBattle.Now);
        // Taps through whatever pages follow the victory, without counting them. The loop stops as
        // soon as the player's scene is back, and the check below catches the case that it never
        // comes.
        for (int i = 0; i < 60 && PlayedBattle.Now != State.Player; i++)
        {
            Tap(new Vector2(160, 90));
            fight!.Pass(.4f);
        }
        Assert.Equal(State.Player, PlayedBattle.Now);
    }

    /// <summary>What a monster or a friend says beside the fight lies over nothing that can be tapped.</summary>
    [Fact]
    public void A_tap_counts_while_a_warning_comes()
    {
        Begin(1);
        // The tile exists only once a member has been selected, so the warning must not start
        // before that.
        fight!.Until(static () => BattleUIManager.GetSelectedTarget() is not null);
        fight.Pass(.4f);
        var talk = MessageWindowClient.Instance;
        talk.Play("IT_WAITS_FOR_BLOWS", WindowType.Battle, WindowAnchor.Upper, true, SpeakerAnchor.Left, isAuto: true);
        fight.Host.Step(2);
        Assert.True(talk.IsPlaying());
        Tap(Tile(fightCommand)!.Node);
        // Waiting for a target proves that the tap reached the tile and wasn't swallowed by the
        // window that is still playing.
        Assert.True(BattleUIManager.IsWaiting());
    }

    static Node Sign(string name) => Scenes.Any<BattleMenuController>()!.Node.Find("signs")!.Find(name)!;

    [Fact]
    public void Whoever_runs_away_does_not_fight_by_himself()
    {
        Begin(1);
        // Keeps the party from acting while the two signs are switched to and fro.
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        Tap(Sign("escapeButton"));
        Tap(Sign("autoButton"));
        // Auto was tapped last and still is off: running away keeps it from being switched on.
        // Once escape has been tapped off, the same tap works.
        Assert.Equal((true, false), (BattleUIManager.IsEscape(), BattleUIManager.IsAuto()));
        Tap(Sign("escapeButton"));
        Tap(Sign("autoButton"));
        Assert.Equal((false, true), (BattleUIManager.IsEscape(), BattleUIManager.IsAuto()));
        Tap(Sign("autoButton"));
        Assert.Equal((false, false), (BattleUIManager.IsEscape(), BattleUIManager.IsAuto()));
    }

    [Fact]
    public void A_fight_of_the_bestiary_can_be_left()
    {
        Begin(1);
        int left = 0;
        BattleUIManager.Initialize(isArBattle: true);
        BattleUIManager.gotoArBattleTopAction = () => left++;
        // "No" comes first, because it must leave the fight as it was for the second round. The
        // count is 0 after it and 1 after "Yes", so the way out is taken once.
        foreach (bool isMeant in (bool[])[false, true])
        {
            Tap(Sign("escapeButton"));
            // In this kind of fight the sign asks a question instead of setting the escape flag.
            Assert.False(BattleUIManager.IsEscape());
            fight!.Pass(.4f);
            string answer = MenuText.Of(isMeant ? "MENU_NEW_GAME_OPTION_YES" : "MENU_NEW_GAME_OPTION_NO");
            Tap(Scenes.Any<CommonPopup>()!.Node.Gather<CommonCommand>().Living().First(c => c.Entry?.Text == answer).Node);
            fight.Pass(.4f);
            Assert.Null(Scenes.Any<CommonPopup>());
            Assert.Equal(isMeant ? 1 : 0, left);
        }
    }

    /// <summary>A trade, what another one has taught, and a pair of mittens: nobody can do more.</summary>
    [Fact]
    public void Whoever_can_do_six_things_finds_the_last_one_without_looking_for_it()
    {
        Begin(1);
        var member = PlayedBattle.Players[0].ownedCharacterData!;
        int things = member.CommandList.FindIndex(c => c.Id == Rows.Command.items);
        // Inserting at the index of the items pushes them one place back, so they still come after
        // the new command.
        member.CommandList.Insert(things, MasterManager.GetData<Command>(Rows.Command.shove)!);
        Skirmish.Of(PlayedBattle.Players[0]).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.one_of_two)!);
        // Closes any selection that is open, so that the next line opens one with the commands and
        // the condition added above.
        BattleUIManager.ForceExit();
        BattleUIManager.SetCommandSelectTarget(PlayedBattle.Players[0], static _ => { }, false);
        fight!.Pass(.4f);
        var tiles = Scenes.Any<BattleCommandSelectController>()!.Node.Gather<BattleCommandSelectContentController>().Living();
        Assert.Equal(6, tiles.Count(static r => r.IsRunning));
        Tap(Tile(Rows.Command.items)!.Node);
        fight.Pass(.4f);
        Assert.NotNull(Scenes.Any<BattleItemInfomationController>());
    }

    [Fact]
    public void A_hand_is_looked_at_before_it_is_changed()
    {
        Begin(1);
        fight!.Until(static () => BattleUIManager.GetSelectedTarget() is not null);
        fight.Pass(.4f);
        Tap(Tile(Rows.Command.items)!.Node);
        fight.Pass(.4f);
        // From the list of things this key leads on to what the member holds in his hands.
        fight.Press(Key.Return);
        fight.Pass(.4f);
        var hands = Scenes.Any<BattleEquipInfomationConroller>()!;
        var left = hands.Node.Gather<BattleEquipSelectContentController>().Living().Last().Node;
        Tap(left);
        fight.Pass(.4f);
        Assert.True(hands.IsRunning);
        // The same tap as before has another effect now: the first one left the page open, the
        // second one makes the choice and closes it.
        Tap(left);
        fight.Pass(.4f);
        Assert.False(hands.IsRunning);
    }

    [Fact]
    public void A_tap_on_anybody_means_all_while_all_are_marked()
    {
        fight = new(
            1,
            [1, 2],
            party =>
            {
                // The craft is taught before the member is raised and before the battle exists, as
                // this callback works on the party that goes into it.
                new OwnedCharacterClient().AddAbility(party[0].Id, Rows.Ability.kindling);
                Data.TrainedParty.Raise(party[0], 9);
            },
            isTouch: true
        );
        var hero = PlayedBattle.Players[0];
        var member = hero.ownedCharacterData!;
        var kindling = MasterManager.GetData<Ability>(Rows.Ability.kindling)!;
        member.CommandList.Clear();
        // The one command left is the one for kindling's group, so the key presses below can't
        // land on anything else.
        member.CommandList.Add(MasterManager.GetList<Command>().First(c => c.AbilityGroupId == kindling.AbilityGroupId));
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        BattleUIManager.ForceExit();
        // Filled by the callback when the choice is made. If that never happens, it stays null and
        // the last line throws.
        BattleActData? act = null;
        BattleUIManager.SetCommandSelectTarget(hero, acts => act = acts[0], false);
        fight.Pass(.4f);
        fight.Press(Key.Z);
        fight.Pass(.4f);
        fight.Press(Key.Z);
        fight.Pass(.4f);
        var choice = Scenes.Any<BattleTargetSelectController>()!;
        // Each tap on the sign flips the choice between all and one. Three taps end on all, which
        // the tap on a single enemy below depends on.
        foreach (bool isWhole in (bool[])[true, false, true])
        {
            Tap(choice.Node.Find("deed/leftController")!);
            fight.Pass(.4f);
            Assert.Equal(isWhole, choice.IsWhole);
        }
        // One figure is tapped, yet the act has to carry the whole list of enemies, in its order.
        Tap(PlayedBattle.Enemies[^1]);
        fight.Pass(.1f);
        Assert.Equal(PlayedBattle.Enemies, act!.TargetUnitDatas);
    }

    /// <summary>At the feet, which lie where nobody has stood.</summary>
    static Vector2 FeetOf(BattleUnitData fallen)
    {
        var body = fallen.BattleUnitDataInfo.BattleSpriteEntity!.characterSR.Node;
        // The offset is multiplied by the scale, so it follows a mirrored figure: at scale 1 the
        // tap lies 10 to the left of the body, at -1 it lies 10 to the right.
        return Canvas.ToWindow(BattleCursorUtility.ToCanvas(new(body.WorldPlace.X - 10 * body.WorldScale.X, body.WorldPlace.Y + 5)));
    }

    /// <summary>
    /// A back attack is tried as well, since the places that are tapped must hold for that opening
    /// too.
    /// </summary>
    [Theory, InlineData(BattlePopPlug.PreeMptiveState.Normal), InlineData(BattlePopPlug.PreeMptiveState.BackAttack)]
    public void A_fallen_friend_is_meant_where_she_lies(BattlePopPlug.PreeMptiveState opening)
    {
        fight = new(
            1,
            [1, 2, 3, 4],
            static _ => new OwnedItemClient().AddOwnedItem(Rows.Content.name_tag, 1),
            opening: opening,
            isTouch: true
        );
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        var party = PlayedBattle.Players;
        // One fallen friend before and one after the member who chooses, so that neither is found
        // merely by being first.
        PlayedBattle.Fell([party[0], party[2]]);
        fight.Pass(3);
        BattleUIManager.ForceExit();
        BattleUIManager.SetCommandSelectTarget(party[1], static _ => { }, opening == BattlePopPlug.PreeMptiveState.BackAttack);
        fight.Pass(.4f);
        Tap(Tile(Rows.Command.items)!.Node);
        fight.Pass(.4f);
        var things = Scenes.Any<BattleItemInfomationController>()!.Node.Gather<BattleItemInfomationContentController>().Living();
        var tag = things.First(static r => r.IsRunning && r.Entry.Item?.ContentId == Rows.Content.name_tag).clickController.Node;
        // Sleeping nodes are gathered too, because the target choice isn't open until the thing
        // has been tapped.
        var choice = Scenes.Any<BattleInfomationController>()!.Node.Gather<BattleTargetSelectController>(asleep: true)[0]!;
        // Taps the thing until somebody is marked as its target, at most twice; a further tap
        // would touch a choice that is already open.
        for (int tap = 0; tap < 2 && choice.GetPlayerTarget().Count == 0; tap++)
        {
            Tap(tag);
            fight.Pass(.4f);
        }
        // Each tap must move the mark to exactly one member: a fallen one, then one who stands,
        // then the other fallen one.
        Tap(FeetOf(party[2]));
        Assert.Same(party[2], Assert.Single(choice.GetPlayerTarget()));
        Tap(party[1]);
        Assert.Same(party[1], Assert.Single(choice.GetPlayerTarget()));
        Tap(FeetOf(party[0]));
        Assert.Same(party[0], Assert.Single(choice.GetPlayerTarget()));
    }

    [Fact]
    public void It_is_lost_and_the_newest_page_goes_on()
    {
        Begin(1);
        // Fells the whole party at once instead of waiting for the monsters to do it.
        PlayedBattle.Fell(PlayedBattle.Players);
        fight!.Until(BattleState.LoseResult);
        var next = Scenes.Any<BattleMenuController>()!.Node.Find("signs/nextKeys")!;
        // The sign comes some time after the state has changed, and a tap before that would go
        // nowhere.
        fight.Until(() => next.IsShown);
        Tap(next);
        fight.Until(BattleState.GameOverPopup, 8);
        Tap(Scenes.Any<CommonPopup>()!.Node.Gather<CommonCommand>().Living().ToList().FindLast(static c => c.Node.Active)!.Node); // "Yes" is on the right
        fight.Until(() => PlayedBattle.Now == State.Player, 12);
    }
}
