using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Which corners make the two triangles of a four-cornered piece.</summary>
readonly struct TwoTriangles(uint corner)
{
    readonly uint a = corner,
        b = corner + 1,
        c = corner + 2,
        d = corner,
        e = corner + 2,
        f = corner + 3;
}

/// <summary>The triangles of pieces that are drawn as they came. They are always the same, so the card keeps them.</summary>
static unsafe class QuadTriangles
{
    static uint buffer;
    static int room,
        session;

    /// <summary>Makes those of so many pieces part of the current array of corners.</summary>
    internal static void Bind(GL gl, int pieces)
    {
        if (session != Card.Session)
            (session, buffer, room) = (Card.Session, gl.GenBuffer(), 0);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, buffer);
        if (pieces > room)
            Fill(gl, Math.Max(1024, pieces * 2));
    }

    /// <summary>The start is where the first piece's triangles lie in the current memory, in bytes.</summary>
    internal static void Draw(GL gl, nint start, int first, int pieces) =>
        gl.DrawElements(
            PrimitiveType.Triangles,
            (uint)pieces * 6,
            DrawElementsType.UnsignedInt,
            (void*)(start + (nint)first * sizeof(TwoTriangles))
        );

    static void Fill(GL gl, int pieces)
    {
        room = pieces;
        var all = new TwoTriangles[pieces];
        for (int i = 0; i < pieces; i++)
            all[i] = new((uint)i * 4);
        fixed (TwoTriangles* data = all)
            gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(pieces * sizeof(TwoTriangles)), data, BufferUsageARB.StaticDraw);
    }
}
