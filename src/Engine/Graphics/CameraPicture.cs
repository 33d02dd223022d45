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
        Begin(View * Projection);
        Batch.Draw();
        DrawCanvases();
        Target = own;
    }

    /// <summary>Puts all that it sees of the world into the batch.</summary>
    internal void Gather()
    {
        var (view, eye) = (View, Node.WorldPlace);
        Vector3 right = new(view.M11, view.M21, view.M31),
            up = new(view.M12, view.M22, view.M32),
            forward = new(view.M13, view.M23, view.M33);
        bool isFlat = FieldOfView <= 0;
        float halfHeight = isFlat ? HalfHeight : float.MaxValue,
            halfWidth = isFlat ? HalfHeight * Aspect : float.MaxValue;
        var nodes = World.Nodes;
        var renderers = Renderer.All;
        list.Clear();
        for (int i = 0; i < renderers.Length; i++)
        {
            var r = renderers[i];
            int row = r.Node.Row;
            if ((Mask >> (int)nodes.Layer[row] & 1) == 0)
                continue;
            if (nodes.Stale[row])
                _ = r.Node.Matrix;
            ref readonly var m = ref nodes.Matrix[row];
            var at = m.Translation - eye;
            float distance = Vector3.Dot(at, forward),
                reach = r.Reach;
            if (reach == 0)
                continue;
            reach *=
                Math.Abs(m.M11)
                + Math.Abs(m.M12)
                + Math.Abs(m.M13)
                + Math.Abs(m.M21)
                + Math.Abs(m.M22)
                + Math.Abs(m.M23)
                + Math.Abs(m.M31)
                + Math.Abs(m.M32)
                + Math.Abs(m.M33);
            if (
                Math.Abs(Vector3.Dot(at, right)) - reach > halfWidth
                || Math.Abs(Vector3.Dot(at, up)) - reach > halfHeight
                || distance - reach > Far
                || distance + reach < Near
            )
                continue;
            list.Add(r.Look.OwnQueue, distance - Near, i);
        }
        list.Sort();
        for (int i = 0; i < list.Count; i++)
        {
            var r = renderers[list[i]];
            r.Draw(nodes.Matrix[r.Node.Row]);
        }
    }

    void DrawCanvases()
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
            return;
        Begin(Matrix4x4.CreateScale(2 / (Canvas.Height * Aspect), 2 / Canvas.Height, 0));
        Batch.Draw();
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
