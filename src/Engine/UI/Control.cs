namespace Engine;

/// <summary>An element that the player works. An Animator on its node is told "Pressed".</summary>
public abstract partial class Control : Component, IPressListener
{
    /// <summary>Whether it reacts. Unlike a disabled one it still stops the pointer.</summary>
    public bool Interactable { get; set; } = true;
    public bool IsUsable => Interactable && IsRunning;

    /// <summary>A press on it leaves the selected control as it is: what helps to write in a text field.</summary>
    public bool KeepsSelection { get; set; }

    /// <summary>The one that was pressed last or chosen by code; a press beside all of them leaves none.</summary>
    public static Control? Selected
    {
        get => selected is { IsRunning: true } s ? s : null;
        set => selected = value;
    }
    static Control? selected;

    public virtual void OnPointerDown(Pointer pointer)
    {
        if (IsUsable && pointer.Button == PointerButton.Left)
            Node.Get<Animator>()?.Set("Pressed", true);
    }

    public virtual void OnPointerUp(Pointer pointer)
    {
        if (pointer.Button == PointerButton.Left)
            Node.Get<Animator>()?.Set("Pressed", false);
    }

    /// <summary>Tells the listeners and what the template linked. One that fails does not keep the others from hearing.</summary>
    private protected void Tell(Action? listeners, string what)
    {
        foreach (var call in Delegate.EnumerateInvocationList(listeners))
            try
            {
                call();
            }
            catch (Exception e)
            {
                Log.Error($"{Node.Name}/{GetType().Name}.{what}: {e}");
            }
        if (Woken)
            Raise(what); // not while it is being copied
    }

    private protected void Tell<T>(Action<T>? listeners, T value, string what)
    {
        foreach (var call in Delegate.EnumerateInvocationList(listeners))
            try
            {
                call(value);
            }
            catch (Exception e)
            {
                Log.Error($"{Node.Name}/{GetType().Name}.{what}: {e}");
            }
        if (Woken)
            Raise(what);
    }
}
