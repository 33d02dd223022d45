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
public class StateMachine<T>
    where T : struct, Enum
{
    readonly Dictionary<T, State<T>> list = [];
    State<T>? current,
        previous;

    /// <summary>The tag of the current state; the zero value while there is none.</summary>
    public T Current => current is { } s ? s.Tag : default;
    public T Previous => previous is { } s ? s.Tag : default;

    public void Add(T tag, Action? init = null, Action? update = null, Action? exit = null) => list.Add(tag, new(tag, init, update, exit));

    /// <summary>A state without callbacks, unless there is one of this tag.</summary>
    public void TryAdd(T tag) => list.TryAdd(tag, new(tag, null, null, null));

    /// <summary>Leaves the current state and enters this one. An entering callback may itself change the state.</summary>
    public void Change(T tag)
    {
        if (!list.TryGetValue(tag, out var next))
            throw new InvalidOperationException($"StateMachine#Change No State: {tag}");
        current?.Exit?.Invoke();
        previous = current;
        current = next;
        next.Init?.Invoke();
    }

    public void Update() => current?.Update?.Invoke();

    public void Exit()
    {
        current?.Exit?.Invoke();
        current = previous = null;
    }

    /// <summary>Lets go of every callback without running any.</summary>
    public void Destroy()
    {
        foreach (var state in list.Values)
            state.Terminate();
        list.Clear();
    }
}
