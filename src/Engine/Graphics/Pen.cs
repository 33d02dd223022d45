/*
 * Remembers the textures, clip rectangle, blending, depth and stencil settings last sent to
 * OpenGL, so that Bind, Clip and Use can skip calls that would change nothing. Into compares
 * nothing and sends framebuffer and viewport each time. When other code has changed the card's
 * settings, Forget has to follow; from then on Clip and Use send everything until Use has run
 * once. The methods that talk to the card expect Card.Gl to be set.
 */
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>What the card is set to; it is told only what changes.</summary>
static class Pen
{
    const int Units = 16;
    static readonly uint[] bound = new uint[Units];
    static int unit;
    static Look look;
    static Area? clip;
    static bool isKnown;

    /// <summary>What is drawn into; null for the window.</summary>
    internal static RenderTarget? Target { get; private set; }
    internal static (int Width, int Height) Size => Target is { } t ? (t.Width, t.Height) : Window.Size;

    /// <summary>Someone else changed the card's settings.</summary>
    internal static void Forget()
    {
        // No generated texture has the handle 0 and no unit the number -1, so the next Bind
        // selects and binds again.
        Array.Clear(bound);
        unit = -1;
        isKnown = false;
    }

    internal static GL Bind(Texture texture, int at)
    {
        var gl = Card.Gl!;
        if (texture.IsGone)
            texture = Texture.Black;
        if (unit != at)
        {
            unit = at;
            gl.ActiveTexture(TextureUnit.Texture0 + at);
        }
        uint handle = texture.Handle(gl);
        if (bound[at] != handle)
        {
            bound[at] = handle;
            gl.BindTexture(TextureTarget.Texture2D, handle);
        }
        texture.Adjust(gl);
        return gl;
    }

    internal static void Into(RenderTarget? target)
    {
        var gl = Card.Gl!;
        Target = target;
        target?.IsBlank = false;
        // Frame may have to build the framebuffer first, which clears it and calls Forget. Zero is
        // the window's own framebuffer.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, target?.Frame(gl) ?? 0);
        var (width, height) = Size;
        gl.Viewport(0, 0, (uint)width, (uint)height);
    }

    /// <summary>Fills the whole target, or with no colour only forgets its depth.</summary>
    internal static void Clear(Color? color)
    {
        var gl = Card.Gl!;
        // The card's clear obeys the scissor rectangle and the depth mask, so both are opened
        // first, and they stay open afterwards.
        Clip(null);
        Use(default(Look) with { WritesDepth = true });
        var what = ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit;
        if (color is { } c)
        {
            gl.ClearColor(c.R, c.G, c.B, c.A);
            what |= ClearBufferMask.ColorBufferBit;
        }
        gl.Clear(what);
    }

    /// <summary>Nothing is drawn outside of a rectangle of pixels.</summary>
    internal static void Clip(Area? to)
    {
        if (isKnown && clip == to)
            return;
        var gl = Card.Gl!;
        clip = to;
        if (to is not { } a)
        {
            gl.Disable(EnableCap.ScissorTest);
            return;
        }
        gl.Enable(EnableCap.ScissorTest);
        int x = (int)MathF.Round(a.X),
            y = (int)MathF.Round(a.Y);
        // The edges are rounded, not the width: X 10.4 and Right 20.6 give 10 and a width of 11,
        // so neighbours that share an edge meet. Max keeps a negative size from turning huge as a
        // uint.
        gl.Scissor(x, y, (uint)Math.Max(0, (int)MathF.Round(a.Right) - x), (uint)Math.Max(0, (int)MathF.Round(a.Top) - y));
    }

    internal static void Use(Look next)
    {
        if (isKnown && next == look)
            return;
        var gl = Card.Gl!;
        if (!isKnown)
        {
            gl.Enable(EnableCap.Blend);
            gl.Enable(EnableCap.DepthTest);
            // From here on Clip trusts the stored rectangle, though the card's may differ. This
            // one equals no ordinary rectangle, so the next Clip is sent.
            if (clip is null)
                gl.Disable(EnableCap.ScissorTest);
            else
                clip = new Area(-1, -1, -1, -1);
        }
        // Alpha always tells how much of a pixel is covered, so that a target can be laid over another picture.
        if (!isKnown || (next.Source, next.Destination) != (look.Source, look.Destination))
            gl.BlendFuncSeparate(
                Look.Factor(next.Source),
                Look.Factor(next.Destination),
                next.Source == BlendFactor.SourceAlpha ? BlendingFactor.One : Look.Factor(next.Source),
                Look.Factor(next.Destination)
            );
        if (!isKnown || next.WritesDepth != look.WritesDepth)
            gl.DepthMask(next.WritesDepth);
        if (!isKnown || next.Depth != look.Depth)
            gl.DepthFunc(Look.Function(next.Depth));
        if (!isKnown || (next.Stencil, next.Reference) != (look.Stencil, look.Reference))
            SetStencil(gl, next);
        (look, isKnown) = (next, true);
    }

    static void SetStencil(GL gl, Look next)
    {
        if (next.Stencil == StencilUse.None)
        {
            gl.Disable(EnableCap.StencilTest);
            return;
        }
        gl.Enable(EnableCap.StencilTest);
        bool marks = next.Stencil == StencilUse.Mark;
        // Gequal compares the reference with the stored number: reference 1 draws over 0 and 1 but
        // not over 2. Marking writes the reference only where the depth test passes too.
        gl.StencilFunc(marks ? StencilFunction.Always : StencilFunction.Gequal, next.Reference, 0xff);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, marks ? StencilOp.Replace : StencilOp.Keep);
    }
}
