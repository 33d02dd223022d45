namespace ContentBuilder.Pictures.Figures;

/// <summary>
/// Pictures of one thing, put together from shapes that are lit like people. "= NAME" begins one: "shape MATERIAL points" is a closed
/// curve, "limb MATERIAL THICKNESS points" a bent stick,
/// "dots x,y rows" is set by hand, and "like NAME" draws another one at that place. Names with a dot are only for that. "= NAME turns
/// OTHER" is seen from the other side. "foam x,y rows" lies on the water beneath all that, without an outline. "size W H", "wake X Y" (how
/// far foam reaches beyond that, to either side and below), "play NAME pictures" ("once" for what ends) and "flies" stand before all.
/// </summary>
sealed class Sketch
{
    readonly Source source;
    readonly IReadOnlyDictionary<string, Material> materials;
    readonly Dictionary<string, List<(int Line, string[] Words)>> blocks = [];
    readonly Dictionary<string, string> turned = [];

    public int Width { get; } = 16;
    public int Height { get; } = 16;

    /// <summary>Room for foam to either side of the thing, and below the place where it stands.</summary>
    readonly int beside;
    public int Below { get; }

    /// <summary>Names of animations and their pictures.</summary>
    public Dictionary<string, string[]> Plays { get; } = [];

    /// <summary>Those that end.</summary>
    public HashSet<string> Once { get; } = [];

    /// <summary>It has a shadow far below itself.</summary>
    public bool Flies { get; }
    public IEnumerable<string> Names => blocks.Keys.Where(n => !n.Contains('.')).Concat(turned.Keys);

    public Sketch(Source source, IReadOnlyDictionary<string, Material> materials)
    {
        (this.source, this.materials) = (source, materials);
        List<(int, string[])>? block = null;
        string[] lines = source.Lines;
        for (int i = 0; i < lines.Length; i++)
            switch (lines[i].Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                case []:
                    break;
                case ["=", var name]:
                    blocks[name] = block = [];
                    break;
                case ["=", var name, "turns", var other]:
                    turned[name] = other;
                    break;
                case ["size", var w, var h]:
                    (Width, Height) = (int.Parse(w), int.Parse(h));
                    break;
                case ["wake", var x, var y]:
                    (beside, Below) = (int.Parse(x), int.Parse(y));
                    break;
                case ["flies"]:
                    Flies = true;
                    break;
                case ["play" or "once", var name, .. var pictures]:
                    Plays[name] = pictures;
                    if (lines[i].StartsWith("once"))
                        Once.Add(name);
                    break;
                case var words when block != null:
                    block.Add((i + 1, words));
                    break;
                default:
                    throw new ProblemException(source.Path, i + 1, "a picture begins with '= NAME'");
            }
    }

    public Picture Draw(string name)
    {
        bool isTurned = turned.ContainsKey(name);
        var picture = new ShadedPicture(Width, Height, isTurned);
        var water = new Picture(Width + 2 * beside, Height + Below);
        Run(picture, water, turned.GetValueOrDefault(name, name));
        return (isTurned ? water.Map((x, y, _) => water[water.Width - 1 - x, y]) : water).Draw(picture.Finish(), beside, 0);
    }

    void Run(ShadedPicture picture, Picture water, string name)
    {
        foreach (var (line, w) in blocks[name])
            try
            {
                Run(picture, water, w);
            }
            catch (Exception e) when (e is FormatException or KeyNotFoundException or IndexOutOfRangeException)
            {
                throw new ProblemException(source.Path, line, e.Message);
            }
    }

    void Run(ShadedPicture picture, Picture water, string[] w)
    {
        if (w[0] == "like")
        {
            Run(picture, water, w[1]);
            return;
        }
        picture.NextPart();
        switch (w[0])
        {
            case "shape":
                picture.Shape(Mask.Area(Curve.Through(w[2..], closed: true)), materials[w[1]]);
                break;
            case "limb":
                picture.Limb(materials[w[1]], int.Parse(w[2]), [.. w[3..].Select(Curve.Corner)]);
                break;
            case "foam":
                var (left, top) = Curve.Corner(w[1]);
                water.Draw(Picture.FromRows(w[2..]), (int)left + beside, (int)top);
                break;
            case "dots":
                var (x, y) = Curve.Corner(w[1]);
                picture.Lay(Picture.FromRows(w[2..]), (int)x, (int)y, c => c == Palette.Clear ? null : (new Material(c.ToString()), 0));
                break;
            default:
                throw new FormatException($"'{w[0]}' is none of shape, limb, dots, foam, like");
        }
    }
}
