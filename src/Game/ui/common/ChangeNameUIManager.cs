namespace Vorn.UI;

/// <summary>Opens the Name Desk, where members of the party get other names.</summary>
public sealed class ChangeNameUIManager
{
    static readonly Kept<ChangeNameUIManager> own = new(static () => new());
    public static ChangeNameUIManager Instance => own.Value;

    readonly ScreenHost<NameScreen> screen = new(static () => UIResourceLoader.GroupName.ChangeName, "change_name_base");

    public bool IsOpen => screen.IsOpen;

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
