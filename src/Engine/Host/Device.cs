using System.Runtime.InteropServices;
using SDL;

namespace Engine;

/// <summary>What the player's system tells about itself and does for the game.</summary>
public static unsafe class Device
{
    /// <summary>Preferred languages, the first one first, as "en" or "pt-BR".</summary>
    public static IReadOnlyList<string> Languages
    {
        get
        {
            int count;
            SDL_Locale** locales = SDL3.SDL_GetPreferredLocales(&count);
            if (locales is null)
                return [];
            var tags = new string[count];
            for (int i = 0; i < count; i++)
                tags[i] =
                    Marshal.PtrToStringUTF8((nint)locales[i]->language)
                    + (locales[i]->country is null ? "" : "-" + Marshal.PtrToStringUTF8((nint)locales[i]->country));
            SDL3.SDL_free((nint)locales);
            return tags;
        }
    }

    /// <summary>Those that the host was opened with; otherwise those of the player's system. Asks the system each time.</summary>
    public static IReadOnlyList<CameraDevice> Cameras => Host.Cameras ?? SystemCamera.All();

    public static string Clipboard
    {
        get => SDL3.SDL_GetClipboardText() ?? "";
        set => SDL3.SDL_SetClipboardText(value);
    }

    /// <summary>Shows a web address in the player's browser; false when that is not possible. Other kinds of addresses could start programs.</summary>
    public static bool Open(string address) => IsSafeAddress(address) && Browser(address);

    public static bool IsSafeAddress(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme == Uri.UriSchemeHttps;

    /// <summary>The system's own page where the player allows cameras; empty where none has an address.</summary>
    public static string CameraSettings { get; set; } =
        OperatingSystem.IsWindows() ? "ms-settings:privacy-webcam"
        : OperatingSystem.IsMacOS() ? "x-apple.systempreferences:com.apple.preference.security?Privacy_Camera"
        : "";

    public static bool OpenCameraSettings() => CameraSettings != "" && Browser(CameraSettings);

    /// <summary>What opens an address; tests look into it.</summary>
    public static Func<string, bool> Browser { get; set; } = static address => SDL3.SDL_OpenURL(address);

    /// <summary>Keeps the display from going dark.</summary>
    public static bool StaysAwake
    {
        get;
        set
        {
            field = value;
            if (value)
                SDL3.SDL_DisableScreenSaver();
            else
                SDL3.SDL_EnableScreenSaver();
        }
    }
}
