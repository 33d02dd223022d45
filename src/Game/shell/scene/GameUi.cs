using Engine;
using Vorn.Camera;
using Vorn.Management;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// <summary>What lies over the field while the player walks: so far the way into the menu, for whoever plays with the mouse or stands about.</summary>
public sealed partial class GameUi : MainGamePart
{
    const float kHeight = 1080;

    /// <summary>Lies exactly over the picture of the field, whatever bars the window has around it.</summary>
    partial Node picture { get; set; }
    partial Button menuButton { get; set; }
    partial Label menuText { get; set; }

    protected override void Ready()
    {
        menuText.Text = MessageManager.Instance?.GetMessageByMessageConclusion("MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_2") ?? "";
        menuButton.Clicked = () => MapUIManager.Instance.IsClickOpenMenuButton = true;
    }

    public override void StateUpdate(State state)
    {
        menuButton.Node.Active = state == State.Player && (Engine.Input.ShowsCursor || MapUIManager.Instance.IsHelpShown);
        if (menuButton.Node.Active)
            FitToPicture();
    }

    void FitToPicture()
    {
        var seen = FrontRenderTarget.GetScreenSize();
        float width = Math.Min(FrontRenderTarget.GetEffectiveScreenWidth(), seen.X),
            scale = seen.Y / Window.Size.Height;
        Box.Of(picture).Size = new(width / seen.Y * kHeight, kHeight);
        picture.Scale = new(scale, scale, 1);
    }
}
