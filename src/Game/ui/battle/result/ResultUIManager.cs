using Engine;
using Vorn.Data;
using Vorn.Management;
using Vorn.UI.KeyInput;

namespace Vorn.UI;

/// <summary>Shows what a won battle brought, and tells when the player has seen it all.</summary>
public sealed partial class ResultUIManager : SingletonComponent<ResultUIManager>
{
    partial Node resultParent { get; set; }
    partial ResultMenuController? controller { get; set; }

    /// <summary>It needs the whole picture.</summary>
    public bool IsShown => resultParent.Active;

    /// <summary>Makes the screen, once for all battles.</summary>
    public void Initialize()
    {
        controller = UIResourceLoader.Create<ResultMenuController>(UIResourceLoader.GroupName.Battle, "result_menu", resultParent);
        controller?.Initialize();
        Close();
    }

    /// <param name="isReverse">The party stands on the left.</param>
    public void Show(BattleResultData data, bool isReverse)
    {
        UserDataManager.Instance.BattleCount++;
        resultParent.Active = true;
        controller?.Show(data, isReverse);
    }

    public void Close()
    {
        controller?.Close();
        resultParent.Active = false;
    }

    public void UpdateController()
    {
        if (resultParent.Active)
            controller?.UpdateController();
    }

    /// <summary>A screen that could not be made keeps nobody waiting.</summary>
    public bool IsFinish() => controller is null or { IsFinish: true };
}
