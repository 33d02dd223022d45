using Silk.NET.OpenGL;

namespace Engine;

/// <summary>What the pixels of a target hold.</summary>
public enum PixelKind : byte
{
    /// <summary>Four bytes.</summary>
    Color,

    /// <summary>Four small floats, which may leave 0 to 1: for normals, distances and bright light.</summary>
    Fine,
}

/// <summary>A texture that cameras draw into. Its colours are multiplied by their alpha already.</summary>
public sealed unsafe class RenderTarget(string name, int width, int height, PixelKind kind = PixelKind.Color) : Texture(name, width, height)
{
    uint frame;
    int session;

    ~RenderTarget() => Card.DropFramebuffer(frame, session);

    /// <summary>How near everything in the picture is, 0 to 1, as a texture of its own: red is the depth.</summary>
    public Texture Depth => depth ??= new DepthTexture(Name + " depth", Width, Height);
    DepthTexture? depth;

    /// <summary>A camera cleared it and saw nothing to draw.</summary>
    internal bool IsBlank { get; set; }

    /// <summary>Gives it another size in place; whoever shows it or draws into it goes on doing so. The picture is lost.</summary>
    public void Remake(int width, int height)
    {
        if (IsGone || (width, height) == (Width, Height))
            return;
        Free();
        (Width, Height) = (Math.Max(1, width), Math.Max(1, height));
    }

    /// <summary>Fills the picture with one colour and forgets all depth.</summary>
    public void Clear(Color color)
    {
        if (IsGone || Card.Gl is not { } gl)
            return;
        Pen.Into(this);
        Pen.Clear(color);
    }

    /// <summary>One pixel, counted from the bottom left. Waits for the card.</summary>
    public Color Pixel(int x, int y)
    {
        if ((uint)x >= Width || (uint)y >= Height || IsGone || Card.Gl is not { } gl)
            return Color.Clear;
        Pen.Into(this);
        var one = stackalloc float[4];
        gl.ReadPixels(x, y, 1, 1, PixelFormat.Rgba, PixelType.Float, one);
        return new(one[0], one[1], one[2], one[3]);
    }

    /// <summary>Copies the picture, or a part of it in pixels, into all of another target, stretched by that one's filter.</summary>
    public void CopyTo(RenderTarget to, Area? part = null)
    {
        if (IsGone || to.IsGone || Card.Gl is not { } gl)
            return;
        var a = part ?? new(0, 0, Width, Height);
        Pen.Into(to);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Frame(gl));
        gl.BlitFramebuffer(
            (int)a.X,
            (int)a.Y,
            (int)a.Right,
            (int)a.Top,
            0,
            0,
            to.Width,
            to.Height,
            ClearBufferMask.ColorBufferBit,
            to.Filter == Filter.Smooth ? BlitFramebufferFilter.Linear : BlitFramebufferFilter.Nearest
        );
        Pen.Into(to);
    }

    /// <summary>The card's number for drawing into it.</summary>
    internal uint Frame(GL gl)
    {
        if (frame != 0 && session == Card.Session)
            return frame;
        uint color = Handle(gl),
            depth = Depth.Handle(gl);
        (frame, session) = (gl.GenFramebuffer(), Card.Session);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, color, 0);
        gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.DepthStencilAttachment,
            TextureTarget.Texture2D,
            depth,
            0
        );
        if (gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) is var status and not GLEnum.FramebufferComplete)
            Log.Error($"The graphics card cannot draw into {Name}, {Width} x {Height}: {status}");
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        Pen.Forget();
        return frame;
    }

    private protected override void Make(GL gl, void* data)
    {
        if (kind == PixelKind.Color)
            base.Make(gl, data);
        else
            gl.TexImage2D(
                TextureTarget.Texture2D,
                0,
                InternalFormat.Rgba16f,
                (uint)Width,
                (uint)Height,
                0,
                PixelFormat.Rgba,
                PixelType.HalfFloat,
                data
            );
    }

    private protected override void Free()
    {
        Card.DropFramebuffer(frame, session);
        frame = 0;
        depth?.DestroyNow();
        depth = null;
        base.Free();
    }

    sealed class DepthTexture(string name, int width, int height) : Texture(name, width, height)
    {
        private protected override void Make(GL gl, void* data) =>
            gl.TexImage2D(
                TextureTarget.Texture2D,
                0,
                InternalFormat.Depth24Stencil8,
                (uint)Width,
                (uint)Height,
                0,
                PixelFormat.DepthStencil,
                PixelType.UnsignedInt248,
                data
            );
    }
}
