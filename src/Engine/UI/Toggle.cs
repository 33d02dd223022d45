namespace Engine;

/// <summary>A switch with two states.</summary>
public sealed partial class Toggle : Control, IMain
{
    public string Main => nameof(IsOn);
    /// <summary>Shown while it is on.</summary>
    public partial Graphic? Mark { get; set; }
    /// <summary>Reported only when it differs.</summary>
    public bool IsOn { get; set; }
    public Action<bool>? Changed { get; set; }
}
