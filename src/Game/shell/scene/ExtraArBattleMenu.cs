using Engine;
using Vorn.Camera;
using Vorn.Management;
using Vorn.UI;
using State = Vorn.Management.SubSceneManagerExtraLibrary.State;

namespace Vorn.Scene;

/// <summary>What lies over a battle before the camera, in the bestiary. Its menus can be hidden for a photograph.</summary>
public sealed partial class ExtraArBattleMenu : SubSceneBase, ISceneStateProcess<State>
{
    public override void CreateInstance()
    {
        uiCanvas?.Camera = CommonCamera.Instance!.CameraUI;
        Run(CreateScreens());
    }

    static IEnumerator<Wait> CreateScreens()
    {
        for (var steps = BattleMenu.CreateScreens(); steps.MoveNext(); )
            yield return Wait.Frame;
    }

    public void StateInit(State state) => BattleUIManager.Initialize(isArBattle: true);

    public void StateUpdate(State state) => BattleMenu.UpdateScreens();

    public void StateExit(State state) => BattleMenu.CloseScreens();
}
