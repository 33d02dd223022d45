/*
 * Plays three journeys from the shore map, by ferry, through the air and below the sea, once for
 * each input device. A test stores its device, puts the vehicles on the map with Put, then moves
 * through Go, Steer or Deed, which turn one intention into keys, pad actions or mouse input. The
 * waiting helpers come between a press and a check, because positions and vehicle are read from
 * the running game's shared managers. Interrupt compares the state aboard before and after a fight
 * and a reload. Cells count downwards, so a negative y leads up the map.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using Vorn.UI;
using static Vorn.Tests.PlayedField;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>From Saltmouth by sea, by air and below the water, with each device and nothing else; a fight and a saved game come between.</summary>
[Trait("Speed", "Slow")]
public sealed class TravelTests : IDisposable
{
    /// <summary>
    /// Ids as Vehicle reports them. Walking counts as a means of transport too, so having landed or
    /// gone ashore is checked as id 1, not as null.
    /// </summary>
    const int onFoot = 1,
        ferry = 2,
        errata = 6,
        evensong = 8;

    public enum Device
    {
        Keys,
        Pad,
        Mouse,
    }

    /// <summary>
    /// xUnit builds a new instance for each case, so no journey inherits vehicles or position from
    /// another. Random encounters are off; a chance fight would break the exact cell counts.
    /// </summary>
    readonly PlayedField field = On("shore", 1, () => SaveMapManager.Instance.SetEncountEnable(false));
    /// <summary>
    /// Go, Steer, Deed and Interrupt branch on this, so a test sets it before its first move.
    /// </summary>
    Device device;

    public void Dispose() => field.Dispose();

    static int Vehicle => Interpreter.Integrator.Instance!.entityAccessor!.GetCurrentTransportation()!.id;
    static bool IsAbove => PlayedField.Map.EqualViewType(ViewType.Bird);
    static string MapName => MasterManager.GetData<Data.Master.Map>(UserDataManager.Instance.CurrentMapId)!.MapName;

    static Vector2 WaitsAt(int vehicle) =>
        CellOf(Interpreter.Integrator.Instance!.entityAccessor!.GetTransportation(vehicle)!.MapObject!.Node.WorldPlace);

    static void Put(int vehicle, Vector2 cell) =>
        PlayedField.Map.TransportationEnabled(
            vehicle,
            true,
            UserDataManager.Instance.CurrentMapId,
            cell,
            Layer.GroundLayer,
            MapConstants.DirectionBitLeft,
            true
        );

    /// <summary>
    /// Presses nothing, only waits. The condition also holds while hovering or before an input has
    /// taken effect, so callers first step a few frames or wait for the change they expect.
    /// </summary>
    void Settle()
    {
        field.Host.Until(() => Now == State.Player && !PlayedField.Map.IsDuringTakeoffAndLanding && !Player.IsMoving, 15);
        field.Host.Step(5);
    }

    void Arrive(string map)
    {
        // The name is awaited first, since the player may still have control on the old map, where
        // Settle alone would be content.
        field.Host.Until(() => MapName == map && Now == State.Player, 15);
        field.Host.Step(5); // a bell sinks to the ground
        Settle();
    }

    /// <summary>The window shows 320 by 180 pixels of the map.</summary>
    static Vector2 PixelOf(Vector2 cell)
    {
        // The camera looks at the window's middle, (160, 90), so a cell 16 pixels right of the
        // camera is at (176, 90). The result goes stale once the camera moves.
        var middle = CommonCamera.Instance!.CameraFieldMain.Node.WorldPlace;
        var place = PlayedField.Map.ConvertCellPositionToWorldPosition(new(cell, 0));
        return new Vector2(160, 90) + new Vector2(place.X - middle.X, place.Y - middle.Y);
    }

    void Click(Vector2 pixel, Key button = Key.Mouse0)
    {
        field.Host.Click((int)pixel.X, (int)pixel.Y, button);
        field.Host.Step(2);
    }

    /// <summary>
    /// Moves along one axis at a time: the pad repeats Abs(x + y) times, so (-4, 0) gives four
    /// steps left, but (2, -2) would give none.
    /// </summary>
    void Go(int x, int y)
    {
        if (device == Device.Keys)
            field.Walk(x, y);
        else if (device == Device.Mouse)
            Click(PixelOf(Place + new Vector2(x, y)));
        else
            for (int i = Math.Abs(x + y); i > 0; i--)
            {
                field.Host.Hold(
                    x < 0 ? PadAction.Left
                        : x > 0 ? PadAction.Right
                        : y < 0 ? PadAction.Up
                        : PadAction.Down,
                    2
                );
                // Waiting out the step keeps one press to one cell.
                field.Host.Until(() => !Player.IsMoving, 5);
            }
        // Gives a click or a map event time to begin; otherwise Settle could return before
        // anything moved.
        field.Host.Step(5);
        Settle();
    }

    /// <summary>The sign in the corner that tells what the vehicle can do here.</summary>
    static Vector2 Guide =>
        Scenes.Any<FieldHud>()!.Node.Find("rows/signs/landingGuide")!.Box is { Area: var area } box
            ? box.ToWindow(new(area.X + area.Width / 2, area.Y + area.Height / 2))
            : default;

    /// <summary>A fight, and a bookmark that the game goes on from: both leave everybody aboard where they were.</summary>
    void Interrupt()
    {
        // Taken as one tuple, so a change in vehicle, view, map, cell or visibility fails the
        // comparison. It is compared after the fight and again after loading, which tells the two
        // causes apart.
        var before = Aboard();
        field.Fight();
        Settle();
        Assert.Equal(before, Aboard());

        field.Host.Step(60);
        // The mouse cases work the menus by keys.
        var hands = new Hands(field, device == Device.Pad ? Hand.Pad : Hand.Keys);
        hands.LeaveBookmark();
        hands.GoOnAtTitleWith(SaveSlotManager.SuspendedSlotId);
        Settle();
        Assert.Equal(before, Aboard());

        static (int, bool, string, Vector2, bool IsSeen, bool Waits) Aboard() =>
            (
                Vehicle,
                IsAbove,
                MapName,
                Place,
                Player.Node.Active,
                Interpreter.Integrator.Instance!.entityAccessor!.GetTransportation(Vehicle)!.MapObject is { Node.Active: true }
            );
    }

    [Theory]
    [InlineData(Device.Keys)]
    [InlineData(Device.Pad)]
    [InlineData(Device.Mouse)]
    public void By_sea_and_into_town(Device with)
    {
        device = with;
        Put(ferry, new(126, 180));
        // Five cells down end on the ferry's own cell, (126, 180); stepping onto it is what boards
        // it.
        Go(0, 2);
        Go(0, 2);
        Go(0, 1);
        Assert.Equal((ferry, new Vector2(126, 180)), (Vehicle, Place));
        Go(4, 0);
        Interrupt();
        // From (130, 180) the first step sails to (130, 179), the second goes ashore at (130, 178)
        // and leaves the ferry one cell behind.
        Go(0, -1);
        Go(0, -1);
        Assert.Equal((onFoot, new Vector2(130, 178), new Vector2(130, 179)), (Vehicle, Place, WaitsAt(ferry)));
        Go(-4, 0);
        Go(0, -4);
        Go(0, -1);
        Arrive("saltmouth"); // by its southern gate: the road from the west
        Go(-1, 0);
        Arrive("shore");
        // The ferry has to keep its mooring through the change of map and back.
        Assert.Equal(new(130, 179), WaitsAt(ferry));
    }

    [Theory]
    [InlineData(Device.Keys)]
    [InlineData(Device.Pad)]
    [InlineData(Device.Mouse)]
    public void By_air(Device with)
    {
        device = with;
        Put(errata, new(128, 175));
        Put(evensong, new(128, 172)); // something on the way does not stop who flies over it
        Go(1, 0);
        if (device == Device.Keys)
            field.Host.Tap(Key.Z);
        else if (device == Device.Pad)
            field.Host.Tap(PadAction.Enter);
        else
            Click(PixelOf(new(128, 175)));
        // Settle would already be satisfied before the takeoff starts, so the bird's view is
        // awaited first.
        field.Host.Until(() => IsAbove, 5);
        Settle();

        Steer();
        // From row 175 this takes at least eight rows, well past the vehicle waiting at row 172.
        Assert.True(Place.Y < 168, $"{Place}");
        Interrupt();
        // Read after the interruption, so that only the input below can account for the
        // difference.
        float height = PlayedField.Map.GetFlightAltitudeFieldOfViewRatio(true);
        if (device == Device.Keys)
            field.Host.Hold(Key.UpArrow, 20);
        else if (device == Device.Pad)
            field.Host.Hold(PadAction.Up, 20);
        else
            Input.Put(InputEvent.Wheel(-1));
        field.Host.Step(30);
        Assert.True(PlayedField.Map.GetFlightAltitudeFieldOfViewRatio(true) < height);

        if (device == Device.Keys)
            field.Host.Tap(Key.X);
        else if (device == Device.Pad)
            field.Host.Tap(PadAction.Cancel);
        else
            Click(new(160, 90), Key.Mouse1);
        // In level flight Settle has nothing to wait for; the change to walking marks the landing.
        field.Host.Until(() => Vehicle == onFoot, 5);
        Settle();
        Assert.False(IsAbove);
    }

    /// <summary>On for a second.</summary>
    void Steer()
    {
        if (device == Device.Keys)
            field.Host.Hold(Key.Z, 60);
        else if (device == Device.Pad)
            field.Host.Hold(PadAction.Enter, 60);
        else
        {
            field.Host.Point(160, 175);
            field.Host.Hold(Key.Mouse0, 60);
        }
        Settle();
    }

    [Theory]
    [InlineData(Device.Keys)]
    [InlineData(Device.Pad)]
    [InlineData(Device.Mouse)]
    public void Below_the_sea(Device with)
    {
        device = with;
        Put(evensong, new(126, 180));
        Go(0, 2);
        Go(0, 2);
        Go(0, 1);
        Go(0, 2);
        Go(0, 2);
        // Boarded at row 180, then four rows further: 184.
        Assert.Equal((evensong, new Vector2(126, 184)), (Vehicle, Place));
        Interrupt();
        Deed();
        Arrive("seabed");
        var place = Place;
        if (device == Device.Mouse)
        {
            field.Host.Point(20, 90);
            field.Host.Hold(Key.Mouse0, 40);
            Settle();
        }
        else
            Go(-2, 0);
        // Holding the mouse covers no fixed distance, so only the direction and an unchanged row
        // are checked.
        Assert.True(Place.X < place.X && Place.Y == place.Y, $"{Place}");
        Interrupt();
        Deed();
        Arrive("shore");
        Assert.False(IsAbove);

        // Serves both ways: it dives from the shore and surfaces from the seabed.
        void Deed()
        {
            if (device == Device.Keys)
                field.Host.Tap(Key.Z);
            else if (device == Device.Pad)
                field.Host.Tap(PadAction.Enter);
            else
            {
                field.Host.Point(160, 90);
                field.Host.Step(2);
                field.Host.Point(170, 90); // a mouse that moves brings more signs beside this one
                field.Host.Step(5);
                // Guide is read only now, after the signs have been laid out anew; a position
                // taken earlier could miss.
                Click(Guide);
            }
        }
    }
}
