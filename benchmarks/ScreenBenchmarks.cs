/*
 * Builds a scene by hand from engine parts and measures it with and without drawing. Three cameras
 * work in order: one draws the field into a small target, one the interface into a large one, and
 * the last shows a picture whose material combines both. Walker keeps the figures changing from
 * frame to frame. Begin makes everything and steps once, so that waking and the first layout fall
 * outside the measurement.
 */
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

/// <summary>Walks on the spot, and shows the next picture every few frames.</summary>
public sealed partial class Walker : Component
{
    readonly LiveList<Sprite> steps = new();
    partial SpriteView? view { get; set; }

    protected override void OnWake()
    {
        view = Node.Get<SpriteView>();
        for (int i = 0; i < 4; i++)
            steps.Add(new(Texture.Gray, new(i, 0, 16, 32), new(.5f, 0)));
    }

    protected override void OnUpdate()
    {
        // Each picture stays for 8 frames, so the four of them repeat every 32.
        view?.Sprite = steps[Clock.Frame / 8 % steps.Count];
        // One unit left on even frames and one right on odd ones, so a figure never drifts out of
        // the picture.
        Node.Place += new System.Numerics.Vector3(Clock.Frame % 2 * 2 - 1, 0, 0);
    }
}

/// <summary>
/// A frame of 1280 x 720: a map of four floors with 40 moving figures in its own target, a screen of 200 elements with a running number
/// in the overlay, and both put together.
/// </summary>
[MemoryDiagnoser]
public partial class ScreenBenchmarks
{
    Host? host;
    readonly LiveList<Camera> cameras = new();
    partial Label number { get; set; }

    [GlobalSetup]
    public void Begin()
    {
        host = new Host(new() { Hidden = true, Size = (1280, 720) });
        var (game, overlay) = (new RenderTarget("Field", 320, 180), new RenderTarget("Overlay", 1280, 720));
        // The mask has a single bit, so a camera sees one layer only; nodes must be given the
        // matching layer to appear.
        void Camera(string name, RenderTarget? target, float halfHeight, Layer layer, int order)
        {
            var c = new Node(name).Add<Camera>();
            (c.Target, c.HalfHeight, c.Mask, c.Order) = (target, halfHeight, 1 << (int)layer, order);
            cameras.Add(c);
        }
        // Half of 180 is 90, so one unit is one pixel of the field target. The other two show 1080
        // units on 720 pixels.
        Camera("field", game, 90, Layer.TileMap, 0);
        Camera("ui", overlay, 540, Layer.UI, 1);
        Camera("front", null, 540, Layer.PostProcessing, 2);

        for (int floor = 0; floor < 4; floor++)
        {
            var tiles = new Node("floor") { Layer = Layer.TileMap }.Add<MeshView>();
            // The floors lie at 350, 250, 150 and 50; the figures below take 49, just past the
            // last floor.
            tiles.Node.Place = new(0, 0, 350 - floor * 100);
            tiles.Material = new(Shader.Named("MapOpaqueTileShader"));
            tiles.Material.Set("_MainTex", Texture.White);
            var mesh = tiles.Mesh = new();
            // Four corners and two triangles for each of the 345 tiles.
            mesh.Resize(23 * 15 * 4, 23 * 15 * 2);
            var points = mesh.Points;
            var triangles = mesh.Triangles;
            // The tiles cover 368 x 240 units around the middle, more than the 320 x 180 that the
            // camera sees. Tile 24 is the second of the second row and starts at (-168, -104). Its
            // two triangles share the edge between corners 1 and 2.
            for (int i = 0; i < 23 * 15; i++)
            {
                float x = i % 23 * 16 - 184,
                    y = i / 23 * 16 - 120;
                (points[i * 4], points[i * 4 + 1], points[i * 4 + 2], points[i * 4 + 3]) = (
                    new(x, y, 0),
                    new(x + 16, y, 0),
                    new(x, y + 16, 0),
                    new(x + 16, y + 16, 0)
                );
                ((ReadOnlySpan<int>)[i * 4, i * 4 + 1, i * 4 + 2, i * 4 + 2, i * 4 + 1, i * 4 + 3]).CopyTo(triangles[(i * 6)..]);
            }
        }
        for (int i = 0; i < 40; i++)
        {
            // The SpriteView comes before the Walker, which looks for it on its node when it
            // wakes.
            var figure = new Node("figure") { Layer = Layer.TileMap }.Add<SpriteView>();
            figure.Sprite = new(Texture.Gray, new(0, 0, 16, 32), new(.5f, 0));
            figure.Node.Place = new(i % 10 * 30 - 140, i / 10 * 40 - 80, 49);
            figure.Material = new(Shader.Named("FieldCharaEntityShader"));
            figure.Node.Add<Walker>();
        }

        var screen = new Node("screen") { Layer = Layer.UI };
        screen.Add<Canvas>();
        // Five columns 350 apart leave gaps between pictures 300 wide, but the 40 rows are only 25
        // apart at a height of 60, so the half-transparent pictures overlap and must be blended.
        for (int i = 0; i < 200; i++)
        {
            var picture = new Node("picture", screen).Add<Picture>();
            picture.Box.Tie(Anchor.Center);
            (picture.Box.Size, picture.Box.Offset, picture.Color) = (
                new(300, 60),
                new(i % 5 * 350 - 700, i / 5 * 25 - 500),
                new(1, .5f, 0, .5f)
            );
        }
        number = new Node("number", screen).Add<Label>();
        number.Box.Tie(Anchor.Center);
        number.Box.Size = new(200, 60);
        var front = new Node("front") { Layer = Layer.PostProcessing };
        front.Add<Canvas>();
        var all = new Node("all", front).Add<Picture>();
        all.Box.Tie(Anchor.Fill);
        all.Material = new(Shader.Named("Composition"));
        all.Material.Set("_MainGameTex", game);
        all.Material.Set("_OverlayTex", overlay);
        host.Step();
    }

    [GlobalCleanup]
    public void End() => host!.Dispose();

    /// <summary>Logic, layout and all that is told to the card, up to the driver. Goal: at most 2 ms, no byte allocated.</summary>
    [Benchmark]
    public void UpToTheDriver()
    {
        // The text differs from the last frame's whenever the frame number goes up by one, so the
        // label has work to do. Both are literals, so choosing one allocates nothing.
        number.Text = Clock.Frame % 2 == 0 ? "1280" : "1281";
        host!.Step();
        foreach (var c in cameras)
            c.Gather();
        // Takes the place of drawing: what the cameras gathered is dropped before the next call.
        Batch.Clear();
    }

    /// <summary>The same until the last pixel is there. Goal for drawing in software on 8 cores: at most 33 ms.</summary>
    [Benchmark]
    public void Picture()
    {
        host!.Step();
        Engine.Camera.DrawAll();
        // Waits for the card; otherwise only the handing over of commands would be timed.
        Card.Gl!.Finish();
    }
}
