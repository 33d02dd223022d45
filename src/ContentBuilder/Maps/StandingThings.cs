using System.Text.Json.Nodes;
using ContentBuilder.Pictures;

namespace ContentBuilder.Maps;

/// <summary>
/// Woods, mountains and houses for the view from above: all their pictures on one sheet, and where each of them stands. A thing is three numbers:
/// its picture, and the middle of its foot in pixels from the upper left corner of the map.
/// </summary>
sealed class StandingThings
{
    const int Width = 512,
        Gap = 1;

    readonly List<(Picture Picture, int X, int Y)> parts = [];
    readonly List<int> places = [],
        swaying = [];
    readonly int height;

    public StandingThings(IReadOnlyList<Standing> things)
    {
        int x = 0,
            y = 0,
            row = 0;
        var numbers = new Dictionary<Picture, (int Number, int Left, int Below)>(ReferenceEqualityComparer.Instance);
        foreach (var (picture, left, foot, isMoving) in things)
        {
            if (!numbers.TryGetValue(picture, out var known))
            {
                var (tight, cut, below) = Tight(picture);
                if (x + tight.Width > Width)
                    (x, y, row) = (0, y + row + Gap, 0);
                row = Math.Max(row, tight.Height);
                if (isMoving)
                    swaying.Add(parts.Count);
                numbers[picture] = known = (parts.Count, cut, below);
                parts.Add((tight, x, y));
                x += tight.Width + Gap;
            }
            places.AddRange(known.Number, left + known.Left + parts[known.Number].Picture.Width / 2, foot - known.Below);
        }
        height = y + row;
    }

    /// <summary>Without the empty border, and how much of it was left and below.</summary>
    static (Picture, int Left, int Below) Tight(Picture p)
    {
        int[] columns = [.. Enumerable.Range(0, p.Width).Where(x => Enumerable.Range(0, p.Height).Any(y => p[x, y] != Palette.Clear))],
            rows = [.. Enumerable.Range(0, p.Height).Where(y => Enumerable.Range(0, p.Width).Any(x => p[x, y] != Palette.Clear))];
        return columns.Length == 0
            ? (new(1, 1), 0, 0)
            : (p.Part(columns[0], rows[0], columns[^1] - columns[0] + 1, rows[^1] - rows[0] + 1), columns[0], p.Height - 1 - rows[^1]);
    }

    public byte[] Png()
    {
        var sheet = new Picture(Width, Math.Max(1, height));
        foreach (var (picture, x, y) in parts)
            sheet.Draw(picture, x, y);
        return PngFile.Write(sheet.Width, sheet.Height, sheet.Pixels());
    }

    /// <summary>The pictures by left, top, width and height on the sheet.</summary>
    public JsonObject Json(string sheet) =>
        new()
        {
            ["picture"] = sheet,
            ["parts"] = new JsonArray([
                .. parts.SelectMany(p => (int[])[p.X, p.Y, p.Picture.Width, p.Picture.Height]).Select(n => JsonValue.Create(n)),
            ]),
            ["sways"] = new JsonArray([.. swaying.Select(n => JsonValue.Create(n))]),
            ["things"] = new JsonArray([.. places.Select(n => JsonValue.Create(n))]),
        };
}
