using System.Runtime.InteropServices;
using ContentBuilder.Maps;

namespace ContentBuilder.Pictures.Places;

/// <summary>
/// A map in the making: pictures at places, on two floors, in the order in which they cover each other. A cell is composed from whatever touches it;
/// cells that the same pictures touch in the same way are composed once, so a land of sixty thousand cells is as quick as a room.
/// </summary>
/// <param name="lifts">What stands is taken off the ground and listed.</param>
sealed class Board(int width, int height, bool lifts = false) : IPaintedMap
{
    const int Size = 16,
        Standing = 1_000_000;

    /// <summary>Pictures of one thing: one, or those of a movement.</summary>
    public sealed class Stamp(params Picture[] frames)
    {
        public Picture[] Frames => frames;
        public bool IsWater { get; init; }

        /// <summary>From above one sees how it leans with the current.</summary>
        public bool Sways { get; init; }

        /// <summary>A standing thing in three: its shadow on the ground, the row that figures can stand before, and what covers those behind it.</summary>
        internal (Stamp Shadow, Stamp Foot, Stamp Top)? Parts;

        /// <summary>What stands up when one sees it from above.</summary>
        internal Picture? Solid;

        /// <summary>The shadow that it has then.</summary>
        internal Stamp? Below;
    }

    readonly record struct Part(Stamp Stamp, int X, int Y, int Depth);

    readonly Dictionary<(string Floor, int X, int Y), List<Part>> cells = [];
    readonly Dictionary<string, byte[][]> composed = [];
    readonly Dictionary<Stamp, int> numbers = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<(int, int, int), (bool IsEmpty, bool Covers)> windows = [];
    int laid;

    public int Width => width;
    public int Height => height;
    public int MillisPerFrame => 220;

    /// <summary>What stands on the ground, by the lower left pixel of its picture. Only shadows stay on the ground.</summary>
    public List<Standing> Lifted { get; } = [];

    /// <summary>The same land with all that stands taken off.</summary>
    public IPaintedMap? Above { get; init; }
    IReadOnlyList<Standing> IPaintedMap.Stands => Lifted;
    public IReadOnlyDictionary<string, float> WaterLook { get; init; } = new Dictionary<string, float>();

    /// <summary>Lays a picture over what lies there already, at a pixel.</summary>
    public void Lay(Stamp stamp, int x, int y, string floor = "ground") => Put(stamp, x, y, laid++, floor);

    /// <summary>Stands a picture on the bottom of a cell, its lower left one.</summary>
    /// <param name="hides">Whoever is behind it. What people walk through would lie across their faces.</param>
    public void Stand(Stamp stamp, int x, int y, bool hides = true)
    {
        var (shadow, foot, top) = stamp.Parts ??= Split(stamp);
        int px = x * Size,
            py = (y + 1) * Size - stamp.Frames[0].Height,
            depth = Standing + (y + 1) * Size;
        Put(lifts ? stamp.Below ??= Round(stamp.Frames[0]) : shadow, px, py, depth - 1, "ground");
        if (lifts)
        {
            Lifted.Add(new(stamp.Solid ??= Upright(stamp.Frames[0]), px, (y + 1) * Size, stamp.Sways));
            return;
        }
        Put(foot, px, py, depth, "ground");
        Put(top, px, py, depth, hides ? "upper" : "ground");
    }

    /// <summary>Makes what a cell shows now a cover that opens; below it lies another ground.</summary>
    public void Cover(int x, int y, Stamp below)
    {
        var look = new Picture(Size, Size);
        foreach (string floor in new[] { "ground", "upper" })
            if (cells.Remove((floor, x, y), out var parts))
                foreach (var part in parts.OrderBy(p => p.Depth))
                    look.Draw(part.Stamp.Frames[0], -part.X, -part.Y);
        Lay(below, x * Size, y * Size);
        Lay(new(look, new(Size, Size)), x * Size, y * Size, "upper");
    }

    static (Stamp, Stamp, Stamp) Split(Stamp stamp)
    {
        Stamp Only(Func<int, char, bool> stays) =>
            new([.. stamp.Frames.Select(f => f.Map((_, y, c) => stays(f.Height - y, c) ? c : Palette.Clear))]);
        return (
            Only((_, c) => Palette.Alpha(c) < 255),
            Only((up, c) => Palette.Alpha(c) == 255 && up <= Size),
            Only((up, c) => Palette.Alpha(c) == 255 && up > Size)
        );
    }

