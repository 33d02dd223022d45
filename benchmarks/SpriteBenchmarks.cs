using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

/// <summary>20,000 moving sprites in one camera, up to the driver. Goal: at most 3 ms, no byte allocated.</summary>
[MemoryDiagnoser]
public partial class SpriteBenchmarks
{
    const int Count = 20_000;
    partial Node root { get; set; }
    partial Camera camera { get; set; }
    int frame;

    [GlobalSetup]
    public void Begin()
    {
        root = new("sprites");
        camera = root.Add<Camera>();
        Sprite[] sprites = [.. Enumerable.Range(0, 16).Select(i => new Sprite(Texture.White, new(0, 0, 16, 8 + i), new(.5f, 0)))];
        for (int i = 0; i < Count; i++)
            new Node("sprite", root).Add<SpriteView>().Sprite = sprites[i % sprites.Length];
    }

    [GlobalCleanup]
    public void End() => root.DestroyNow();

    [Benchmark]
    public void Draw()
    {
        Move();
        camera.Gather();
        Batch.Clear();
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
