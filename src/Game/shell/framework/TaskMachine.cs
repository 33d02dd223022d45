/*
 * Steps a list of tasks through Start, Update and Terminate under one of three run types. Tasks
 * given to AddTask are started by StartProcess, which comes before the first UpdateProcess;
 * requested ones are started by UpdateProcess itself, and in DynamicParallel only. An update steps
 * the running tasks, gathers the completed ones in the trash list and terminates them at the end.
 */
namespace Vorn.Management;

public enum TaskRunType
{
    Sequential,
    Parallel,
    DynamicParallel,
}

/// <summary>Runs tasks one after another, all at once, or as they are requested. Its owner steps it once a frame.</summary>
public sealed class TaskMachine(TaskRunType type)
{
    readonly List<ITask> runningTaskList = [],
        trashTaskList = [],
        requestTaskQueue = [];

    public TaskRunType Type { get; } = type;

    public void AddTask(ITask task) => runningTaskList.Add(task);

    public void AddTasks(params ReadOnlySpan<ITask> tasks) => runningTaskList.AddRange(tasks);

    public void RequestTask(ITask task) => requestTaskQueue.Add(task);

    /// <summary>
    /// Requests that still wait in the queue are not counted.
    /// </summary>
    public int GetRunningTaskCount() => runningTaskList.Count;

    public void StartProcess()
    {
        // Taken before the loop, so a task added by a Start is not started here. Three tasks in
        // Sequential give Min(1, 3) = 1; UpdateInOrder starts the others in turn.
        int count = Type == TaskRunType.Sequential ? Math.Min(1, runningTaskList.Count) : runningTaskList.Count;
        for (int i = 0; i < count; i++)
            runningTaskList[i].Start();
    }

    /// <summary>One frame. Tasks may add and request further tasks meanwhile.</summary>
    public void UpdateProcess()
    {
        if (Type == TaskRunType.DynamicParallel)
            TakeRequests();
        if (Type == TaskRunType.Sequential)
            UpdateInOrder();
        else
            UpdateAll();
        TerminateCompleted();
    }

    void TakeRequests()
    {
        // A request made by a Start in this loop is taken in the same frame.
        while (GetRequestTask() is { } task)
        {
            task.Start();
            runningTaskList.Add(task);
        }
    }

    /// <summary>A chain of tasks that end at once runs within one step; the first that needs longer has its first update, too.</summary>
    void UpdateInOrder()
    {
        while (runningTaskList.Count > 0)
        {
            var task = runningTaskList[0];
            task.Update();
            if (!task.CheckCompleted())
                return;
            trashTaskList.Add(task);
            runningTaskList.Remove(task);
            // Starts before the finished task is terminated, since that waits for
            // TerminateCompleted.
            if (runningTaskList.Count > 0)
                runningTaskList[0].Start();
        }
    }

    void UpdateAll()
    {
        // Count is read anew on each pass, so a task added by an Update is stepped in this frame.
        // Completed tasks stay listed until the loop is over; removing one here would shift the
        // next into its index and skip it.
        for (int i = 0; i < runningTaskList.Count; i++)
        {
            var task = runningTaskList[i];
            task.Update();
            if (task.CheckCompleted())
                trashTaskList.Add(task);
        }
    }

    void TerminateCompleted()
    {
        for (int i = 0; i < trashTaskList.Count; i++)
        {
            trashTaskList[i].Terminate();
            // Finds nothing in Sequential, where UpdateInOrder has already taken the task out.
            runningTaskList.Remove(trashTaskList[i]);
        }
        trashTaskList.Clear();
    }

    public ITask? GetRequestTask()
    {
        if (requestTaskQueue.Count == 0)
            return null;
        var task = requestTaskQueue[0];
        requestTaskQueue.RemoveAt(0);
        return task;
    }

    public static void ClearTaskList(List<ITask> list)
    {
        // Reaches tasks that were never started, too, such as waiting requests.
        for (int i = 0; i < list.Count; i++)
            list[i].Terminate();
        list.Clear();
    }

    public void ClearAll()
    {
        ClearTaskList(runningTaskList);
        ClearTaskList(trashTaskList);
        ClearTaskList(requestTaskQueue);
    }

    public void Destroy() => ClearAll();
}
