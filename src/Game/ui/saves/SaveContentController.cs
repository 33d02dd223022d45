/*
 * Fills one row of the save list, either from a stored slot through SetData or from the running
 * game through SetInterruptionData. Both write the slot name, switch between the content and
 * emptyText, let the private Show write texts and portraits, and have the picture set by Take.
 * Take owns the texture: a new one destroys the one before, and OnTeardown destroys the last. The
 * static helpers turn ids, times and members into text without any row, so other screens use them
 * too.
 */
using System.Globalization;
using Engine;
using Misc;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Map;

namespace Vorn.UI;

/// <summary>A page of the log: where and when it was signed, who was there, and what was seen. One that holds no game says so.</summary>
public sealed partial class SaveContentController : ChoiceRow<SaveSlotData>
{
    const int SecondsPerHour = 3600,
        SecondsPerMinute = 60;
    const char WideSpace = '\u3000';

    static readonly MasterIndex<CharacterDefaultName, int> names = new(r => r.CharacterId);

    readonly LiveList<MenuCharacterController> partyImageList = new();

    partial Texture? currentTexture { get; set; }
    partial Node ContentParent { get; set; }
    partial Label slotNameText { get; set; }
    partial Label emptyText { get; set; }
    partial Label charaNameText { get; set; }
    partial Label levelText { get; set; }
    partial Label areaNameText { get; set; }
    partial Label timeText { get; set; }
    partial Label timeStampText { get; set; }
    partial Picture screenShot { get; set; }
    partial Node clearIcon { get; set; }

    /// <summary>After the last page nothing was seen: the picture lets this one through.</summary>
    partial Node ending { get; set; }

    protected override void Show(SaveSlotData entry) => SetData(entry);

    /// <summary>
    /// Reads areaNameText back, so the place has to be written before the colour is set. A
    /// rubbed-out place makes both labels half transparent.
    /// </summary>
    protected override void SetTextColor(Color color) =>
        areaNameText.Color = emptyText.Color = color.WithAlpha(areaNameText.Text == UserDataManager.RubbedOut ? .5f : 1);

    /// <summary>Which page it is, and what that means here.</summary>
    public void SetName(string name, Color color) => (slotNameText.Text, slotNameText.Color) = (name, color);

    public void SetData(SaveSlotData slot)
    {
        slotNameText.Text = NameOf(slot.Id);
        ContentParent.Active = slot.IsSuccess;
        emptyText.Node.Active = !slot.IsSuccess;
        // The texts below are not written for such a page, so the ending and the picture of an
        // entry shown earlier are cleared here before leaving.
        if (!slot.IsSuccess)
        {
            emptyText.Text = WhyNoGame(slot);
            ending.Active = false;
            SetScreenShot("");
            return;
        }
        // The names go into the shared MessageManager and must be there before GetLocationText
        // runs below. Empty places and characters without a row are passed over.
        foreach (var member in slot.PartyList) // the place may be called after somebody
            if (member != null && names.First(member.characterStatusId) is { } row)
                MessageManager.Instance?.SetName(row.TagName, member.Name);
        Show(
            slot.PartyList,
            slot.PlayTime,
            UserDataManager.GetLocationText(slot.CurrentArea, slot.CurrentLocation),
            slot.Time.ToLocalTime(),
            slot.IsComplete
        );
        SetScreenShot(slot.IsClearFlag ? "" : slot.PictureData);
        new OwnedCharacterClient().UpdateChracterName();
    }

    /// <summary>
    /// The order decides: a game marked IsLater is named first, a slot that is not damaged counts
    /// as empty, and only then does the id choose between the two damage texts.
    /// </summary>
    static string WhyNoGame(SaveSlotData slot) =>
        MenuText.Of(
            slot is SavedGame { IsLater: true } ? "MENU_SAVE_LATER"
            : !SaveSlotManager.Instance.IsDamaged(slot.Id) ? "MENU_SAVE_EMPTY"
            : slot.Id == SaveSlotManager.SuspendedSlotId ? "MENU_REST_DAMAGE"
            : "MENU_SAVE_DAMAGE"
        );

    /// <summary>The game that is played now, as it would be saved.</summary>
    public void SetInterruptionData(UserDataManager game, int slotId)
    {
        slotNameText.Text = NameOf(slotId);
        (ContentParent.Active, emptyText.Node.Active) = (true, false);
        Show(
            [.. Enumerable.Range(0, partyImageList.Count).Select(game.GetMemberData)],
            game.PlayTime,
            game.GetLocationText(),
            DateTime.Now,
            game.GetCompleteFlag()
        );
        Take(FrontRenderTarget.CreateSaveScreenShot());
    }

    public static string NameOf(int slotId) =>
        slotId switch
        {
            SaveSlotManager.AutoSlotId => MenuText.Of("MENU_SAVE_AUTO_SAVE"),
            SaveSlotManager.SuspendedSlotId => MenuText.Of("MENU_SAVE_REST_SAVE"),
            _ => $"{MenuText.Of("MENU_SAVE_DATA")} {slotId}",
        };

    /// <summary>
    /// The fraction and the odd seconds are dropped: 3725.9 becomes 3725, which gives 01 hour and
    /// 02 minutes. Hours do not wrap at a day, so 360000 seconds give 100.
    /// </summary>
    public static string TimeOf(double playTime)
    {
        int seconds = (int)playTime;
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{seconds / SecondsPerHour:00}{MenuText.Of("MENU_TOP_COLON")}{seconds % SecondsPerHour / SecondsPerMinute:00}"
        );
    }

    public static string StampOf(DateTime time) =>
        time.ToString(MenuText.Of("MENU_SAVE_TIME"), CultureInfo.InvariantCulture).Replace(WideSpace.ToString(), "  ");

    /// <summary>
    /// Walks the positions in corps_order and takes the first that is filled: with the order 2, 0,
    /// 1 and only places 0 and 1 filled, place 0 leads. Positions beyond the party count as empty,
    /// and without an order the result is null.
    /// </summary>
    public static OwnedCharacterData? LeaderOf(IReadOnlyList<OwnedCharacterData?> party) =>
        (MiscAssetDescAccessor.Desc?.corps_order ?? []).Select(party.ElementAtOrDefault).FirstOrDefault(m => m != null);

    public static string LevelOf(OwnedCharacterData member) => $"{MenuText.Of("MENU_PARAMETER_LV")} {member.Parameter.ConfirmedLevel()}";

    void Show(IReadOnlyList<OwnedCharacterData?> party, double playTime, string place, DateTime time, bool isComplete)
    {
        timeText.Text = TimeOf(playTime);
        areaNameText.Text = MenuText.InOneLine(place);
        if (LeaderOf(party) is { } leader)
            (charaNameText.Text, levelText.Text) = (leader.Name, LevelOf(leader));
        // Runs over the portraits, not the party, so a shorter party passes null to the rest.
        for (int i = 0; i < partyImageList.Count; i++)
            partyImageList[i]?.SetData(party.ElementAtOrDefault(i), isFace: false);
        clearIcon.Active = ending.Active = isComplete;
        timeStampText.Text = StampOf(time);
    }

    void SetScreenShot(string picture) => Take(picture == "" ? null : MapScreenShotProcedure.StringToTexture(picture));

    void Take(Texture? picture)
    {
        // Once currentTexture is overwritten, the old texture could no longer be destroyed from
        // here.
        currentTexture?.Destroy();
        currentTexture = picture;
        screenShot.Texture = picture;
        screenShot.Enabled = picture != null;
    }

    protected override void OnTeardown() => currentTexture?.Destroy();
}
