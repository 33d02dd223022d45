/*
 * Plays the real field through key taps and checks the maps, the help and the picture behind them.
 * Open taps a key and waits for a state, Back taps Cancel and waits for the player's state, and
 * both then let 60 frames pass before anything else happens. The world map is reached only by way
 * of the large map, so tests open the two in that order. PlayedField holds the running game, and
 * the screens are looked up in the scene after they have opened.
 */
using System.Numerics;
using Engine;
using Vorn.UI;
using Vorn.UI.Gps;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Maps and help: how keys open them, lead from one to another and back to the field.</summary>
[Trait("Speed", "Slow")]
public sealed class MainGamePartTests : IDisposable
{
    /// <summary>
    /// The language matters: one test looks for an English text on the map.
    /// </summary>
    readonly PlayedField field = new(Data.Parameters.Language.En);

    public void Dispose() => field.Dispose();

    void Open(System.Input.Key key, State state)
    {
        field.Host.Tap(KeyOf(key));
        field.Until(state);
        field.Host.Step(60);
    }

    /// <summary>
    /// Goes by the name of the key, so a key whose name is not also a GameKey makes Enum.Parse
    /// throw. The answer is the default key, not one that a player has chosen.
    /// </summary>
    static Key KeyOf(System.Input.Key key) => System.Input.InputDeviceUtility.GetDefaultKeyCode(Enum.Parse<System.Input.GameKey>(key.Name));

    void Back()
    {
        field.Host.Tap(KeyOf(System.Input.Key.Cancel));
        field.Until(State.Player);
        field.Host.Step(60);
    }

    [Fact]
    public void The_large_map_leads_to_the_map_of_the_world_and_back_to_the_field()
    {
        Open(System.Input.Key.Shortcut, State.ExpandMinimap);
        field.Host.Tap(KeyOf(System.Input.Key.Action));
        field.Host.Step(5);
        Open(System.Input.Key.Menu, State.GpsMenu);
        Assert.True(Scenes.Any<GpsMenuScreen>() is { IsOpen: true });
        // A single Cancel leads from the world map straight to the field, without stopping at the
        // large map.
        Back();
        Assert.True(PlayedField.Player.Node.IsShown);
    }

    [Fact]
    public void The_map_of_the_world_tells_to_which_part_of_a_town_to_go_for_whoever_is_there()
    {
        // Set before the map is opened, so that the text is built with the flag already in place.
        Systems.StoryFlag.Set(Data.Master.Rows.Flags.chart_signed, true);
        Open(System.Input.Key.Shortcut, State.ExpandMinimap);
        Open(System.Input.Key.Menu, State.GpsMenu);
        Assert.Contains("Next: Lamp Ness", Scenes.Any<GpsMenuScreen>()!.Node.Gather<Label>().Living().Select(static l => l.Text));
        Back();
    }

    [Fact]
    public void Whoever_is_far_out_at_sea_is_seen_on_the_map_of_the_world()
    {
        Open(System.Input.Key.Shortcut, State.ExpandMinimap);
        Open(System.Input.Key.Menu, State.GpsMenu);
        var screen = Scenes.Any<GpsMenuScreen>()!;
        var world = screen.Node.Find("map")!.Get<GpsMap>()!;
        var (sheet, list) = (Box.Of(world.Node), Box.Of(screen.Node.Find("side/placeList")!));
        // The part of the window where a mark can be seen: it starts at the lower corner of the
        // map sheet and ends on the right where the list of places begins, because a mark beneath
        // the list would be hidden.
        Vector2 from = sheet.ToWindow(new(sheet.Area.X, sheet.Area.Y)),
            to = new(list.ToWindow(new(list.Area.X, 0)).X, sheet.ToWindow(new(0, sheet.Area.Top)).Y);
        // The four extreme points of the map, for example (1, 0) for the full width at height
        // zero.
        foreach (var corner in new Vector2[] { new(0, 0), new(1, 0), new(0, 1), new(1, 1) })
        {
            var here = new GpsPoint(IconType.Player, "", corner * GpsData.GpsUiSize);
            world.Show(
                new()
                {
                    Map = Data.Master.MasterManager.GetData<Data.Master.Gps>(1)!,
                    GpsPlayerPoint = here,
                    GpsTransportationPoints = [],
                    GpsPoints = [],
                }
            );
            field.Host.Step(2);
            Node? mark = null;
            // The other lists of points are empty, so the active mark found here is the player's.
            foreach (var node in world.Node.Find("land/marks")!.Children)
                if (node.Active && node.Get<GpsMark>() != null)
                    mark = node;
            var seen = Box.Of(mark!).ToWindow(default);
            Assert.InRange(seen.X, from.X, to.X);
            Assert.InRange(seen.Y, from.Y, to.Y);
        }
        Back();
    }

