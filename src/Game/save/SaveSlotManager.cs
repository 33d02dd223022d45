using Engine;

namespace Vorn.Management;

/// <summary>The saved games: twenty of the player's, one that the game writes on its way, and one for breaking off.</summary>
public sealed partial class SaveSlotManager
{
    public const int MaxSlotCount = 20,
        SaveMaxSlotCount = 20,
        LoadMaxSlotCount = 22,
        AutoSlotId = 21,
        SuspendedSlotId = 22;

    static readonly Kept<SaveSlotManager> own = new(static () => new());
    public static SaveSlotManager Instance
    {
        get => own.Value;
        internal set => own.Value = value;
    }

    readonly SaveSlotData[] slots = [.. Enumerable.Range(1, LoadMaxSlotCount).Select(id => new SaveSlotData { Id = id })];

    /// <summary>Which ones were written; one of these without a game is damaged.</summary>
    public OrderedMap<int, bool> ExistenceSaveSlots { get; } = [];

    /// <summary>Saved to or loaded from last.</summary>
    public int CurrentSlotId { get; private set; }
    public IReadOnlyList<SaveSlotData> SaveSlotDataList => new ArraySegment<SaveSlotData>(slots, 0, MaxSlotCount);

    /// <summary>Those that the game fills by itself, too.</summary>
    public IReadOnlyList<SaveSlotData> All => slots;
    public SaveSlotData AutoSlot => slots[AutoSlotId - 1];
    public SaveSlotData SuspendedSlot => slots[SuspendedSlotId - 1];

    public bool IsSaveExist() => Array.Exists(slots, s => s.IsSuccess);

    public SaveSlotData? GetTargetSaveSlotData(int slotId) => slotId is >= 1 and <= LoadMaxSlotCount ? slots[slotId - 1] : null;

    /// <summary>Something was saved there that can't be read any more.</summary>
    public bool IsDamaged(int slotId) =>
        !slots[slotId - 1].IsSuccess && ExistenceSaveSlots.TryGetValue(slotId, out bool written) && written;

    /// <summary>The newest game that can be gone on with. Of two of one second the player's own comes first.</summary>
    public SaveSlotData? GetLatestSaveSlotData(bool isExcludeAutoSave, bool isExcludeSuspended) =>
        slots
            .Where(s => s.IsSuccess && !(isExcludeAutoSave && s.Id == AutoSlotId) && !(isExcludeSuspended && s.Id == SuspendedSlotId))
            .MaxBy(s => s.Time);
}
