/*
 * Times two things on one label of 1200 x 400: laying out a text of 200 characters by itself, and
 * a whole step of the engine after the text has changed. Begin must run first, as it sets the
 * default font and builds the canvas and label that both benchmarks use; End destroys the canvas.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

/// <summary>Setting texts whose letters are known. Goal: at most 0.1 ms for 200 characters.</summary>
[MemoryDiagnoser]
public partial class TextBenchmarks
{
    const string english = "The sea kept what we wrote. Will you carry the lamp, or shall I? ",
        japanese = "海図に名前のない岸辺がある。「灯台まで、あと二日だ」と彼は言った。";

    partial Node canvas { get; set; }
    partial Label label { get; set; }
    string text = "";
    int number;

    [Params("English", "Japanese")]
    public string Language = "";

    [GlobalSetup]
    public void Begin()
    {
        Font.Default = new("japanese", File.ReadAllBytes(Path.Combine(Assets.Folder, "font/japanese.ttf")));
        // Seven copies are enough for both languages: the English line has 65 characters and gives
        // 455, the Japanese one has 33 and gives 231. Six of the latter would be 198, and the cut
        // at 200 would throw.
        text = string.Concat(Enumerable.Repeat(Language == "English" ? english : japanese, 7))[..200];
        canvas = new("canvas");
        canvas.Add<Canvas>();
        label = new Node("text", canvas).Add<Label>();
        label.Box.Tie(Anchor.Center);
        label.Box.Size = new(1200, 400);
    }

    [GlobalCleanup]
    public void End() => canvas.DestroyNow();

    [Benchmark]
    public Vector2 Measure() => label.Lay(text).Size;

    [Benchmark]
    public void ChangedFrame()
    {
        // Odd calls show the single Japanese line and even ones the long text, so no two frames in
        // a row set the same text.
        label.Text = ++number % 2 == 0 ? text : japanese;
        Loop.Step();
    }
}
