using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Which corners make the two triangles of each four-cornered piece. That is always the same, so the card keeps it.</summary>
static unsafe class QuadTriangles
{
    const int Corners = 6;
    static uint buffer;
    static int room,
        session;

    /// <summary>Makes it part of the current array of corners, for so many pieces.</summary>
    internal static void Bind(GL gl, int pieces)
    {
        if (session != Card.Session)
            (session, buffer, room) = (Card.Session, gl.GenBuffer(), 0);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, buffer);
        if (pieces > room)
            Fill(gl, Math.Max(1024, pieces * 2));
    }

    internal static void Draw(GL gl, int first, int pieces) =>
        gl.DrawElements(
            PrimitiveType.Triangles,
            (uint)(pieces * Corners),
            DrawElementsType.UnsignedInt,
            (void*)((nint)first * Corners * sizeof(uint))
        );

    static void Fill(GL gl, int pieces)
    {
        room = pieces;
        var order = new uint[pieces * Corners];
        for (int i = 0; i < pieces; i++)
        {
            uint c = (uint)i * 4;
            ((ReadOnlySpan<uint>)[c, c + 1, c + 2, c, c + 2, c + 3]).CopyTo(order.AsSpan(i * Corners));
        }
        fixed (uint* data = order)
            gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)order.Length * sizeof(uint), data, BufferUsageARB.StaticDraw);
    }
}
