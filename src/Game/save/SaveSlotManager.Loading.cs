/*
 * Fills the slots from disk and puts one of them in the place of the running game.
 * CreateSlotListTask reads the slots in the background through Read and Parse, which turn a
 * failure into an unsuccessful slot, and then settles which slots count as written. LoadAsync
 * takes only a successful slot, and Restore hands its texts to the managers.
 */
using Engine;
using Serial;
using Systems.Files;
using Vorn.Interpreter;
using Vorn.Map;

namespace Vorn.Management;

partial class SaveSlotManager
{
    const string Extension = ".sav",
        IndexFile = "system_slot" + Extension;

    internal static string FileOf(int slotId) => $"slot{slotId}{Extension}";

    /// <summary>Reads all saved games, side by side.</summary>
    public async Task CreateSlotListTask()
    {
        // A save under way puts its game into the slots when it ends, so it has to end before they
        // are read anew.
        await saving;
        var read = await Task.WhenAll(slots.Select(s => Tasks.InBackground(() => Read(s.Id))));
        read.CopyTo(slots, 0);
        ExistenceSaveSlots.Clear();
        var written = Written();
        // Either sign is enough: with slot 3 true in the index but its file gone, the slot is
        // unsuccessful yet written, and IsDamaged answers true.
        for (int id = 1; id <= LoadMaxSlotCount; id++)
            ExistenceSaveSlots[id] = written.TryGetValue(id, out bool isWritten) && isWritten || FileOperationUtility.Exists(FileOf(id));
    }

    /// <summary>Where a game can't be read, the one before it is looked for. What is wrong with one slot stays there.</summary>
    static SaveSlotData Read(int slotId)
    {
        var slot = Read(slotId, isFormer: false);
        // The unreadable slot itself stays in the list, so that the next save there finds it
        // damaged and puts its file aside.
        if (!slot.IsSuccess && Read(slotId, isFormer: true) is { IsSuccess: true } former)
            slot.Former = former;
        return slot;
    }

    static SavedGame Read(int slotId, bool isFormer) => Parse(slotId, () => FileOperationUtility.FileRead(FileOf(slotId), isFormer));

    /// <summary>A slot from a copy of its file.</summary>
    internal static SavedGame Parse(int slotId, string file) => Parse(slotId, () => file == "" ? "" : FileOperationUtility.Decrypt(file));

    static SavedGame Parse(int slotId, Func<string> read)
    {
        var slot = new SavedGame();
        try
        {
            slot = Json.Read<SavedGame>(read()) ?? slot;
            // Set before the lists are read, so that an error logged there names this slot; set
            // again below for when reading threw.
            slot.Id = slotId;
            slot.CreateSlotListData();
        }
        catch (Exception e)
        {
            Log.Error($"The saved game {slotId} can't be read: {e.Message}");
        }
        slot.Id = slotId;
        return slot;
    }

    static OrderedMap<int, bool> Written()
    {
        try
        {
            return Json.ReadMap<int, bool>(FileOperationUtility.FileRead(IndexFile)) ?? [];
        }
        catch (Exception e) when (e is FormatException or ArgumentException)
        {
            return [];
        }
    }

    /// <summary>Puts a saved game in the place of the present one, or leaves that as it is and answers false.</summary>
    public async Task<bool> LoadAsync(SaveSlotData slot, bool isExtraLibrary = false)
    {
        // Success means that storage and map texts were already parsed once on trial; Restore
        // reads them outside its try.
        if (!slot.IsSuccess || !await Restore(slot, isExtraLibrary, isOther: true))
            return false;
        CurrentSlotId = slot.Id;
        return true;
    }

    async Task<bool> Restore(SaveSlotData slot, bool isExtraLibrary, bool isOther)
    {
        try
        {
            await saving; // of the present game, which is about to go
            // Comes first, for only its failure is caught: false is returned before settings,
            // storage and map are touched.
            await UserDataManager.Instance.FromJsonAsync(slot.UserData, slot.IsClearFlag, isExtraLibrary, isOther);
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
        {
            Log.Error($"The saved game {slot.Id} can't be read: {e.Message}");
            return false;
        }
        UserDataManager.Instance.ConfigFromJson(slot.ConfigData);
        DataStorage.Instance.Deserialize(slot.DataStorage);
        SaveMapManager.Instance.FromJson(slot.MapData);
        if (slot is SavedGame game)
            (SaveMapManager.Instance.SaveData.Scene, SaveMapManager.Instance.SaveData.SceneGroups) = (game.Scene, game.SceneGroups);
        ProviderManager.Instance.SaveDataCorrectProvider.CorrectThornHaveStatus();
        return true;
    }
}
