using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine;

/// How a camera draws: what it sees of the world, far to near, then the canvases on top.
partial class Camera
{
    [StructLayout(LayoutKind.Sequential)]
    readonly record struct Frame(Matrix4x4 View, Vector4 Time, Vector4 Target, Vector4 Eye);

    static readonly DrawList list = new();
    static uint frameBuffer;
    static int session;

    /// <summary>Everything that is to be seen now.</summary>
    internal static void DrawAll()
    {
        Card.Clean();
        Pen.Into(null);
        Pen.Clear(Color.Black);
        for (int i = 0; i < all.Count; i++)
            all[i].Draw(all[i].Target);
    }

    /// <summary>Draws one picture at once, also when it is switched off: into its own target, or another one.</summary>
    public void Draw() => Draw(Target);

    public void Draw(RenderTarget? target)
    {
        if (Card.Gl is null || IsGone)
            return;
        var own = Target;
        Target = target; // its shape is that of the picture
        Pen.Into(target);
        if (Clears != Clearing.Nothing)
            Pen.Clear(Clears == Clearing.Color ? Background : null);
        Gather();
        bool isBlank = Clears == Clearing.Color && Background == Color.Clear && Batch.IsEmpty;
        Begin(View * Projection);
        Batch.Draw();
        isBlank &= !DrawCanvases();
        target?.IsBlank = isBlank;
        Target = own;
    }

    /// <summary>Puts all that it sees of the world into the batch: as it comes along, which is quick, and then in drawing order.</summary>
    internal void Gather()
    {
        // Half the size of what is seen, around its middle. With perspective only the distance counts.
        Vector4 half = FieldOfView <= 0 ? new(HalfHeight * Aspect, HalfHeight, 0, 0) : new(float.MaxValue, float.MaxValue, 0, 0);
        half.Z = (Far - Near) / 2;
        var view = View;
        view.W -= new Vector4(0, 0, Near + half.Z, 0);
        list.Clear();
        AddSeen(view, half, Mask);
        list.Sort();
        Batch.Arrange(list);
    }

    /// <summary>Adds what lies within half a size around the middle of the view.</summary>
    static void AddSeen(in Matrix4x4 view, Vector4 half, LayerMask mask)
    {
        var nodes = World.Nodes;
        foreach (var r in Renderer.All)
        {
            ref var node = ref nodes[r.Row];
            if (!mask.Has(node.Layer))
                continue;
            float reach = r.Reach;
            if (reach == 0)
                continue;
            nodes.Settle(r.Row);
            var at = NodeTable.Put(node.Matrix.Translation, view);
            if (Vector4.GreaterThanAny(Vector4.Abs(at), half + new Vector4(reach * node.Stretch)))
                continue;
            r.Draw(node.Matrix);
            list.Add(r.Look.OwnQueue, at.Z + half.Z, Batch.Pieces);
        }
    }

    bool DrawCanvases()
    {
        bool isAny = false;
        for (int at = 0; at < Canvas.All.Count; at++)
        {
            var canvas = Canvas.All[at];
            if (!canvas.IsSeenBy(this))
                continue;
            isAny = true;
            var quads = canvas.Quads;
            for (int i = 0; i < quads.Runs.Count; i++)
            {
                var run = quads.Runs[i];
                int end = i + 1 < quads.Runs.Count ? quads.Runs[i + 1].First : quads.Count;
                if (end == run.First)
                    continue;
                var material = run.Material ?? plain;
                var corners = Batch.Add(material, run.Texture, end - run.First, run.Clip is { } clip ? ToPixels(clip) : null);
                quads.Corners.Slice(run.First * 4, corners.Length).CopyTo(corners);
                if (material.Row != 0)
                    foreach (ref var c in corners)
                        c.Row = material.Row;
            }
        }
        if (!isAny)
            return false;
        Begin(Matrix4x4.CreateScale(2 / (Canvas.Height * Aspect), 2 / Canvas.Height, 0));
        Batch.Draw();
        return true;
    }

    static readonly Material plain = new(Shader.Named("UI/Default"));

    Area ToPixels(Area a)
    {
        var (width, height) = Size;
        float scale = height / Canvas.Height;
        return new(a.X * scale + width / 2f, a.Y * scale + height / 2f, a.Width * scale, a.Height * scale);
    }

    /// <summary>Tells the card what is the same for everything in the picture.</summary>
    unsafe void Begin(Matrix4x4 view)
    {
        var gl = Card.Gl!;
        if (session != Card.Session)
            (session, frameBuffer) = (Card.Session, gl.GenBuffer());
        float time = (float)(Shader.Time ?? Clock.Time);
        var (width, height) = Size;
        var frame = new Frame(
            view,
            new(time / 20, time, time * 2, time * 3),
            new(width, height, 1f / width, 1f / height),
            new(Eye ?? Node.WorldPlace, 0)
        );
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, frameBuffer);
        gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(Frame), &frame, BufferUsageARB.StreamDraw);
    }
}
