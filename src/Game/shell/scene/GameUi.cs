/*
 * Shows the head-up display of the field in State.Player and hides it in all other states. SetUp
 * loads and makes it once, hidden; after that StateUpdate fits its parent node to the picture in
 * each frame before it lets the display show itself. If it could not be made, hud stays null and
 * all this passes without effect.
 */
using Engine;
using Vorn.Camera;
using Vorn.Management;
using Vorn.UI;
using static Vorn.UI.UIResourceLoader;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// <summary>What lies over the field while the player walks.</summary>
public sealed partial class GameUi : MainGamePart
{
    const float kHeight = 1080;
    const string hudName = "field_hud";

    /// <summary>Lies exactly over the picture of the field, whatever bars the window has around it.</summary>
    partial Node picture { get; set; }
    partial FieldHud? hud { get; set; }

    protected override IEnumerator<Tick>? SetUp()
    {
        Request<Template>(GroupName.Field, hudName);
        while (!IsReady(GroupName.Field, hudName))
            yield return Tick.Next;
        hud = Create<FieldHud>(GroupName.Field, hudName, picture);
        hud?.Node.Active = false;
    }

    public override void StateUpdate(State state)
    {
        hud?.Node.Active = state == State.Player;
        if (state != State.Player)
            return;
        FitToPicture();
        hud?.Show();
    }

    public override void StateExit(State state) => hud?.Node.Active = false;

    void FitToPicture()
    {
        var seen = FrontRenderTarget.GetScreenSize();
        // The height is always 1080 units, the width follows the shape of the picture, and the
        // scale makes up for bars above and below. In a window 1200 high, a picture of 1920 by
        // 1080 gives a box of 1920 by 1080 at a scale of 0.9.
        float width = Math.Min(FrontRenderTarget.GetEffectiveScreenWidth(), seen.X),
            scale = seen.Y / Window.Size.Height;
        Box.Of(picture).Size = new(width / seen.Y * kHeight, kHeight);
        picture.Scale = new(scale, scale, 1);
    }
}
