namespace Vorn.Systems;

/// <summary>Three callbacks under a tag: on entering, on every frame, on leaving.</summary>
public sealed class State<T>(T tag, Action? init, Action? update, Action? exit)
{
    public T Tag { get; } = tag;
    public Action? Init { get; private set; } = init;
    public Action? Update { get; private set; } = update;
    public Action? Exit { get; private set; } = exit;

    public void Terminate() => Init = Update = Exit = null;
}

/// <summary>The one state machine of the game. A change happens inside the call that asks for it; nothing is queued.</summary>
public partial class StateMachine<T>
    where T : struct, Enum
{
    readonly Dictionary<T, State<T>> list = [];
    State<T>? current,
        previous;
    bool isLeft = true; // the current state has begun to leave

    /// <summary>The tag of the current state; the zero value while there is none.</summary>
    public T Current => current is { } s ? s.Tag : default;
    public T Previous => previous is { } s ? s.Tag : default;

    public void Add(T tag, Action? init = null, Action? update = null, Action? exit = null) => list.Add(tag, new(tag, init, update, exit));

    /// <summary>A state without callbacks, unless there is one of this tag.</summary>
    public void TryAdd(T tag) => list.TryAdd(tag, new(tag, null, null, null));

    /// <summary>Leaves the current state and enters this one. Every callback may itself change the state; whatever is entered is also left.</summary>
    public void Change(T tag)
    {
        if (!list.TryGetValue(tag, out var next))
            throw new InvalidOperationException($"StateMachine#Change No State: {tag}");
        Leave();
        previous = current;
        current = next;
        isLeft = false;
        next.Init?.Invoke();
    }

    /// <summary>A state that asks for another one while it leaves gets it, and that one leaves as well before the first change goes on.</summary>
    void Leave()
    {
        while (!isLeft)
        {
            isLeft = true;
            try
            {
                current?.Exit?.Invoke();
            }
            catch
            {
                isLeft = false;
                throw;
            }
        }
    }

    public void Update() => current?.Update?.Invoke();

    /// <summary>Lets go of every callback without running any.</summary>
    public void Destroy()
    {
        foreach (var state in list.Values)
            state.Terminate();
        list.Clear();
    }
}
