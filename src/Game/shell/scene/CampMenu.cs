using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Scene;

/// <summary>The main menu. Until there is one, it leads back to the title.</summary>
public sealed partial class CampMenu : MainGamePart
{
    public const string MenuBgm = "BGM_MENU_OPEN";

    partial CommonPopup? question { get; set; }

    public bool IsOpen => question != null;

    protected override void Ready() => MenuManager.Instance.Screen = this;

    public void Show(bool isSavePoint)
    {
        question = CommonPopup.Ask(
            ["MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_4", "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_7", "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_5"],
            Leave,
            () => MenuManager.s_on_close_action?.Invoke(),
            beginsWithNo: true
        );
        if (question is null)
            NotYet("The main menu");
    }

    void Leave()
    {
        Close();
        Game?.ChangeState(SubSceneManagerMainGame.State.GotoTitle);
    }

    public void UpdateController() => question?.UpdateCommand();

    public void Close()
    {
        question?.Close();
        question = null;
    }
}
