using Vorn.UI;

namespace Vorn.Tests;

[Trait("Speed", "Slow")]
public sealed class RoundMapTests
{
    [Fact]
    public void A_small_place_fills_the_round_map_with_its_shorter_side()
    {
        string[] rows = [.. Enumerable.Repeat("....................", 16)];
        rows[8] = "..........@.........";
        using var field = new PlayedField(string.Join('/', rows));
        field.Host.Step(5);
        var (from, to) = MapUIManager.Instance.EndsOnDial();
        Assert.Equal([-.15625f, 0, 1.09375f, 1], [from.X, from.Y, to.X, to.Y], Same);
        Assert.Equal(16 * 16 / 544f, MapUIManager.Instance.PartOnDial);

        static bool Same(float a, float b) => Math.Abs(a - b) < 1e-4f;
    }
}