    /// <summary>A small round shadow at the feet: it suits whichever way the land is turned.</summary>
    static Stamp Round(Picture p)
    {
        const int feet = 6;
        bool Has(int x, int y) => Palette.Alpha(p[x, y]) == 255;
        int[] rows = [.. Enumerable.Range(0, p.Height).Where(y => Enumerable.Range(0, p.Width).Any(x => Has(x, y)))];
        if (rows.Length == 0)
            return new(new Picture(p.Width, p.Height));
        int bottom = rows[^1];
        int[] columns = [.. Enumerable.Range(0, p.Width).Where(x => Enumerable.Range(bottom - feet + 1, feet).Any(y => Has(x, y)))];
        double middle = (columns[0] + columns[^1] + 1) / 2.0,
            wide = (columns[^1] - columns[0] + 1) / 2.0 + 2;
        return new(
            Picture.Paint(p.Width, p.Height, (x, y) =>
                Math.Pow((x + .5 - middle) / wide, 2) + Math.Pow((y + .5 - bottom) / 3, 2) < 1 ? '_' : Palette.Clear
            )
        );
    }

    static Picture Upright(Picture p) => p.Map((_, _, c) => Palette.Alpha(c) == 255 ? c : Palette.Clear);

    void Put(Stamp stamp, int px, int py, int depth, string floor)
    {
        var size = stamp.Frames[0];
        for (int y = Math.Max(0, py / Size); y < height && y * Size < py + size.Height; y++)
        for (int x = Math.Max(0, px / Size); x < width && x * Size < px + size.Width; x++)
        {
            var part = new Part(stamp, x * Size - px, y * Size - py, depth);
            var (isEmpty, covers) = Window(part);
            if (isEmpty)
                continue;
            ref var parts = ref CollectionsMarshal.GetValueRefOrAddDefault(cells, (floor, x, y), out _);
            parts ??= [];
            if (covers)
                parts.RemoveAll(p => p.Depth <= depth);
            parts.Add(part);
        }
    }

    int Number(Stamp stamp)
    {
        if (!numbers.TryGetValue(stamp, out int number))
            numbers[stamp] = number = numbers.Count;
        return number;
    }

    (bool IsEmpty, bool Covers) Window(Part part)
    {
        var key = (Number(part.Stamp), part.X, part.Y);
        if (windows.TryGetValue(key, out var known))
            return known;
        var alphas = part
            .Stamp.Frames.SelectMany(f =>
                Enumerable.Range(0, Size * Size).Select(i => Palette.Alpha(f[part.X + i % Size, part.Y + i / Size]))
            )
            .ToArray();
        return windows[key] = (alphas.All(a => a == 0), alphas.All(a => a == 255));
    }

    /// <summary>How thick the water is, by its colour; foam and banks are not in it.</summary>
    static readonly Dictionary<char, byte> depths = new()
    {
        ['m'] = 255,
        ['w'] = 190,
        ['n'] = 150,
    };

    public byte[][]? Water(int x, int y)
    {
        if (!cells.TryGetValue(("ground", x, y), out var parts) || !parts.Exists(p => p.Stamp.IsWater))
            return null;
        Part[] order = [.. parts.OrderBy(p => p.Depth)];
        string recipe = "water " + Recipe(order);
        if (composed.TryGetValue(recipe, out var frames))
            return frames;
        var water = new Picture(Size, Size);
        foreach (var part in order)
            for (int i = 0; i < Size * Size; i++)
                if (part.Stamp.Frames[0][part.X + i % Size, part.Y + i / Size] is var c && Palette.Alpha(c) == 255)
                    water[i % Size, i / Size] = part.Stamp.IsWater && depths.ContainsKey(c) ? c : Palette.Clear;
        var pixels = water.Pixels();
        for (int i = 0; i < Size * Size; i++)
            if (depths.TryGetValue(water[i % Size, i / Size], out byte depth))
                pixels[i * 4 + 3] = depth;
        return composed[recipe] = [pixels];
    }

    string Recipe(Part[] order) => string.Concat(order.Select(p => $"{Number(p.Stamp)},{p.X},{p.Y};"));

    public byte[][]? Cell(string floor, int x, int y)
    {
        if (!cells.TryGetValue((floor, x, y), out var parts))
            return null;
        Part[] order = [.. parts.OrderBy(p => p.Depth)];
        string recipe = Recipe(order);
        if (composed.TryGetValue(recipe, out var frames))
            return frames;
        int count = order.Max(p => p.Stamp.Frames.Length);
        return composed[recipe] = [
            .. Enumerable
                .Range(0, count)
                .Select(frame =>
                {
                    var picture = new Picture(Size, Size);
                    foreach (var part in order)
                        picture.Draw(part.Stamp.Frames[frame % part.Stamp.Frames.Length], -part.X, -part.Y);
                    return picture.Pixels();
                }),
        ];
    }
}
