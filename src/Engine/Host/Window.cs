namespace Engine;

/// <summary>How the game fills the display; settings store the numbers.</summary>
public enum WindowMode { Window, FullScreen, Borderless }

/// <summary>A size and picture rate that a display offers.</summary>
public readonly record struct Resolution(int Width, int Height, float Rate);

/// <summary>The window as the game may change it.</summary>
public static partial class Window
{
    /// <summary>In pixels. Never 0: a minimised window keeps its last size.</summary>
    public static (int Width, int Height) Size { get; internal set; } = (1920, 1080);
    public static WindowMode Mode { get; private set; }
    public static bool HasFocus { get; internal set; } = true;

    /// <summary>What the display offers for <see cref="WindowMode.FullScreen"/>, the largest first.</summary>
    public static IReadOnlyList<Resolution> Resolutions => throw new NotImplementedException();
    /// <summary>What the display shows now.</summary>
    public static Resolution Display => throw new NotImplementedException();
    /// <summary>Changes the mode; the size counts for a window and for full screen.</summary>
    public static void Show(WindowMode mode, int width, int height, float rate = 0) => throw new NotImplementedException();

    /// <summary>Asked when the player wants to close the window; it stays open when one answers false.</summary>
    public static event Func<bool>? Closing;
    internal static void AskToClose()
    {
        foreach (var ask in Closing?.GetInvocationList() ?? []) if (!((Func<bool>)ask)()) return;
        Quit();
    }

    internal static bool IsQuitting { get; private set; }
    /// <summary>Ends the program after this frame, without asking.</summary>
    public static void Quit() => IsQuitting = true;
}
