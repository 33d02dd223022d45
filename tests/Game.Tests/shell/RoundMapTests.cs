/*
 * Checks what the round map shows: how a small map is fitted in, where the sign for the way on
 * stands, and where the player's marker lies at the edges of a large map. Each test puts a player
 * on a field and then reads MapUIManager or the nodes of the dial.
 */
using Engine;
using Vorn.Systems;
using Vorn.UI;
using Vorn.UI.Gps;

namespace Vorn.Tests;

[Trait("Speed", "Slow")]
public sealed class RoundMapTests
{
    [Fact]
    public void A_small_place_fills_the_round_map_with_its_shorter_side()
    {
        // Twenty cells wide and sixteen high, with the player in column 10 of row 8.
        string[] rows = [.. Enumerable.Repeat("....................", 16)];
        rows[8] = "..........@.........";
        using var field = new PlayedField(string.Join('/', rows));
        field.Host.Step(5);
        var (from, to) = MapUIManager.Instance.EndsOnDial();
        // The height fits exactly, from 0 to 1, and the width is 20 / 16 = 1.25 dials. The middle
        // of the player's cell lies 10.5 / 16 = .65625 from the left edge, and -.15625 + .65625 =
        // .5 puts it in the middle of the dial.
        Assert.Equal([-.15625f, 0, 1.09375f, 1], [from.X, from.Y, to.X, to.Y], Same);
        Assert.Equal(16 * 16 / 544f, MapUIManager.Instance.PartOnDial);

        static bool Same(float a, float b) => Math.Abs(a - b) < 1e-4f;
    }

    /// <summary>Flags are those of the story's goals.</summary>
    [Theory]
    [InlineData("long_bridge", 80)] // over the bridge, not back
    [InlineData("bellhithe", 93)] // stairs that only a scene opens
    [InlineData("bellhithe", 96)]
    [InlineData("nearly_low", 123)] // a bird with a house on its back
    public void The_map_marks_the_way_on_in_the_east(string place, int flag)
    {
        using var field = PlayedField.On(place, 1, static () => { });
        // Sets the given flag and clears those after it up to 182, so that the story stands just
        // there: for 80, flag 80 is set and 81 to 182 are not.
        for (int later = flag; later <= 182; later++)
            StoryFlag.Set(later, later == flag);
        var way = MapUIManager.Instance.SignsHere.Single(s => s.IconType == IconType.Next).Pos;
        Assert.True(way.X > PlayedField.Player.Node.WorldPlace.X + 100);
    }

    [Fact]
    public void Whoever_is_in_a_corner_of_the_sea_is_seen_whole_on_the_round_map()
    {
        using var field = PlayedField.On("shore", 1, static () => { });
        var dial = Scenes.Any<FieldDial>()!.Node;
        foreach (var (x, y) in new[] { (1, 1), (254, 1), (254, 254) })
        {
            PlayedField.Player.Init(PlayedField.Map.ConvertCellPositionToWorldPosition(new(x, y, 1)), Layer.GroundLayer, 1);
            field.Host.Step(3);
            // Near a corner the marker has to leave its usual place, by 20 or more, yet not by
            // more than .35 of the dial's width, which is 35 on a dial 100 wide.
            Assert.InRange(Box.Of(dial.Find("here")!).Offset.Length(), 20, Box.Of(dial).Measured.X * .35f);
        }
    }
}
