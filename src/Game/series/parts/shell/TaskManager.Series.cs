/*
 * Wraps routines, predicates and functions with arguments as tasks and lines them up in
 * requestTaskQueue.
 */
namespace Vorn.Management;

partial class TaskManager
{
    public static TaskBase CreateTask(Func<object?[], bool> function, params object?[] args) => new ParamsActionTaskProcess(function, args);

    public void RequestTask(IEnumerator<Tick> routine) => EnqueueTask(CreateTask(routine));

    public void RequestTask(Func<bool> predicate) => EnqueueTask(CreateTask(predicate));

    public void RequestTask(Func<object?[], bool> function, params object?[] args) => EnqueueTask(CreateTask(function, args));

    public void EnqueueTask(ITask task) => requestTaskQueue.Add(task);

    /// <summary>
    /// Drops the waiting requests as well as the running tasks, so that nothing requested earlier
    /// starts afterwards.
    /// </summary>
    public void AllClear()
    {
        TaskMachine.ClearTaskList(requestTaskQueue);
        TaskMachine.ClearTaskList(runningTaskList);
    }
}
