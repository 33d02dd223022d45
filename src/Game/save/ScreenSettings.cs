using Engine;
using Vorn.Systems.Save;

namespace Vorn.Management;

/// <summary>How the game stands on the display.</summary>
public static class ScreenSettings
{
    const int LeastWidth = 800,
        LeastHeight = 600;

    /// <summary>What a window may measure, the largest first; its present size is always among them.</summary>
    public static (int Width, int Height)[] Sizes() =>
        [
            .. Window
                .Resolutions.Select(r => (r.Width, r.Height))
                .Where(s => s is { Width: >= LeastWidth, Height: >= LeastHeight })
                .Append(Window.Size)
                .Distinct()
                .OrderByDescending(s => s.Width)
                .ThenByDescending(s => s.Height),
        ];

    /// <summary>Full screen takes the display as it is.</summary>
    public static void Show(WindowMode mode)
    {
        var (width, height, rate) = mode == WindowMode.FullScreen ? Window.Display : new(Window.Size.Width, Window.Size.Height, 0);
        Window.Show(mode, width, height, rate);
    }

    public static void Show((int Width, int Height) size) => Window.Show(WindowMode.Window, size.Width, size.Height);

    internal static void Write(SystemSaveData data) =>
        (data.ScreenMode, data.Width, data.Height) = ((int)Window.Mode, Window.Size.Width, Window.Size.Height);

    /// <summary>At the start, as it was left.</summary>
    internal static void Read(SystemSaveData data)
    {
        var mode = (WindowMode)data.ScreenMode;
        if (mode != WindowMode.Window && Enum.IsDefined(mode))
            Show(mode);
        else if (data is { Width: > 0, Height: > 0 } && (data.Width, data.Height) != Window.Size)
            Show((data.Width, data.Height));
    }
}