    /// <summary>Somebody leaves full screen while they are open.</summary>
    [Fact]
    public void Chart_and_pause_fit_a_window_of_another_shape()
    {
        // The chart is opened in one shape and the window changed while it is open. Its land must
        // then lie exactly where it lies when the chart is opened afresh in the new shape.
        Window.Show(WindowMode.Window, 320, 137);
        field.Host.Step(5);
        OpenChart();
        Window.Show(WindowMode.Window, 320, 180);
        field.Host.Step(5);
        var seen = Land();
        Back();
        OpenChart();
        Assert.Equal(Land(), seen);
        Back();

        field.Host.Snapshot(); // draws the town
        Open(System.Input.Key.PageDown, State.FieldHelp);
        Window.Show(WindowMode.Window, 320, 137);
        field.Host.Step(5);
        var behind = (RenderTarget)Camera.FrontRenderTarget.Material!.Texture("_MainGameTex")!;
        // The picture behind the help was drawn before the window changed. A black middle would
        // mean that it was lost with the change.
        Assert.NotEqual(Color.Black, behind.Pixel(behind.Width / 2, behind.Height / 2));

        void OpenChart()
        {
            Open(System.Input.Key.Shortcut, State.ExpandMinimap);
            Open(System.Input.Key.Menu, State.GpsMenu);
        }
        static Vector2 Land() => Box.Of(Scenes.Any<GpsMap>()!.Node.Find("land")!).Offset;
    }

    [Fact]
    public void Nobody_is_squeezed_after_a_fight_in_which_the_window_got_narrower()
    {
        field.MeetSomebody();
        // The window changes during the fight, after the field's own picture was set up, so the
        // field has to catch up on its return.
        Window.Show(WindowMode.Window, 320, 200);
        field.Host.Step(5);
        float part = Seen();
        field.Win();
        // Below 1 means that the narrower window shows only part of the picture's width. The same
        // share must hold after the fight, or figures would be drawn too thin.
        Assert.Equal((true, part), (part < 1, Seen()));

        static float Seen() => Camera.FrontRenderTarget.Material!["_MainGameUH"] - Camera.FrontRenderTarget.Material["_MainGameUL"];
    }

    [Fact]
    public void The_round_map_tells_of_stores_that_are_near()
    {
        // Nothing is near at the start, which makes the later count meaningful.
        Assert.Equal(0, Seen());
        var beforeTheChandler = PlayedField.Map.ConvertCellPositionToWorldPosition(new(47, 31, 1));
        PlayedField.Player.Init(beforeTheChandler, Layer.GroundLayer, Map.MapConstants.DirectionBitUp);
        field.Host.Step(5);
        Assert.InRange(Seen(), 1, 9);

        static int Seen()
        {
            int count = 0;
            // Inactive marks are skipped, as they stay among the children without being shown.
            foreach (var node in Scenes.Any<FieldDial>()!.Node.Find("marks")!.Children)
                if (node.Active && node.Get<GpsSign>() != null)
                    count++;
            return count;
        }
    }

    [Fact]
    public void The_help_tells_what_keys_do()
    {
        Open(System.Input.Key.PageDown, State.FieldHelp);
        field.Host.Tap(KeyOf(System.Input.Key.Down));
        field.Host.Step(5);
        field.Host.Tap(KeyOf(System.Input.Key.Action));
        field.Host.Step(30);
        Assert.Equal(0, Pluses()); // either of two keys
        field.Host.Tap(KeyOf(System.Input.Key.Down));
        field.Host.Step(5);
        Assert.Equal(1, Pluses()); // both, to leave a fight
        // The first Cancel only leaves the lesson and stays in the help; it takes the second, in
        // Back, to return to the field.
        field.Host.Tap(KeyOf(System.Input.Key.Cancel));
        field.Host.Step(30);
        Assert.Equal(State.FieldHelp, PlayedField.Now);
        Back();

        static int Pluses() =>
            Scenes
                .Any<UI.KeyInput.LessonController>()!
                .Node.Gather<Label>()
                .Living()
                .Count(static l => l.IsRunning && l.Node.Name == "plus");
    }
}
