namespace Vorn.Management;

/// <summary>Makes tasks, and holds the global queue from which the field's event actions take one a frame.</summary>
public sealed partial class TaskManager
{
    readonly List<ITask> requestTaskQueue = [],
        runningTaskList = [];

    static readonly Kept<TaskManager> own = new(static () => new());
    public static TaskManager Instance
    {
        get => own.Value;
        set => own.Value = value;
    }

    public static TaskBase CreateTask(IEnumerator<Tick> routine) => new EnumeratorTaskProcess(routine);

    public static TaskBase CreateTask(Func<bool> predicate) => new ActionTaskProcess(predicate);

    public static TaskBase CreateTask(TaskMachine? machine) => new OrderTaskProcess(machine);

    public ITask? DequeueTask() => requestTaskQueue.FirstOrDefault();

    /// <summary>Moves the oldest request to the running tasks; whoever asked starts and steps it.</summary>
    public ITask? GetNewTask()
    {
        if (DequeueTask() is not { } task)
            return null;
        runningTaskList.Add(task);
        requestTaskQueue.RemoveAt(0);
        return task;
    }

    public void TerminateTask(ITask task)
    {
        task.Terminate();
        runningTaskList.Remove(task);
    }
}
