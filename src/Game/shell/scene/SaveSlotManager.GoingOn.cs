using Engine;
using Vorn.Camera;
using Vorn.Interpreter;
using Vorn.Map;
using Vorn.Scene;
using Vorn.Systems.Camera;
using Vorn.UI;

namespace Vorn.Management;

// From within a game into a saved one.
partial class SaveSlotManager
{
    /// <summary>After a defeat: the newest page, but what the player has set since he wrote it.</summary>
    public Task<bool> GoOnFromLatest() => GotoLoadSaveData(GetLatestSaveSlotData(false, false), isDefeat: true);

    /// <summary>Goes on with a saved game from within another one. False when it can't be read: then the present one is as it was.</summary>
    public async Task<bool> GotoLoadSaveData(SaveSlotData? slot, bool isDefeat = false)
    {
        if (slot is null)
        {
            Log.Error("There is no saved game to go back to");
            return false;
        }
        Integrator.Instance?.CancelReservedScript();
        var (options, help) = (UserDataManager.Instance.Config, UserDataManager.Instance.CheatSettingsData);
        if (!await Restore(slot, isExtraLibrary: false, isOther: !isDefeat))
            return false;
        if (isDefeat)
            UserDataManager.Instance.KeepOptions(options, help);
        var request = new LoadData();
        request.RestoreSaveData();
        EndScene();
        if (request.ScriptName is { Length: > 0 } scene)
            Integrator.Instance?.ReserveScript(scene);
        Shaker.Instance?.Stop();
        MainGame.StopSounds();
        BattleUIManager.SetIsAuto(false);
        MainGame.ApplyOptions();
        FrontRenderTarget.SetFieldTarget(false, false);
        Integrator.Instance?.eventAccessor?.EventGotoMap(request, skipFade: false, skipBgm: false);
        return true;
    }
}
