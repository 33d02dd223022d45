namespace Engine;

/// <summary>Reading and writing that the player doesn't wait for: one after the other, beside the game. The program ends only when all of it is done.</summary>
public static class FileWork
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30), // a disk that has gone must not keep the program
        farPatience = TimeSpan.FromSeconds(5);
    static readonly Dictionary<string, Task> far = []; // the last work in each folder
    static Task own = Task.CompletedTask;

    /// <summary>Does it after all that was asked for before; where every load ends within a frame, within this call.</summary>
    public static Task<T> Do<T>(Func<T> work)
    {
        var task = After(own, work);
        own = task;
        return task;
    }

    /// <summary>The same in another folder than the private one. It may lie on a network that never answers, so only work in the same folder waits for it.</summary>
    public static Task<T> DoFar<T>(string folder, Func<T> work)
    {
        var task = After(far.GetValueOrDefault(folder, Task.CompletedTask), work);
        far[folder] = task;
        return task;
    }

    static Task<T> After<T>(Task last, Func<T> work) =>
        Assets.WaitsForLoads
            ? Task.FromResult(work())
            : last.ContinueWith(_ => work(), CancellationToken.None, TaskContinuationOptions.None, TaskScheduler.Default);

    internal static void Finish()
    {
        if (Task.WaitAny([own], patience) < 0 || Task.WaitAny([Task.WhenAll(far.Values)], farPatience) < 0)
            Log.Error("Something could not be written before the program ended");
    }
}
