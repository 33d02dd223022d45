namespace Engine;

/// <summary>The window as the game may change it.</summary>
public static class Window
{
    public static (int Width, int Height) Size { get; internal set; } = (1920, 1080);
    public static bool FullScreen { get; set; }
    public static string Clipboard { get; set; } = "";
    internal static bool IsQuitting { get; private set; }
    public static void Quit() => IsQuitting = true;
}
