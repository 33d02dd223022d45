/*
 * Asks yes or no about a saved game while showing it as a row. Ask creates the popup, fills the
 * row from the slot or from the current game, sets texts and commands, and opens it.
 */
using Engine;
using Vorn.Management;

namespace Vorn.UI.KeyInput;

/// <summary>A question about a saved game, with that game to be seen.</summary>
public sealed partial class SavePopup : CommonPopup
{
    partial Label contentTitleText { get; set; }
    partial SaveContentController saveContentController { get; set; }

    /// <summary>Begins with no. Without a slot it is about the game that is played now.</summary>
    public static SavePopup? Ask(SaveSlotData? slot, string caption, string question, Action yes, Action no, bool beginsWithNo = true)
    {
        // Null means that no question was shown, and neither action will be called from it.
        if (
            PopupManager.Instance is not { } popups
            || UIResourceLoader.Create<SavePopup>(UIResourceLoader.GroupName.Menu, "save_popup", popups.PopupParent) is not { } popup
        )
            return null;
        popup.SetFilter(popups.Filter);
        if (slot != null)
            popup.saveContentController.SetData(slot);
        else
            popup.saveContentController.SetInterruptionData(UserDataManager.Instance, SaveSlotManager.SuspendedSlotId);
        // After the row is filled, and before the caption and question are read, so that those use
        // the present names.
        new OwnedCharacterClient().UpdateChracterName();
        popup.contentTitleText.Text = MenuText.Of(caption);
        popup.Title = "";
        popup.Message = MenuText.Of(question);
        popup.SetPositiveCommand(MenuText.Of("MENU_NEW_GAME_OPTION_YES"), yes);
        popup.SetNegativeCommand(MenuText.Of("MENU_NEW_GAME_OPTION_NO"), no);
        // Index 1 is no, 0 is yes.
        popup.SetDefaultCursor(beginsWithNo ? 1 : 0);
        popup.Open();
        return popup;
    }
}
