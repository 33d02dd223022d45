using Engine;
using Vorn.Camera;
using Vorn.Interpreter;
using Vorn.Map;
using Vorn.Scene;
using Vorn.Systems.Camera;
using Vorn.UI;

namespace Vorn.Management;

partial class SaveSlotManager
{
    /// <summary>Goes on with a saved game from within another one. False when it can't be read: then the present one is as it was.</summary>
    public async Task<bool> GotoLoadSaveData(SaveSlotData? slot)
    {
        if (slot is null)
        {
            Log.Error("There is no saved game to go back to");
            return false;
        }
        Integrator.Instance?.CancelReservedScript();
        if (!await Restore(slot, isExtraLibrary: false))
            return false;
        var request = new LoadData();
        request.RestoreSaveData();
        Shaker.Instance?.Stop();
        MainGame.StopSounds();
        BattleUIManager.SetIsAuto(false);
        MainGame.ApplyOptions();
        FrontRenderTarget.SetFieldTarget(false, false);
        Integrator.Instance?.eventAccessor?.EventGotoMap(request, skipFade: false, skipBgm: false);
        return true;
    }
}
