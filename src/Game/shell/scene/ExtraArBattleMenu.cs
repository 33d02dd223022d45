using Vorn.Management;
using Vorn.UI;
using State = Vorn.Management.SubSceneManagerExtraLibrary.State;

namespace Vorn.Scene;

/// <summary>What lies over a battle before the camera, in the bestiary. Its menus can be hidden for a photograph.</summary>
public sealed partial class ExtraArBattleMenu : ArenaScreens
{
    protected override IEnumerator<Tick> CreateScreens() => BattleMenu.CreateScreens();

    public override void StateInit(State state)
    {
        base.StateInit(state);
        BattleUIManager.Initialize(isArBattle: true);
    }

    public override void StateUpdate(State state) => BattleMenu.UpdateScreens();

    public override void StateExit(State state)
    {
        BattleMenu.CloseScreens();
        base.StateExit(state);
    }
}
