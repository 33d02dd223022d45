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

/// <summary>Screens of the menus as windows of the title, which they cover.</summary>
static class TitleSubScreens
{
    public static void Begin<T>(this T screen)
        where T : MenuScreen, ITitleSubScreen
    {
        screen.OnCancel = () =>
        {
            screen.SetActive(false);
            screen.OnKeyCancel?.Invoke();
        };
        screen.Node.Active = false;
    }

    public static void Show(this MenuScreen screen, TitleWindowController? title, bool isActive)
    {
        title?.SetEnableTitleWindow(!isActive);
        if (isActive)
            screen.Open();
        else
            screen.Close();
    }
}
