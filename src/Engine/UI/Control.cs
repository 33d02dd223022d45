namespace Engine;

/// <summary>An element that the player works. An Animator on its node is told "Pressed".</summary>
public abstract partial class Control : Component
{
    /// <summary>Whether it reacts; apart from <see cref="Component.Enabled"/>, which also takes it out of the way of what lies around it.</summary>
    public bool Interactable { get; set; } = true;
    public bool IsUsable => Interactable && IsRunning;

    /// <summary>The one that was pressed last or chosen by code; a press beside all of them leaves none.</summary>
    public static partial Control? Selected { get; set; }
}
