using Vorn.Map;

namespace Vorn.Tests;

/// <summary>The ground of the view from above.</summary>
public sealed class BentGroundTests
{
    [Theory]
    [InlineData(0, .9, 360, 0)] // flat as long as nothing bends it
    [InlineData(2, .5, 0, 0)]
    [InlineData(2, .25, -225, 0)]
    [InlineData(10, .75, 221.6, -39.07)] // the end of the second strip: a quarter of 900 under 10 degrees
    [InlineData(10, 1.5, 705, -490)]
    public void Each_strip_leans_a_little_more(float angle, float row, float away, float height)
    {
        var (z, y) = new BentGround(900, angle).At(row);
        Assert.Equal((away, height), (MathF.Round(z, 1), MathF.Round(y, 2)), new Near());
    }

    sealed class Near : IEqualityComparer<(float, float)>
    {
        public bool Equals((float, float) a, (float, float) b) => Math.Abs(a.Item1 - b.Item1) < 1 && Math.Abs(a.Item2 - b.Item2) < 1;

        public int GetHashCode((float, float) pair) => 0;
    }
}

/// <summary>Screens that are asked for in the middle of a step.</summary>
public sealed class RemoteUiCommandTests
{
    [Fact]
    public void Only_the_last_wish_comes_true_and_only_once()
    {
        var (asked, waiting) = (new List<string>(), new RemoteUiCommand());
        Assert.False(waiting.Excute());
        waiting.Request(UiCommand.CreateMenuCommand(() => asked.Add("menu")));
        waiting.Request(UiGpsCommand.CreateCommand((magic, chosen) => asked.Add($"map {magic} {chosen}"), true));
        Assert.True(waiting.Excute());
        Assert.False(waiting.Excute());
        waiting.Request(UiCommand.CreateMinimapCommand(() => asked.Add("small map")));
        waiting.Clear();
        Assert.False(waiting.Excute());
        Assert.Equal(["map True True"], asked);
    }
}
