using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// Triangles with colours, normals and up to three sets of texture coordinates. Each is a span to write into, and only what was
/// asked for is sent to the card again. Several renderers may show the same mesh.
/// </summary>
public sealed unsafe class Mesh(string name = "") : Mortal
{
    readonly Lane<Vector3> points = new(ShaderProgram.Place, 3),
        normals = new(ShaderProgram.Normal, 3);
    readonly Lane<Vector2> uv = new(ShaderProgram.Uv, 2),
        uv2 = new(ShaderProgram.Uv2, 2),
        uv3 = new(ShaderProgram.Uv3, 2);
    readonly Lane<uint> tints = new(ShaderProgram.Tint, 4);
    readonly Lane<int> triangles = new(0, 0);
    int session;
    uint array;

    ~Mesh() => Card.DropArray(array, session);

    public string Name { get; set; } = name;
    public int Count { get; private set; }

    /// <summary>Sets the number of points and of triangles; those that are there keep their values, new tints are white.</summary>
    public void Resize(int count, int triangleCount)
    {
        int old = tints.Items.Length;
        foreach (var lane in (ReadOnlySpan<Lane>)[points, normals, uv, uv2, uv3, tints])
            if (lane.IsUsed || lane == points || lane == tints)
                lane.Resize(count);
        if (count > old)
            tints.Items.AsSpan(old).Fill(uint.MaxValue);
        triangles.Resize(triangleCount * 3);
        Count = count;
    }

    public Span<Vector3> Points
    {
        get
        {
            isMeasured = false;
            return points.Write(Count);
        }
    }
    public Span<Vector3> Normals => normals.Write(Count);

    /// <summary>Where the points are in the main texture.</summary>
    public Span<Vector2> Uv => uv.Write(Count);
    public Span<Vector2> Uv2 => uv2.Write(Count);
    public Span<Vector2> Uv3 => uv3.Write(Count);

    /// <summary>Red, green, blue, alpha in one byte each, red lowest; see <see cref="Color.Packed"/>.</summary>
    public Span<uint> Tints => tints.Write(Count);

    /// <summary>Three numbers of points for each; those without area are harmless.</summary>
    public Span<int> Triangles => triangles.Write(triangles.Items.Length);

    /// <summary>The corners of the box around all points.</summary>
    public (Vector3 Low, Vector3 High) Bounds
    {
        get
        {
            if (isMeasured || Count == 0)
                return field;
            Vector3 low = points.Items[0],
                high = low;
            foreach (var p in points.Items.AsSpan(0, Count))
                (low, high) = (Vector3.Min(low, p), Vector3.Max(high, p));
            isMeasured = true;
            return field = (low, high);
        }
    }
    bool isMeasured;

    internal void Draw(GL gl, (int First, int Count)? part)
    {
        var (first, count) = part ?? (0, triangles.Items.Length / 3);
        if (Count == 0 || count == 0 || IsGone)
            return;
        bool isNew = session != Card.Session;
        if (isNew)
            (session, array) = (Card.Session, gl.GenVertexArray());
        gl.BindVertexArray(array);
        points.Send(gl, isNew);
        normals.Send(gl, isNew);
        uv.Send(gl, isNew);
        uv2.Send(gl, isNew);
        uv3.Send(gl, isNew);
        tints.Send(gl, isNew);
        triangles.Send(gl, isNew);
        gl.VertexAttribI1(ShaderProgram.Row, 0);
        gl.DrawElements(PrimitiveType.Triangles, (uint)count * 3, DrawElementsType.UnsignedInt, (void*)(first * 3 * sizeof(int)));
    }

    internal override void Bury()
    {
        Card.DropArray(array, session);
        session = 0;
        foreach (var lane in (ReadOnlySpan<Lane>)[points, normals, uv, uv2, uv3, tints, triangles])
            lane.Drop();
    }

    /// <summary>One value for each point, here and on the card.</summary>
    abstract class Lane
    {
        internal abstract bool IsUsed { get; }
        internal abstract void Resize(int count);
        internal abstract void Drop();
    }

    sealed class Lane<T>(uint number, int width) : Lane
        where T : unmanaged
    {
        internal T[] Items = [];
        bool hasChanged;
        uint buffer;
        int session;

        ~Lane() => Drop();

        internal override bool IsUsed => Items.Length > 0;

        internal override void Resize(int count)
        {
            if (count == Items.Length)
                return;
            Array.Resize(ref Items, count);
            hasChanged = true;
        }

        internal Span<T> Write(int count)
        {
            if (Items.Length != count)
                Resize(count);
            hasChanged = true;
            return Items;
        }

        internal void Send(GL gl, bool isNew)
        {
            if (!IsUsed || !hasChanged && !isNew)
                return;
            hasChanged = false;
            bool isFirst = session != Card.Session;
            if (isFirst)
                (buffer, session) = (gl.GenBuffer(), Card.Session);
            var kind = width == 0 ? BufferTargetARB.ElementArrayBuffer : BufferTargetARB.ArrayBuffer;
            gl.BindBuffer(kind, buffer);
            fixed (T* data = Items)
                gl.BufferData(kind, (nuint)(Items.Length * sizeof(T)), data, BufferUsageARB.DynamicDraw);
            if (!isFirst || width == 0)
                return;
            bool isTint = typeof(T) == typeof(uint);
            gl.VertexAttribPointer(
                number,
                width,
                isTint ? VertexAttribPointerType.UnsignedByte : VertexAttribPointerType.Float,
                isTint,
                0,
                null
            );
            gl.EnableVertexAttribArray(number);
        }

        internal override void Drop()
        {
            Card.DropBuffer(buffer, session);
            (buffer, Items) = (0, []);
        }
    }
}
