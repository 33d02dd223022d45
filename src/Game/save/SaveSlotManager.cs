using System.Globalization;
using Engine;
using Serial;
using Systems.Files;
using Vorn.Camera;
using Vorn.Interpreter;
using Vorn.Map;
using Vorn.Systems;
using ResultCode = Systems.Files.FileOperationUtility.ResultCode;

namespace Vorn.Management;

/// <summary>The saved games: twenty of the player's, one that the game writes on its way, and one for breaking off.</summary>
public sealed partial class SaveSlotManager
{
    public const int MaxSlotCount = 20,
        SaveMaxSlotCount = 20,
        LoadMaxSlotCount = 22,
        AutoSlotId = 21,
        SuspendedSlotId = 22;
    const string FileName = "slot",
        Extension = ".sav",
        SystemFileName = "system_slot";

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
    public SaveSlotData AutoSlot => slots[AutoSlotId - 1];
    public SaveSlotData SuspendedSlot => slots[SuspendedSlotId - 1];

    public bool IsSaveExist() => Array.Exists(slots, s => s.IsSuccess);

    public SaveSlotData? GetTargetSaveSlotData(int slotId) => slotId is >= 1 and <= LoadMaxSlotCount ? slots[slotId - 1] : null;

    /// <summary>Something was saved there that can't be read any more.</summary>
    public bool IsDamaged(int slotId) =>
        !slots[slotId - 1].IsSuccess && ExistenceSaveSlots.TryGetValue(slotId, out bool written) && written;

    /// <summary>Saves the game in progress. Whatever goes wrong, the game that was there before stays.</summary>
    public ResultCode Save(int slotId, Action<bool>? callback = null, bool isClear = false)
    {
        var storage = DataStorage.Instance;
        if (isClear)
            ProviderManager.Instance.CompleteData.ModifyCompleteData(storage);
        var user = UserDataManager.Instance;
        var slot = new SaveSlotData
        {
            Id = slotId,
            MapData = SaveMapManager.Instance.ToJson(isClear),
            UserData = user.ToJSON(isClear),
            ConfigData = user.ConfigToJSON(),
            DataStorage = storage.Serialize(),
            TimeStamp = DateTime.Now.ToString(CultureInfo.InvariantCulture),
            ClearFlag = isClear ? 1 : 0,
            IsCompleteFlag = user.GetCompleteFlag() ? 1 : 0,
            PictureData = Picture(isClear),
        };
        var result = Write(slot);
        if (result == ResultCode.Success)
        {
            PictureBookSaveManager.Instance.UpdateScenarioFlags(PictureBookUtility.GetScenarioFlags());
            PictureBookSaveManager.Instance.Save();
            SystemConfigManager.Instance.Save();
            CurrentSlotId = slotId;
        }
        callback?.Invoke(result == ResultCode.Success);
        return result;
    }

    /// <summary>Into the slot that the game fills by itself.</summary>
    public bool SaveAutomatically() => Save(AutoSlotId) == ResultCode.Success;

    ResultCode Write(SaveSlotData slot)
    {
        var result = FileOperationUtility.FileWrite($"{FileName}{slot.Id}{Extension}", slot.ToJSON());
        if (result != ResultCode.Success)
            return result;
        ExistenceSaveSlots[slot.Id] = true;
        slots[slot.Id - 1] = slot;
        slot.CreateSlotListData();
        return SaveSlot();
    }

    ResultCode SaveSlot() => FileOperationUtility.FileWrite(SystemFileName + Extension, Json.WriteMap(ExistenceSaveSlots));

    /// <summary>After the ending nothing is to be seen.</summary>
    static string Picture(bool isClear)
    {
        var shot =
            isClear || CommonCamera.Instance is null
                ? new Texture("nothing", 320, 180, new byte[320 * 180 * 4])
                : FrontRenderTarget.CreateSaveScreenShot();
        try
        {
            return MapScreenShotProcedure.TextureToString(shot);
        }
        finally
        {
            shot.Destroy();
        }
    }

    /// <summary>Reads all saved games, side by side.</summary>
    public async Task CreateSlotListTask()
    {
        var read = await Task.WhenAll(slots.Select(s => Tasks.InBackground(() => Read(s.Id))));
        read.CopyTo(slots, 0);
        ExistenceSaveSlots.Clear();
        var written = Written();
        for (int id = 1; id <= LoadMaxSlotCount; id++)
            ExistenceSaveSlots[id] = written.TryGetValue(id, out bool isWritten) && isWritten;
    }

    static SaveSlotData Read(int slotId)
    {
        SaveSlotData? slot = null;
        try
        {
            slot = Json.Read<SaveSlotData>(FileOperationUtility.FileRead($"{FileName}{slotId}{Extension}"));
        }
        catch (FormatException e)
        {
            Log.Error($"The saved game {slotId} can't be read: {e.Message}");
        }
        slot ??= new();
        slot.Id = slotId;
        slot.CreateSlotListData();
        return slot;
    }

    static OrderedMap<int, bool> Written()
    {
        try
        {
            return Json.ReadMap<int, bool>(FileOperationUtility.FileRead(SystemFileName + Extension)) ?? [];
        }
        catch (FormatException)
        {
            return [];
        }
    }

    /// <summary>Puts a saved game in the place of the present one, or leaves that as it is and answers false.</summary>
    public async Task<bool> LoadAsync(int slotId, bool isExtraLibrary = false)
    {
        if (GetTargetSaveSlotData(slotId) is not { IsSuccess: true } slot || !await Restore(slot, isExtraLibrary))
            return false;
        CurrentSlotId = slotId;
        ProviderManager.Instance.SaveDataCorrectProvider.CorrectThornHaveStatus();
        return true;
    }

    static async Task<bool> Restore(SaveSlotData slot, bool isExtraLibrary)
    {
        try
        {
            await UserDataManager.Instance.FromJsonAsync(slot.UserData, slot.IsClearFlag, isExtraLibrary);
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
        {
            Log.Error($"The saved game {slot.Id} can't be read: {e.Message}");
            return false;
        }
        UserDataManager.Instance.ConfigFromJson(slot.ConfigData);
        DataStorage.Instance.Deserialize(slot.DataStorage);
        SaveMapManager.Instance.FromJson(slot.MapData);
        return true;
    }

    /// <summary>Until the next save the slot shows as empty.</summary>
    public void Remove(int slotId)
    {
        if (!FileOperationUtility.FileDelete($"{FileName}{slotId}{Extension}"))
            FileOperationUtility.FileWrite($"{FileName}{slotId}{Extension}", new SaveSlotData { Id = slotId }.ToJSON());
        ExistenceSaveSlots[slotId] = false;
        slots[slotId - 1] = new() { Id = slotId };
        SaveSlot();
    }

    /// <summary>The newest game that can be gone on with. Of two of one second the player's own comes first.</summary>
    public SaveSlotData? GetLatestSaveSlotData(bool isExcludeAutoSave, bool isExcludeSuspended) =>
        slots
            .Where(s => s.IsSuccess && !(isExcludeAutoSave && s.Id == AutoSlotId) && !(isExcludeSuspended && s.Id == SuspendedSlotId))
            .MaxBy(s => s.Time);
}
