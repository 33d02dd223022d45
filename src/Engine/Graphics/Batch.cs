using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Gathers what is drawn, in order, and gives it to the card in few pieces: one for all neighbours that look alike.</summary>
static unsafe class Batch
{
    record struct Run(Material Material, Texture? Texture, Area? Clip, MeshView? Mesh, int First, int Count);

    static Run[] runs = new Run[64];
    static Corner[] corners = new Corner[4096];
    static int runCount,
        count,
        indexed,
        session;
    static uint array,
        cornerBuffer,
        indexBuffer;

    /// <summary>Room for some four-cornered pieces, to be filled at once: bottom left, bottom right, top right, top left.</summary>
    internal static Span<Corner> Add(Material material, Texture? texture, int pieces, Area? clip = null)
    {
        int first = count,
            end = count + pieces * 4;
        if (end > corners.Length)
            Array.Resize(ref corners, Math.Max(end, corners.Length * 2));
        count = end;
        if (runCount > 0 && GoesOn(runs[runCount - 1], material, texture, clip))
            runs[runCount - 1].Count += pieces;
        else
            Begin(new(material, texture, clip, null, first / 4, pieces));
        return corners.AsSpan(first, pieces * 4);
    }

    static bool GoesOn(in Run last, Material material, Texture? texture, Area? clip) =>
        last.Mesh is null && last.Texture == texture && last.Clip == clip && last.Material.IsLike(material);

    internal static void Add(MeshView view) => Begin(new(view.Look, null, null, view, 0, 0));

    static void Begin(Run run)
    {
        if (runCount == runs.Length)
            Array.Resize(ref runs, runCount * 2);
        runs[runCount++] = run;
    }

    /// <summary>Draws all of it into the current target.</summary>
    internal static void Draw()
    {
        var gl = Card.Gl!;
        if (session != Card.Session)
            Open(gl);
        MaterialStore.Send(gl);
        gl.BindVertexArray(array);
        if (count > 0)
        {
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, cornerBuffer);
            fixed (Corner* data = corners)
                gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(count * sizeof(Corner)), data, BufferUsageARB.StreamDraw);
            if (indexed < count / 4)
                Index(gl);
        }
        for (int i = 0; i < runCount; i++)
        {
            ref readonly var r = ref runs[i];
            var program = r.Material.Shader.Program(r.Material.Switches);
            Pen.Use(r.Material.Look);
            Pen.Clip(r.Clip);
            r.Material.Bind(r.Texture);
            if (r.Mesh is { } view)
            {
                program.Use(view.Node.Matrix, r.Material.Row, view.Color);
                view.Mesh?.Draw(gl, view.Part);
                gl.BindVertexArray(array);
            }
            else
            {
                program.Use(Matrix4x4.Identity, 0, Color.White);
                gl.DrawElements(
                    PrimitiveType.Triangles,
                    (uint)r.Count * 6,
                    DrawElementsType.UnsignedInt,
                    (void*)(r.First * 6 * sizeof(uint))
                );
            }
        }
        Clear();
    }

    internal static void Clear()
    {
        Array.Clear(runs, 0, runCount); // they would keep dead textures alive
        runCount = count = 0;
    }

    static void Open(GL gl)
    {
        (session, indexed) = (Card.Session, 0);
        (array, cornerBuffer, indexBuffer) = (gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer());
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, cornerBuffer);
        uint size = (uint)sizeof(Corner);
        gl.VertexAttribPointer(ShaderProgram.Place, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(ShaderProgram.Uv, 2, VertexAttribPointerType.Float, false, size, (void*)12);
        gl.VertexAttribPointer(ShaderProgram.Tint, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)20);
        gl.VertexAttribIPointer(ShaderProgram.Row, 1, VertexAttribIType.Int, size, (void*)24);
        gl.VertexAttribPointer(ShaderProgram.Uv2, 2, VertexAttribPointerType.UnsignedShort, true, size, (void*)28);
        gl.VertexAttribPointer(ShaderProgram.Uv3, 2, VertexAttribPointerType.UnsignedShort, true, size, (void*)32);
        for (uint i = 0; i <= ShaderProgram.Uv3; i++)
            gl.EnableVertexAttribArray(i);
    }

    /// <summary>Two triangles for each piece.</summary>
    static void Index(GL gl)
    {
        indexed = corners.Length / 4;
        var all = new uint[indexed * 6];
        for (uint i = 0, c = 0; i < all.Length; i += 6, c += 4)
            (all[i], all[i + 1], all[i + 2], all[i + 3], all[i + 4], all[i + 5]) = (c, c + 1, c + 2, c, c + 2, c + 3);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indexBuffer);
        fixed (uint* data = all)
            gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(all.Length * sizeof(uint)), data, BufferUsageARB.StaticDraw);
    }
}
