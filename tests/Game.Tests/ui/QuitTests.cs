/*
 * Asks for the window to be closed, or presses Escape, at moments where a question could get lost:
 * on the title, on the map, in a talk, as a fight begins and in a battle pause. Within the field
 * tests a shown question goes with a Clock.Scale of 0, and an answered one with 1. The title test
 * builds a bare Host, while the others start from a PlayedField. The last test expects the same
 * halt when the pad is lost.
 */
using System.Fade;
using Engine;
using Game.Tests.Battle;
using Vorn.Battle;
using Vorn.UI;
using Key = Engine.Key;

namespace Vorn.Tests;

/// <summary>Whoever closes the window is asked first, and goes on where he was.</summary>
[Trait("Speed", "Slow")]
public sealed class QuitTests
{
    [Fact]
    public void On_the_title()
    {
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (320, 180) });
        host.Until(() => Scenes.Active?.Name == "Title", 10);
        Window.AskToClose();
        host.Step();
        Assert.Null(Scenes.Any<Popup>()); // nobody could read it yet
        host.Until(() => Scenes.Any<Popup>() != null, 3);
        // A second request while the question stands must not lay another popup over it, so the
        // count below stays at one.
        Window.AskToClose();
        host.Step(2);
        Assert.Equal(1, Scenes.Any<PopupManager>()!.PopupParent.Gather<Popup>().Count);
        // The key stays down for twenty frames: it answers the question, but must not count again
        // as the press that opens the title menu. Only the fresh tap further down may do that.
        host.Hold(Key.Return, 20);
        host.Step(2);
        Assert.Null(Scenes.Any<Popup>());
        // Waiting for the fade first makes the next check mean something: the menu is missing
        // although nothing covers the title any more.
        host.Until(() => FadeManager.Instance!.IsFadeFinish(), 3);
        Assert.Null(Scenes.Any<Vorn.UI.KeyInput.TitleMenuCommandController>()); // one press, one answer
        host.Step(2);
        host.Tap(Key.Return);
        host.Step(2);
        Assert.NotNull(Scenes.Any<Vorn.UI.KeyInput.TitleMenuCommandController>());
    }

    [Fact]
    public void On_the_way()
    {
        using var field = new PlayedField("@......");
        Window.AskToClose();
        field.Host.Step(2);
        var place = PlayedField.Place;
        // Sixty frames of a held arrow would move the player if the field still read the keys.
        field.Host.Hold(Key.RightArrow, 60);
        Assert.Equal((0, place), (Clock.Scale, PlayedField.Place)); // the keys are the question's
        field.Host.Tap(Key.Escape);
        field.Host.Step(2);
        Assert.Null(Scenes.Any<Popup>());
        // Two steps that arrive show that both the clock and the keys have been given back.
        field.Walk(2, 0);
        Assert.Equal(place.X + 2, PlayedField.Place.X);
        field.Host.Tap(Key.Escape); // asks the same
        field.Host.Step(2);
        Assert.NotNull(Scenes.Any<Popup>());
    }

    /// <summary>Escape asks there, too, and turns no page.</summary>
    [Fact]
    public void In_a_talk()
    {
        using var field = new PlayedField("@......", "1,0 NPC action_id=2 message_key=CHEST_EMPTY direction=4");
        field.Turn(1, 0);
        field.Press();
        // The words are kept so that the end can show that neither Escape turned the page.
        string words = PlayedField.Words;
        Assert.NotEqual("", words);
        field.Host.Tap(Key.Escape);
        field.Host.Step(2);
        Assert.Equal((0, true), (Clock.Scale, Scenes.Any<Popup>() != null));
        field.Host.Tap(Key.Escape);
        field.Host.Step(5);
        Assert.Equal((1, words), (Clock.Scale, PlayedField.Words));
    }

    /// <param name="frames">From the first sign of the fight on: the map still stands there, all is white, the map's picture gives way.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(40)]
    public void As_a_fight_begins(int frames)
    {
        using var field = new PlayedField("@......");
        PlayedField.RunIntoSomebody();
        field.Host.Step(frames);
        Window.AskToClose();
        field.Host.Step(120);
        Assert.Equal((0, true), (Clock.Scale, Scenes.Any<Popup>() != null));
        // The popup alone is not enough: the fade must have given the picture back and the battle
        // must not be covered.
        Assert.True(FadeManager.Instance!.IsStateFadeIn() && !PlayedBattle.Controller.IsCovered); // the question can be read
        field.Host.Tap(Key.Escape);
        // A declined question must not hold up the fight, which still has to reach Play.
        field.Host.Until(() => PlayedBattle.Controller is { State: BattleController.BattleState.Play }, 10);
    }

    [Fact]
    public void In_a_pause_before_all_fighters_stand_in_their_places()
    {
        using var field = new PlayedField("@......");
        PlayedField.RunIntoSomebody();
        field.Host.Until(() => PlayedBattle.Controller is { State: BattleController.BattleState.InBattle }, 10);
        // Space pauses while the state is still InBattle, earlier than the Play that the test
        // above waits for.
        field.Host.Tap(Key.Space);
        field.Host.Step(2);
        Assert.True(BattleUIManager.IsPause());
        Window.AskToClose();
        field.Host.Step(2);
        Assert.NotNull(Scenes.Any<Popup>());
    }

    [Fact]
    public void A_pad_that_is_gone_stops_the_game_until_it_is_back()
    {
        using var field = new PlayedField("@......");
        var host = field.Host;
        host.Step(120); // until the tracker knows
        host.Hold(PadAction.Right, 20);
        Input.Put(InputEvent.Lost(0));
        host.Step(5);
        Assert.Equal((0, true), (Clock.Scale, Scenes.Any<Popup>() != null));
        host.Tap(PadAction.StickL); // there is one again
        host.Step(2);
        Assert.Equal((1, false), (Clock.Scale, Scenes.Any<Popup>() != null));
        // The pad is lost a second time to try the other way on, a key instead of a pad button.
        Input.Put(InputEvent.Lost(0));
        host.Step(5);
        host.Tap(Key.Z); // goes on with the keyboard
        host.Step(5);
        Assert.Equal((1, false), (Clock.Scale, Scenes.Any<Popup>() != null));
    }
}
