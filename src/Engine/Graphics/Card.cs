using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>The graphics card, as long as a host is open. Things that were forgotten give their memory back from here.</summary>
static unsafe class Card
{
    enum Kind
    {
        Texture,
        Buffer,
        Framebuffer,
        Array,
    }

    /// <summary>
    /// On Linux, who has given back one piece of this size keeps smaller ones for the next time. Drivers that draw with the processor take and
    /// give back megabytes for each picture, and with pages that are always new that costs more than the drawing.
    /// </summary>
    const int KeptMemory = 31 << 20;

    static readonly ConcurrentQueue<(Kind Kind, uint Name, int Session)> garbage = new();

    /// <summary>Null while no host is open: then nothing is drawn, and all else works.</summary>
    internal static GL? Gl { get; private set; }

    /// <summary>Grows with every host; what was made in an earlier session is no longer there.</summary>
    internal static int Session { get; private set; }

    internal static void Open(GL gl)
    {
        (Gl, Session) = (gl, Session + 1);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        gl.Disable(EnableCap.CullFace); // mirrored things are drawn like others
        gl.Disable(EnableCap.Dither);
        NativeMemory.Free(NativeMemory.Alloc(KeptMemory));
        Pen.Forget();
        Shader.Forget();
        Batch.Clear(); // the last picture may have broken off
        Particles.Chance = new(0);
    }

    internal static void Close()
    {
        Gl = null;
        garbage.Clear();
    }

    internal static void DropTexture(uint name, int session) => Drop(Kind.Texture, name, session);

    internal static void DropBuffer(uint name, int session) => Drop(Kind.Buffer, name, session);

    internal static void DropFramebuffer(uint name, int session) => Drop(Kind.Framebuffer, name, session);

    internal static void DropArray(uint name, int session) => Drop(Kind.Array, name, session);

    /// <summary>May be called from the garbage collector's thread.</summary>
    static void Drop(Kind kind, uint name, int session)
    {
        if (name != 0 && session == Session)
            garbage.Enqueue((kind, name, session));
    }

    internal static void Clean()
    {
        if (!garbage.IsEmpty)
            Pen.Forget(); // the card gives numbers out again
        while (garbage.TryDequeue(out var g))
            if (g.Session == Session && Gl is { } gl)
                switch (g.Kind)
                {
                    case Kind.Texture:
                        gl.DeleteTexture(g.Name);
                        break;
                    case Kind.Buffer:
                        gl.DeleteBuffer(g.Name);
                        break;
                    case Kind.Framebuffer:
                        gl.DeleteFramebuffer(g.Name);
                        break;
                    case Kind.Array:
                        gl.DeleteVertexArray(g.Name);
                        break;
                }
    }
}
