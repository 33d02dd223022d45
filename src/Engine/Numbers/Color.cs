/*
 * Holds a colour as floats and converts it to and from text, bytes and a packed number. Two byte
 * orders are in use: Packed and FromPacked have red lowest, while FromNumber has it highest, as in
 * written hex, so their numbers must not be mixed. Blending and multiplying do not clamp; Packed
 * does.
 */
using System.Globalization;

namespace Engine;

/// <summary>Red, green, blue and alpha, 0 to 1; written #rgb, #rrggbb, #rrggbbaa or as one of a few names.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1),
        Black = new(0, 0, 0),
        Clear = new(0, 0, 0, 0);

    static readonly Dictionary<string, uint> names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["black"] = 0x000000,
        ["white"] = 0xffffff,
        ["silver"] = 0xc0c0c0,
        ["gray"] = 0x808080,
        ["grey"] = 0x808080,
        ["red"] = 0xff0000,
        ["maroon"] = 0x800000,
        ["orange"] = 0xffa500,
        ["brown"] = 0xa52a2a,
        ["yellow"] = 0xffff00,
        ["olive"] = 0x808000,
        ["lime"] = 0x00ff00,
        ["green"] = 0x008000,
        ["aqua"] = 0x00ffff,
        ["cyan"] = 0x00ffff,
        ["teal"] = 0x008080,
        ["blue"] = 0x0000ff,
        ["navy"] = 0x000080,
        ["darkblue"] = 0x00008b,
        ["lightblue"] = 0xadd8e6,
        ["fuchsia"] = 0xff00ff,
        ["magenta"] = 0xff00ff,
        ["purple"] = 0x800080,
    };

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// A t outside 0 to 1 runs on past the two colours.
    /// </summary>
    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    public static Color FromBytes(byte r, byte g, byte b, byte a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    public Color WithAlpha(float a) => this with { A = a };

    /// <summary>One byte each, red lowest, as corners carry it.</summary>
    public uint Packed => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    public static Color FromPacked(uint packed) => FromBytes((byte)packed, (byte)(packed >> 8), (byte)(packed >> 16), (byte)(packed >> 24));

    /// <summary>
    /// Adding a half rounds to the nearest byte: .5 gives 127.5, then 128. The clamp keeps a
    /// channel from spilling into its neighbour's bits.
    /// </summary>
    static uint Byte(float v) => (uint)(Math.Clamp(v, 0, 1) * 255 + .5f);

    public static bool TryParse(string? text, out Color color)
    {
        // A failed parse leaves White behind.
        color = White;
        if (text is null)
            return false;
        if (names.TryGetValue(text, out uint rgb))
        {
            // Names carry no alpha, so they move up a byte and get a full one: 0xffa500 becomes
            // 0xffa500ff.
            color = FromNumber(rgb << 8 | 0xff);
            return true;
        }
        // Each digit is doubled, so #f80 becomes #ff8800 and, with the alpha added below,
        // #ff8800ff.
        if (text is ['#', _, _, _])
            text = $"#{text[1]}{text[1]}{text[2]}{text[2]}{text[3]}{text[3]}";
        if (text.Length == 7)
            text += "ff";
        // The length test comes first, so that an empty text never reaches text[0].
        if (
            text.Length != 9
            || text[0] != '#'
            || !uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint rgba)
        )
            return false;
        color = FromNumber(rgba);
        return true;
    }

    static Color FromNumber(uint rgba) => FromBytes((byte)(rgba >> 24), (byte)(rgba >> 16), (byte)(rgba >> 8), (byte)rgba);
}
