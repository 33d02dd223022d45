using System.Globalization;

namespace ContentBuilder.Pictures.Monsters;

/// <summary>
/// Monsters and other sculptures as text. "= NAME WIDTH HEIGHT [flies]" begins one; each line after it is a part, from back to front.
/// "= NAME/b ..." is the other side of one: how it looks while it hides, or once it is in another mood.
/// <code>
/// blob|poly|oval|limb  RAMP  [turned] [=SHADE] [+1|-1] [bare] [on] [braid]  points    soft outline, straight outline, middle and radii, curve of x,y,radius
/// blob|poly|oval|limb  dye:RAMP [coast] | lit | dim  points                           changes colour or light of the part before
/// cut  points                                                                         a hole right through
/// line|dots  RAMP and SHADE  [on]  points
/// face  x,y                                                                           what small pictures show, and where troubles of the head are seen
/// map  x,y                                                                            rows of palette letters follow, indented
/// like NAME  [RAMP:RAMP ...]                                                          all of another one above, in other colours
/// </code>
/// </summary>
sealed class BeastFile
{
    sealed record Beast(int Width, int Height, bool Flies, List<(int Line, string[] Words)> Parts)
    {
        public (int X, int Y) Face { get; set; } = (Width / 2, Height / 3);
    }

    readonly Source source;
    readonly Dictionary<string, Beast> beasts = [];

    public IEnumerable<string> Names => beasts.Keys;

    /// <summary>The same without reading the parts.</summary>
    public static IEnumerable<string> NamesOf(Source source) =>
        source.Lines.Where(l => l.StartsWith("= ", StringComparison.Ordinal)).Select(l => l.Split(' ')[1]);

    public BeastFile(Source source)
    {
        this.source = source;
        Beast? beast = null;
        string[] lines = source.Lines;
        for (int i = 0; i < lines.Length; i++)
        {
            string[] words = lines[i].Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            if (words is ["=", var name, var w, var h, .. var more])
                beasts[name] = beast = new(int.Parse(w), int.Parse(h), more is ["flies"], []);
            else if (beast == null)
                throw new ProblemException(source.Path, i + 1, "a monster begins with '= NAME WIDTH HEIGHT'");
            else if (words is ["face", var at] && Numbers(at) is [var x, var y])
                beast.Face = ((int)x, (int)y);
            else if (lines[i].StartsWith(' ') && beast.Parts is [.., (var line, ["map", ..] map)])
                beast.Parts[^1] = (line, [.. map, words[0]]);
            else
                beast.Parts.Add((i + 1, words));
        }
    }

    /// <summary>As it was drawn.</summary>
    public Picture Draw(string name, bool isLit = true)
    {
        var beast = beasts[name];
        var sculpture = new Sculpture(beast.Width, beast.Height, isLit);
        Draw(sculpture, new Outline(beast.Width, beast.Height), beast, []);
        return sculpture.Picture;
    }

    /// <summary>As it stands on the ground.</summary>
    public Standing Stand(string name, bool isLit = true) =>
        new(Draw(name, isLit), beasts[name].Flies, Burns(beasts[name]), beasts[name].Face);

    /// <summary>It carries a flame, or is one.</summary>
    bool Burns(Beast beast) =>
        beast.Parts.Exists(p => p.Words is ["blob", "glow", ..] || p.Words is ["like", var other, ..] && Burns(beasts[other]));

    void Draw(Sculpture s, Outline outline, Beast beast, Dictionary<string, string> dyes)
    {
        foreach (var (line, words) in beast.Parts)
            try
            {
                if (words[0] == "like")
                    Draw(s, outline, beasts[words[1]], words[2..].Select(w => w.Split(':')).ToDictionary(w => w[0], w => w[1]));
                else
                    Draw(s, outline, words, dyes);
            }
            catch (Exception e) when (e is FormatException or KeyNotFoundException or IndexOutOfRangeException or ArgumentException)
            {
                throw new ProblemException(source.Path, line, e.Message);
            }
    }

    static void Draw(Sculpture s, Outline outline, string[] words, Dictionary<string, string> dyes)
    {
        if (words[0] == "map")
        {
            double[] at = Numbers(words[1]);
            for (int j = 2; j < words.Length; j++)
            for (int i = 0; i < words[j].Length; i++)
                if (words[j][i] != Palette.Clear)
                    s.Dot((int)at[0] + i, (int)at[1] + j - 2, words[j][i]);
            return;
        }
        double[][] p = [.. words.Where(w => w.Contains(',')).Select(Numbers)];
        string Dyed(string ramp) => dyes.GetValueOrDefault(ramp, ramp);
        if (words[0] is "line" or "dots")
        {
            Thin(s, words[0] == "line", Ramp.Of(Dyed(words[1][..^1]))[words[1][^1] - '0'], words.Contains("on"), p);
            return;
        }

        bool[] mask = words[0] switch
        {
            "blob" => outline.Polygon(Outline.Curve(p, closed: true)),
            "poly" or "cut" => outline.Polygon(p),
            "oval" => outline.Oval(p[0][0], p[0][1], p[1][0], p[1][1]),
            "limb" => outline.Limb(p),
            _ => throw new FormatException($"'{words[0]}' is none of blob, poly, oval, limb, cut, line, dots, map, like"),
        };
        if (words[0] == "cut")
        {
            s.Hole(mask);
            return;
        }
        if (words[1] is "lit" or "dim")
        {
            s.Shade(mask, words[1] == "lit" ? 1 : -1);
            return;
        }
        if (words[1].StartsWith("dye:"))
        {
            s.Dye(mask, Ramp.Of(Dyed(words[1][4..])), words.Contains("coast"));
            return;
        }

        int shift = 0;
        int? flat = null;
        foreach (string word in words.Skip(2).Where(w => !w.Contains(',')))
            if (word[0] == '=')
                flat = word[1] - '0';
            else if (word[0] is '+' or '-')
                shift = int.Parse(word, CultureInfo.InvariantCulture);
            else if (word is not ("turned" or "bare" or "on" or "braid"))
                throw new FormatException($"'{word}' is none of turned, bare, on, braid");
        s.Add(mask, Ramp.Of(Dyed(words[1])), new(shift, flat, words.Contains("turned"), words.Contains("bare"), words.Contains("on")));
        if (words.Contains("braid"))
            s.Shade([.. mask.Select((m, i) => m && (i % s.Picture.Width + i / s.Picture.Width) % 5 == 0)], -1);
    }

    static void Thin(Sculpture s, bool isLine, char tone, bool isOn, double[][] p)
    {
        if (!isLine)
            foreach (double[] d in p)
                s.Dot((int)d[0], (int)d[1], tone, isOn);
        else
            for (int i = 0; i + 1 < p.Length; i++)
            {
                double dx = p[i + 1][0] - p[i][0],
                    dy = p[i + 1][1] - p[i][1];
                int steps = (int)Math.Max(1, Math.Max(Math.Abs(dx), Math.Abs(dy)));
                for (int k = 0; k <= steps; k++)
                    s.Dot((int)Math.Round(p[i][0] + dx * k / steps), (int)Math.Round(p[i][1] + dy * k / steps), tone, isOn);
            }
    }

    static double[] Numbers(string word) => [.. word.Split(',').Select(v => double.Parse(v, CultureInfo.InvariantCulture))];
}
