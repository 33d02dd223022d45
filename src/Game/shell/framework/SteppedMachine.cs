namespace Vorn.Systems;

/// <summary>A state machine that is told where to go next, and goes there at the end of its step.</summary>
public sealed class SteppedMachine<T> : StateMachine<T>
    where T : struct, Enum
{
    public T Next { get; set; }

    /// <summary>One frame: the current state's own work, then the change that it or somebody else asked for.</summary>
    public void Step()
    {
        Update();
        if (!Same(Current, Next))
            Change(Next);
    }

    /// <summary>At once; the entering callback may already ask for the state after it.</summary>
    public void Go(T tag)
    {
        Next = tag;
        Change(tag);
    }

    /// <summary>It is there, or on its way there.</summary>
    public bool IsAt(T tag) => Same(Current, tag) || Same(Next, tag);

    static bool Same(T a, T b) => EqualityComparer<T>.Default.Equals(a, b);
}
