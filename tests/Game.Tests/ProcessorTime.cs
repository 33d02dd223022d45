using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Vorn.Tests;

/// <summary>What something costs on this thread when frames are painted as for a player, however busy the machine is; elsewhere than on Linux the time on the clock.</summary>
static class ProcessorTime
{
    const int ThisThread = 3;

    [StructLayout(LayoutKind.Sequential)]
    struct Moment
    {
        public nint Seconds,
            Nanoseconds;
    }

    [DllImport("libc")]
    static extern int clock_gettime(int clock, out Moment now);

    public static double MillisecondsOf(Action what)
    {
        Engine.Host.IsWatched = true;
        double before = Now;
        what();
        double spent = Now - before;
        Engine.Host.IsWatched = false;
        return spent;
    }

    /// <summary>Of three tries, since a machine that others use as well holds a single frame up now and then.</summary>
    public static double SlowestFrame(Func<double> oneTry) => Enumerable.Range(0, 3).Min(_ => oneTry());

    static double Now =>
        OperatingSystem.IsLinux() && clock_gettime(ThisThread, out var now) == 0
            ? now.Seconds * 1e3 + now.Nanoseconds / 1e6
            : Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;
}
