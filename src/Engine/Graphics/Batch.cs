using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// Gathers what is drawn, and gives it to the card in few pieces: one for all neighbours that look alike. Corners go to the card's memory at
/// once and stay there; the order in which they are drawn is told afterwards.
/// </summary>
static unsafe class Batch
{
    readonly record struct Kind(Material Material, Texture? Texture, Area? Clip, MeshView? Mesh);

    /// <summary>What was added at once: some four-cornered pieces, or a mesh.</summary>
    record struct Part(int Kind, int First, int Count);

    static readonly CardStream<Corner> corners = new(BufferTargetARB.ArrayBuffer);
    static readonly CardStream<uint> indices = new(BufferTargetARB.ElementArrayBuffer);
    static Kind[] kinds = new Kind[64];
    static Part[] parts = new Part[1024],
        runs = new Part[64];
    static int kindCount,
        runCount,
        session;
    static uint array;

    /// <summary>How many parts wait to be drawn.</summary>
    internal static int Count { get; private set; }

    /// <summary>Room for some four-cornered pieces, to be filled at once: bottom left, bottom right, top right, top left.</summary>
    internal static Span<Corner> Add(Material material, Texture? texture, int pieces, Area? clip = null)
    {
        if (kindCount == 0 || !GoesOn(kinds[kindCount - 1], material, texture, clip))
            Add(new Kind(material, texture, clip, null));
        Add(new Part(kindCount - 1, corners.Count, pieces), ref parts, Count++);
        return corners.Add(pieces * 4);
    }

    internal static void Add(MeshView view)
    {
        Add(new Kind(view.Look, null, null, view));
        Add(new Part(kindCount - 1, 0, 0), ref parts, Count++);
    }

    static void Add(in Kind kind) => Add(kind, ref kinds, kindCount++);

    static void Add<T>(in T item, ref T[] to, int at)
    {
        if (at == to.Length)
            Array.Resize(ref to, at * 2);
        to[at] = item;
    }

    static bool GoesOn(in Kind last, Material material, Texture? texture, Area? clip) =>
        last.Mesh is null && last.Texture == texture && last.Clip == clip && last.Material.IsLike(material);

    /// <summary>Draws all of it into the current target, in this order or as it came.</summary>
    internal static void Draw(DrawList? order = null)
    {
        var gl = Card.Gl!;
        if (session != Card.Session)
            (session, array) = (Card.Session, gl.GenVertexArray());
        MaterialStore.Send(gl);
        gl.BindVertexArray(array);
        Order(order);
        if (corners.Count > 0)
        {
            corners.Close(gl);
            indices.Close(gl);
            Describe(gl);
        }
        for (int i = 0; i < runCount; i++)
        {
            ref readonly var run = ref runs[i];
            ref readonly var kind = ref kinds[run.Kind];
            var program = kind.Material.Shader.Program(kind.Material.Switches);
            Pen.Use(kind.Material.Look);
            Pen.Clip(kind.Clip);
            kind.Material.Bind(kind.Texture);
            if (kind.Mesh is { } view)
            {
                program.Use(view.Node.Matrix, kind.Material.Row, view.Color);
                view.Mesh?.Draw(gl, view.Part);
                gl.BindVertexArray(array);
            }
            else
            {
                program.Use(Matrix4x4.Identity, 0, Color.White);
                gl.DrawElements(
                    PrimitiveType.Triangles,
                    (uint)run.Count,
                    DrawElementsType.UnsignedInt,
                    (void*)(indices.Start + run.First * sizeof(uint))
                );
            }
        }
        Clear();
    }

    /// <summary>Tells the card which corners make triangles, one after the other, and where another kind begins.</summary>
    static void Order(DrawList? order)
    {
        runCount = 0;
        int last = -1;
        for (int i = 0; i < Count; i++)
        {
            ref readonly var part = ref parts[order is null ? i : order[i]];
            ref readonly var kind = ref kinds[part.Kind];
            if (part.Kind != last && (last < 0 || kind.Mesh != null || !GoesOn(kinds[last], kind.Material, kind.Texture, kind.Clip)))
                Add(new Part(part.Kind, indices.Count, 0), ref runs, runCount++);
            last = part.Kind;
            if (part.Count == 0)
                continue;
            runs[runCount - 1].Count += part.Count * 6;
            var to = indices.Add(part.Count * 6);
            for (uint c = (uint)part.First; to.Length > 0; c += 4, to = to[6..])
                (to[0], to[1], to[2], to[3], to[4], to[5]) = (c, c + 1, c + 2, c, c + 2, c + 3);
        }
    }

    internal static void Clear()
    {
        corners.Clear();
        indices.Clear();
        Array.Clear(kinds, 0, kindCount); // they would keep dead textures alive
        kindCount = Count = 0;
    }

    static void Describe(GL gl)
    {
        uint size = (uint)sizeof(Corner);
        nint start = corners.Start;
        gl.VertexAttribPointer(ShaderProgram.Place, 3, VertexAttribPointerType.Float, false, size, (void*)start);
        gl.VertexAttribPointer(ShaderProgram.Uv, 2, VertexAttribPointerType.Float, false, size, (void*)(start + 12));
        gl.VertexAttribPointer(ShaderProgram.Tint, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)(start + 20));
        gl.VertexAttribIPointer(ShaderProgram.Row, 1, VertexAttribIType.Int, size, (void*)(start + 24));
        gl.VertexAttribPointer(ShaderProgram.Uv2, 2, VertexAttribPointerType.UnsignedShort, true, size, (void*)(start + 28));
        gl.VertexAttribPointer(ShaderProgram.Uv3, 2, VertexAttribPointerType.UnsignedShort, true, size, (void*)(start + 32));
        for (uint i = 0; i <= ShaderProgram.Uv3; i++)
            gl.EnableVertexAttribArray(i);
    }
}
