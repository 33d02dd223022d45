using System.Numerics;
using Engine;

namespace Vorn.Map;

/// <summary>
/// The flat picture of the map as it bends away from the viewer: six strips, each turned a little more than the one before it. Heights on the picture
/// are told from 0 at its lower edge to 1.
/// </summary>
public struct BentGround
{
    /// <summary>The height of each strip; together they are the whole picture.</summary>
    public static readonly float[] Heights = [.5f, .25f, .125f, .0625f, .03125f, .03125f];

    [System.Runtime.CompilerServices.InlineArray(6)]
    struct Six
    {
        Vector4 first;
    }

    Six strips; // where each begins, and its direction: z, y, along z, along y
    float meshHeight;

    /// <param name="angle">Degrees between two strips.</param>
    public BentGround(float meshHeight, float angle)
    {
        this.meshHeight = meshHeight;
        var at = new Vector2(-meshHeight / 2, 0);
        for (int i = 0; i < Heights.Length; i++)
        {
            var (down, along) = MathF.SinCos(Angles.ToRadians(angle * i));
            strips[i] = new(at, along, -down);
            at += new Vector2(along, -down) * (Heights[i] * meshHeight);
        }
    }

    /// <summary>How far away a row of the picture lies, and how high. Beyond its upper edge the last strip goes on.</summary>
    public readonly (float Z, float Y) At(float v)
    {
        float start = 0;
        int i = 0;
        while (i < Heights.Length - 1 && v > start + Heights[i])
            start += Heights[i++];
        var (strip, length) = (strips[i], (v - start) * meshHeight);
        return (strip.X + strip.Z * length, strip.Y + strip.W * length);
    }
}
