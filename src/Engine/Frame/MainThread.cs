using System.Collections.Concurrent;

namespace Engine;

/// <summary>Brings everything after an await of a plain task back to the main thread, in posting order.</summary>
public sealed class MainThread : SynchronizationContext
{
    internal static readonly MainThread Context = new();
    readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> posted = new();

    MainThread() => TaskScheduler.UnobservedTaskException += static (_, e) => Life.Report(null, e.Exception); // of tasks that nobody waited for

    /// <summary>From a worker: the call is made in step 6.</summary>
    public static void Post(Action call) => Context.Post(static c => ((Action)c!)(), call);

    public override void Post(SendOrPostCallback call, object? state) => posted.Enqueue((call, state));

    internal static bool IsHere => Environment.CurrentManagedThreadId == thread;
    static int thread;

    /// <summary>From now on the calling thread is the main one.</summary>
    internal static void Enter()
    {
        thread = Environment.CurrentManagedThreadId;
        if (Current != Context)
            SetSynchronizationContext(Context);
    }

    internal void Clear() => posted.Clear();

    internal void Run()
    {
        for (int n = posted.Count; n > 0 && posted.TryDequeue(out var p); n--)
            try
            {
                p.Call(p.State);
            }
            catch (OperationCanceledException) { }
            catch (Exception e)
            {
                Life.Report(null, e);
            }
    }
}

/// <summary>For async work.</summary>
public static class Tasks
{
    /// <summary>Does it on another thread; where every load ends within a frame, within this call.</summary>
    public static Task<T> InBackground<T>(Func<T> work, CancellationToken cancelled = default) =>
        Assets.WaitsForLoads ? Task.FromResult(work()) : Task.Run(work, cancelled);

    /// <summary>Lets it run; an exception is logged in place of being lost.</summary>
    public static async void Forget(this Task task) => await task;
}
