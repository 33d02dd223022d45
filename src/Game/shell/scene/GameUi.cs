using Engine;
using Vorn.Management;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// <summary>What lies over the field while the player walks: so far the way into the menu, for whoever plays with the mouse or stands about.</summary>
public sealed partial class GameUi : MainGamePart
{
    partial Button menuButton { get; set; }
    partial Label menuText { get; set; }

    protected override void Ready()
    {
        menuText.Text = MessageManager.Instance?.GetMessageByMessageConclusion("MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_2") ?? "";
        menuButton.Clicked = () => MapUIManager.Instance.IsClickOpenMenuButton = true;
    }

    public override void StateUpdate(State state) =>
        menuButton.Node.Active = state == State.Player && (Engine.Input.ShowsCursor || MapUIManager.Instance.IsHelpShown);
}
