using Silk.NET.OpenGL;

namespace Engine;

/// <summary>The values of all materials in one array, which goes to the card in one piece: so things with values of their own still share a draw.</summary>
static unsafe class MaterialStore
{
    static readonly Dictionary<int, Stack<int>> free = []; // runs by size
    static int used,
        session;
    static uint buffer,
        texture;

    internal static float[] Values = new float[1 << 16];

    /// <summary>Something was written since the card got it.</summary>
    internal static bool HasChanged = true;

    internal static int Take(float[] rest)
    {
        int start;
        lock (free)
        {
            if (!free.TryGetValue(rest.Length, out var runs) || !runs.TryPop(out start))
            {
                start = used;
                used += rest.Length;
                if (used > Values.Length)
                    Array.Resize(ref Values, Math.Max(used, Values.Length * 2));
            }
        }
        rest.CopyTo(Values, start);
        HasChanged = true;
        return start;
    }

    /// <summary>Called by the garbage collector, when nobody knows the material any more.</summary>
    internal static void Give(int start, int size)
    {
        lock (free)
        {
            if (!free.TryGetValue(size, out var runs))
                free[size] = runs = [];
            runs.Push(start);
        }
    }

    internal static void Send(GL gl)
    {
        bool isNew = session != Card.Session;
        if (!isNew && !HasChanged)
            return;
        (session, HasChanged) = (Card.Session, false);
        if (isNew)
            (buffer, texture) = (gl.GenBuffer(), gl.GenTexture());
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        fixed (float* data = Values)
            gl.BufferData(BufferTargetARB.TextureBuffer, (nuint)(used * sizeof(float)), data, BufferUsageARB.StreamDraw);
        if (!isNew)
            return;
        gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.ValuesUnit);
        gl.BindTexture(TextureTarget.TextureBuffer, texture);
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, buffer);
        Pen.Forget();
    }
}
