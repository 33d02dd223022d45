namespace Vorn.UI;

/// <summary>A screen that opens over whatever is seen, for whoever asks.</summary>
public abstract class OpenedScreen<T>(Func<string> group, string name)
    where T : MenuScreen
{
    readonly ScreenHost<T> screen = new(group, name);

    public bool IsOpen => screen.IsOpen;

    /// <summary>Once it is made.</summary>
    internal MenuScreen? Screen => screen.Screen;

    public void Open()
    {
        if (PopupManager.Instance is { } popups)
            screen.Open(popups.ScreenParent);
    }

    public void Close() => screen.Close();

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (screen.IsOpen)
            screen.Update();
    }
}
