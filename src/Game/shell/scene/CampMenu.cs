using Vorn.UI.KeyInput;
using State = Vorn.Scene.SubSceneManagerMainGame.State;
namespace Vorn.Scene;

/// <summary>The main menu. Until there is one, it leads back to the title.</summary>
public sealed partial class CampMenu : MainGamePart
{
    public const string MenuBgm = "BGM_MENU_OPEN";

    partial CommonPopup? question { get; set; }

    public override void StateInit(State state)
    {
        if (state != State.Menu) return;
        question = CommonPopup.Ask(["MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_4", "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_7", "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_5"], () => Answer(State.GotoTitle), () => Answer(State.Player), beginsWithNo: true);
        if (question is null) NotYet("The main menu");
    }
    public override void StateUpdate(State state) => question?.UpdateCommand();
    void Answer(State next)
    {
        question?.Close();
        question = null;
        Game?.ChangeState(next);
    }
}
