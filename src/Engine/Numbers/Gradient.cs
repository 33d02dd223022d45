/*
 * Blends between timed colours, read from text by TryParse or added to Keys directly. At walks the
 * keys as they lie and nothing sorts them, so they must come in rising time.
 */
using System.Globalization;

namespace Engine;

/// <summary>A colour over 0 to 1. Written 0:#fff,1:#f00, or one colour.</summary>
public sealed class Gradient : ICloneable
{
    public List<(float Time, Color Color)> Keys { get; } = [];

    public Color At(float time)
    {
        for (int i = 1; i < Keys.Count; i++)
            if (time < Keys[i].Time)
            {
                var (a, b) = (Keys[i - 1], Keys[i]);
                // Before the first key the share is negative and held at 0, which gives the first
                // colour.
                return Color.Lerp(a.Color, b.Color, Math.Max(0, (time - a.Time) / (b.Time - a.Time)));
            }
        return Keys.Count > 0 ? Keys[^1].Color : Color.White;
    }

    public static bool TryParse(string text, out Gradient gradient)
    {
        gradient = new();
        foreach (string key in text.Split(','))
        {
            // Without a colon cut is -1, so the slice below takes the whole text as a colour at
            // time 0.
            int cut = key.IndexOf(':');
            float time = 0;
            if (
                cut >= 0 && !float.TryParse(key.AsSpan(0, cut), CultureInfo.InvariantCulture, out time)
                || !Color.TryParse(key[(cut + 1)..], out var color)
            )
                return false;
            gradient.Keys.Add((time, color));
        }
        return true;
    }

    public object Clone()
    {
        var g = new Gradient();
        g.Keys.AddRange(Keys);
        return g;
    }
}
