/*
 * Counts updates and, once more than half a second has passed, writes the rate and the average
 * memory, then starts counting again. 31 frames in 0.51 seconds show as 60.8, followed by the rate
 * the host is set to.
 */
using System.Globalization;
using Engine;

namespace VornDebug;

/// <summary>Frames a second, twice a second, and how much memory the game uses, on average over some four seconds.</summary>
public sealed partial class FrameReadout : Component
{
    const double period = .5;

    readonly float[] memUsage = new float[256];
    double prevSeconds;
    int frameCount;

    partial Label fpsText { get; set; }
    partial Label memText { get; set; }

    /// <summary>
    /// Starts afresh, so that the time spent hidden doesn't lower the first figure.
    /// </summary>
    protected override void OnShown() => (prevSeconds, frameCount) = (Clock.RealTime, 0);

    protected override void OnUpdate()
    {
        // The frame number wraps around the array, so each frame overwrites the value from 256
        // frames before.
        memUsage[Clock.Frame % memUsage.Length] = GC.GetTotalMemory(false);
        frameCount++;
        double passed = Clock.RealTime - prevSeconds;
        if (passed <= period)
            return;
        fpsText.Text = string.Create(CultureInfo.InvariantCulture, $"{frameCount / passed:0.#} / {Host.Rate}");
        memText.Text = string.Create(CultureInfo.InvariantCulture, $"MEM:{memUsage.Average() / (1 << 20):F2}MB");
        (prevSeconds, frameCount) = (Clock.RealTime, 0);
    }
}
