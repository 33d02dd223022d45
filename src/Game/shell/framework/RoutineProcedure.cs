using Engine;
namespace Vorn.Scene;

/// <summary>A routine that ends only when it, or its owner, marks it finished.</summary>
public sealed class RoutineElement
{
    public enum TaskStatus { None, Run, Stop, Finish }

    IEnumerator<Wait>? runTask;

    public RoutineElement() { }
    public RoutineElement(IEnumerator<Wait> routine) => SetTask(routine);

    public TaskStatus Status { get; set; }

    public void SetTask(IEnumerator<Wait> routine) => (runTask, Status) = (routine, TaskStatus.Run);
    public bool CheckTaskRunning() => Status == TaskStatus.Run;
    public void Finish() => Status = TaskStatus.Finish;
    public void Stop() => Status = TaskStatus.Stop;
    public void Dispose() => runTask = null;
    public void Advance() => runTask?.MoveNext();
    public bool Compare(IEnumerator<Wait> routine) => runTask == routine;
    public string TaskToString() => runTask?.ToString() ?? "";
}

/// <summary>Steps the scene managers' routines, one step a frame, apart from the engine's own.</summary>
public sealed partial class RoutineProcedure : Component
{
    readonly List<RoutineElement> taskList = [];

    public void AddElement(RoutineElement element) => taskList.Add(element);
    public void RemoveElement(RoutineElement element) => taskList.Remove(element);
    public void RemoveTask(IEnumerator<Wait> routine) => taskList.RemoveAll(e => e.Compare(routine));
    public bool ContainsTask(IEnumerator<Wait> routine) => taskList.Exists(e => e.Compare(routine));

    protected override void OnUpdate()
    {
        for (int i = taskList.Count - 1; i >= 0; i--)
        {
            if (taskList[i].Status != RoutineElement.TaskStatus.Finish) continue;
            taskList[i].Dispose();
            taskList.RemoveAt(i);
        }
        for (int i = 0; i < taskList.Count; i++) if (taskList[i].CheckTaskRunning()) taskList[i].Advance();
    }
}
