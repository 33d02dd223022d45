/*
 * Asks MapRouteSearcher for a way to a cell behind a wall, on maps of one row, and checks where it
 * ends.
 */
using System.Numerics;
using Engine;
using Vorn.Map;

namespace Vorn.Tests;

[Trait("Speed", "Slow")]
public sealed class WayTowardsTests
{
    /// <summary>
    /// The wall in cell 5 ends the first way at 4,0; the wall in cell 1 leaves no way at all.
    /// </summary>
    [Theory]
    [InlineData("@....#......", 11, "4,0")]
    [InlineData("@#....", 5, "")]
    public void Who_points_at_what_cannot_be_reached_goes_as_near_as_one_gets(string walls, int goal, string end)
    {
        using var field = new PlayedField(walls);
        var map = PlayedField.Map;
        var here = MapRouteSearcher.EntityWorldPositionToCellPosition(map, PlayedField.Player);
        var way = MapRouteSearcher.SearchTowards(map, here, here + new Vector3(goal, 0, 0), PlayedField.Player, static _ => true);
        Assert.Equal(end, way.Count == 0 ? "" : $"{PlayedField.CellOf(way[^1]).X},{PlayedField.CellOf(way[^1]).Y}");
    }
}
