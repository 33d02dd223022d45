/*
 * Turns a map's named cells into a small picture in passes that draw over each other. The first
 * colours each pixel from its cell and the neighbours on that pixel's side, the second sets
 * terrain signs on a loose grid, and the last puts the towns on top. The order matters, since
 * later marks cover earlier ones.
 */
using ContentBuilder.Maps;

namespace ContentBuilder.Pictures.Places;

/// <summary>The land as surveyors draw it: ink on paper, two pixels a cell.</summary>
static class Chart
{
    static readonly Dictionary<string, (int Every, Picture Sign)> signs = new()
    {
        ["mountain"] = (4, Picture.Text("...q...\n..qrq..\n.q.rrq.\nq...rrq")),
        ["hills"] = (3, Picture.Text(".ss.\ns..s")),
        ["wood"] = (3, Picture.Text(".gg.\nghhg\nghhg\n.qq.")),
        ["dunes"] = (4, Picture.Text("t.t\n.t.")),
        ["marsh"] = (3, Picture.Text("g.g\n.g.")),
    };

    /// <param name="isBlank">What the sea has taken: neither land nor water.</param>
    public static Picture Draw(Surface land, Func<int, int, bool> isBlank)
    {
        const string blank = "";
        string At(int x, int y) => isBlank(x, y) ? blank : land[x, y]?.Name ?? "sea";
        bool Wet(int x, int y) => At(x, y) == "sea";
        // Cells to the nearest one that is not sea, looking only straight along row and column; 9
        // when five steps find none. Blank cells end the search too.
        int Shore(int x, int y) =>
            Enumerable.Range(1, 5).FirstOrDefault(far => !Wet(x + far, y) || !Wet(x - far, y) || !Wet(x, y + far) || !Wet(x, y - far), 9);
        var chart = new Picture(land.Width * 2, land.Height * 2).Map(
            (px, py, _) =>
            {
                int x = px / 2,
                    y = py / 2;
                if (At(x, y) == blank)
                    return isBlank(x - 1 + px % 2 * 2, y) && isBlank(x, y - 1 + py % 2 * 2) ? '5' : 't';
                if (Wet(x, y))
                    return Shore(x, y) switch
                    {
                        1 => 't',
                        3 when (px + py) % 3 != 0 => 'S',
                        5 when (px + py) % 4 == 0 => 'S',
                        _ => 'Q',
                    };
                // A left pixel asks the left neighbour (x - 1), a right one the right (x + 1), and
                // so up and down, which keeps the coast line one pixel wide and on the land.
                if (Wet(x - 1 + px % 2 * 2, y) || Wet(x, y - 1 + py % 2 * 2))
                    return 'q';
                return At(x, y) switch
                {
                    "river" => 'n',
                    "road" or "bridge" => (x + y) % 3 == 0 ? 'e' : 'C',
                    "paper" => 'Q',
                    _ => 'e',
                };
            }
        );
        // Each further row of signs moves by two cells: with Every 4 they fall on x 0, 4, 8 at y 0
        // and on x 2, 6 at y 4.
        for (int y = 0; y < land.Height; y++)
        for (int x = 0; x < land.Width; x++)
            if (signs.TryGetValue(At(x, y), out var sign) && (x + y / sign.Every * 2) % sign.Every == 0 && y % sign.Every == 0)
                chart.Draw(sign.Sign, x * 2 - 2, y * 2 - 2);
        var town = Picture.Text(".qqq.\nqDCBq\nqCCBq\nqCBBq\n.qqq.");
        foreach (var (entry, x, y) in land.Things.Where(t => t.Entry.Words.ContainsKey("town") && !isBlank(t.X, t.Y)))
            chart.Draw(town, (x + entry.Width / 2) * 2 - 2, y * 2 - 2);
        return chart;
    }
}
