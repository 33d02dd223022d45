using Engine;
using Vorn.Camera;
using Vorn.Management;
using Vorn.UI;
using State = Vorn.Management.SubSceneManagerExtraLibrary.State;

namespace Vorn.Scene;

/// <summary>What lies over a battle before the camera, in the bestiary. Its menus can be hidden for a photograph.</summary>
public sealed partial class ExtraArBattleMenu : SubSceneBase, ISceneStateProcess<State>
{
    /// <summary>All screens are made.</summary>
    public bool IsReady { get; private set; }

    public override void CreateInstance()
    {
        uiCanvas?.Camera = CommonCamera.Instance!.CameraUI;
        Run(CreateScreens());
    }

    IEnumerator<Wait> CreateScreens()
    {
        for (var steps = BattleMenu.CreateScreens(); steps.MoveNext(); )
            yield return Wait.Frame;
        IsReady = true;
    }

    public void StateInit(State state)
    {
        uiCanvas?.Node.Layer = Layer.UI;
        BattleUIManager.Initialize(isArBattle: true);
    }

    public void StateUpdate(State state) => BattleMenu.UpdateScreens();

    public void StateExit(State state)
    {
        BattleMenu.CloseScreens();
        uiCanvas?.Node.Layer = Layer.SettingUp;
    }
}
