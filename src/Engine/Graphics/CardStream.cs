using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// Memory of the card that is written where it lies and used again in turn: the driver neither copies what is written nor takes new memory
/// for each picture. It can't be read.
/// </summary>
sealed unsafe class CardStream<T>(BufferTargetARB target)
    where T : unmanaged
{
    const int Least = 1 << 14;
    readonly (uint Name, int Size)[] buffers = new (uint, int)[3]; // the card may still read the last two
    int turn,
        start,
        session;
    bool isOpen;
    T* first, // of what waits to be drawn
        next,
        end;

    /// <summary>How many items wait to be drawn.</summary>
    internal int Count => (int)(next - first);

    /// <summary>Where the first of them lies, in bytes.</summary>
    internal nint Start => (nint)start * sizeof(T);

    internal Span<T> Add(int count)
    {
        if (next + count > end)
            Open(Card.Gl!, count);
        var added = next;
        next += count;
        return new(added, count);
    }

    /// <summary>Makes it current, to be drawn from.</summary>
    internal void Close(GL gl)
    {
        if (session != Card.Session)
        {
            (session, start, isOpen) = (Card.Session, 0, false);
            first = next;
            for (int i = 0; i < buffers.Length; i++)
                buffers[i] = (gl.GenBuffer(), 0);
        }
        gl.BindBuffer(target, buffers[turn].Name);
        if (isOpen)
            gl.UnmapBuffer(target);
        isOpen = false;
        end = next;
    }

    /// <summary>Makes the same memory current for another use, too.</summary>
    internal void BindAs(GL gl, BufferTargetARB use) => gl.BindBuffer(use, buffers[turn].Name);

    /// <summary>All of it was drawn. What comes next lies behind it.</summary>
    internal void Clear()
    {
        if (isOpen && Card.Gl is { } gl)
            Close(gl);
        start += Count;
        first = next;
    }

    void Open(GL gl, int more)
    {
        Close(gl);
        if (Count == 0 && start > buffers[turn].Size / 2)
        {
            (turn, start) = ((turn + 1) % buffers.Length, 0);
            gl.BindBuffer(target, buffers[turn].Name);
        }
        if (start + Count + more > buffers[turn].Size)
            Grow(gl, more);
        int waiting = Count,
            from = start + waiting,
            room = buffers[turn].Size - from;
        // Only who begins at the front may have to wait for the card.
        var use = MapBufferAccessMask.WriteBit | (from == 0 ? 0 : MapBufferAccessMask.UnsynchronizedBit);
        var memory = (T*)gl.MapBufferRange(target, (nint)from * sizeof(T), (nuint)room * (nuint)sizeof(T), use);
        if (memory == null)
            throw new OutOfMemoryException($"The graphics card has no room for {from + more} x {sizeof(T)} bytes");
        isOpen = true;
        first = memory - waiting;
        next = memory;
        end = memory + room;
    }

    /// <summary>Takes a larger buffer, with what waits already.</summary>
    void Grow(GL gl, int more)
    {
        uint old = buffers[turn].Name;
        var (name, size) = buffers[turn] = (gl.GenBuffer(), Math.Max(Least, (Count + more) / 2 * 3));
        gl.BindBuffer(target, name);
        gl.BufferData(target, (nuint)size * (nuint)sizeof(T), null, BufferUsageARB.StreamDraw);
        if (Count > 0)
        {
            gl.BindBuffer(BufferTargetARB.CopyReadBuffer, old);
            gl.CopyBufferSubData(GLEnum.CopyReadBuffer, (GLEnum)target, Start, 0, (nuint)Count * (nuint)sizeof(T));
        }
        gl.DeleteBuffer(old);
        start = 0;
    }
}
