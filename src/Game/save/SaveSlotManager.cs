using Engine;
namespace Vorn.Management;

// Saving has no slots and no window yet. Whoever makes them takes these classes over.

/// <summary>The saved games.</summary>
public sealed class SaveSlotManager
{
    public static SaveSlotManager Instance => field ??= new();

    /// <summary>Into the slot that the game fills by itself.</summary>
    public void SaveAutomatically() => Log.Info("Saving is not there yet");
}

/// <summary>Where the player saves. So far it is never open.</summary>
public sealed class SaveWindowClient
{
    public static SaveWindowClient Instance => field ??= new();

    /// <summary>A completed part of the story is saved after one question.</summary>
    public void Open(bool isCompleted) => Log.Info("Saving is not there yet");
    public bool IsOpen() => false;
}
