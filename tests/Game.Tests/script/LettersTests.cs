/*
 * Learns names at the post_office shelf and asks about them, by keys and by taps. Talk opens the
 * list and Read waits until it can be used; then Press or Tap chooses, and Leave closes it until
 * the player can walk again. What is said is compared with the message that Text looks up for the
 * name. By_taps changes the window size and the input device, which are shared by the fields, and
 * has to put both back.
 */
using Engine;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The shelf in the post office: names are learnt there, and asked about.</summary>
[Trait("Speed", "Slow")]
public sealed class LettersTests
{
    [Fact]
    public void Whoever_learns_a_name_may_ask_about_it()
    {
        using var field = PlayedField.On("post_office", 1, static () =>
        {
            // With these three at 0 and 79 at 1 there are three names to learn, one for each turn
            // of the loop below.
            foreach (int read in (int[])[45, 46, 48])
                DataStorage.Instance.Set("ScenarioFlag1", read, 0);
            DataStorage.Instance.Set("ScenarioFlag1", 79, 1); // the bridge has its name again
        });
        for (int name = 1; name <= 3; name++)
        {
            Talk(field);
            if (name > 1) // the first one is told at once
            {
                Press(field, Key.DownArrow, Key.Z);
                Read(field);
            }
            Press(field, Key.Z, Key.UpArrow, Key.Z, Key.Z); // it is asked about: the newest is the first
            // One more name per turn: the count equals the number of the turn, which is also the
            // number Text expects.
            Assert.Equal(name, UserDataManager.Instance.OwnedKeyWaordList.Count);
            field.Host.Until(static () => PlayedField.Words != "", 5);
            // The window breaks its words into lines, so line ends become spaces before the
            // comparison.
            Assert.Equal(Text(name), PlayedField.Words.ReplaceLineEndings(" "));
            Leave(field);
        }
        Talk(field);
        Press(field, Key.DownArrow, Key.Z); // there are no more
        Leave(field);
        // A fourth try adds nothing, and the list stays as it was.
        Assert.Equal(3, UserDataManager.Instance.OwnedKeyWaordList.Count);
    }

    [Fact]
    public void What_he_says_stands_above_the_names()
    {
        using var field = PlayedField.On("post_office", 1, static () => { });
        field.Walk(0, -2);
        field.Walk(6, 0);
        field.Walk(0, -1);
        field.Host.Tap(Key.Z);
        Read(field);
        Assert.True(Vorn.Message.MessageWindowManager.Instance!.IsAbove);
        Leave(field);
    }

    [Fact]
    public void By_taps()
    {
        // Set before the field is made, so that it opens at this size. The taps below are given in
        // window pixels.
        PlayedField.Size = (1280, 720);
        using var field = PlayedField.On("post_office", 1, static () =>
        {
            PlayedField.Choose(isTouch: true);
            DataStorage.Instance.Set("ScenarioFlag1", 45, 0);
            DataStorage.Instance.Set("ScenarioFlag1", 48, 0);
        });
        try
        {
            Talk(field);
            Tap(field, "commandList", (int)WordCommand.Ask);
            Tap(field, "entryList", 0);
            field.Host.Until(static () => PlayedField.Words != "", 5);
            Assert.Equal(Text(1), PlayedField.Words.ReplaceLineEndings(" "));
            // Taps the middle of the 1280 by 720 window to turn the pages, ten times at most, so
            // that a talk that never ends fails at the wait below instead of hanging.
            for (int i = 0; i < 10 && PlayedField.Now != State.Player; i++)
            {
                field.Host.Click(640, 360);
                field.Host.Step(30);
            }
            field.Until(State.Player);
        }
        finally
        {
            // Runs even when an assertion fails; otherwise later tests would start with touch and
            // the large window.
            PlayedField.Choose(isTouch: false);
            PlayedField.Size = (320, 180);
        }
    }

    static void Tap(PlayedField field, string list, int row)
    {
        // Rows that are gone or hidden are passed over before counting, so row 0 is the first one
        // the player can see.
        var node = Scenes
            .Any<SecretWordScreen>()!
            .Node.Find($"panel/{list}")!
            .Gather<GUIClickController>()
            .Living()
            .Where(static c => c.Node.IsShown)
            .ElementAt(row)
            .Node;
        var box = Box.Of(node);
        // The box is measured in the layout's own units, so its middle is converted to window
        // pixels before the click.
        var place = box.ToWindow(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2));
        field.Host.Click(place.X, place.Y);
        field.Host.Step(20);
    }

    /// <summary>
    /// Numbered in the order in which the names are learnt; anything other than 1 and 2 gives the
    /// third.
    /// </summary>
    static string Text(int name) =>
        MessageManager.Instance!.GetMessage(
            name switch
            {
                1 => "WORD_TWELVE_ELMS",
                2 => "WORD_LONG_BRIDGE",
                _ => "WORD_MOUNT_PROBABLY",
            }
        );

    static void Talk(PlayedField field)
    {
        // Starts the script directly, without the walk to the counter.
        Assert.True(Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.CreateActionScript().RunScript("missing", true, true));
        Read(field);
    }

    /// <summary>Until the names are there.</summary>
    static void Read(PlayedField field)
    {
        field.Host.Until(static () => Scenes.Any<SecretWordScreen>() is { IsOpen: true }, 10);
        field.Host.Step(20);
    }

    static void Leave(PlayedField field)
    {
        // Stops pressing as soon as he can walk, since a further key could start something new.
        // After ten presses the wait decides.
        for (int i = 0; i < 10 && PlayedField.Now != State.Player; i++)
            field.Press();
        field.Until(State.Player);
    }

    static void Press(PlayedField field, params Key[] keys)
    {
        foreach (var key in keys)
        {
            field.Host.Tap(key);
            // Gives the menu 20 steps to take each key before the next one comes.
            field.Host.Step(20);
        }
    }
}
