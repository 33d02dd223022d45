/*
 * Scrolls the demo's landscape in layers and lets a figure run across it. OnWake hands out the
 * pictures, Begin lays out the strips and starts both clocks, and each call of Run moves
 * everything on by the time since the last one. Stop puts figure and mountains back, but the
 * strips stay where they are until the next Begin.
 */
using System.FunctionCurves;
using Engine;
using CurveTimer = System.FunctionCurves.Timer;

namespace Vorn.Qelt.Demo;

/// <summary>The land of the demo: it runs by the faster the nearer it is, and somebody crosses it.</summary>
public sealed partial class RunningLand : Component
{
    const float kScrollObjectDistance = 128,
        kHillsSpeed = 256,
        kGrassesSpeed = 1024,
        kMountainSpeed = .25f,
        kCharInitialPosX = -400,
        kCharAnimFrameDuration = .1f,
        kLeftEnd = -800,
        kRound = 1600;

    readonly CurveTimer runningTimer = new();
    readonly TimeLerper charaRunner = new(new(0, kCharInitialPosX), new(77, 400));
    readonly LiveList<SpriteView> hills = new(),
        grasses = new();
    bool running;
    float prevRunningTime;

    partial MeshView mountain { get; set; }
    partial SpriteView character { get; set; }

    /// <summary>The six pictures of his run.</summary>
    public LiveList<Sprite> Pattern { get; } = new();

    /// <summary>What the hills are made of.</summary>
    public LiveList<Sprite> Country { get; } = new();

    /// <summary>
    /// Each read updates the timer, so Run reads it once and uses that one moment for all layers.
    /// </summary>
    public float Time => (float)runningTimer.Update();

    protected override void OnWake()
    {
        mountain.Mesh = Advertisement.Square();
        // With fewer pictures than hills they repeat in turn: of three pictures, the fourth hill
        // gets the first.
        for (int i = 0; i < hills.Count; i++)
            hills[i]?.Sprite = Country[i % Country.Count];
    }

    public void Stop()
    {
        running = false;
        runningTimer.Reset();
        charaRunner.Reset();
        Put(character, kCharInitialPosX);
        Scroll(0);
    }

    public void Begin()
    {
        foreach (var strips in (ReadOnlySpan<LiveList<SpriteView>>)[hills, grasses])
            for (int i = 0; i < strips.Count; i++)
                if (strips[i] is { } strip)
                    Put(strip, kLeftEnd + kScrollObjectDistance * i);
        runningTimer.Start(double.MaxValue);
        charaRunner.Start();
        // Run measures its first step from here; a time left from an earlier run would make the
        // strips jump.
        prevRunningTime = 0;
        running = true;
    }

    public void Run()
    {
        if (!running)
            return;
        float time = Time,
            passed = time - prevRunningTime;
        Put(character, (float)charaRunner.Get());
        // At .75 seconds this is frame 7, which of six pictures is number 1.
        if (Pattern.Count > 0)
            character.Sprite = Pattern[(int)(time / kCharAnimFrameDuration) % Pattern.Count];
        Move(grasses, kGrassesSpeed * passed);
        Move(hills, kHillsSpeed * passed);
        Scroll(kMountainSpeed * time);
        prevRunningTime = time;
    }

    static void Move(LiveList<SpriteView> strips, float way)
    {
        foreach (var strip in strips)
        {
            float x = strip.Node.Place.X - way;
            // Adding a whole round keeps the overshoot, and with it the gaps between strips: -810
            // becomes 790, not 800.
            Put(strip, x < kLeftEnd ? x + kRound : x);
        }
    }

    static void Put(SpriteView view, float x) => view.Node.Place = view.Node.Place with { X = x };

    /// <summary>Two rounds of the mountains fill the widest screen.</summary>
    void Scroll(float rounds) => mountain.Material.SetPart("_MainTex", new(rounds % 1, 0, 2, 1));
}
