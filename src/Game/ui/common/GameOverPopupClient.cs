using Engine;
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

    public bool IsOpen => popup != null;

    public void Open(Action gotoLoad, Action gotoTitle)
    {
        (this.gotoLoad, this.gotoTitle) = (gotoLoad, gotoTitle);
        newest = SaveSlotManager.Instance.GetLatestSaveSlotData(false, false);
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
        popup = CommonPopup.Ask(["MENU_OPTION_AT_GAME_OVER"], () => gotoLoad?.Invoke(), AskForTitle);
        if (popup is { } question)
            question.Message += $"\n{Describe(newest)}";
        else
            gotoLoad?.Invoke(); // without popups the player still gets on
    }

    /// <summary>"Page 3  Saltmouth  1:07"</summary>
    static string Describe(SaveSlotData slot)
    {
        string Text(string key) => key == "" ? "" : MessageManager.Instance!.GetMessageByMessageConclusion(key);
        string place = slot.CurrentLocation == "" ? slot.CurrentArea : slot.CurrentLocation;
        string name = slot.Id switch
        {
            SaveSlotManager.AutoSlotId => Text("MENU_SAVE_AUTO_SAVE"),
            SaveSlotManager.SuspendedSlotId => Text("MENU_SAVE_REST_SAVE"),
            _ => $"{Text("MENU_SAVE_DATA")} {slot.Id}",
        };
        return $"{name}   {(place == "" ? "" : MessageManager.Instance!.GetMessage(place))}   {(int)slot.PlayTime / 3600}:{(int)slot.PlayTime / 60 % 60:00}";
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
        popup = null;
    }
}
