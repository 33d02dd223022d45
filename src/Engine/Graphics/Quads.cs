using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>One corner as it goes to the graphics card.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Corner(Vector3 place, Vector2 uv, uint tint)
{
    public Vector3 Place = place;

    /// <summary>Red, green, blue, alpha in one byte each, red lowest.</summary>
    public uint Tint = tint;
    public Vector2 Uv = uv;
    internal uint Low,
        High; // the part of the texture that belongs to its piece, 16 bits a side; 0: all of it, again and again
    internal int Row; // of its material's values

    /// <summary>Writes all of it with two wide stores, for those who have many. The last number of the place does not count.</summary>
    internal static void Put(ref Corner to, Vector4 place, Vector4 uv, float tint, int row)
    {
        ref var halves = ref Unsafe.As<Corner, Vector4>(ref to);
        halves = place.WithElement(3, tint);
        Unsafe.Add(ref halves, 1) = uv;
        to.Row = row;
    }

    internal static uint Side(float u, float v) => (uint)MathF.Round(u * ushort.MaxValue) | (uint)MathF.Round(v * ushort.MaxValue) << 16;
}

/// <summary>
/// Four-cornered pieces in drawing order, cut into runs of one texture and one material. UI elements and texts write into it;
/// the renderer sends it to the card as it is. Reused from frame to frame.
/// </summary>
public sealed partial class Quads
{
    internal readonly record struct Run(Texture Texture, Material? Material, Area? Clip, int First)
    {
        /// <summary>Pieces that are drawn with these can join it.</summary>
        internal bool Takes(Texture texture, Material? material, Area? clip) => Texture == texture && Material == material && Clip == clip;
    }

    internal readonly List<Run> Runs = [];
    Corner[] corners = new Corner[256];

    public int Count { get; private set; }
    internal ReadOnlySpan<Corner> Corners => corners.AsSpan(0, Count * 4);

    /// <summary>Another number whenever the content is another one; the card needs it only then.</summary>
    internal int Version;

    /// <summary>What the following pieces are cut to.</summary>
    internal Area? Clip;

    public void Clear()
    {
        Count = 0;
        Runs.Clear();
    }

    /// <summary>All that follows is drawn with this texture and material.</summary>
    public void Use(Texture texture, Material? material = null)
    {
        if (Runs.Count > 0 && Runs[^1].Takes(texture, material, Clip))
            return;
        Runs.Add(new(texture, material, Clip, Count));
    }

    /// <summary>The corners of all pieces from the given one on, to be changed.</summary>
    public Span<Corner> From(int first) => corners.AsSpan(first * 4, (Count - first) * 4);

    /// <summary>Adds some pieces of this or another list once more, with their textures and materials.</summary>
    public void Repeat(Quads from, int first, int count) => Repeat(from, first, count, 0);

    /// <summary>The run is one at or before the first piece, to begin the search with.</summary>
    internal void Repeat(Quads from, int first, int count, int run)
    {
        if (count == 0)
            return;
        int end = first + count,
            runs = from.Runs.Count;
        for (; run < runs && from.Runs[run].First < end; run++)
        {
            int next = run + 1 < runs ? from.Runs[run + 1].First : from.Count,
                start = Math.Max(first, from.Runs[run].First);
            int some = Math.Min(end, next) - start;
            if (some <= 0)
                continue;
            var r = from.Runs[run];
            if (Runs.Count == 0 || !Runs[^1].Takes(r.Texture, r.Material, r.Clip))
                Runs.Add(r with { First = Count });
            Reserve(some);
            from.corners.AsSpan(start * 4, some * 4).CopyTo(corners.AsSpan(Count * 4));
            Count += some;
        }
    }

    /// <summary>Takes back everything from the given piece on.</summary>
    internal void Cut(int first)
    {
        Count = first;
        while (Runs.Count > 0 && Runs[^1].First >= first)
            Runs.RemoveAt(Runs.Count - 1);
    }

    void Reserve(int more)
    {
        if ((Count + more) * 4 > corners.Length)
            Array.Resize(ref corners, Math.Max(corners.Length * 2, (Count + more) * 4));
    }

    /// <summary>Room for one more piece: bottom left, bottom right, top right, top left.</summary>
    public Span<Corner> Add()
    {
        Reserve(1);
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
        if (uv is not { X: >= 0, Y: >= 0, Width: >= 0, Height: >= 0, Right: <= 1, Top: <= 1 })
            return;
        uint low = Corner.Side(uv.X, uv.Y),
            high = Corner.Side(uv.Right, uv.Top);
        foreach (ref var corner in c)
            (corner.Low, corner.High) = (low, high);
    }
}
