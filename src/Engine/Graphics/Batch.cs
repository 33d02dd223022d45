using System.Numerics;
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
    static int count,
        session;
    static uint array;

    /// <summary>What the last piece was drawn with, if it had no clip: mostly the next one has the same.</summary>
    static Material? lastMaterial;
    static Texture? lastTexture;

    internal static bool IsEmpty => count == 0;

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

    internal static void Add(MeshView view) => Begin(new(view.Look, null, null, view, corners.Count / 4));

    static void Use(Material material, Texture? texture, Area? clip)
    {
        if (count == 0 || !runs[count - 1].Takes(material, texture, clip))
            Begin(new(material, texture, clip, null, corners.Count / 4));
    }

    static void Begin(in Run run)
    {
        if (count == runs.Length)
            Array.Resize(ref runs, count * 2);
        runs[count++] = run;
        lastMaterial = null;
    }

    /// <summary>Draws all of it into the current target.</summary>
    internal static void Draw()
    {
        var gl = Card.Gl!;
        if (session != Card.Session)
            (session, array) = (Card.Session, gl.GenVertexArray());
        MaterialStore.Send(gl);
        gl.BindVertexArray(array);
        if (corners.Count > 0)
        {
            corners.Close(gl);
            QuadTriangles.Bind(gl, corners.Count / 4);
            Describe(gl);
        }
        for (int i = 0; i < count; i++)
        {
            ref readonly var run = ref runs[i];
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
                int end = i + 1 < count ? runs[i + 1].First : corners.Count / 4;
                QuadTriangles.Draw(gl, run.First, end - run.First);
            }
        }
        Clear();
    }

    internal static void Clear()
    {
        corners.Clear();
        Array.Clear(runs, 0, count); // they would keep dead textures alive
        (count, lastMaterial, lastTexture) = (0, null, null);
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
