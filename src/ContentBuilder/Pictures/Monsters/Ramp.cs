/*
 * Looks up ramps by name and turns a step into a palette letter. Tone splits a key into name and
 * last digit, finds the ramp through Of and indexes it.
 */
namespace ContentBuilder.Pictures.Monsters;

/// <summary>What a part is made of, as palette letters: its outline first, then its shades from dark to light.</summary>
sealed record Ramp(string Name, string Letters)
{
    /// <summary>
    /// Names must differ, or building the dictionary throws, and the letters must be known to
    /// Palette to have a colour.
    /// </summary>
    static readonly Dictionary<string, Ramp> all = new Ramp[]
    {
        new("ink", "kkK12"),
        new("stone", "K1234"),
        new("white", "12345"),
        new("paper", "rtue5"),
        new("leaf", "fghij"),
        new("water", "lmnop"),
        new("deep", "klmno"),
        new("earth", "qrstu"),
        new("red", "ABCDE"),
        new("gold", "qGHIJ"),
        new("violet", "kVWXY"),
        new("patina", "f6789"),
        new("chart", "rnoUp"),
        new("meadow", "fghvi"),
        new("slab", "kK102"),
        new("paving", "K02x3"),
        new("lamplit", "kK1%%"),
        new("blot", "kKVWX"),
        new("glow", "GIEJe"),
        new("skin", "qabcd"),
        new("rose", "OPRFe"),
        new("dusk", "VNOPR"),
        new("straw", "qstuQ"),
        new("beach", "rstSu"),
    }.ToDictionary(r => r.Name);

    public int Top => Letters.Length - 1;
    /// <summary>
    /// Steps beyond the ends take the nearest letter: "red7" gives E, like "red4".
    /// </summary>
    public char this[int step] => Letters[Math.Clamp(step, 0, Top)];

    /// <summary>
    /// A misspelt name stops the work and lists the valid ones.
    /// </summary>
    public static Ramp Of(string name) =>
        all.TryGetValue(name, out var ramp) ? ramp : throw new FormatException($"'{name}' is none of {string.Join(", ", all.Keys)}");

    /// <summary>"red3" is the third shade of red.</summary>
    public static char Tone(string key) => Of(key[..^1])[key[^1] - '0'];
}
