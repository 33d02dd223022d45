/*
 * Plays from the title through the first scene and a fight, back to the title and into the saved
 * game, with clicks as the sole input. The test calls ClickTitle, Watch and Fight in this order,
 * since each needs the state in which the one before it ends. They share the one host of the
 * played field, and every click is followed by a few steps in which the game can answer it. The
 * fight is begun by a direct call, not by walking into it.
 */
using Engine;
using Game.Tests.Battle;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI;
using Vorn.UI.KeyInput;
using BattleState = Vorn.Battle.BattleController.BattleState;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Somebody who never touches a key: from the prompt through a scene and a fight, and back into the game that was kept.</summary>
[Trait("Speed", "Slow")]
public sealed class MouseJourneyTests : IDisposable
{
    const int twoTings = 1,
        fightCommand = 1;
    readonly PlayedField played = PlayedField.AtTitle();

    Host Host => played.Host;

    public void Dispose() => played.Dispose();

    /// <summary>
    /// Clicks the middle of the node's box. The box is measured in its own units, so the point goes
    /// through ToWindow first: an area at 10 that is 40 wide is hit at 30, and that is then turned
    /// into window pixels.
    /// </summary>
    void Click(Node node)
    {
        var box = Box.Of(node);
        var place = box.ToWindow(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2));
        Host.Click(place.X, place.Y);
        Host.Step(4);
    }

    /// <summary>Somewhere on the picture.</summary>
    void Click()
    {
        Host.Click(160, 60);
        Host.Step(4);
    }

    /// <summary>
    /// The picture is clicked once before the menu, to get past the title's first page; the steps
    /// around it leave time for the pages to change. The entry is found by its command, not by its
    /// place in the list.
    /// </summary>
    void ClickTitle(Defaine.TitleCommandId command)
    {
        Host.Step(60);
        Click();
        Host.Step(60);
        Click(Scenes.Any<TitleMenuCommandController>()!.Node.Gather<TitleCommandContentView>().Find(r => r.CommandId == command)!.Node);
    }

    /// <summary>
    /// The player may walk: the sub-scenes are there, the state is Player and no script is at work.
    /// Without an Integrator this is false as well.
    /// </summary>
    static bool IsPlayed =>
        Scenes.Any<MainGame>() is { SubScenesReady: true } game
        && game.CurrentState() == State.Player
        && Integrator.Instance is { working: false };

    /// <summary>To the end of a scene: reads on, and gives the first answer.</summary>
    void Watch()
    {
        // Scripts may pause for a moment and go on, so one quiet look proves nothing. Five in a
        // row are needed, 20 steps apart, and one busy look sets the count back to 0.
        int quiet = 0;
        for (int i = 0; i < 400 && quiet < 5; i++)
        {
            Host.Step(20);
            quiet = IsPlayed ? quiet + 1 : 0;
            if (IsPlayed || Scenes.Any<MainGame>() is null)
                continue;
            if (MessageSelectClient.Instance.IsSelecting())
                Click(Scenes.Any<MessageSelectContentController>()!.Node);
            else
                Click();
        }
        Assert.True(IsPlayed, $"The scene {Integrator.Instance?.scriptName} has not ended");
    }

    /// <summary>
    /// Needs a field on which the player can walk, and ends on it again after the fight is won.
    /// </summary>
    void Fight()
    {
        PlayedField.Map.DeactivateAction();
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventEncount(MasterManager.GetData<MonsterParty>(twoTings)!, true, 0, 0, 0);
        Host.Until(() => Scenes.Any<BattleController>() is { State: BattleState.Play }, 10);
        // One point of life is left to each, so that a single hit fells it and the fight stays
        // short.
        foreach (var monster in PlayedBattle.Enemies)
            Skirmish.Of(monster).CurrentHP = 1;
        for (int i = 0; i < 3600 && PlayedBattle.Controller.State == BattleState.Play; i++)
        {
            Host.Step();
            // Without a selected target no command is being asked for, and the fight just runs on.
            if (BattleUIManager.GetSelectedTarget() is null)
                continue;
            Host.Step(20);
            var rows = Scenes.Any<BattleCommandSelectController>()!.Node.Gather<BattleCommandSelectContentController>().Living();
            if (rows.FirstOrDefault(r => r.IsRunning && r.TargetCommand?.Id == fightCommand) is not { } row)
                continue;
            Click(row.Node);
            // Picks the last enemy that can still be aimed at. Its bounds are turned into canvas
            // units and those into window pixels, because the click wants the latter.
            var bounds = BattleCursorUtility.BoundsOf(PlayedBattle.Enemies.Last(e => !BattleUtility.IsNotTargeting(e)));
            var place = Canvas.ToWindow(BattleCursorUtility.ToCanvas(new(bounds.X + bounds.Width / 2, bounds.Y + bounds.Height / 2)));
            // The second click is made only if the battle is still waiting four steps after the
            // first.
            for (int click = 0; click < 2 && BattleUIManager.IsWaiting(); click++)
            {
                Host.Click(place.X, place.Y);
                Host.Step(4);
            }
        }
        // This also fails when the 3600 steps have run out or the fight ended otherwise.
        Assert.Equal(BattleState.WinWait, PlayedBattle.Controller.State);
        for (int i = 0; i < 60 && PlayedField.Now != State.Player; i++)
        {
            Host.Step(24);
            Click();
        }
        Assert.Equal(State.Player, PlayedField.Now);
    }

    [Fact]
    public void The_mouse_alone_plays_a_journey_and_goes_on_with_it()
    {
        ClickTitle(Defaine.TitleCommandId.NewGame);
        Host.Until(() => Scenes.Any<MainGame>() is { SubScenesReady: true }, 20);
        Watch();
        Fight();
        // Remembered before the title is entered, to be compared with the map that the saved game
        // brings back.
        int map = UserDataManager.Instance.CurrentMapId;
        played.ToTitleAgain();
        ClickTitle(Defaine.TitleCommandId.LoadGame);
        Host.Until(() => Scenes.Any<LoadGameWindowController>() is { Node.IsShown: true }, 2);
        Host.Step(10);
        Click(Scenes.Any<LoadGameWindowController>()!.Node.Gather<SaveContentController>().Find(r => r.IsEnable)!.Node);
        Click(Scenes.Any<SavePopup>()!.Node.Gather<CommonCommand>()[0]!.Node);
        Host.Until(() => IsPlayed, 20);
        Assert.Equal(map, UserDataManager.Instance.CurrentMapId);
    }
}
