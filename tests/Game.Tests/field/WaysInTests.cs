/*
 * Checks on the map "shore" that walking against a place leads into it, and that a closed one
 * keeps the player out. At puts him on a chosen cell with encounters off, and the tests then turn
 * him and watch the map's name.
 */
using System.Numerics;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using static Vorn.Tests.PlayedField;

namespace Vorn.Tests;

/// <summary>On the land, whoever walks against a house of a town or into the tear is let in, from whichever side.</summary>
[Trait("Speed", "Slow")]
public sealed class WaysInTests
{
    const int CorvinJoined = 80;

    static string MapName => MasterManager.GetData<Data.Master.Map>(UserDataManager.Instance.CurrentMapId)!.MapName;

    static PlayedField At(int x, int y, System.Action? prepare = null)
    {
        var field = On("shore", 1, () =>
        {
            SaveMapManager.Instance.SetEncountEnable(false);
            prepare?.Invoke();
        });
        var place = PlayedField.Map.ConvertCellPositionToWorldPosition(new(new Vector2(x, y), 1));
        Player.Init(place, Engine.Layer.GroundLayer, MapConstants.DirectionBitRight);
        field.Host.Step(3);
        return field;
    }

    /// <summary>
    /// Each row has the cell to start from and the way to press, with down as positive: 0, -1 walks
    /// up into the place.
    /// </summary>
    [Theory]
    [InlineData("margins", 213, 124, 0, 1)]
    [InlineData("margins", 209, 126, 1, 0)]
    [InlineData("saltmouth", 125, 174, 0, -1)]
    [InlineData("bellhithe", 190, 168, 1, 0)]
    [InlineData("wrenstow", 60, 134, 1, 0)]
    [InlineData("mayors_green", 134, 114, 0, -1)]
    [InlineData("nearly_low", 66, 201, 0, -1)]
    public void Every_side_leads_in(string town, int x, int y, int right, int down)
    {
        using var field = At(x, y);
        field.Turn(right, down);
        field.Host.Until(() => MapName == town, 5);
    }

    [Fact]
    public void Nobody_walks_over_the_houses_of_a_town_that_is_still_closed()
    {
        using var field = At(193, 169, () => Interpreter.DataStorage.Instance.Set("ScenarioFlag1", CorvinJoined, 0));
        field.Turn(0, -1);
        // A change of map would need some frames, so the test lets 60 pass before it says that
        // nothing happened.
        field.Host.Step(60);
        Assert.Equal(("shore", new Vector2(193, 169)), (MapName, Place));
    }
}
