using System.Globalization;
using System.Numerics;
namespace Engine;

/// <summary>Red, green, blue and alpha, 0 to 1; written #rgb, #rrggbb or #rrggbbaa.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0);
    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
    public static Color Lerp(Color a, Color b, float t) => new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    public Color WithAlpha(float a) => this with { A = a };
    /// <summary>One byte each, red lowest, as corners carry it.</summary>
    public uint Packed => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;
    static uint Byte(float v) => (uint)(Math.Clamp(v, 0, 1) * 255 + .5f);
    public static bool TryParse(string s, out Color color)
    {
        color = White;
        if (s.Length is 4 && s[0] == '#') s = $"#{s[1]}{s[1]}{s[2]}{s[2]}{s[3]}{s[3]}";
        if (s.Length == 7) s += "ff";
        if (s.Length != 9 || s[0] != '#' || !uint.TryParse(s.AsSpan(1), NumberStyles.HexNumber, null, out uint v)) return false;
        color = new((v >> 24) / 255f, (v >> 16 & 255) / 255f, (v >> 8 & 255) / 255f, (v & 255) / 255f);
        return true;
    }
}

/// <summary>A value over time with straight or eased pieces; holds its end values outside the keys. Written 0:0,.2:1,1:0.</summary>
public sealed class Curve : ICloneable
{
    public List<(float Time, float Value)> Keys { get; } = [];
    public float At(float time)
    {
        if (Keys.Count == 0) return 0;
        if (time <= Keys[0].Time) return Keys[0].Value;
        for (int i = 1; i < Keys.Count; i++)
            if (time < Keys[i].Time) { var (a, b) = (Keys[i - 1], Keys[i]); return a.Value + (b.Value - a.Value) * (time - a.Time) / (b.Time - a.Time); }
        return Keys[^1].Value;
    }
    public object Clone() { var c = new Curve(); c.Keys.AddRange(Keys); return c; }
}

/// <summary>A colour over 0 to 1. Written 0:#fff,1:#f00, or one colour.</summary>
public sealed class Gradient : ICloneable
{
    public List<(float Time, Color Color)> Keys { get; } = [];
    public Color At(float time)
    {
        for (int i = 1; i < Keys.Count; i++)
            if (time < Keys[i].Time) { var (a, b) = (Keys[i - 1], Keys[i]); return Color.Lerp(a.Color, b.Color, Math.Max(0, (time - a.Time) / (b.Time - a.Time))); }
        return Keys.Count > 0 ? Keys[^1].Color : Color.White;
    }
    public object Clone() { var g = new Gradient(); g.Keys.AddRange(Keys); return g; }
}

/// <summary>Who draws, hits and meets a node; cameras and casts choose by a mask of them.</summary>
public enum Layer : byte
{
    Default = 0, TransParentFX = 1, IgnoreRaycast = 2, Water = 4, UI = 5, TileMap = 8, BottomLayer = 9, GroundLayer = 10, UpperLayer = 11, CeilLayer = 12,
    InteractiveIcon = 13, Effect = 14, MapWorldObject = 15, PostProcessing = 16, BackScreenEntity = 17, MinimapRender = 18, BackScreenMapWorldObject = 19,
    MiniGame = 20, SettingUp = 21, BirdMesh = 22, Filter = 23, UpperTransparent = 24, CeilTransparent = 25,
}
