/*
 * Opens a screen on which the player picks one entry from a list that depends on the kind asked
 * for, and leaves the picked number in the item selection. A script calls Open, Update runs each
 * frame while the screen is up, and IsSelectComplete tells when the selection can be read.
 */
using Serial;
using Vorn.Data.Master;
using Vorn.Defaine.Content;
using Vorn.Interpreter;
using Vorn.UI;

namespace Vorn.Management;

/// <summary>What the player can be asked to pick.</summary>
public enum PickedKind
{
    UseItem,
    ImportantItem,
    /// <summary>
    /// The number is set by hand, so 2 and 3 belong to no kind, and Name follows as 5.
    /// </summary>
    Station = 4,

    /// <summary>Of all the names that the land has, known or not.</summary>
    Name,
}

/// <summary>Lets the player pick a thing or a place; its number lies in the selection that scripts read, 0 for nothing.</summary>
public sealed class SelectFieldContentClient
{
    static readonly Kept<SelectFieldContentClient> own = new(static () => new());
    public static SelectFieldContentClient Instance => own.Value;

    readonly ScreenHost<PickScreen> screen = new(static () => UIResourceLoader.GroupName.Field, "select_field_content");

    /// <summary>
    /// Also true when Open could not show anything, so a script that waits for it isn't held up; it
    /// then reads 0.
    /// </summary>
    public bool IsSelectComplete => !screen.IsOpen;

    public void Open(PickedKind kind)
    {
        // Cleared before anything can fail, so that a screen left without a choice, or never
        // shown, doesn't leave an older pick behind.
        DataStorage.Instance.Set(DataStorage.Category.kItemSelection, 0, 0);
        if (PopupManager.Instance is not { } popups)
            return;
        var (title, entries) = Offer(kind);
        screen.Open(popups.ScreenParent, shown =>
        {
            shown.Selected = static id => DataStorage.Instance.Set(DataStorage.Category.kItemSelection, 0, id);
            shown.Offer(title, entries, isPaid: kind == PickedKind.Station);
            shown.Open();
        });
    }

    /// <summary>
    /// Each kind has its own title and source. Any value without a case of its own is treated as
    /// Station, which leaves out the stations the party is already near.
    /// </summary>
    static (string Title, List<SelectFieldContentData> Entries) Offer(PickedKind kind)
    {
        var data = UserDataManager.Instance;
        return kind switch
        {
            PickedKind.UseItem => (
                Text("MENU_COMMAND_ITEM"),
                SelectContentDataFactory.Genelate(data.GetOwnedItemsClone(), data.NormalOwnedItemSortIdList)
            ),
            PickedKind.ImportantItem => (
                Text("MENU_ITEM_IMPORTANT_OBJECT"),
                SelectContentDataFactory.Genelate(data.GetImportantOwnedItemsClone())
            ),
            PickedKind.Name => (
                Text("PICK_NAME"),
                SelectContentDataFactory.Genelate(MasterManager.GetList<Content>().Where(c => c.TypeId == (int)ContentType.Keyword))
            ),
            _ => (
                Text("MENU_GPS_AIR_SHIP"),
                SelectContentDataFactory.Genelate(
                    ProviderManager
                        .Instance.RideStationProvider.GetRideStationContents()
                        .Where(static s => !MapUIManager.Instance.IsPartyNear(new(s.CellX, s.CellY)))
                )
            ),
        };
    }

    static string Text(string key) => MessageManager.Instance!.GetMessageByMessageConclusion(key);

    public void Close() => screen.Close();

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (screen.IsOpen)
            screen.Update();
    }
}
