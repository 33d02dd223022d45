/*
 * Checks that the player's sprite turns half transparent in woods and in a river. Both tests
 * search the map's cell attributes for a fitting place instead of naming one, put the player
 * there, and read the opacity from the sprite's material.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using static Vorn.Tests.PlayedField;

namespace Vorn.Tests;

[Trait("Speed", "Slow")]
public sealed class WoodsTests
{
    const int wood = 7;

    [Fact]
    public void Woods_half_hide_who_walks_in_them()
    {
        using var field = new PlayedField();
        var land = MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == "shore");
        (SaveMapManager.Instance.SaveData.MapId, SaveMapManager.Instance.SaveData.PointIn) = (land.Id, 1);
        // The save is written only after map and entry were set in it, so loading it brings the
        // field up on that land.
        field.Load(Json.Write(SaveMapManager.Instance.SaveData));

        // From open ground through a single step of the wood's edge, and back.
        var edge = (
            from x in Enumerable.Range(2, PlayedField.Map.GetCollisionLayerWidth() - 4)
            from y in Enumerable.Range(2, PlayedField.Map.GetCollisionLayerHeight() - 4)
            where Ground(x, y) == wood && Ground(x - 1, y) is 1 && Ground(x + 1, y) == wood
            select new Vector2(x - 1, y)
        ).First();
        // The search runs from 2 to the width less 3, so that the neighbours x - 1 and x + 1 stay
        // inside the map. The cell it gives is the open one left of the wood, and one step to the
        // right enters the edge.
        Player.Init(PlayedField.Map.ConvertCellPositionToWorldPosition(new(edge, 1)), Layer.GroundLayer, MapConstants.DirectionBitRight);
        field.Host.Step(3);
        Assert.Equal(1, Opacity);
        field.Walk(1, 0);
        Assert.InRange(Opacity, .5f, .6f);
        field.Walk(-1, 0);
        Assert.Equal(1, Opacity);
    }

    [Fact]
    public void Whoever_rides_through_a_river_stays_half_hidden_in_a_scene()
    {
        const int pelican = 3,
            river = 10;
        using var field = On("shore", 1, static () => SaveMapManager.Instance.SetEncountEnable(false));
        var water = (
            from x in Enumerable.Range(2, PlayedField.Map.GetCollisionLayerWidth() - 4)
            from y in Enumerable.Range(2, PlayedField.Map.GetCollisionLayerHeight() - 4)
            where Ground(x, y) == river
            select new Vector2(x, y)
        ).First();
        // The mount is put on the water cell first and then mounted, and the player is set down on
        // the same cell last.
        PlayedField.Map.TransportationEnabled(pelican, true, UserDataManager.Instance.CurrentMapId, water, Layer.GroundLayer, 0, true);
        PlayedField.Map.ChangeTransportation(pelican, true, false, ViewType.Normal);
        Player.Init(PlayedField.Map.ConvertCellPositionToWorldPosition(new(water, 1)), Layer.GroundLayer, MapConstants.DirectionBitRight);
        Interpreter.Integrator.Instance!.entityAccessor!.SwitchTransparentBody(Player);
        // Read with no frame in between, so the switch itself must leave the right opacity.
        Assert.InRange(Opacity, .5f, .6f);
    }

    static int Ground(int x, int y) => PlayedField.Map.GetCellAttribute(new(x, y));

    static float Opacity => Player.SpriteRenderer!.Material["_ConversionSemiTransparentAlpha"];
}
