/*
 * Checks StateMachine through the order in which its callbacks write to a trace, above all when a
 * callback itself asks for another change. Each test builds its own machine and trace, so nothing
 * carries over from one to the other.
 */
using Vorn.Systems;

namespace Vorn.Tests;

public sealed class StateMachineTests
{
    enum Phase
    {
        None,
        First,
        Second,
    }

    [Fact]
    public void A_change_happens_at_once_and_may_lead_further()
    {
        var trace = new List<string>();
        var machine = new StateMachine<Phase>();
        machine.Add(Phase.First, () => trace.Add("in 1"), () => trace.Add("run 1"), () => trace.Add("out 1"));
        machine.Add(
            Phase.Second,
            () =>
            {
                trace.Add("in 2");
                machine.Change(Phase.First);
            },
            null,
            () => trace.Add("out 2")
        );

        // Nothing has been entered yet, so this update runs no callback and both states keep the
        // enumeration's default, None.
        machine.Update();
        Assert.Equal((Phase.None, Phase.None), (machine.Current, machine.Previous));
        machine.Change(Phase.First);
        // Changing to the current state leaves and enters it again, which adds "out 1, in 1" and
        // makes Previous equal to Current.
        machine.Change(Phase.First);
        Assert.Equal((Phase.First, Phase.First), (machine.Current, machine.Previous));
        // Second's enter callback asks for First, so Second is already left when this call returns
        // and shows up only as Previous.
        machine.Change(Phase.Second);
        Assert.Equal((Phase.First, Phase.Second), (machine.Current, machine.Previous));
        machine.Update();
        Assert.Equal("in 1, out 1, in 1, out 1, in 2, out 2, in 1, run 1", string.Join(", ", trace));

        Assert.Equal(
            "StateMachine#Change No State: None",
            Assert.Throws<InvalidOperationException>(() => machine.Change(Phase.None)).Message
        );
        // The refused change leaves the current state in place.
        Assert.Equal(Phase.First, machine.Current);
    }

    [Fact]
    public void What_is_asked_for_while_a_state_leaves_is_entered_and_left()
    {
        var trace = new List<string>();
        var machine = new StateMachine<Phase>();
        machine.Add(Phase.None, exit: () =>
        {
            trace.Add("out 0");
            machine.Change(Phase.First);
        });
        machine.Add(Phase.First, () => trace.Add("in 1"), exit: () => trace.Add("out 1"));
        machine.Add(Phase.Second, () => trace.Add("in 2"), exit: () => throw new InvalidDataException());
        // A machine that has entered nothing also reports None, but its exit does not run here:
        // "out 0" comes once, from the next change.
        machine.Change(Phase.None);
        // Leaving None asks for First, which is entered and left on the way to Second; that is why
        // Previous is First and not None.
        machine.Change(Phase.Second);
        Assert.Equal("out 0, in 1, out 1, in 2", string.Join(", ", trace));
        Assert.Equal((Phase.Second, Phase.First), (machine.Current, machine.Previous));
        for (int i = 0; i < 2; i++) // who fails to leave stays, and fails again
            Assert.Throws<InvalidDataException>(() => machine.Change(Phase.First));
        Assert.Equal(Phase.Second, machine.Current);
    }
}
