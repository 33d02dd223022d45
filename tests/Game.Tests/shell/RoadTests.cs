/*
 * Takes the roads between title and game in the real program: by keys, by pad, by mouse, with a
 * changing window and with a map that is missing. Start makes a host whose new games begin at a
 * given place in the story; the tests then wait with IsAt for a scene, press or click, and wait
 * again. That beginning is a static shared by the whole process, which Dispose takes back after
 * each test. Window.Failure is looked at last in most of them, to catch errors that did not stop
 * the program.
 */
using System.Fade;
using System.Numerics;
using Engine;
using Vorn.Interpreter;
using Vorn.Map;
using Vorn.Scene;
using Vorn.UI;
using Vorn.UI.KeyInput;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// The road that a player takes, in the real program.
[Trait("Speed", "Slow")]
public sealed class RoadTests : IDisposable
{
    /// <summary>New games begin behind the first chapter, where one walks.</summary>
    static Host Start(int width = 320, int height = 180)
    {
        // Has to be set before a new game is begun, for it decides where that game starts.
        Management.DataInitializeManager.Beginning = "saltmouth:1:20-59";
        return new(UnwrittenShore.Options with { Hidden = true, Size = (width, height) });
    }

    public void Dispose() => Management.DataInitializeManager.Beginning = null;

    /// <summary>
    /// The scene is there and its fade is over, so input can be taken.
    /// </summary>
    static bool IsAt(string scene) => Scenes.Active?.Name == scene && FadeManager.Instance!.IsFadeFinish();

    /// <summary>
    /// Asks anew on each call where the player stands; "start" and "stopped" below are copies,
    /// since Vector3 is a value.
    /// </summary>
    static Vector3 Place => Integrator.Instance!.entityAccessor!.GetPlayerEntity()!.Node.WorldPlace;

