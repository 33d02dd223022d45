/*
 * Pins down the results of small helpers: direction snapping, curves, table texts, letter widths,
 * weighted choice, map merging, enumeration attributes and the stopwatch log. The tests are
 * independent of each other, except that the stopwatch is one shared instance whose buffer has to
 * be emptied before use.
 */
using System.FunctionCurves;
using System.Numerics;
using System.Text;
using Vorn.Systems;

namespace Vorn.Tests;

public sealed class UtilityTests
{
    /// <summary>
    /// The borders are not half way between two directions: 30 degrees still gives 0, while 31 and
    /// 60 give 45. Just below a full turn the angle is 360 and not 0, and diagonals come back as
    /// (1, 1), not shortened to length 1.
    /// </summary>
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
        // Time 2 lies half way between the keys at 1 and 3 and gives 20; time 5 is past the last
        // key and keeps its value, 30.
        Assert.Equal([5.0, 20, 30], new[] { 0.5, 2, 5 }.Select(line.Get));
        // The argument is the share of the way along the curve, not a key time: half way gives 0.5
        // * 10 = 5, whereas time 0.5 on keys from 0 to 2 would give 3.75.
        Assert.Equal(5, new Bezier(new(0, 0), new(1, 10), new(2, 0)).Get(0.5));
        // A single key is refused, and so are keys whose times do not rise.
        Assert.Throws<InvalidKeyFrameListException>(() => new Lerper(new KeyFrame(1, 0)));
        Assert.Throws<InvalidKeyFrameListException>(() => new Lerper(new(0, 0), new(2, 0), new(1, 0)));
    }

    [Fact]
    public void Two_column_texts_keep_what_can_be_read()
    {
        // Empty cells are skipped, so D gets "w". C has three filled cells and is dropped, the
        // blank line too, B gets an empty text, and the later A replaces the first.
        var map = TsvParser.Parse("A\tx\r\nB\r\n\r\nC\ty\tz\r\nD\t\tw\r\nA\tlater");
        Assert.Equal(
            new Dictionary<string, string>
            {
                ["A"] = "later",
                ["B"] = "",
                ["D"] = "w",
            },
            map
        );
    }

    [Fact]
    public void Widths_count_full_letters_twice()
    {
        Assert.Equal([3, 6, 3], new[] { "abc", "ＡＢＣ", "ｱｲｳ" }.Select(s => s.GetByteCount()));
        // Three units hold one full letter of two; the second would be cut in half and is left
        // out.
        Assert.Equal("Ａ", "ＡＢ".SubstringInByte(3));
    }

    [Fact]
    public void Weights_decide_and_the_last_stands_in_for_none()
    {
        Assert.Equal(2, CommonUtility.GetRandWeight([0, 0, 5]));
        // With no weight at all the last index is the answer.
        Assert.Equal(2, CommonUtility.GetRandWeight([0, 0, 0]));
    }

    [Fact]
    public void Wide_letters_become_narrow_and_the_rest_stays() =>
        Assert.Equal("AB-7 が!", StringWidthConverter.ConvertToHalfWidth("ＡＢ-７ が！"));

    /// <summary>
    /// For a key in both maps the second value wins: 2 gives 5, not 20 or 25.
    /// </summary>
    [Fact]
    public void Two_counts_go_into_one_map() =>
        Assert.Equal(
            [(1, 10), (2, 5), (3, 7)],
            CommonUtility
                .AddRange(new Dictionary<int, int> { [1] = 10, [2] = 20 }, new Dictionary<int, int> { [2] = 5, [3] = 7 })
                .Select(c => (c.Key, c.Value))
        );

    enum Column
    {
        [MasterParam("mes_id_name"), ParamType(typeof(string))]
        Name,
        Id,
    }

    /// <summary>
    /// Without attributes the parameter name falls back to the member's own name, and the type to
    /// null.
    /// </summary>
    [Fact]
    public void Members_of_enumerations_tell_how_the_tables_write_them() =>
        Assert.Equal(
            ("mes_id_name", "Id", typeof(string), null),
            (Column.Name.GetMasterParam(), Column.Id.GetMasterParam(), Column.Name.GetParamType(), Column.Id.GetParamType())
        );

    [Fact]
    public void Times_are_kept_by_group_until_somebody_reads_them()
    {
        var watch = System.Common.Stopwatch.Instance;
        // Text left in the shared instance by earlier use would otherwise stand before the
        // expected lines.
        watch.FlushBuffer();
        watch.Start("load", "test");
        watch.Stop("load", "test");
        // Read once after the stop, so that both expected lines can carry the same number whatever
        // the machine's speed.
        long time = watch.GetElapsedTime("load", "test");
        watch.OutputLog("load", "test", buffer: true);
        watch.OutputLog("save", "test", buffer: true);
        watch.OutputGroupLog("nobody", buffer: true);
        watch.OutputGroupLog("test", buffer: true);
        Assert.Equal(
            $"<<test:load>> : {time} ms\nWARNING:output error. [test , save]\nWARNING:instance not found. l[nobody]\noutput >> test\n ---- [load] - {time} ms\n\n",
            watch.FlushBuffer()
        );
        watch.Clear();
        // After Clear a measurement that was there before answers -1, like one never taken.
        Assert.Equal(("", -1), (watch.LogBuffer, watch.GetElapsedTime("load", "test")));
    }
}
