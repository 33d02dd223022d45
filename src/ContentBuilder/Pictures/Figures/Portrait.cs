namespace ContentBuilder.Pictures.Figures;

using Point = (double X, double Y);

/// <summary>
/// A face of 48 x 48 from lines of text. "use NAME MATERIAL ..." gives materials names of their own; "form MATERIAL points" is a closed
/// curve with outline and base tone,
/// "tone STEP points" a patch inside the last form, "line MATERIAL STEP points" an open stroke, "curls MATERIAL RADIUS points" are round locks;
/// "dots x,y rows" is set by hand. A point that ends in "!" is a corner. "ground TONES" is what hangs behind the face when it has a frame.
/// </summary>
sealed class Portrait
{
    public const int Size = 48;

    readonly IReadOnlyDictionary<string, Material> materials;
    readonly Dictionary<string, Material> own = [];
    readonly Picture picture = new(Size, Size);
    Mask inside = new();
    Material material = Material.Ink;
    string ground = "12";

    Portrait(IReadOnlyDictionary<string, Material> materials) => this.materials = materials;

    /// <param name="skin">Another one than the face's own.</param>
    public static Picture Draw(Source source, IReadOnlyDictionary<string, Material> materials, string? skin = null) =>
        Make(source, materials, skin).Closed();

    /// <summary>In a frame that ends below the shoulders. It hangs at the left of what is said, and so looks to the right.</summary>
    /// <param name="changed">What is seen in place of the face.</param>
    public static Picture Framed(Source source, IReadOnlyDictionary<string, Material> materials, Picture? changed = null)
    {
        const int width = Size + 2,
            height = Size - 2,
            light = 21;
        var portrait = Make(source, materials, null);
        var picture = Picture
            .Paint(width, height, (x, y) => portrait.ground[(x - light) * (x - light) + (y - light) * (y - light) < light * light ? 1 : 0])
            .Draw(changed ?? portrait.Closed(), 1, 1);
        return picture.Map((x, y, _) => x is 0 or width - 1 || y is 0 or height - 1 ? 'k' : picture[width - 1 - x, y]);
    }

    static Portrait Make(Source source, IReadOnlyDictionary<string, Material> materials, string? skin)
    {
        var portrait = new Portrait(materials);
        string[] lines = source.Lines;
        for (int i = 0; i < lines.Length; i++)
        {
            string[] words = lines[i].Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            try
            {
                if (words.Length > 0)
                    portrait.Run(words);
            }
            catch (Exception e) when (e is FormatException or KeyNotFoundException or IndexOutOfRangeException)
            {
                throw new ProblemException(source.Path, i + 1, e.Message);
            }
            if (words is ["use", ..] && skin != null)
                portrait.own["skin"] = materials[skin];
        }
        return portrait;
    }

    Material Find(string name) => own.GetValueOrDefault(name) ?? materials[name];

    void Run(string[] w)
    {
        switch (w[0])
        {
            case "use":
                for (int i = 1; i + 1 < w.Length; i += 2)
                    own[w[i]] = materials[w[i + 1]];
                break;
            case "ground":
                ground = w[1];
                break;
            case "form":
                material = Find(w[1]);
                var mask = Mask.Area(Curve.Through(w[2..], closed: true));
                inside = mask.Where((x, y) => mask[x - 1, y] && mask[x + 1, y] && mask[x, y - 1] && (mask[x, y + 1] || y == Size - 1));
                foreach (var (x, y) in mask.Pixels)
                    picture[x, y] = material[inside[x, y] ? 2 : 0];
                break;
            case "tone":
                foreach (var (x, y) in Mask.Area(Curve.Through(w[2..], closed: true)).Pixels)
                    if (inside[x, y])
                        picture[x, y] = material[int.Parse(w[1])];
                break;
            case "line":
                Point[] curve = [.. Curve.Through(w[3..], closed: false).Select(p => (Math.Floor(p.X), Math.Floor(p.Y)))];
                foreach (var (x, y) in Mask.Stroke(1, curve).Pixels)
                    picture[x, y] = Find(w[1])[int.Parse(w[2])];
                break;
            case "curls":
                foreach (string centre in w[3..])
                    Curl(Find(w[1]), Curve.Number(w[2]), Curve.Corner(centre));
                break;
            case "dots":
                var (left, top) = Curve.Corner(w[1]);
                for (int j = 2; j < w.Length; j++)
                for (int i = 0; i < w[j].Length; i++)
                    if (Dot(w[j][i]) is { } colour)
                        picture[(int)left + i, (int)top + j - 2] = colour;
                break;
            default:
                throw new FormatException($"'{w[0]}' is none of use, ground, form, tone, line, curls, dots");
        }
    }

    /// <summary>Each has its own light, less of it on the right of the head.</summary>
    void Curl(Material hair, double radius, Point centre)
    {
        int far = centre.X > 29 ? 1 : 0;
        for (int y = (int)(centre.Y - radius - 1); y <= centre.Y + radius + 1; y++)
        for (int x = (int)(centre.X - radius - 1); x <= centre.X + radius + 1; x++)
        {
            double dx = x - centre.X,
                dy = y - centre.Y,
                distance = Math.Sqrt(dx * dx + dy * dy);
            if (distance <= radius + .3)
                picture[x, y] = hair[
                    (
                        distance > radius - .7 ? (dx + dy > 0 ? 1 : 2)
                        : dx + dy < -radius * .4 ? 3
                        : 2
                    ) - far
                ];
        }
    }

    char? Dot(char c) =>
        c switch
        {
            'K' => Material.Ink[0],
            'k' => Material.Ink[2],
            'W' => '5',
            'w' => '4',
            'I' => own["eye"][1],
            'i' => own["eye"][2],
            'j' => own["eye"][3],
            >= '0' and <= '4' => own["skin"][c - '0'],
            >= 'a' and <= 'e' => own["hair"][c - 'a'],
            'r' => 'C',
            'R' => 'B',
            'g' => 'H',
            'G' => 'I',
            'Y' => 'J',
            _ => null,
        };

    /// <summary>Loose hair gets its outline where it meets the background.</summary>
    Picture Closed()
    {
        var hair = own["hair"];
        bool IsEmpty(int x, int y) => x >= 0 && y >= 0 && x < Size && y < Size && picture[x, y] == Palette.Clear;
        return picture.Map(
            (x, y, c) =>
                hair.Tones.Contains(c) && (IsEmpty(x - 1, y) || IsEmpty(x + 1, y) || IsEmpty(x, y - 1) || IsEmpty(x, y + 1)) ? hair[0] : c
        );
    }
}
