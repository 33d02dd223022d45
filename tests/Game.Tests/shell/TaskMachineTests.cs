/*
 * Checks the order in which TaskMachine starts, updates and ends its tasks, and when a task made
 * from a routine counts as completed. Counted tasks write each of these calls to a list shared
 * with the test, which compares it after every step of the machine.
 */
using Vorn.Management;

namespace Vorn.Tests;

public sealed class TaskMachineTests
{
    sealed class Counted(string name, int updates, List<string> trace) : TaskBase
    {
        int left = updates;

        public override void Start()
        {
            base.Start();
            trace.Add($"start {name}");
        }

        public override void Update()
        {
            trace.Add(name);
            // Only the step to exactly zero ends the task, so a count has to begin at 1 or more.
            if (--left == 0)
                Status = State.End;
        }

        public override void Terminate() => trace.Add($"end {name}");
    }

    /// <summary>
    /// The first text is what StartProcess leaves in the trace, each later one what a single update
    /// adds. C needs two updates and so ends one step after A and B; the ends come after all
    /// updates of a step, even in a sequence.
    /// </summary>
    [Theory]
    [InlineData(TaskRunType.Sequential, "start A", "A, start B, B, start C, C, end A, end B", "C, end C")]
    [InlineData(TaskRunType.Parallel, "start A, start B, start C", "A, B, C, end A, end B", "C, end C")]
    public void Tasks_run_in_the_order_of_their_machine(TaskRunType type, params string[] steps)
    {
        var trace = new List<string>();
        var machine = new TaskMachine(type);
        machine.AddTasks(new Counted("A", 1, trace), new Counted("B", 1, trace), new Counted("C", 2, trace));
        machine.StartProcess();
        foreach (string expected in steps)
        {
            Assert.Equal(expected, string.Join(", ", trace));
            trace.Clear();
            // This also runs once after the last expected text, when no task is left to update.
            machine.UpdateProcess();
        }
        Assert.Equal(0, machine.GetRunningTaskCount());
    }

    [Fact]
    public void A_request_made_during_a_step_is_started_in_the_next()
    {
        var trace = new List<string>();
        var machine = new TaskMachine(TaskRunType.DynamicParallel);
        machine.RequestTask(
            TaskManager.CreateTask(() =>
            {
                machine.RequestTask(new Counted("late", 1, trace));
                return true;
            })
        );
        // The function runs in this step and asks for "late", whose start is held back until the
        // next call, so the trace is still empty.
        machine.UpdateProcess();
        Assert.Empty(trace);
        machine.UpdateProcess();
        Assert.Equal(["start late", "late", "end late"], trace);
    }

    [Fact]
    public void A_routine_of_two_steps_ends_with_its_third_update()
    {
        static IEnumerator<Tick> Steps()
        {
            yield return Tick.Next;
            yield return Tick.Next;
        }
        var task = TaskManager.CreateTask(Steps());
        task.Start();
        // Each update runs the routine to its next yield, so two updates use up both yields and
        // only the third finds the end.
        for (int i = 0; i < 2; i++)
        {
            task.Update();
            Assert.False(task.CheckCompleted());
        }
        task.Update();
        Assert.True(task.CheckCompleted());
    }
}
