using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;
namespace Engine;

/// <summary>The one host: a window with its picture, the devices and the loop. The program lets it run; tests step the same host by hand.</summary>
public sealed unsafe partial class Host : IDisposable
{
    const int MostStepsAtOnce = 5;
    SDL_Window* window;
    SDL_GLContextState* context;

    /// <summary>Logic frames a second. Fewer slow down everything that the game counts by frames.</summary>
    public static int Rate { get; set; } = 60;

    public Host(HostOptions options)
    {
        Files.Folder = options.SaveFolder ?? (options.Hidden ? Directory.CreateTempSubdirectory().FullName : Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), options.Title));
        if (options.AssetFolder is { } assets) Assets.Folder = assets;
        if (options.Seed is { } seed) Chance.Play = new(seed);
        InputState.Reset();
        if (!options.Hidden) Log.Open();
        if (options.Hidden) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO | SDL_InitFlags.SDL_INIT_GAMEPAD)) throw new InvalidOperationException($"No window system: {SDL_GetError()}");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        window = SDL_CreateWindow(options.Title, options.Size.Width, options.Size.Height, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE);
        if (window is null) throw new InvalidOperationException($"No window: {SDL_GetError()}");
        context = SDL_GL_CreateContext(window);
        if (context is null) throw new InvalidOperationException($"No OpenGL 3.3: {SDL_GetError()}");
        if (!options.Hidden) SDL_GL_SetSwapInterval(1);
        Gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        Window.Size = options.Size;
        Assets.WaitsForLoads = options.Hidden;
        if (!options.Hidden) Speaker.Open();
    }

    internal GL Gl { get; }

    /// <summary>Runs until the player or the game quits: 60 logic frames a second, a picture as often as the display asks.</summary>
    public void Run()
    {
        ulong last = SDL_GetTicksNS();
        double owed = 0;
        while (!Window.IsQuitting)
        {
            ulong now = SDL_GetTicksNS();
            owed = Math.Min(owed + (now - last) / 1e9 * Rate, MostStepsAtOnce);
            last = now;
            for (; owed >= 1; owed--) Step();
            Draw();
            SDL_GL_SwapWindow(window);
        }
    }

    /// <summary>Logic frames.</summary>
    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++) { ReadEvents(); Loop.Step(1f / Rate); }
    }

    void ReadEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
            switch ((SDL_EventType)e.type)
            {
                case SDL_EventType.SDL_EVENT_QUIT: Window.AskToClose(); break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED: Window.Size = (e.window.data1, e.window.data2); break;
            }
    }

    void Draw()
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        Gl.Viewport(0, 0, (uint)Window.Size.Width, (uint)Window.Size.Height);
        Gl.ClearColor(0, 0, 0, 1);
        Gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    public void Dispose()
    {
        Speaker.Close();
        Preferences.Save();
        if (context is not null) SDL_GL_DestroyContext(context);
        if (window is not null) SDL_DestroyWindow(window);
        context = null;
        window = null;
        SDL_Quit();
    }
}
