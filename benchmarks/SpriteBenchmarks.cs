using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

/// <summary>
/// 20,000 moving sprites in one picture, no byte allocated. Goals: at most 6 ms where a program stands in for the card, and 0.55 ms with
/// GALLIUM_NOOP=true, which leaves out what that program does.
/// </summary>
[MemoryDiagnoser]
public partial class SpriteBenchmarks
{
    const int Count = 20_000;
    Host? host;
    partial Node root { get; set; }
    partial Camera camera { get; set; }
    int frame;

    [GlobalSetup]
    public void Begin()
    {
        host = new(new() { Hidden = true, Size = (1280, 720) });
        root = new("sprites");
        camera = root.Add<Camera>();
        camera.Target = new("sprites", 1280, 720);
        var picture = new Texture("sprites", 256, 256);
        Sprite[] sprites = [.. Enumerable.Range(0, 16).Select(i => new Sprite(picture, new(i * 16, 0, 16, 8 + i), new(.5f, 0)))];
        for (int i = 0; i < Count; i++)
            new Node("sprite", root).Add<SpriteView>().Sprite = sprites[i % sprites.Length];
    }

    [GlobalCleanup]
    public void End() => host!.Dispose();

    [Benchmark]
    public void Draw()
    {
        Move();
        camera.Draw();
        host!.Gl.Finish();
    }

    [Benchmark]
    public void Move()
    {
        var nodes = root.Children;
        frame++;
        for (int i = 0; i < nodes.Length; i++)
            nodes[i].Place = new(i * 7 % 1800 - 900, i * 13 % 1000 - 500 + (i + frame) % 50, i % 977);
    }
}
