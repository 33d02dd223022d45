using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The one host: a window with its picture, the devices and the loop. The program lets it run; tests step the same host by hand.</summary>
public sealed unsafe partial class Host : IDisposable
{
    readonly HostOptions options;
    SDL_GLContextState* context;

    /// <summary>Logic frames a second. Fewer slow down everything that the game counts by frames.</summary>
    public static int Rate { get; set; } = 60;

    /// <summary>All frames are painted, as for a player; otherwise only those that somebody looks or points at.</summary>
    public static bool IsWatched { get; set; }

    /// <summary>Before a host opens and once it has closed: whoever keeps something behind static names begins anew.</summary>
    public static event Action? Renewed;

    internal static IReadOnlyList<CameraDevice>? Cameras { get; private set; }

    /// <summary>The whole program: opens a host, lets it run, and tells the player when that is not possible.</summary>
    public static int Play(HostOptions options)
    {
        try
        {
            using var host = new Host(options);
            if (!Files.Claim())
                throw new NotSupportedException("The game is running already.");
            Reload.WatchSources();
            host.Run();
            return 0;
        }
        catch (Exception e)
        {
            Log.Error(e is NotSupportedException ? e.Message : $"Crash: {e}");
            if (e is not PlatformNotSupportedException)
                SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, options.Title, e.Message, null);
            return 1;
        }
    }

    public Host(HostOptions options)
    {
        MainThread.Enter(); // what wakes in the first scene may await something already
        Renewed?.Invoke();
        if (options.Record != null)
            options = options with { Seed = options.Seed ?? Environment.TickCount };
        this.options = options = InputLog.Read(options);
        Files.Folder = options.SaveFolder
            ?? (
                options.Hidden
                    ? Directory.CreateTempSubdirectory("game").FullName
                    : Path.Combine(
                        Environment.GetFolderPath(
                            Environment.SpecialFolder.LocalApplicationData,
                            Environment.SpecialFolderOption.DoNotVerify
                        ),
                        options.Title
                    )
            );
        Cameras = options.Cameras ?? (options.Hidden ? [] : null);
        Preferences.Reload();
        if (options.AssetFolder is { } folder)
            Assets.Folder = folder;
        Assets.Clear(); // whoever read assets before a host may have read those of another tree
        if (options.Seed is { } seed)
            Chance.Play = new(seed);
        Assets.KeepsPictures = options.Hidden;
        Assets.WaitsForLoads = options.Hidden || (options.Record ?? options.Replay) != null;
        if (!options.Hidden)
            Log.Open();

        OpenWindow();
        Gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        Card.Open(Gl);
        InputState.Reset();
        InputLog.Start(options);
        if (!options.Hidden)
            Speaker.Open();
        if (options.StartScene is not { } address || address.EndsWith(".tree") && Preview.Open(address))
            return;
        if (Assets.Get<Scene>(address) is { } scene)
        {
            Scenes.Active = scene;
            foreach (var root in scene.Roots)
                root.Active = true;
            return;
        }
        Dispose();
        throw new NotSupportedException($"The game is incomplete: there is no {address} in {Assets.Folder}");
    }

    void OpenWindow()
    {
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0"u8); // the game is asked first
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8); // the first finger is a mouse in Input itself
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        if (options.Hidden)
        {
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
            SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1"u8); // what is hidden never has the focus
        }
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO | SDL_InitFlags.SDL_INIT_GAMEPAD))
            throw new PlatformNotSupportedException($"There is no display: {SDL_GetError()}");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        Window.Open(options);
        context = SDL_GL_CreateContext(Window.Handle);
        if (context is null)
            throw new NotSupportedException($"The graphics driver has no OpenGL 3.3: {SDL_GetError()}");
        if (!options.Hidden)
            SDL_GL_SetSwapInterval(1);
    }

    internal GL Gl { get; }

    /// <summary>Runs until the player or the game quits: 60 logic frames a second, and a picture after each, as far as the display follows.</summary>
    public void Run()
    {
        using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Leave);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Leave);
        using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Leave);
        using var tooLarge = OperatingSystem.IsWindows() ? null : PosixSignalRegistration.Create((PosixSignal)FileTooLarge, GoOn);
        LostDisplay.Watch();
        IsWatched = true;
        var pacer = new Pacer();
        ulong last = SDL_GetTicksNS();
        while (!Window.IsQuitting)
        {
            if (Window.IsMinimised)
            {
                Pause();
                last = SDL_GetTicksNS();
            }
            ulong now = SDL_GetTicksNS();
            int due = pacer.Take((now - last) * 1e-9 * Rate);
            last = now;
            if (due == 0)
            {
                SDL_DelayNS((ulong)(pacer.Left / Rate * 1e9));
                continue;
            }
            CatchUp(due);
            Draw();
            SDL_GL_SwapWindow(Window.Handle);
        }
        if (Window.Failure is { } why)
            throw new NotSupportedException(why);
    }

    /// <summary>What is owed after a long picture lies before a press that waited meanwhile: it must not make a short press a held one.</summary>
    void CatchUp(int due)
    {
        do Step();
        while (--due > 0 && InputState.Keys.FirstDown == Key.None);
    }

    /// <summary>The system's number for a write beyond the largest file that it allows. The write itself fails then, and that is enough.</summary>
    const int FileTooLarge = 25;

    static void GoOn(PosixSignalContext signal) => signal.Cancel = true;

    /// <summary>Whoever ends the program from outside is obeyed, but in good order.</summary>
    static void Leave(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Window.Stop();
    }

    /// <summary>Nobody looks, so nothing moves.</summary>
    void Pause()
    {
        while (Window.IsMinimised && !Window.IsQuitting)
        {
            SDL_WaitEventTimeout(null, 1000);
            WindowEvents.Read();
        }
    }

    /// <summary>Logic frames.</summary>
    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            WindowEvents.Read();
            InputLog.Step();
            Loop.Step(1f / Rate);
        }
    }

    /// <summary>The picture of this moment, in the window's back buffer.</summary>
    void Draw() => Camera.DrawAll();

    public void Dispose()
    {
        InputLog.End();
        Notices.Quit();
        Loop.Step(1f / Rate);
        Preferences.Write();
        FileWork.Finish();
        Clean();
        Speaker.Close();
        Card.Close();
        if (context is not null)
            SDL_GL_DestroyContext(context);
        context = null;
        Window.Close();
        SDL_Quit();
        if (options is { Hidden: true, SaveFolder: null })
            Directory.Delete(Files.Folder, true);
    }

    /// <summary>Leaves nothing for the next host of this process.</summary>
    static void Clean()
    {
        Scenes.Clear();
        Routines.StopAll();
        MainThread.Context.Clear();
        Assets.Clear();
        GlyphAtlas.Clear();
        World.Bury();
        (Clock.Scale, Rate) = (1, 60);
        Renewed?.Invoke();
    }
}
