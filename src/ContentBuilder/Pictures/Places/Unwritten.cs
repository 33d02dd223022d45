using System.Globalization;
using ContentBuilder.Maps;

namespace ContentBuilder.Pictures.Places;

/// <summary>
/// What the sea has taken is pale paper again, and what stood there thin brown lines. "unwritten 14,9,5" in a map takes a circle: the cell in its middle, and how
/// many cells it reaches; more may follow, and with a reach below 0 what has been left over. Nobody walks there, only round it.
/// With "from=" and "until=" it is white in that part of the story alone: then the map has a second face.
/// </summary>
sealed class Unwritten : IPaintedMap
{
    const int Size = 16;
    const double Edge = 2,
        Margin = 5,
        Deep = 60;

    static readonly string[] floors = ["upper", "ground"];

    readonly record struct Circle(double X, double Y, double Radius)
    {
        /// <summary>How many pixels inside its wavering edge a point lies; below 0 outside.</summary>
        public double Depth(double x, double y)
        {
            double angle = Math.Atan2(y - Y, x - X),
                waver = .07 * Math.Sin(angle * 5 + 1) + .05 * Math.Sin(angle * 11) + .02 * Math.Sin(angle * 23);
            return Radius * (1 + waver) - Math.Sqrt((x - X) * (x - X) + (y - Y) * (y - Y));
        }
    }

    readonly IPaintedMap written,
        remembered;
    readonly MapGrid ground;
    readonly Circle[] circles;

    /// <param name="remembered">What the brown lines show.</param>
    Unwritten(IPaintedMap written, IPaintedMap remembered, MapGrid ground, Circle[] circles) =>
        (this.written, this.remembered, this.ground, this.circles) = (written, remembered, ground, circles);

    public static IPaintedMap Apply(IPaintedMap painted, MapFile map) =>
        Circles(map) is { Length: > 0 } circles ? new Unwritten(painted, painted, map.Ground, circles) : painted;

    static IEnumerable<string> Words(MapFile map) =>
        (map.Settings.GetValueOrDefault("unwritten") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The flags between which it is white; null for a map that always looks the same.</summary>
    public static (string From, string Until)? TimesOf(MapFile map)
    {
        string Time(string word) =>
            Words(map).FirstOrDefault(w => w.StartsWith(word + "=", StringComparison.Ordinal))?[(word.Length + 1)..] ?? "";
        return (Time(MapFile.From), Time(MapFile.Until)) is var times && times != ("", "") ? times : null;
    }

    static Circle[] Circles(MapFile map) =>
        [
            .. Words(map)
                .Where(w => !w.Contains('='))
                .Select(c => Array.ConvertAll(c.Split(','), n => double.Parse(n, CultureInfo.InvariantCulture)))
                .Select(c => new Circle((c[0] + .5) * Size, (c[1] + .5) * Size, c[2] * Size)),
        ];

    /// <summary>The cells that cannot be walked on.</summary>
    public static Func<int, int, bool> Taken(MapFile map) =>
        Circles(map) is { Length: > 0 } circles ? (x, y) => Depth(circles, (x + .5) * Size, (y + .5) * Size) > Margin : (_, _) => false;

    double Depth(int x, int y) => Depth(circles, x, y);

    static double Depth(Circle[] circles, double x, double y)
    {
        double taken = double.MinValue,
            left = double.MinValue;
        foreach (var circle in circles)
            if (circle.Radius > 0)
                taken = Math.Max(taken, circle.Depth(x, y));
            else
                left = Math.Max(left, (circle with { Radius = -circle.Radius }).Depth(x, y));
        return Math.Min(taken, -left);
    }

    public int MillisPerFrame => written.MillisPerFrame;
    public (int Width, int Height, byte[] Pixels)? Light => written.Light;

    /// <summary>From above the lines stand up, as what they show once did.</summary>
    public IPaintedMap? Above => written.Above is { } above ? new Unwritten(above, above, ground, circles) : null;

    public IReadOnlyList<Standing> Stands
    {
        get
        {
            var drafts = new Dictionary<Picture, Picture>(ReferenceEqualityComparer.Instance);
            Picture Draft(Picture p) => drafts.TryGetValue(p, out var draft) ? draft : drafts[p] = Places.Draft.Lines(p);
            return
            [
                .. written.Stands.Select(s =>
                    Depth(s.X + s.Picture.Width / 2, s.Y) < 0 ? s : s with { Picture = Draft(s.Picture), Sways = false }
                ),
            ];
        }
    }

    /// <summary>Paper is flat: whatever stood there is drawn on the ground.</summary>
    public byte[][]? Cell(string floor, int x, int y)
    {
        var cell = written.Cell(floor, x, y);
        if (!IsTouched(x, y) || cell is null && floor != "ground")
            return cell;
        var pale = cell is null ? new byte[Size * Size * 4] : (byte[])cell[0].Clone();
        for (int i = 0; i < Size * Size; i++)
            if (Depth(x * Size + i % Size, y * Size + i / Size) is >= 0 and var depth)
                Set(pale.AsSpan(i * 4, 4), floor == "ground" ? Paper(x * Size + i % Size, y * Size + i / Size, depth) : Palette.Clear);
        return [pale];
    }

    public byte[][]? Water(int x, int y) => IsTouched(x, y) ? null : written.Water(x, y);

    bool IsTouched(int x, int y) =>
        Array.Exists(circles, c =>
            Math.Abs((x + .5) * Size - c.X) < c.Radius * 1.2 + Size && Math.Abs((y + .5) * Size - c.Y) < c.Radius * 1.2 + Size
        ) && Enumerable.Range(0, 25).Any(i => Depth(x * Size + i % 5 * 4, y * Size + i / 5 * 4) >= -1);

    char Paper(int x, int y, double depth)
    {
        if (depth < Margin)
            return depth < Edge ? 't' : 'u';
        double here = Bright(x, y);
        bool isLine =
            here < 75 && (Bright(x + 1, y) > 95 || Bright(x, y + 1) > 95 || Bright(x - 1, y) > 95)
            || IsRoad(x, y) && !(IsRoad(x - 1, y) && IsRoad(x, y - 1) && IsRoad(x + 1, y) && IsRoad(x, y + 1));
        return isLine ? (depth > Deep ? 'u' : 't')
            : here is > 80 and < 120 ? 'd'
            : 'e';
    }

    /// <summary>Of what one would see there.</summary>
    double Bright(int x, int y) => Seen(x, y) is var (r, g, b) ? r * .3 + g * .59 + b * .11 : 255;

    /// <summary>Trodden earth, between meadows.</summary>
    bool IsRoad(int x, int y) => Seen(x, y) is (> 170 and < 235, > 120 and < 195, < 145);

    /// <summary>Beyond the border it goes on as at the border.</summary>
    (byte R, byte G, byte B)? Seen(int x, int y)
    {
        (x, y) = (Math.Clamp(x, 0, ground.Width * Size - 1), Math.Clamp(y, 0, ground.Height * Size - 1));
        int at = (y % Size * Size + x % Size) * 4;
        foreach (string floor in floors)
            if (remembered.Cell(floor, x / Size, y / Size) is [var pixels, ..] && pixels[at + 3] == 255)
                return (pixels[at], pixels[at + 1], pixels[at + 2]);
        return null;
    }

    static void Set(Span<byte> pixel, char letter)
    {
        uint colour = letter == Palette.Clear ? 0 : 0xff000000 | Palette.Colour(letter);
        (pixel[0], pixel[1], pixel[2], pixel[3]) = ((byte)(colour >> 16), (byte)(colour >> 8), (byte)colour, (byte)(colour >> 24));
    }
}
