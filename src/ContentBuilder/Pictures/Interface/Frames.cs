namespace ContentBuilder.Pictures.Interface;

/// <summary>
/// Window frames. All share one idea: the border of a sea chart, whose line changes tone at every unit of length, with studs at the corners.
/// The corners keep their size, edges and ground repeat.
/// </summary>
static class Frames
{
    public const int Corner = 8;
    const int Unit = 16,
        Side = 2 * Corner + 2 * Unit;

    /// <summary>For choices and values.</summary>
    public static readonly Picture Night = Chart("kHGqL", ["..kkkk", ".kHIIk", "kHJJIk", "kIJIHk", "kIIHGk", "kkkkk."]);

    /// <summary>For names and explanations.</summary>
    public static readonly Picture Paper = Chart("qtseQ", ["..qqqq", ".qteeq", "qteeuq", "qeeutq", "qeutsq", "qqqqq."]);

    /// <summary>For the names of speakers.</summary>
    public static readonly Picture Dusk = Chart("kHGkO", ["..kkkk", ".kHIIk", "kHJJIk", "kIJIHk", "kIIHGk", "kkkkk."]);

    /// <summary>What a window throws on the picture behind it.</summary>
    public static readonly Picture Shadow = Night.Map((_, _, c) => c == Palette.Clear ? c : 'k');

    /// <summary>Tones: outer line, light and dark unit of the scale, inner line, ground.</summary>
    static Picture Chart(string tones, string[] cornerRows)
    {
        var picture = new Picture(Side, Side, tones[4]).Map(
            (x, y, ground) =>
            {
                int ring = Math.Min(Math.Min(x, y), Math.Min(Side - 1 - x, Side - 1 - y));
                int along = ring == Math.Min(y, Side - 1 - y) ? x : y;
                return ring switch
                {
                    0 => tones[0],
                    1 => (along - Corner + 2 * Unit) / Unit % 2 == 0 ? tones[1] : tones[2],
                    2 => tones[3],
                    _ => ground,
                };
            }
        );
        var stud = Picture.FromRows(cornerRows);
        int far = Side - stud.Width;
        foreach (var (x, y) in new[] { (0, 0), (far, 0), (0, far), (far, far) })
            picture.Draw(stud, x, y);
        foreach (var (x, y) in new[] { (0, 0), (Side - 1, 0), (0, Side - 1), (Side - 1, Side - 1) })
            picture[x, y] = Palette.Clear;
        return picture;
    }
}
