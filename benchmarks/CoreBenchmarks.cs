/*
 * Measures two costs of the engine's node tree: building and copying a window from a template, and
 * stepping many small components. CopyBenchmarks reads its window from text once in the
 * constructor and hangs each copy under one canvas. FrameBenchmarks puts all movers under a single
 * parent, whose Active flag decides which of the two cases is measured. Both drive the static Loop
 * directly, without a Host.
 */
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

public sealed partial class SlotWindow : Component
{
    partial Label? nameText { get; set; }
    partial Animator? arrow { get; set; }
    partial Node? icons { get; set; }
    public readonly LiveList<SlotRow> rows = new();
    public int Count => rows.Count;
}

public sealed partial class SlotRow : Component
{
    partial Label? partText { get; set; }
    partial Label? optionText { get; set; }
    partial Picture? icon { get; set; }
    partial Node? cursorParent { get; set; }
}

public sealed partial class Mover : Component
{
    protected override void OnUpdate() => Node.Place += new System.Numerics.Vector3(Clock.Delta, 0, 0);
}

/// <summary>A window of 60 nodes with six rows, copied and thrown away. Goal: 0.3 ms.</summary>
[MemoryDiagnoser]
public partial class CopyBenchmarks
{
    partial Template window { get; set; }
    partial Node canvas { get; set; }

    public CopyBenchmarks()
    {
        // The window text names <row> six times, so both texts must be found in the same library;
        // other names give null.
        var library = new TemplateLibrary(name =>
            name switch
            {
                "row" =>
                    "+ SlotRow 580x72\ncursorParent left -24,0\npartText Label Size=30 150x72 left\noptionText Label Size=30 40x72 left 150,0\nicon Picture 40x40 left\nvalue Label 380x72 right\nhit HitArea fill",
                "window" =>
                    "+ SlotWindow Canvas 1180x430 top-left 40,-130\nnameText Label wide-top\narrow Picture 32x32 left\nicons 560x48\n  left Picture\n  right Picture\n  more*8 Picture\nlist Stack:Grid PerLine=2 Cell=580,72 1180x240\n  rows*6 <row>",
                _ => null,
            }
        );
        window = library.Find("window")!;
        // Mistakes in the text are collected in Problems, so without this check a faulty window
        // could be measured unnoticed.
        if (window.Problems.Count > 0)
            throw new InvalidOperationException(window.Problems[0]);
        canvas = new("canvas");
        canvas.Add<Canvas>();
        Loop.Step();
    }

    /// <summary>From text to the sleeping original, which happens once in a game.</summary>
    [Benchmark]
    public void Read() => window.Build(window.Text).Root.DestroyNow();

    /// <summary>
    /// Each copy is destroyed in the same call, or the canvas would grow with every round and later
    /// rounds would measure something else.
    /// </summary>
    [Benchmark]
    public void CopyAndRemove() => window.Copy(canvas).DestroyNow();
}

/// <summary>A frame in which 10,000 components move their nodes, and one in which they are hidden.</summary>
[MemoryDiagnoser]
public partial class FrameBenchmarks
{
    partial Node parent { get; set; }

    [Params(true, false)]
    public bool Shown;

    [GlobalSetup]
    public void Make()
    {
        parent = new("parent");
        for (int i = 0; i < 10_000; i++)
            new Node("mover", parent).Add<Mover>();
        // Switched only after all children exist, so both cases have the same 10,000 nodes.
        parent.Active = Shown;
        Loop.Step();
    }

    /// <summary>
    /// Loop is static and the cases share one process, so movers left behind would still be stepped
    /// in the next case.
    /// </summary>
    [GlobalCleanup]
    public void Clean() => parent.DestroyNow();

    [Benchmark]
    public void Frame() => Loop.Step();
}
