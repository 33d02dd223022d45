using Engine;

namespace Vorn.Management;

/// <summary>A routine that ends when somebody says so: itself in its last step, or whoever waits for it.</summary>
public sealed partial class RoutineElement
{
    public enum TaskStatus
    {
        None,
        Run,
        Stop,
        Finish,
    }

    IEnumerator<Tick>? runTask;

    public RoutineElement() { }

    public RoutineElement(IEnumerator<Tick> routine) => SetTask(routine);

    public TaskStatus Status { get; set; }

    public void SetTask(IEnumerator<Tick> routine) => (runTask, Status) = (routine, TaskStatus.Run);

    public bool CheckTaskRunning() => Status == TaskStatus.Run;

    public void Finish() => Status = TaskStatus.Finish;

    public void Dispose() => runTask = null;

    public void Advance() => runTask?.MoveNext();

    public bool Compare(IEnumerator<Tick> routine) => runTask == routine;
}

/// <summary>Steps routines once a frame, and drops those that were finished before.</summary>
public sealed partial class RoutineProcedure : Component
{
    readonly List<RoutineElement> taskList = [];

    protected override int Rank => Ranks.RoutineProcedure;

    public void AddElement(RoutineElement element) => taskList.Add(element);

    public bool ContainsTask(IEnumerator<Tick> routine) => taskList.Exists(e => e.Compare(routine));

    protected override void OnUpdate()
    {
        for (int i = taskList.Count - 1; i >= 0; i--)
        {
            if (taskList[i].Status != RoutineElement.TaskStatus.Finish)
                continue;
            taskList[i].Dispose();
            taskList.RemoveAt(i);
        }
        for (int i = 0; i < taskList.Count; i++)
            if (taskList[i].CheckTaskRunning())
                taskList[i].Advance(); // one may add another
    }
}
