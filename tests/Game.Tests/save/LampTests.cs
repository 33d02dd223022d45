/*
 * Plays the ways of saving and loading on real maps, once for each Hand, and compares map and cell
 * before and after. Begin prepares the field and returns the Hands that act on it; Here reads the
 * current position from the running game. Window size and touch mode are static and are set back
 * in Dispose.
 */
using System.Numerics;
using Vorn.Management;
using Vorn.Map;
using static Vorn.Tests.PlayedField;

namespace Vorn.Tests;

/// <summary>All ways to keep a game, and both to go on with it, with whatever the player holds.</summary>
[Trait("Speed", "Slow")]
public sealed class LampTests : IDisposable
{
    /// <summary>
    /// Pages are numbered from 1, while the list of slots begins at 0, so this page is entry 0.
    /// </summary>
    const int signed = 1;
    PlayedField field = null!;

    public void Dispose()
    {
        Choose(isTouch: false);
        field.Dispose();
        Size = (320, 180);
    }

    Hands Begin(string map, Hand hand)
    {
        // The size has to be set before the field is made, as Hands reckons its clicks for this
        // window.
        Size = (1280, 720);
        field = On(map, 1, static () => SaveMapManager.Instance.SaveData.TapMode = true, isTouch: hand == Hand.Finger);
        field.Host.Step(60);
        return new(field, hand);
    }

    static (int Map, Vector2 Place) Here => (SaveMapManager.Instance.SaveData.MapId, Place);

    [Theory]
    [InlineData(Hand.Keys)]
    [InlineData(Hand.Pad)]
    [InlineData(Hand.Mouse)]
    [InlineData(Hand.Finger)]
    public void Whoever_signs_at_the_lamp_goes_on_there(Hand hand)
    {
        var player = Begin("saltmouth", hand);
        player.WalkTo(Place - new Vector2(2, 0)); // the plate before the lamp
        var place = Here;
        player.Sign(signed);
        Assert.True(SaveSlotManager.Instance.SaveSlotDataList[0].IsSuccess);
        player.GoOnAtTitleWith(signed);
        Assert.Equal(place, Here);
        // The player walks away first, or a load that did nothing would pass as well.
        player.WalkTo(Place + new Vector2(2, 0));
        player.GoOnWith(signed);
        Assert.Equal(place, Here);
    }

    [Theory]
    [InlineData(Hand.Keys)]
    [InlineData(Hand.Pad)]
    [InlineData(Hand.Mouse)]
    [InlineData(Hand.Finger)]
    public void So_does_whoever_signs_outside_arrives_somewhere_or_leaves_a_bookmark(Hand hand)
    {
        var player = Begin("shore", hand);
        var outside = Here;
        player.Sign(signed);
        player.WalkTo(Place - new Vector2(0, 2)); // into the town
        // Arriving on the other map also writes the automatic save, so the wait covers the new
        // map, that save and the return of control.
        field.Host.Until(
            () =>
                Here.Map != outside.Map && SaveSlotManager.Instance.AutoSlot.IsSuccess && Now == Scene.SubSceneManagerMainGame.State.Player,
            10
        );
        field.Host.Step(60);
        var arrival = Here;
        player.WalkTo(Place + new Vector2(2, 0)); // along the street
        var bookmark = Here;
        player.LeaveBookmark();
        // If two of the places were the same, the comparisons below could not tell which save was
        // loaded.
        Assert.Equal(3, new[] { outside, arrival, bookmark }.Distinct().Count());

        // The six loads alternate between title and running game, so each of the three saves is
        // opened both ways. No two neighbours lead to the same place, and the bookmark is still
        // there the second time.
        player.GoOnAtTitleWith(SaveSlotManager.AutoSlotId);
        Assert.Equal(arrival, Here);
        player.GoOnWith(SaveSlotManager.SuspendedSlotId);
        Assert.Equal(bookmark, Here);
        player.GoOnAtTitleWith(signed);
        Assert.Equal(outside, Here);
        player.GoOnWith(SaveSlotManager.AutoSlotId);
        Assert.Equal(arrival, Here);
        player.GoOnAtTitleWith(SaveSlotManager.SuspendedSlotId);
        Assert.Equal(bookmark, Here);
        player.GoOnWith(signed);
        Assert.Equal(outside, Here);
    }
}
