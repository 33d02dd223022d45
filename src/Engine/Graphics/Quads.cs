using System.Numerics;
using System.Runtime.InteropServices;
namespace Engine;

/// <summary>One corner as it goes to the graphics card.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Corner(Vector3 place, Vector2 uv, uint tint)
{
    public Vector3 Place = place;
    public Vector2 Uv = uv;
    /// <summary>Red, green, blue, alpha in one byte each, red lowest.</summary>
    public uint Tint = tint;
}

/// <summary>
/// Four-cornered pieces in drawing order, cut into runs of one texture and one material. UI elements and texts write into it;
/// the renderer sends it to the card as it is. Reused from frame to frame.
/// </summary>
public sealed class Quads
{
    internal readonly record struct Run(Texture Texture, Material? Material, Area? Clip, int First);
    internal readonly List<Run> Runs = [];
    Corner[] corners = new Corner[256];

    public int Count { get; private set; }
    internal ReadOnlySpan<Corner> Corners => corners.AsSpan(0, Count * 4);

    public void Clear() { Count = 0; Runs.Clear(); }

    /// <summary>All that follows is drawn with this texture and material, inside this rectangle of the canvas.</summary>
    public void Use(Texture texture, Material? material = null, Area? clip = null)
    {
        if (Runs.Count > 0 && Runs[^1] is var last && last.Texture == texture && last.Material == material && last.Clip == clip) return;
        Runs.Add(new(texture, material, clip, Count));
    }

    /// <summary>Room for one more piece: bottom left, bottom right, top right, top left.</summary>
    public Span<Corner> Add()
    {
        if ((Count + 1) * 4 > corners.Length) Array.Resize(ref corners, corners.Length * 2);
        return corners.AsSpan(Count++ * 4, 4);
    }

    /// <summary>An upright rectangle with a piece of the texture (0 to 1, v upwards).</summary>
    public void Add(Area place, Area uv, uint tint)
    {
        var c = Add();
        c[0] = new(new(place.X, place.Y, 0), new(uv.X, uv.Y), tint);
        c[1] = new(new(place.Right, place.Y, 0), new(uv.Right, uv.Y), tint);
        c[2] = new(new(place.Right, place.Top, 0), new(uv.Right, uv.Top), tint);
        c[3] = new(new(place.X, place.Top, 0), new(uv.X, uv.Top), tint);
    }
}
