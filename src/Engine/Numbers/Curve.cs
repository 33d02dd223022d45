using System.Globalization;

namespace Engine;

/// <summary>A point of a curve; the ease shapes the piece that leads to it.</summary>
public readonly record struct CurveKey(float Time, float Value, Ease Ease = Ease.Linear)
{
    public static implicit operator CurveKey((float Time, float Value) key) => new(key.Time, key.Value);
}

/// <summary>A value over time, through keys in order of time; it holds its end values outside them. Written 0:0,.2:1,1:0:InOut.</summary>
public sealed class Curve : ICloneable
{
    public Curve(params ReadOnlySpan<CurveKey> keys) => Keys.AddRange(keys);

    public List<CurveKey> Keys { get; } = [];

    /// <summary>From one point to another, level at both ends.</summary>
    public static Curve InOut(float fromTime, float from, float toTime, float to) => new(new(fromTime, from), new(toTime, to, Ease.InOut));

    public float At(float time)
    {
        if (Keys.Count == 0)
            return 0;
        if (!(time > Keys[0].Time))
            return Keys[0].Value;
        for (int i = 1; i < Keys.Count; i++)
            if (time < Keys[i].Time)
            {
                var (a, b) = (Keys[i - 1], Keys[i]);
                return a.Value + (b.Value - a.Value) * b.Ease.At((time - a.Time) / (b.Time - a.Time));
            }
        return Keys[^1].Value;
    }

    public static bool TryParse(string text, out Curve curve)
    {
        curve = new();
        foreach (string key in text.Split(','))
        {
            var parts = key.Split(':');
            var ease = Ease.Linear;
            if (parts.Length > 3 || parts.Length == 3 && !Enum.TryParse(parts[2], out ease))
                return false;
            var (at, height) = parts.Length == 1 ? ("0", parts[0]) : (parts[0], parts[1]);
            if (!Number(at, out float time) || !Number(height, out float value))
                return false;
            curve.Keys.Add(new(time, value, ease));
        }
        return true;
        static bool Number(string text, out float value) => float.TryParse(text, CultureInfo.InvariantCulture, out value);
    }

    public object Clone() => new Curve([.. Keys]);
}
