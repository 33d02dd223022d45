/*
 * Plays the stretch from saltmouth's shops to the margins, with two balloon flights between. Begin
 * sets the story flags, Enter and Go lead through the maps, and LandAt brings the balloon down
 * near the next one, calling Board first if he is on foot. The rows play it with the default
 * answers, with other answers, and with scenes left.
 */
using System.Numerics;
using Engine;
using Vorn.Interpreter;
using Vorn.Map;
using Vorn.Scene;

namespace Vorn.Tests;

/// <summary>From Saltmouth's useless maps over the white east to the tear in the dunes.</summary>
[Trait("Speed", "Slow")]
public sealed class ErrataTests() : PlayedStory(PlayedField.On("shore", 1, Begin))
{
    const int balloon = 6;

    /// <summary>As the night on Nearly Island leaves it.</summary>
    static void Begin()
    {
        // Must come first: it sets the flags from 130 to 165 to 0. 60 and 180 lie outside that
        // range and are set by themselves.
        LowGuildTests.Begin(130);
        DataStorage.Instance.Set("ScenarioFlag1", 60, 0);
        DataStorage.Instance.Set("ScenarioFlag1", 180, 1);
    }

    static int Vehicle => Integrator.Instance!.entityAccessor!.GetCurrentTransportation()!.id;

    /// <summary>Who has left the scene stands beside the balloon.</summary>
    void Board()
    {
        var waits = PlayedField.CellOf(Integrator.Instance!.entityAccessor!.GetTransportation(balloon)!.MapObject!.Node.WorldPlace);
        // Goes to the cell two to the left of the balloon and then to the one beside it. With the
        // balloon at (10, 5) these are (8, 5) and (9, 5), so his last move is towards it before Z
        // is tapped.
        for (int away = 2; away > 0; away--)
            TourTests.Travel(field, waits - away * Vector2.UnitX, PlayedField.Player.Node.Layer);
        field.Host.Step(5);
        field.Host.Tap(Key.Z);
        // The vehicle changes before the take-off is over, so both are awaited, and then the
        // return of control.
        field.Host.Until(() => Vehicle == balloon && !PlayedField.Map.IsDuringTakeoffAndLanding, 12);
        field.Host.Until(() => PlayedField.Now == SubSceneManagerMainGame.State.Player, 12);
        field.Host.Step(60);
    }

    /// <summary>Lets the balloon down at a place that the player could fly to.</summary>
    void LandAt(Vector2 cell)
    {
        // He may be aboard already when a scene has put him there; boarding again would look for a
        // balloon that is not waiting.
        if (Vehicle != balloon)
            Board();
        // Sets him down over the cell instead of flying there, so the flight itself is not tested.
        // X then lands.
        PlayedField.Player.Init(
            PlayedField.Map.ConvertCellPositionToWorldPosition(new(cell, 1)),
            Layer.GroundLayer,
            MapConstants.DirectionBitLeft
        );
        field.Host.Step(3);
        field.Host.Tap(Key.X);
        field.Host.Until(() => Vehicle != balloon && PlayedField.Now == SubSceneManagerMainGame.State.Player, 12);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Four_hundred_useless_maps_lead_to_the_stroke_of_a_bell(bool otherwise, bool leaves = false)
    {
        if (leaves)
            Array.Fill(Management.PictureBookSaveManager.Instance.ScenarioFlags, true);
        var player = new ScenePlayer(field.Host, otherwise ? [1, 1] : []) { Leaves = leaves };
        Enter(player, "saltmouth");
        Assert.True(Has(130));
        Enter(player, "chart_house");
        Go(player, 15, 5, 0, -1);
        Enter(player, "saltmouth");
        Enter(player, "chandler");
        Go(player, 9, 7, 0, -1); // over the counter
        Enter(player, "saltmouth");
        Enter(player, "post_office");
        Go(player, 10, 7, 0, -1);
        Assert.True(Has(134));
        Enter(player, "saltmouth");
        // The scene in dry_anchor ends on the shore, so that is the map to wait for.
        Enter(player, "dry_anchor", then: "shore");
        Assert.True(Has(137));
        LandAt(new(193, 172));
        Enter(player, "bellhithe_pale");
        Go(player, 4, 20);
        Go(player, 33, 6);
        Go(player, 48, 6);
        Assert.Equal(("bellhithe", true), (Here, Has(143)));
        Enter(player, "shore");
        Assert.True(Has(144));
        LandAt(new(207, 128));
        Enter(player, "margins");
        Assert.Empty(errors);
    }
}
