/*
 * Checks the number helpers one by one: seeded draws, easing, curves, colour parsing, nearness of
 * vectors and the ordered map. The tests share no state and need neither host nor loop. Expected
 * values are mostly exact; the spread of the seeds is checked against a band.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class NumberTests
{
    [Fact]
    public void Draws_repeat_with_their_seed_and_reach_exactly_their_bounds()
    {
        int[] Draw(int seed)
        {
            var c = new Chance(seed);
            return [.. Enumerable.Range(0, 2000).Select(_ => c.Int(-2, 3))];
        }
        Assert.Equal(Draw(7), Draw(7));
        Assert.NotEqual(Draw(7), Draw(8));
        // Two thousand draws reach every value from -2 to 2: the lower bound is included and the
        // upper one, 3, is not.
        Assert.Equal([-2, -1, 0, 1, 2], Draw(7).Distinct().Order());
        var chance = new Chance(1);
        // An empty range gives its lower bound instead of failing.
        Assert.Equal(5, chance.Int(5, 5));
        Assert.InRange(chance.Int(int.MinValue, int.MaxValue), int.MinValue, int.MaxValue - 1);
        for (int i = 0; i < 1000; i++)
            Assert.InRange(chance.Float(0.1f, 0.3f), 0.1f, 0.3f);
    }

    [Fact]
    public void First_draws_of_neighbouring_seeds_are_spread_evenly()
    {
        var counts = new int[10];
        for (int seed = 0; seed < 10000; seed++)
            counts[new Chance(seed).Int(0, 10)]++;
        // A thousand per value is expected, with a standard deviation of sqrt(10000 * .1 * .9) =
        // 30, so the band is four deviations wide on each side. The seeds are fixed, so the result
        // doesn't vary between runs.
        Assert.All(counts, n => Assert.InRange(n, 880, 1120));
    }

    /// <summary>
    /// OutQuad, for instance, is 1 - .75 * .75 = .4375, and InOut is 3 * .0625 - 2 * .015625 =
    /// .15625.
    /// </summary>
    [Theory]
    [InlineData(Ease.Linear, 0.25f)]
    [InlineData(Ease.InQuad, 0.0625f)]
    [InlineData(Ease.OutQuad, 0.4375f)]
    [InlineData(Ease.InCubic, 0.015625f)]
    [InlineData(Ease.OutCubic, 0.578125f)]
    [InlineData(Ease.InQuart, 0.00390625f)]
    [InlineData(Ease.OutQuart, 0.68359375f)]
    [InlineData(Ease.InQuint, 0.0009765625f)]
    [InlineData(Ease.OutQuint, 0.7626953125f)]
    [InlineData(Ease.InExpo, 0.005524272f)]
    [InlineData(Ease.OutExpo, 0.8232233f)]
    [InlineData(Ease.InOut, 0.15625f)]
    [InlineData(Ease.Hold, 0f)]
    public void Easing_at_a_quarter(Ease ease, float value) => Assert.Equal(value, ease.At(0.25f), 1e-6f);

    /// <summary>
    /// An ease belongs to the stretch that ends at its key: at 5 the way from 20 to 0 is half done
    /// by InOut and gives 10, where Hold would still give 20. Of two keys at the same time the
    /// later one counts from that time on.
    /// </summary>
    [Theory]
    [InlineData("1:0,3:10,4:20:Hold,6:0:InOut", "0 0 5 10 20 10 0")]
    [InlineData("7", "7 7 7 7 7 7 7")]
    [InlineData("1:0,1:5", "0 0 5 5 5 5 5")]
    public void Curves_hold_their_ends_and_ease_between(string text, string values)
    {
        Assert.True(Curve.TryParse(text, out var curve));
        Assert.Equal(values, string.Join(' ', new[] { 0, 1, 2, 3, 4, 5, 6 }.Select(t => curve.At(t))));
        Assert.Equal(0.5f, Curve.InOut(0, 0, 1, 1).At(0.5f));
    }

    /// <summary>
    /// Packed has alpha in the top byte and red in the lowest. Short forms double each digit, so
    /// #f80 is ff, 88, 00 with full alpha. Signs are refused even where the length fits.
    /// </summary>
    [Theory]
    [InlineData("#f80", 0xff0088ffu)]
    [InlineData("#11223344", 0x44332211u)]
    [InlineData("orange", 0xff00a5ffu)]
    [InlineData("#12345", null)]
    [InlineData("#-1-1-1", null)]
    [InlineData("", null)]
    public void Colours_are_read_or_refused(string text, uint? packed) =>
        Assert.Equal(packed, Color.TryParse(text, out var color) ? color.Packed : null);

    [Fact]
    public void Vectors_are_equal_within_a_hundred_thousandth()
    {
        Assert.True(new Vector2(3, 4).IsNear(new(3.000005f, 4)));
        Assert.False(new Vector3(0, 0, 0).IsNear(new(0, 0, 0.00001f)));
    }

    [Fact]
    public void Maps_keep_the_order_of_their_keys_and_sorts_that_of_equals()
    {
        var map = new OrderedMap<string, int>
        {
            ["b"] = 1,
            ["a"] = 2,
            ["c"] = 3,
        };
        // Setting a key again keeps its place, while removing and adding it moves it to the end:
        // b, c, a.
        map["b"] = 9;
        map.Remove("a");
        map["a"] = 4;
        Assert.Equal("b9 c3 a4", string.Join(' ', map.Select(p => p.Key + p.Value)));
    }
}
