using Engine;
using Vorn.Scene;
using Vorn.UI;
using Vorn.UI.Save;

namespace Vorn.Management;

/// <summary>The log for scenes: the story waits until the player has left it.</summary>
public sealed class SaveWindowClient
{
    static readonly Kept<SaveWindowClient> own = new(static () => new());
    public static SaveWindowClient Instance => own.Value;

    readonly ScreenHost<LastPageScreen> host = new(static () => UIResourceLoader.GroupName.Menu, "save_window");

    /// <param name="isCompleted">The story is over.</param>
    public void Open(bool isCompleted)
    {
        if (Scenes.Any<MessageWindow>()?.Place is { } place)
            host.Open(place, screen => screen.Open(isCompleted));
        else
            Log.Error("There is no place for the log");
    }

    public bool IsOpen() => host.IsOpen;

    public void Close() => host.Close();

    /// <summary>Once a frame.</summary>
    public void Update() => host.Update();
}
