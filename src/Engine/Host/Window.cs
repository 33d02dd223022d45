using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>How the game fills the display; settings store the numbers.</summary>
public enum WindowMode
{
    Window,
    FullScreen,
    Borderless,
}

/// <summary>A size in pixels and a picture rate that a display offers.</summary>
public readonly record struct Resolution(int Width, int Height, float Rate);

/// <summary>The window as the game may change it.</summary>
public static unsafe class Window
{
    const int LeastWidth = 320,
        LeastHeight = 180;

    internal static SDL_Window* Handle;
    static bool isHidden;

    /// <summary>In pixels. Never 0: a minimised window keeps its last size.</summary>
    public static (int Width, int Height) Size { get; internal set; } = (1920, 1080);
    public static WindowMode Mode { get; private set; }
    public static bool HasFocus { get; private set; } = true;
    internal static bool IsMinimised { get; private set; }
    internal static float Density => Handle is null ? 1 : SDL_GetWindowPixelDensity(Handle); // pixels in a point of the window system

    /// <summary>What the display offers for <see cref="WindowMode.FullScreen"/>, the smallest first.</summary>
    public static IReadOnlyList<Resolution> Resolutions
    {
        get
        {
            using var modes = SDL_GetFullscreenDisplayModes(SDL_GetDisplayForWindow(Handle));
            var all = new Resolution[modes?.Count ?? 0];
            for (int i = 0; i < all.Length; i++)
                all[^(i + 1)] = Read(modes![i]);
            return all;
        }
    }

    /// <summary>What the display shows when no game changes it.</summary>
    public static Resolution Display
    {
        get
        {
            var mode = SDL_GetDesktopDisplayMode(SDL_GetDisplayForWindow(Handle));
            return mode is null ? new(Size.Width, Size.Height, 60) : Read(*mode);
        }
    }

    static Resolution Read(in SDL_DisplayMode mode) =>
        new((int)MathF.Round(mode.w * mode.pixel_density), (int)MathF.Round(mode.h * mode.pixel_density), mode.refresh_rate);

    /// <summary>
    /// Changes the mode; size and rate count for a window and for full screen. A window is never larger than the display.
    /// The picture follows within a few frames.
    /// </summary>
    public static void Show(WindowMode mode, int width, int height, float rate = 0)
    {
        SDL_DisplayMode closest;
        bool isOffered =
            mode == WindowMode.FullScreen
            && SDL_GetClosestFullscreenDisplayMode(SDL_GetDisplayForWindow(Handle), width, height, rate, true, &closest);
        if (mode == WindowMode.FullScreen && !isOffered)
            Log.Warn($"The display has no {width} x {height}; it keeps its own resolution");
        SDL_SetWindowFullscreenMode(Handle, isOffered ? &closest : null);
        if (!SDL_SetWindowFullscreen(Handle, mode != WindowMode.Window))
            Log.Warn($"The window cannot be shown as {mode}: {SDL_GetError()}");
        if (mode == WindowMode.Window)
        {
            var (wide, high) = Fit(((int)(width / Density), (int)(height / Density)), SDL_GetDisplayForWindow(Handle));
            SDL_SetWindowSize(Handle, wide, high);
            SDL_SetWindowPosition(Handle, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED); // a larger one would hang over the edge
        }
        Mode = mode;
    }

    internal static void Focus(bool focused)
    {
        if (HasFocus == focused)
            return;
        HasFocus = focused;
        Notices.Focus(focused);
        if (focused)
            return;
        InputState.LetGo();
        Pointer.LetGo();
    }

    internal static void Minimise(bool minimised)
    {
        if (IsMinimised == minimised)
            return;
        IsMinimised = minimised;
        Notices.Pause(minimised);
    }

    /// <summary>Asked when the player wants to close the window; it stays open when one answers false.</summary>
    public static event Func<bool>? Closing;

    /// <summary>As if the player had pressed the window's button.</summary>
    public static void AskToClose()
    {
        foreach (var ask in Closing?.GetInvocationList() ?? [])
            try
            {
                if (((Func<bool>)ask)())
                    continue;
                if (IsMinimised)
                    SDL_RestoreWindow(Handle); // to see why
                return;
            }
            catch (Exception e)
            {
                Life.Report(null, e);
            }
        Quit();
    }

    internal static bool IsQuitting { get; private set; }

    /// <summary>Ends the program after this frame, without asking.</summary>
    public static void Quit() => IsQuitting = true;

    /// <summary>The system ends the program, and the player could not be asked.</summary>
    public static bool IsStopped { get; private set; }

    /// <summary>As if the system ended the program.</summary>
    public static void Stop() => IsStopped = IsQuitting = true;

    /// <summary>The display has ended before the program: nothing can be drawn any more.</summary>
    public static bool IsGone { get; internal set; }

    /// <summary>The same, and the player is told why the game cannot go on.</summary>
    public static void Fail(string why)
    {
        Failure ??= why;
        Quit();
    }

    /// <summary>What <see cref="Fail"/> was told first.</summary>
    public static string? Failure { get; private set; }

    /// <summary>Lets the system's input method open beside the text.</summary>
    internal static void EnterText(Area? place)
    {
        if (place is not { } area)
        {
            SDL_StopTextInput(Handle);
            return;
        }
        var rect = new SDL_Rect
        {
            x = (int)(area.X / Density),
            y = (int)((Size.Height - area.Top) / Density),
            w = (int)(area.Width / Density),
            h = (int)(area.Height / Density),
        };
        SDL_SetTextInputArea(Handle, &rect, 0);
        SDL_StartTextInput(Handle);
    }

    /// <summary>A small display gets a smaller window of the same shape. What is hidden has none.</summary>
    static (int Width, int Height) Fit((int Width, int Height) size, SDL_DisplayID display)
    {
        SDL_Rect room;
        return isHidden || !SDL_GetDisplayUsableBounds(display, &room) ? size : Fit(size, (room.w, room.h));
    }

    internal static (int Width, int Height) Fit((int Width, int Height) size, (int Width, int Height) room)
    {
        float part = Math.Min(1, Math.Min((float)room.Width / size.Width, (float)room.Height / size.Height));
        return (Math.Max(LeastWidth, (int)(size.Width * part)), Math.Max(LeastHeight, (int)(size.Height * part)));
    }

    internal static void Open(HostOptions options)
    {
        isHidden = options.Hidden;
        var (wide, high) = Fit(options.Size, SDL_GetPrimaryDisplay());
        Handle = SDL_CreateWindow(
            options.Title,
            wide,
            high,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY
        );
        if (Handle is null)
            throw new NotSupportedException($"There is no window: {SDL_GetError()}");
        int width,
            height;
        SDL_GetWindowSizeInPixels(Handle, &width, &height);
        (Size, Mode, HasFocus, IsMinimised, Failure) = ((width, height), WindowMode.Window, true, false, null);
        IsQuitting = IsStopped = IsGone = false;
    }

    internal static void Close()
    {
        if (Handle is not null)
            SDL_DestroyWindow(Handle);
        Handle = null;
    }
}
