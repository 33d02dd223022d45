/*
 * Builds one canvas from small templates and times a step of the engine with it. Begin copies 4
 * pages with 50 rows each below the root, then parks or hides them as Screen tells, and Frame
 * steps what stands there. Only "moving" changes anything between frames.
 */
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

/// <summary>Frames of a screen of 1,000 nodes. Goals: at most 0.2 ms in sight, next to nothing when parked or hidden, no byte allocated.</summary>
[MemoryDiagnoser]
public partial class UiBenchmarks
{
    /// <summary>
    /// The text of a template is chosen by its name; any name but "row" and "page" gives a bare
    /// canvas.
    /// </summary>
    readonly TemplateLibrary library = new(name =>
        name switch
        {
            "row" =>
                "+ Picture Button 560x64\nanchor left 24,0\ncaption Picture fill -64x0 16,0\nicon Picture 40x40 left\ncount Picture 100x40 right",
            "page" => "+ fill\nlist Stack:Down Gap=0,4 Fills=X 600x1000",
            _ => "+ Canvas",
        }
    );
    partial Canvas canvas { get; set; }

    [Params("in sight", "moving", "pages parked", "parked", "hidden")]
    public string Screen = "";

    [GlobalSetup]
    public void Begin()
    {
        var root = library.Find("canvas")!.Copy();
        canvas = root.Get<Canvas>()!;
        for (int p = 0; p < 4; p++)
        {
            var page = library.Find("page")!.Copy(root);
            for (int i = 0; i < 50; i++)
                library.Find("row")!.Copy(page.Find("list"));
            // Here each page is moved far away while the canvas stays in its place; "parked" moves
            // the root instead and leaves the pages where they are in it.
            if (Screen == "pages parked")
                page.Place = new(10000, 10000, 0);
        }
        if (Screen == "parked")
            root.Place = new(10000, 0, 0);
        root.Active = Screen != "hidden";
    }

    [GlobalCleanup]
    public void End() => canvas.Node.DestroyNow();

    [Benchmark]
    public void Frame()
    {
        // The place is set before the step and switches between x = 0 and x = 1 with the parity of
        // the frame number.
        if (Screen == "moving")
            canvas.Node.Place = new(Clock.Frame % 2, 0, 0);
        Loop.Step();
    }
}
