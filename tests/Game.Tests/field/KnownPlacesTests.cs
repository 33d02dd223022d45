/*
 * Plays through places of the real maps: a bridge with a way beneath it, stamps that hurt by the
 * clock, and a bell that carries the player under the sea. Each class opens its map through the
 * base constructor and then works with the inherited field, while ScenePlayer goes through talks
 * and keeps the lines it has read. Places are compared together with the floor or the game's
 * state, because a cell alone does not tell where the player is.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The bridge that one walks over and under.</summary>
[Trait("Speed", "Slow")]
public sealed class LongBridgeTests() : PlayedStory(PlayedField.On("long_bridge", 1, () => { }))
{
    static Layer Floor => PlayedField.Player.Node.Layer;

    [Fact]
    public void Whoever_is_on_it_does_not_fall_and_whoever_is_below_does_not_climb()
    {
        TourTests.Travel(field, new(12, 12), Floor);
        field.Walk(4, 0);
        field.Walk(0, -1);
        field.Walk(0, 2);
        // Cell 16, 13 exists twice, on the planks and below them. Only the floor tells the two
        // apart, and further down the same cell is expected with GroundLayer.
        Assert.Equal((new Vector2(16, 13), Layer.UpperLayer), (PlayedField.Place, Floor));
        // Leaving the bridge at either end, 20 or 12, has to bring the player back to the ground
        // floor.
        field.Walk(4, 0);
        Assert.Equal((new Vector2(20, 13), Layer.GroundLayer), (PlayedField.Place, Floor));
        field.Walk(-8, 0);
        Assert.Equal((new Vector2(12, 13), Layer.GroundLayer), (PlayedField.Place, Floor));

        var player = new ScenePlayer(field.Host);
        Go(player, 16, 14, 1, 0);
        Assert.Contains(player.Read, static line => line.Contains("He apologises."));
        field.Walk(0, -1);
        // Steps to both sides are tried under the planks; they must neither lift the player onto
        // the bridge nor lead out of column 16.
        field.Walk(-1, 0);
        field.Walk(1, 0);
        Assert.Equal((new Vector2(16, 13), Layer.GroundLayer), (PlayedField.Place, Floor));
        field.Walk(0, -3);
        Assert.Equal((new Vector2(16, 10), Layer.GroundLayer), (PlayedField.Place, Floor));
        Assert.Empty(errors);
    }

    /// <summary>Where there was one floor once, a wall and the sea lie below the planks now.</summary>
    [Theory]
    [InlineData(15), InlineData(17)]
    public async Task Whoever_saved_on_it_before_one_could_walk_under_it_stands_on_it(int x)
    {
        // Puts the player on the ground floor in the middle of the bridge, as an older save would
        // have it. Loading has to lift the player to UpperLayer.
        PlayedField.Player.Init(
            PlayedField.Map.ConvertCellPositionToWorldPosition(new(x, 13, 1)),
            Layer.GroundLayer,
            MapConstants.DirectionBitRight
        );
        field.Host.Step(3);
        await SaveSlotManager.Instance.SaveAutomatically();
        await SaveSlotManager.Instance.GotoLoadSaveData(SaveSlotManager.Instance.GetLatestSaveSlotData(false, false));
        // The state is still Player when loading begins, so the test first waits for it to change
        // and then for it to return.
        field.Host.Until(() => PlayedField.Now != State.Player, 4);
        field.Host.Until(() => PlayedField.Now == State.Player, 10);
        Assert.Equal((new Vector2(x, 13), Layer.UpperLayer), (PlayedField.Place, Floor));
        // From 15 this is three steps to the left, from 17 five; both end beside the bridge at 12.
        field.Walk(12 - x, 0);
        Assert.Equal((new Vector2(12, 13), Layer.GroundLayer), (PlayedField.Place, Floor));
    }
}

/// <summary>The stamps in the Margins.</summary>
[Trait("Speed", "Slow")]
public sealed class StampTests() : PlayedStory(PlayedField.On("margins", 2, () => SaveMapManager.Instance.SetEncountEnable(false)))
{
    /// <summary>
    /// Read anew at each use, so the tests keep copies to compare with.
    /// </summary>
    static int Hp => UserDataManager.Instance.GetMemberData(0)!.Parameter.CurrentHP;

    [Fact]
    public void They_come_down_by_the_clock()
    {
        TourTests.Travel(field, new(39, 17), PlayedField.Player.Node.Layer);
        int before = Hp;
        field.Host.Step(240);
        Assert.Equal(before, Hp); // between two rows nobody is stamped
        field.Walk(0, -1);
        field.Host.Until(() => Hp < before, 5);
        int after = Hp;
        // A second loss is awaited, which shows that the stamps come again and do not strike just
        // once.
        field.Host.Until(() => Hp < after, 5);
        Assert.Empty(errors);
    }
}

/// <summary>The bell that sails.</summary>
[Trait("Speed", "Slow")]
public sealed class EvensongTests() : PlayedStory(PlayedField.On("bellhithe", 3, () => SaveMapManager.Instance.SetEncountEnable(false)))
{
    [Fact]
    public void She_dives_to_whoever_keeps_a_store_below()
    {
        var player = new ScenePlayer(field.Host);
        DataStorage.Instance.Set("ScenarioFlag1", 218, 0);
        Go(player, 34, 14, 1, 0);
        Enter(player, "shore");
        Go(player, 210, 168);
        field.Walk(3, 0);
        field.Host.Step(60);
        const int evensong = 8;
        Assert.Equal(("shore", evensong), (Here, Integrator.Instance!.entityAccessor!.GetCurrentTransportation()!.id));
        field.Host.Step(60);
        field.Host.Tap(Key.Z);
        // Map and state are awaited together, so that the player can already be moved when the
        // next lines run.
        field.Host.Until(() => Here == "seabed" && PlayedField.Now == State.Player, 15);
        field.Host.Step(60);
        // Sets the player down near the goal without walking there. Z is kept, so that the depth
        // of the present floor stays.
        PlayedField.Player.Node.WorldPlace = PlayedField.Map.ConvertCellPositionToWorldPosition(new(108, 190, 0)) with
        {
            Z = PlayedField.Player.Node.WorldPlace.Z,
        };
        field.Host.Step(5);
        // Walks up in short presses until a deed is offered. The limit of eight ends the loop even
        // if none turns up.
        for (int i = 0; i < 8 && MapUIManager.Instance.Deed == default; i++)
        {
            field.Host.Hold(Key.UpArrow, 6);
            field.Host.Step(30);
        }
        field.Host.Tap(Key.Z);
        // The talk is watched until the shop opens; the test itself then leaves the shop with X,
        // and the second Watch plays the rest.
        player.Watch(until: () => ShopUIManager.Instance.InShopping);
        field.Host.Step(60);
        field.Host.Tap(Key.X);
        field.Host.Step(30);
        field.Host.Tap(Key.X);
        player.Watch();
        Assert.Contains(player.Read, static line => line.Contains("the glass mists over"));
        Assert.Equal(("seabed", State.Player), (Here, PlayedField.Now));
        Assert.Empty(errors);
    }
}
