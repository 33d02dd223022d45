using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Management;

/// <summary>After a defeat: on from the newest saved game, or back to the title. Whoever opens it updates it, and closes it when nothing is to be seen any more.</summary>
public sealed partial class GameOverPopupClient
{
    static readonly Kept<GameOverPopupClient> own = new(static () => new());
    public static GameOverPopupClient Instance => own.Value;

    SaveSlotData? newest;
    Action? gotoLoad,
        gotoTitle;

    partial CommonPopup? popup { get; set; }
    partial GameOverPopupController? lost { get; set; }

    public bool IsOpen => popup != null;

    public void Open(int members, Action gotoLoad, Action gotoTitle)
    {
        (this.gotoLoad, this.gotoTitle) = (gotoLoad, gotoTitle);
        newest = SaveSlotManager.Instance.GetLatestSaveSlotData(false, false);
        lost = GameOverPopupController.Show(members);
        AskForLoad();
    }

    void AskForLoad()
    {
        popup?.Close();
        if (newest is null)
        {
            AskForTitle();
            return;
        }
        popup = SavePopup.Ask(
            MenuText.Of("MENU_OPTION_AT_GAME_OVER"),
            newest,
            0,
            () => gotoLoad?.Invoke(),
            AskForTitle,
            beginsWithNo: false
        );
        if (popup is null)
            gotoLoad?.Invoke(); // without popups the player still gets on
    }

    /// <summary>Without a saved game there is no other way.</summary>
    void AskForTitle()
    {
        popup?.Close();
        popup = newest is null
            ? CommonPopup.Tell(["MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_4"], () => gotoTitle?.Invoke())
            : CommonPopup.Ask(
                ["MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_4", "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_7"],
                () => gotoTitle?.Invoke(),
                AskForLoad,
                beginsWithNo: true
            );
        if (popup is null)
            gotoTitle?.Invoke();
    }

    /// <summary>Once a frame while the player can answer.</summary>
    public void UpdateController() => popup?.UpdateCommand();

    public void Close()
    {
        popup?.Close();
        lost?.Close();
        (popup, lost) = (null, null);
    }
}
