/*
 * Creates the defeat popup under the popup manager's parent, lights as many lamp nodes as there
 * are members, sets the text and opens it. Show gives null when there is no manager or the popup
 * can't be created, so callers must check.
 */
using Engine;

namespace Vorn.UI.KeyInput;

/// <summary>What lies behind the questions after a defeat: a lamp for each member, gone out.</summary>
public sealed partial class GameOverPopupController : Popup
{
    readonly LiveList<Node> lampList = new();

    partial Label toldText { get; set; }

    public static GameOverPopupController? Show(int members)
    {
        if (
            PopupManager.Instance is not { } popups
            || UIResourceLoader.Create<GameOverPopupController>(UIResourceLoader.GroupName.Battle, "game_over_popup", popups.PopupParent)
                is not { } lost
        )
            return null;
        // With 3 members and 5 lamps, the last two are switched off; members beyond the lamps get
        // none.
        for (int i = 0; i < lost.lampList.Count; i++)
            lost.lampList[i]?.Active = i < members;
        lost.toldText.Text = MenuText.Of("BATTLE_RESULT_ANNIHILATION");
        lost.Open();
        return lost;
    }
}
