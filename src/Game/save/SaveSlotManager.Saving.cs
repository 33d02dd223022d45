using Engine;
using Serial;
using Systems.Files;
using Vorn.Camera;
using Vorn.Interpreter;
using Vorn.Map;
using Vorn.Systems;
using Former = Systems.Files.FileOperationUtility.Former;
using ResultCode = Systems.Files.FileOperationUtility.ResultCode;

namespace Vorn.Management;

// Only the texts are taken while the player waits. Picture, cipher and disk are left to another thread.
partial class SaveSlotManager
{
    Task<ResultCode> saving = Task.FromResult(ResultCode.Success);

    /// <summary>Saves the game as it is now; it goes on at once. Whatever goes wrong, the game that was there before stays.</summary>
    public Task<ResultCode> Save(int slotId, bool isClear = false) => saving = SaveNow(slotId, isClear);

    async Task<ResultCode> SaveNow(int slotId, bool isClear, SavedGame? taken = null)
    {
        try
        {
            var slot = taken ?? Take(slotId, isClear);
            EndScene(); // what is saved in it counts from now on
            var picture = isClear || CommonCamera.Instance is null || Window.IsGone ? null : FrontRenderTarget.TakeSavePicture();
            string before = slots[slotId - 1].PictureData; // a display that has gone shows nothing new
            string index = Json.WriteMap(ExistenceSaveSlots.Select(e => KeyValuePair.Create(e.Key, e.Value || e.Key == slotId)));
            PictureBookSaveManager.Instance.UpdateScenarioFlags(PictureBookUtility.GetScenarioFlags());
            var writeBestiary = PictureBookSaveManager.Instance.Writing();
            var former =
                slots[slotId - 1].IsSuccess ? Former.Stays
                : IsDamaged(slotId) ? Former.IsDamaged
                : Former.Goes;
            var writing = FileWork.Do(() =>
            {
                slot.PictureData = Window.IsGone ? before : MapScreenShotProcedure.SavePictureToString(picture);
                var written = Write(slot, former, index);
                if (written == ResultCode.Success)
                    writeBestiary();
                return written;
            });
            SaveTrouble.TellWhenSlow(writing).Forget();
            var result = await writing;
            if (result != ResultCode.Success)
                return result;
            (slots[slotId - 1], ExistenceSaveSlots[slotId], CurrentSlotId) = (slot, true, slotId);
            SystemConfigManager.Instance.Save();
            return result;
        }
        catch (Exception e)
        {
            Log.Error($"The game could not be saved: {e}"); // whoever asked tells the player
            return ResultCode.Unknown;
        }
    }

    /// <summary>Later than all other saves, also when the player's clock was set back: the newest game is found by its time.</summary>
    DateTime Now()
    {
        var newest = GetLatestSaveSlotData(false, false)?.Time ?? DateTime.MinValue;
        bool isBehind = DateTime.UtcNow < newest && newest < DateTime.MaxValue.AddDays(-1);
        return isBehind ? newest.AddSeconds(1) : DateTime.UtcNow;
    }

    SavedGame Take(int slotId, bool isClear, string scene = "")
    {
        var (storage, user) = (DataStorage.Instance, UserDataManager.Instance);
        if (isClear)
            ProviderManager.Instance.CompleteData.ModifyCompleteData(storage);
        return new()
        {
            Id = slotId,
            Version = scene == "" ? SavedGame.WithoutScene : SavedGame.Latest,
            MapData = SaveMapManager.Instance.ToJson(isClear, scene),
            Scene = scene,
            SceneGroups = SaveMapManager.Instance.SaveData.SceneGroups,
            UserData = user.ToJSON(isClear),
            ConfigData = user.ConfigToJSON(),
            DataStorage = storage.Serialize(),
            TimeStamp = SaveSlotData.Stamp(Now()),
            ClearFlag = isClear ? 1 : 0,
            IsCompleteFlag = user.GetCompleteFlag() ? 1 : 0,
        };
    }

    /// <summary>The part that takes its time.</summary>
    internal static ResultCode Write(SaveSlotData slot, Former former, string index)
    {
        var result = FileOperationUtility.FileWrite(FileOf(slot.Id), slot.ToJSON(), former);
        if (result != ResultCode.Success)
            return result;
        slot.CreateSlotListData();
        return FileOperationUtility.FileWrite(IndexFile, index);
    }

    /// <summary>Into the slot that the game fills by itself. The player hears only when that fails.</summary>
    public async Task SaveAutomatically()
    {
        if (await Save(AutoSlotId) is not ResultCode.Success and var result)
            SaveTrouble.Tell(result);
    }

    /// <summary>Until the next save the slot shows as empty.</summary>
    public void Remove(int slotId)
    {
        if (!FileOperationUtility.FileDelete(FileOf(slotId)))
            FileOperationUtility.FileWrite(FileOf(slotId), new SaveSlotData { Id = slotId }.ToJSON());
        ExistenceSaveSlots[slotId] = false;
        slots[slotId - 1] = new() { Id = slotId };
        FileOperationUtility.FileWrite(IndexFile, Json.WriteMap(ExistenceSaveSlots));
    }
}
