using System.FunctionCurves;
using System.Numerics;
using System.Text;
using Vorn.Systems;
namespace Vorn.Tests;

public sealed class UtilityTests
{
    [Theory]
    [InlineData(30, 0, 1, 0)]
    [InlineData(31, 45, 1, 1)]
    [InlineData(60, 45, 1, 1)]
    [InlineData(75, 90, 0, 1)]
    [InlineData(181, 180, -1, 0)]
    [InlineData(335, 360, 1, 0)]
    public void A_direction_snaps_to_one_of_eight(float degrees, float angle, float x, float y)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        Assert.Equal(angle, CommonUtility.GetAngleDir8(new(cos, sin)));
        Assert.Equal(new Vector2(x, y), CommonUtility.GetVectorDir8(new(cos, sin)));
    }

    [Fact]
    public void Curves_answer_between_and_beyond_their_keys()
    {
        var line = new Lerper(new(0, 0), new(1, 10), new(3, 30));
        Assert.Equal([5.0, 20, 30], new[] { 0.5, 2, 5 }.Select(line.Get));
        Assert.Equal(5, new Bezier(new(0, 0), new(1, 10), new(2, 0)).Get(0.5));
        Assert.Throws<InvalidKeyFrameListException>(() => new Lerper(new KeyFrame(1, 0)));
        Assert.Throws<InvalidKeyFrameListException>(() => new Lerper(new(0, 0), new(2, 0), new(1, 0)));
    }

    [Fact]
    public void Two_column_texts_keep_what_can_be_read()
    {
        var map = TsvParser.Parse("A\tx\r\nB\r\n\r\nC\ty\tz\r\nD\t\tw\r\nA\tlater");
        Assert.Equal(new Dictionary<string, string> { ["A"] = "later", ["B"] = "", ["D"] = "w" }, map);
    }

    [Fact]
    public void Widths_count_full_letters_twice()
    {
        Assert.Equal([3, 6, 3], new[] { "abc", "ＡＢＣ", "ｱｲｳ" }.Select(s => s.GetByteCount()));
        Assert.Equal("Ａ", "ＡＢ".SubstringInByte(3));
    }

    [Fact]
    public void Weights_decide_and_the_last_stands_in_for_none()
    {
        Assert.Equal(2, CommonUtility.GetRandWeight([0, 0, 5]));
        Assert.Equal(2, CommonUtility.GetRandWeight([0, 0, 0]));
    }
}
