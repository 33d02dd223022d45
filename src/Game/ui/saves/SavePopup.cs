using Engine;
using Vorn.Management;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>A question about a page of the log, which is to be seen with it: as it is, as it would be, or both.</summary>
public sealed partial class SavePopup : CommonPopup
{
    static readonly KeyHelpIconData[] help =
    [
        CreateIconData("MENU_KEY_HELP_DETERMINING", false, Key.Action),
        CreateIconData("MENU_COMMAND_BACK", false, Key.Cancel),
    ];

    static readonly Color goesColor = Color.FromBytes(238, 122, 75),
        comesColor = Color.FromBytes(126, 217, 87);

    partial SaveContentController saveContentController { get; set; }

    /// <summary>The game that is played now.</summary>
    partial SaveContentController presentContentController { get; set; }
    partial KeyHelpController? keyHelpController { get; set; }

    /// <param name="page">The page as it is.</param>
    /// <param name="present">The page that would hold the present game; 0 when nothing is saved.</param>
    public static SavePopup? Ask(string question, SaveSlotData? page, int present, Action yes, Action no, bool beginsWithNo = true)
    {
        if (
            PopupManager.Instance is not { } popups
            || UIResourceLoader.Create<SavePopup>(UIResourceLoader.GroupName.Menu, "save_popup", popups.PopupParent) is not { } popup
        )
            return null;
        popup.Message = question;
        popup.SetPositiveCommand(MenuText.Of("MENU_NEW_GAME_OPTION_YES"), yes);
        popup.SetNegativeCommand(MenuText.Of("MENU_NEW_GAME_OPTION_NO"), no);
        popup.SetDefaultCursor(beginsWithNo ? 1 : 0);
        popup.Show(page, present);
        popup.Open();
        popup.keyHelpController?.SetValues(help);
        return popup;
    }

    void Show(SaveSlotData? page, int present)
    {
        saveContentController.Node.Active = page is not null;
        presentContentController.Node.Active = present != 0;
        if (page is not null)
            saveContentController.SetData(page);
        if (present == 0)
            return;
        presentContentController.SetInterruptionData(UserDataManager.Instance, present);
        if (page is null)
            return;
        string name = SaveContentController.NameOf(present);
        saveContentController.SetName($"{name} {MenuText.Of("MENU_SAVE_NOW")}", goesColor);
        presentContentController.SetName($"{name} {MenuText.Of("MENU_SAVE_THEN")}", comesColor);
    }
}
