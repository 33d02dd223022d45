using Engine;

namespace Vorn.Management;

/// <summary>Where the player saves. So far it is never open.</summary>
public sealed class SaveWindowClient
{
    static readonly Kept<SaveWindowClient> own = new(static () => new());
    public static SaveWindowClient Instance => own.Value;

    /// <summary>A completed part of the story is saved after one question.</summary>
    public void Open(bool isCompleted) => Log.Info("Saving is not there yet");

    public bool IsOpen() => false;
}