    [Fact]
    public void A_new_game_leads_onto_the_first_map_where_one_walks()
    {
        using var host = Start();
        host.Until(() => IsAt("Title"), 10);
        host.Tap(Key.Return);
        host.Step(30);
        host.Tap(Key.Z);
        host.Until(() => IsAt("MainGame") && Scenes.Any<MainGame>()!.IsPlayable(State.Player), 10);

        var start = Place;
        // The key is let go after 60 steps, and 20 more let the last stride end. The way must then
        // be a whole number of cells of 16, such as 48; a remainder would mean that he stopped
        // between two cells.
        host.Hold(Key.RightArrow, 60);
        host.Step(20);
        Assert.True(Place.X > start.X && (Place.X - start.X) % 16 == 0, $"from {start} to {Place}");
        // Long enough to walk until something blocks the way. The state must still be Player,
        // otherwise he could be standing still because of a scene or a menu.
        host.Hold(Key.DownArrow, 300);
        host.Step(20);
        Assert.Equal(State.Player, Scenes.Any<MainGame>()!.CurrentState());
        var stopped = Place;
        host.Hold(Key.DownArrow, 60);
        Assert.Equal(stopped, Place); // the sea
        Assert.Null(Window.Failure);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Keys_or_a_pad_alone_lead_into_the_game_and_back(bool hasPad)
    {
        using var host = Start();
        // Every press has a key and a button that mean the same. Only one kind is sent in a run,
        // and the 30 steps let menus open before the next press.
        void Press(Key key, PadAction button)
        {
            if (hasPad)
                host.Tap(button);
            else
                host.Tap(key);
            host.Step(30);
        }
        // The first round leaves a saved game behind, so the second finds a longer title menu and
        // a question before a new game.
        for (int round = 0; round < 2; round++)
        {
            host.Until(() => IsAt("Title"), 10);
            host.Step(2);
            Press(Key.Space, PadAction.Start);
            if (round > 0)
                Press(Key.DownArrow, PadAction.Down); // past the saved game
            Press(Key.Z, PadAction.Enter);
            if (round > 0)
            {
                Press(Key.LeftArrow, PadAction.Left); // the game that kept itself may go
                Press(Key.Z, PadAction.Enter);
            }
            // IsPlayable alone would not do here, for the menu that is opened next belongs to the
            // sub-scenes.
            host.Until(
                () => IsAt("MainGame") && Scenes.Any<MainGame>()!.IsPlayable(State.Player) && Scenes.Any<MainGame>()!.SubScenesReady,
                10
            );
            host.Step(10);
            Press(Key.Return, PadAction.Menu);
            host.Until(() => Scenes.Any<MainMenuScreen>() is { IsOpen: true }, 5);
            host.Step(30);
            // Goes up to the settings by a fixed number of presses, so entries added to the main
            // menu or taken from it change where this ends.
            for (int i = 0; i < 5; i++)
                Press(Key.UpArrow, PadAction.Up);
            Press(Key.Z, PadAction.Enter); // the settings, whose last line leads to the title
            Press(Key.UpArrow, PadAction.Up);
            Press(Key.Z, PadAction.Enter);
            // Moves to the other answer of the question before it is confirmed.
            Press(Key.LeftArrow, PadAction.Left);
            Press(Key.Z, PadAction.Enter);
        }
        host.Until(() => IsAt("Title"), 10);
        Assert.Null(Window.Failure);
    }

    [Fact]
    public void A_mouse_alone_leads_into_the_game_and_back()
    {
        // Larger than in the other tests; the fixed points clicked and pointed at below, such as
        // 900, 500, belong to this size.
        using var host = Start(960, 540);
        void Click(Node? node)
        {
            // The middle is half the sum of the two edges: 10 and 50 give 30. ToWindow turns it
            // into the pixels that the host expects.
            var area = node!.Box!.Area;
            var place = node.Box!.ToWindow(new((area.X + area.Right) / 2, (area.Y + area.Top) / 2));
            host.Click(place.X, place.Y);
            host.Step(2);
        }
        host.Until(() => IsAt("Title"), 10);
        host.Step(2);
        // A click on the bare picture opens the title menu, whose entries can be clicked
        // afterwards.
        host.Click(900, 500);
        host.Step(2);
        Click(
            Scenes
                .Any<TitleMenuCommandController>()!
                .Node.Gather<TitleCommandContentView>()
                .Find(r => r.CommandId == Defaine.TitleCommandId.NewGame)!
                .Node
        );
        host.Until(
            () => IsAt("MainGame") && Scenes.Any<MainGame>()!.IsPlayable(State.Player) && Scenes.Any<MainGame>()!.SubScenesReady,
            10
        );
        host.Step(2);
        // The guide to the menu key in the field's display serves as a button for the mouse. It is
        // found by its path, which must change with the scene.
        Click(Scenes.Any<FieldHud>()!.Node.Find("rows/signs/menuGuide/keys"));
        host.Until(() => Scenes.Any<MainMenuScreen>() is { IsOpen: true }, 5);
        host.Step(60);
        Click(
            Scenes
                .Any<MainMenuScreen>()!
                .Node.Gather<MenuCommandRow>()
                .Living()
                .First(r => r.Entry!.Id == Defaine.MenuCommandId.Config)
                .Node
        );
        host.Step(30);
        // The pointer has to lie over the list, for the wheel scrolls what is beneath it.
        host.Point(600, 300);
        // Turns the wheel far enough to bring the last rows into view; a row outside it could not
        // be clicked.
        for (int i = 0; i < 30; i++)
        {
            Input.Put(InputEvent.Wheel(-3));
            host.Step();
        }
        Click(
            Scenes
                .Any<SettingsScreen>()!
                .Node.Gather<SettingRow>()
                .Living()
                .First(r => r.Entry!.Name == MenuText.Of("MENU_CONFIG_ITEMS_16"))
                .Node
        );
        host.Until(() => Scenes.Any<CommonPopup>() != null, 3);
        Click(Scenes.Any<CommonPopup>()!.Node.Gather<CommonCommand>()[0]!.Node);
        host.Until(() => IsAt("Title"), 10);
        Assert.Null(Window.Failure);
    }

    [Fact]
    public void Whatever_happens_to_window_and_pad_the_title_goes_on()
    {
        using var host = Start(1280, 720);
        host.Until(() => Scenes.Active?.Name == "Splash", 10);
        host.Hold(PadAction.Enter, 5);
        // The pad is lost and the window changes its size while the splash is still running.
        Input.Put(InputEvent.Lost(0));
        Window.Show(WindowMode.Window, 1024, 768);
        host.Until(() => IsAt("Title"), 10);
        host.Hold(PadAction.Enter, 5);
        // The direction is pressed and not released before the pad is gone, so nothing ever
        // reports its end. The menu must not go on moving because of it.
        Input.Put(InputEvent.Pad(0, PadAction.Down, 1));
        host.Step(5);
        Input.Put(InputEvent.Lost(0)); // while it is held
        host.Step(60);
        Window.Show(WindowMode.Window, 1680, 720);
        host.Tap(Key.Z); // a word about the pad
        host.Step(5);
        host.Tap(Key.UpArrow);
        host.Step(2);
        host.Tap(Key.Z);
        host.Until(() => IsAt("MainGame"), 10);
    }

    [Fact]
    public void A_map_that_is_not_there_is_told_and_leads_back_to_the_title()
    {
        using var host = Start();
        host.Until(() => IsAt("Title"), 10);
        // Goes into the main game past the title menu, with fresh data in which no map has been
        // chosen. The field is therefore asked for map "0", which does not exist.
        SaveMapManager.Instance.InitializeSaveData();
        FadeManager.Instance!.FadeOut(.5f);
        Scenes.Any<SceneTitle>()!.Run(SceneManager.Instance.Goto<SubSceneManagerMainGame>());
        host.Until(() => IsAt("MainGame"), 10);
        Assert.Contains("The map \"0\" cannot be loaded", Scenes.Find("FieldMap/trouble/problem")!.Get<Label>()!.Text);

        host.Tap(Key.Return);
        host.Until(() => IsAt("Title"), 10);
        // The main game must be gone, not merely hidden behind the title.
        Assert.Null(Scenes.Any<MainGame>());
        Assert.Null(Window.Failure);
    }
}
