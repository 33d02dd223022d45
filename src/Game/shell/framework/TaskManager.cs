namespace Vorn.Management;

/// <summary>Makes tasks, and holds the global queue from which the field's event actions take one a frame.</summary>
public sealed class TaskManager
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

    public static TaskBase CreateTask(Func<object?[], bool> function, params object?[] args) => new ParamsActionTaskProcess(function, args);

    public static TaskBase CreateTask(TaskMachine? machine) => new OrderTaskProcess(machine);

    public void RequestTask(IEnumerator<Tick> routine) => EnqueueTask(CreateTask(routine));

    public void RequestTask(Func<bool> predicate) => EnqueueTask(CreateTask(predicate));

    public void RequestTask(Func<object?[], bool> function, params object?[] args) => EnqueueTask(CreateTask(function, args));

    public void EnqueueTask(ITask task) => requestTaskQueue.Add(task);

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

    public void AllClear()
    {
        TaskMachine.ClearTaskList(requestTaskQueue);
        TaskMachine.ClearTaskList(runningTaskList);
    }
}
