namespace Engine.Tests;

static class Allocation
{
    /// <summary>Until what runs often has been compiled anew in the background, some of it allocates.</summary>
    const int compiling = 500; // ms

    /// <summary>
    /// What this takes from memory each time. The runtime itself may need something once, and on a busy machine later than elsewhere, so
    /// the best of some tries counts. Frames are painted, as for a player.
    /// </summary>
    public static long Of(Action work)
    {
        long least = long.MaxValue;
        Host.IsWatched = true;
        for (int tries = 0; tries < 10 && least > 0; tries++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
            if (least > 0)
                Thread.Sleep(compiling);
        }
        Host.IsWatched = false;
        return least;
    }
}
