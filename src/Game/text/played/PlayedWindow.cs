using Engine;

namespace Vorn.UI.Message;

/// <summary>A window that shows something by itself, once, and then waits to be ended.</summary>
public abstract partial class PlayedWindow : Component
{
    /// <summary>Asks for the beginning; while it plays that counts for nothing.</summary>
    public abstract void Play();
    public abstract void UpdateController();

    /// <summary>Ends and empties it at once.</summary>
    public abstract void FoceEnd();
    public abstract bool IsPlaying();

    /// <summary>All was shown.</summary>
    public abstract bool IsEndWaiting();
    public abstract void Initialized();
}
