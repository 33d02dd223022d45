namespace Engine;

/// <summary>Reports clicks. Its listeners may be added, removed or replaced at any time, also by themselves.</summary>
public sealed partial class Button : Control
{
    public Action? Clicked { get; set; }
    public Action? Pressed { get; set; }
    public Action? Released { get; set; }

    /// <summary>What a click does, for other code.</summary>
    public void Click() => throw new NotImplementedException();
}
