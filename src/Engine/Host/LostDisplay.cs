using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Engine;

/// <summary>Where X is the display, its own library ends the program as soon as the server has gone. It tells so first, and then all must be written at once.</summary>
static unsafe class LostDisplay
{
    internal static void Watch()
    {
        if (SDL_GetCurrentVideoDriver() == "x11" && NativeLibrary.TryLoad("libX11.so.6", out nint library))
            ((delegate* unmanaged<delegate* unmanaged<nint, int>, nint>)NativeLibrary.GetExport(library, "XSetIOErrorHandler"))(&Leave);
    }

    [UnmanagedCallersOnly]
    static int Leave(nint display)
    {
        if (Window.IsGone || !MainThread.IsHere)
            return 0;
        Window.IsGone = true;
        Window.Stop();
        Notices.Quit();
        Notices.Give();
        Preferences.Write();
        FileWork.Finish();
        return 0;
    }
}
