using Engine;
using KAUV;

/// <summary>Starts the sound library, lets it rest while the game does, and ends it with the game.</summary>
public sealed partial class KauvInitializer : Component
{
    /// <summary>The group and key of the configuration.</summary>
    public string KauvConfigFile { get; set; } = "";

    /// <summary>The first one, if there is any, takes its place.</summary>
    public string[] PlatformKauvConfigFiles { get; set; } = [];

    /// <summary>Whether sounds can have a place in the world.</summary>
    public bool EnableLayout { get; set; }

    public static bool IsActive => API.kauvIsActive();
    public static bool IsSuspended
    {
        get => API.kauvIsSuspended();
        set
        {
            if (value == IsSuspended)
                return;
            if (value)
                Suspend();
            else
                Resume();
        }
    }

    public static void Suspend() => API.kauvSuspend();

    public static void Resume() => API.kauvResume();

    public void Initialize()
    {
        if (PlatformKauvConfigFiles is [var first, ..])
            KauvConfigFile = first;
        if (KauvConfigFile == "")
        {
            Log.Error($"Please set Kauv Config File to {Node.Name}");
            return;
        }
        if (Assets.Get<TextAsset>(Assets.Resolve(KauvConfigFile), Node.Name) is { } file)
            API.kauvInitialize(file);
        if (EnableLayout)
            API.kauvLayInitialize();
    }

    public static void Release()
    {
        if (API.kauvLayIsActive())
            API.kauvLayRelease();
        API.kauvRelease();
    }

    protected override void OnWake()
    {
        if (Node.Get<KauvPreviewer>() is { } previewer)
            previewer.EndPreview();
        Initialize();
    }

    protected override void OnPause(bool paused) => IsSuspended = paused;

    protected override void OnQuit() => Release();
}
