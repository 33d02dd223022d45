namespace Vorn.UI.KeyInput;

/// <summary>A window that one of the title's commands opens. A command without one cannot be chosen.</summary>
public interface ITitleSubScreen
{
    /// <summary>Whether there is anything to do in it: saves to load, for instance.</summary>
    bool IsAvailable => true;

    /// <summary>What follows when the player leaves it.</summary>
    Action? OnKeyCancel { get; set; }

    void Initialize(TitleWindowController controller);
    void SetActive(bool isActive);
    void UpdateController();
}
