namespace Vorn.Management;

/// <summary>Work that spans frames, stepped by a <see cref="TaskMachine"/>.</summary>
public interface ITask
{
    void Start();
    void Update();
    void Terminate();
    bool CheckCompleted();
}

/// <summary>The common part of all tasks: their way from request to end.</summary>
public abstract class TaskBase : ITask
{
    public enum State
    {
        Request,
        Running,
        Stop,
        End,
    }

    public State Status { get; protected set; }

    public virtual void Start() => Status = State.Running;

    public virtual void Update() { }

    public virtual void Terminate() { }

    public bool CheckCompleted() => Status == State.End;
}

/// <summary>Ends when its predicate answers true.</summary>
public class ActionTaskProcess(Func<bool> handler) : TaskBase
{
    Func<bool>? handler = handler;

    public override void Update()
    {
        if (Status != State.Running || handler?.Invoke() != true)
            return;
        handler = null;
        Status = State.End;
    }

    public override void Terminate() => handler = null;
}

/// <summary>Steps a routine once an update; ends in the update that finds no further step.</summary>
public sealed class EnumeratorTaskProcess(IEnumerator<Tick> routine) : ActionTaskProcess(() => !routine.MoveNext());

/// <summary>Runs a whole machine as one task; ends when that machine has nothing left.</summary>
public sealed partial class OrderTaskProcess : TaskBase
{
    readonly TaskMachine machine;

    public OrderTaskProcess()
        : this(new TaskMachine(TaskRunType.Sequential)) { }

    public OrderTaskProcess(TaskMachine? task) => machine = task ?? throw new ArgumentException("OrderTaskProcess >>> task = null.");

    public override void Start()
    {
        base.Start();
        machine.StartProcess();
    }

    public override void Update()
    {
        if (Status != State.Running)
            return;
        machine.UpdateProcess();
        if (machine.GetRunningTaskCount() == 0)
            Status = State.End;
    }

    public override void Terminate() => machine.Destroy();
}
