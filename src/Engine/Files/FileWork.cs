namespace Engine;

/// <summary>Reading and writing that the player doesn't wait for: one after the other, beside the game. The program ends only when all of it is done.</summary>
public static class FileWork
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30), // a disk that has gone must not keep the program
        farPatience = TimeSpan.FromSeconds(5);
    static Task own = Task.CompletedTask,
        far = Task.CompletedTask;

    /// <summary>Does it after all that was asked for before; where every load ends within a frame, within this call.</summary>
    public static Task<T> Do<T>(Func<T> work) => Add(ref own, work);

    /// <summary>The same for other folders than the private one. They may lie on a network that never answers, so nothing else waits for them.</summary>
    public static Task<T> DoFar<T>(Func<T> work) => Add(ref far, work);

    static Task<T> Add<T>(ref Task last, Func<T> work)
    {
        if (Assets.WaitsForLoads)
            return Task.FromResult(work());
        var task = last.ContinueWith(_ => work(), CancellationToken.None, TaskContinuationOptions.None, TaskScheduler.Default);
        last = task;
        return task;
    }

    internal static void Finish()
    {
        if (Task.WaitAny([own], patience) < 0 || Task.WaitAny([far], farPatience) < 0)
            Log.Error("Something could not be written before the program ended");
    }
}
