using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// Gathers what is drawn, in its order, and gives it to the card in few pieces: one for all neighbours that look alike. Corners go to the
/// card's memory at once and stay there.
/// </summary>
static unsafe class Batch
{
    /// <summary>A mesh, or the four-cornered pieces from the first one up to the next run, which look alike.</summary>
    readonly record struct Run(Material Material, Texture? Texture, Area? Clip, MeshView? Mesh, int First)
    {
        internal bool Takes(Material material, Texture? texture, Area? clip) =>
            Mesh is null && Texture == texture && Clip == clip && Material.IsLike(material);
    }

    static readonly CardStream<Corner> corners = new(BufferTargetARB.ArrayBuffer);
    static Run[] runs = new Run[64];

    /// <summary>What is drawn one after the other: each run once, or again and again where others lie between its pieces.</summary>
    static (int Run, int First)[] cuts = new (int, int)[64];
    static int ordered, // how many corners there were when the triangles of all pieces came behind them; 0: the usual ones serve
        count,
        cutCount,
        session;
    static uint array;

    /// <summary>What the last piece was drawn with, if it had no clip: mostly the next one has the same.</summary>
    static Material? lastMaterial;
    static Texture? lastTexture;

    internal static bool IsEmpty => count == 0;

    /// <summary>How many wait to be drawn; a mesh counts as one.</summary>
    internal static int Pieces => corners.Count / 4;

    /// <summary>Room for some four-cornered pieces, to be filled at once: bottom left, bottom right, top right, top left.</summary>
    internal static Span<Corner> Add(Material material, Texture? texture, int pieces)
    {
        if (lastMaterial != material || lastTexture != texture)
        {
            Use(material, texture, null);
            (lastMaterial, lastTexture) = (material, texture);
        }
        return corners.Add(pieces * 4);
    }

    /// <summary>The same within a rectangle of pixels.</summary>
    internal static Span<Corner> Add(Material material, Texture? texture, int pieces, Area? clip)
    {
        Use(material, texture, clip);
        lastMaterial = null;
        return corners.Add(pieces * 4);
    }

    internal static void Add(MeshView view)
    {
        Begin(new(view.Look, null, null, view, Pieces));
        corners.Add(4); // its place in the order
    }

    static void Use(Material material, Texture? texture, Area? clip)
    {
        if (count == 0 || !runs[count - 1].Takes(material, texture, clip))
            Begin(new(material, texture, clip, null, Pieces));
    }

    static void Begin(in Run run)
    {
        if (count == runs.Length)
            Array.Resize(ref runs, count * 2);
        runs[count] = run;
        Cut(count++, run.First);
        lastMaterial = null;
    }

    static void Cut(int run, int first)
    {
        if (cutCount == cuts.Length)
            Array.Resize(ref cuts, cutCount * 2);
        cuts[cutCount++] = (run, first);
    }

    /// <summary>Draws all that waits in this order.</summary>
    internal static void Arrange(DrawList list)
    {
        if (list.IsSorted)
            return;
        cutCount = 0;
        int from = 0,
            end = 0;
        for (int i = 0; i < list.Count; i++)
        {
            int piece = list[i];
            if (piece >= from && piece < end)
                continue;
            int at = RunOf(piece);
            ref readonly var run = ref runs[at];
            (from, end) = (run.First, at + 1 < count ? runs[at + 1].First : Pieces);
            if (cutCount == 0 || run.Mesh != null || !runs[cuts[cutCount - 1].Run].Takes(run.Material, run.Texture, run.Clip))
                Cut(at, i);
        }
        // They follow the corners into the same memory: small pictures would feel the cost of opening another one.
        ordered = corners.Count;
        var room = corners.Add(list.Count * sizeof(TwoTriangles) / sizeof(Corner) + 1);
        var triangles = MemoryMarshal.Cast<Corner, TwoTriangles>(room)[..list.Count];
        for (int i = 0; i < triangles.Length; i++)
            triangles[i] = new((uint)list[i] * 4);
    }

    /// <summary>The last one that begins at or before the piece.</summary>
    static int RunOf(int piece)
    {
        int low = 0,
            end = count;
        while (end - low > 1)
        {
            int middle = (low + end) / 2;
            if (runs[middle].First <= piece)
                low = middle;
            else
                end = middle;
        }
        return low;
    }

    /// <summary>Draws all of it into the current target.</summary>
    internal static void Draw()
    {
        var gl = Card.Gl!;
        if (session != Card.Session)
            (session, array) = (Card.Session, gl.GenVertexArray());
        MaterialStore.Send(gl);
        gl.BindVertexArray(array);
        int pieces = ordered > 0 ? ordered / 4 : Pieces;
        nint triangles = 0;
        if (corners.Count > 0)
        {
            corners.Close(gl);
            if (ordered > 0)
            {
                corners.BindAs(gl, BufferTargetARB.ElementArrayBuffer);
                triangles = corners.Start + ordered * sizeof(Corner);
            }
            else
                QuadTriangles.Bind(gl, pieces);
            Describe(gl);
        }
        for (int i = 0; i < cutCount; i++)
        {
            var (at, first) = cuts[i];
            ref readonly var run = ref runs[at];
            var program = run.Material.Shader.Program(run.Material.Switches);
            Pen.Use(run.Material.Look);
            Pen.Clip(run.Clip);
            run.Material.Bind(run.Texture);
            if (run.Mesh is { } view)
            {
                program.Use(view.Node.Matrix, run.Material.Row, view.Color);
                view.Mesh?.Draw(gl, view.Part);
                gl.BindVertexArray(array);
            }
            else
            {
                program.Use(Matrix4x4.Identity, 0, Color.White);
                int end = i + 1 < cutCount ? cuts[i + 1].First : pieces;
                QuadTriangles.Draw(gl, triangles, first, end - first);
            }
        }
        Clear();
    }

    internal static void Clear()
    {
        corners.Clear();
        Array.Clear(runs, 0, count); // they would keep dead textures alive
        (count, cutCount, ordered, lastMaterial, lastTexture) = (0, 0, 0, null, null);
    }

    static void Describe(GL gl)
    {
        uint size = (uint)sizeof(Corner);
        nint start = corners.Start;
        gl.VertexAttribPointer(ShaderProgram.Place, 3, VertexAttribPointerType.Float, false, size, (void*)start);
        gl.VertexAttribPointer(ShaderProgram.Tint, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)(start + 12));
        gl.VertexAttribPointer(ShaderProgram.Uv, 2, VertexAttribPointerType.Float, false, size, (void*)(start + 16));
        gl.VertexAttribPointer(ShaderProgram.Uv2, 2, VertexAttribPointerType.UnsignedShort, true, size, (void*)(start + 24));
        gl.VertexAttribPointer(ShaderProgram.Uv3, 2, VertexAttribPointerType.UnsignedShort, true, size, (void*)(start + 28));
        gl.VertexAttribIPointer(ShaderProgram.Row, 1, VertexAttribIType.Int, size, (void*)(start + 32));
        for (uint i = 0; i <= ShaderProgram.Uv3; i++)
            gl.EnableVertexAttribArray(i);
    }
}
