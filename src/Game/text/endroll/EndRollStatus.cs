/*
 * Passes the calls of scripts on to the status window that ProviderManager holds, for which
 * EndRollStatusManager supplies the parent node and the updates. Without a manager Provider is
 * null, so that calls do nothing and both questions answer false.
 */
using Engine;
using Serial;
using Serial.Template.Management;

namespace Vorn.Endroll;

/// <summary>Where the title shows how the members of the party did, beside the credits.</summary>
public sealed partial class EndRollStatusManager : SingletonComponent<EndRollStatusManager>
{
    partial Node defaultParent { get; set; }
    internal static EndRollStatusData? Provider => IsAvailable ? ProviderManager.Instance.EndRollStatusWindowProvider : null;

    public void Initialize() => Provider?.Initialize(defaultParent);

    public void UpdateController() => Provider?.UpdateController();
}

public sealed partial class EndRollStatusClient
{
    static readonly Kept<EndRollStatusClient> own = new(static () => new());
    public static EndRollStatusClient Instance => own.Value;
    static EndRollStatusData? Window => EndRollStatusManager.Provider;

    public void Play(int characterId, bool isOut)
    {
        // A member asked for while the window is still playing is dropped, not queued.
        if (!IsPlaying())
            Window?.Play(characterId, isOut);
    }

    public void Finish() => Window?.Finish();

    public void FoaceEnd() => Window?.FoceEnd();

    public bool IsPlaying() => Window?.IsPlaying() == true;

    public bool IsEndWaiting() => Window?.IsEndWaiting() == true;
}
