using System.Globalization;

namespace ContentBuilder.Music;

/// <summary>The smallest pieces of the notation: numbers, pitches, dynamics, bars.</summary>
static class Notation
{
    public static readonly Dictionary<string, double> Dynamics = new()
    {
        ["pp"] = 0.28,
        ["p"] = 0.40,
        ["mp"] = 0.52,
        ["mf"] = 0.64,
        ["f"] = 0.78,
        ["ff"] = 0.92,
    };

    /// <summary>The bars of all lines; % repeats the bar before it.</summary>
    public static List<string> Bars(List<string> lines)
    {
        var bars = new List<string>();
        foreach (var bar in lines.SelectMany(l => l.TrimStart('=').Split('|')).Select(b => b.Trim()).Where(b => b.Length > 0))
            bars.Add(bar == "%" ? bars[^1] : bar);
        return bars;
    }

    public static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    public static int Pitch(string text)
    {
        var (pitchClass, used) = Chord.PitchClass(text);
        var octave = int.Parse(text[used..], CultureInfo.InvariantCulture);
        // c-flat belongs to the octave above its sound, b-sharp to the one below.
        var shift =
            text.StartsWith("cb") ? -12
            : text.StartsWith("b#") ? 12
            : 0;
        return 12 * (octave + 1) + pitchClass + shift;
    }
}
