namespace Engine;

/// <summary>Reading and writing that the player doesn't wait for: one after the other, beside the game. The program ends only when all of it is done.</summary>
public static class FileWork
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30); // a disk that has gone must not keep the program
    static Task last = Task.CompletedTask;

    /// <summary>Does it after all that was asked for before; where every load ends within a frame, within this call.</summary>
    public static Task<T> Do<T>(Func<T> work)
    {
        if (Assets.WaitsForLoads)
            return Task.FromResult(work());
        var task = last.ContinueWith(_ => work(), CancellationToken.None, TaskContinuationOptions.None, TaskScheduler.Default);
        last = task;
        return task;
    }

    internal static void Finish()
    {
        if (Task.WaitAny([last], patience) < 0)
            Log.Error("Something could not be written before the program ended");
    }
}
