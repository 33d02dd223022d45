/*
 * Shows one saved game, or the game being played, as a row with its place, time, party and
 * picture. SetData and SetInterruptionData gather the values from their source and both pass them
 * to Show and SetScreenShot, while SetFocus only colours the texts. SetData leaves the saved
 * game's character names in the message texts, so its caller has to restore the present ones
 * afterwards. The row owns the texture it shows and destroys it when it is replaced or torn down.
 */
using System.Globalization;
using Engine;
using Misc;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Map;

namespace Vorn.UI.KeyInput;

/// <summary>A saved game as a row: where and when it was, who was there, and what was seen.</summary>
public sealed partial class SaveContentController : Component, IListRow
{
    const int SecondsPerHour = 3600,
        SecondsPerMinute = 60;
    /// <summary>
    /// Parts the date from the time in the format text.
    /// </summary>
    const char WideSpace = '\u3000';

    /// <summary>
    /// Leads from a character's id to the tag under which texts look up the name.
    /// </summary>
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
    partial Label timeStampDate { get; set; }
    partial Label timeStampTime { get; set; }
    partial Picture screenShot { get; set; }
    partial Node clearIcon { get; set; }
    public partial GUIClickController clickController { get; set; }
    public partial Node cursorParent { get; set; }

    public SaveSlotData? SlotData { get; private set; }
    /// <summary>
    /// Without slot data the row stands for the current game, which counts as one.
    /// </summary>
    bool HasGame => SlotData is null or { IsSuccess: true };

    /// <summary>The names in the texts are those of this game until <see cref="OwnedCharacterClient.UpdateChracterName"/> puts the present ones back.</summary>
    public void SetData(SaveSlotData slot)
    {
        SlotData = slot;
        slotNameText.Text = NameOf(slot.Id);
        ContentParent.Active = slot.IsSuccess;
        emptyText.Node.Active = !slot.IsSuccess;
        // An unreadable slot is either empty or damaged, and the suspended game has its own words
        // for damage. The text is set for a good slot too, but its node is hidden.
        emptyText.Text = MenuText.Of(
            !SaveSlotManager.Instance.IsDamaged(slot.Id) ? "MENU_SAVE_EMPTY"
            : slot.Id == SaveSlotManager.SuspendedSlotId ? "MENU_REST_DAMAGE"
            : "MENU_SAVE_DAMAGE"
        );
        if (!slot.IsSuccess)
            return;
        // Comes before the location text is made, so that names in it are those of the saved game.
        // Empty party places are skipped.
        foreach (var member in slot.PartyList)
            if (member != null && names.First(member.characterStatusId) is { } row)
                MessageManager.Instance?.SetValue(row.TagName, member.Name);
        Show(
            slot.PartyList,
            slot.PlayTime,
            UserDataManager.GetLocationText(slot.CurrentArea, slot.CurrentLocation),
            slot.Time,
            slot.IsComplete
        );
        // A cleared game shows no picture.
        SetScreenShot(slot.IsClearFlag ? "" : slot.PictureData);
    }

    /// <summary>The game that is played now, as it would be saved.</summary>
    public void SetInterruptionData(UserDataManager game, int slotId)
    {
        SlotData = null;
        slotNameText.Text = NameOf(slotId);
        (ContentParent.Active, emptyText.Node.Active) = (true, false);
        // Asks for as many members as there are party pictures.
        Show(
            [.. Enumerable.Range(0, partyImageList.Count).Select(game.GetMemberData)],
            game.PlayTime,
            game.GetLocationText(),
            DateTime.Now,
            game.GetCompleteFlag()
        );
        var picture = FrontRenderTarget.CreateSaveScreenShot();
        // The captured picture is only needed for the conversion and is destroyed even if that
        // throws; the row shows a texture of its own made from the string.
        try
        {
            SetScreenShot(MapScreenShotProcedure.TextureToString(picture));
        }
        finally
        {
            picture.Destroy();
        }
    }

    static string NameOf(int slotId) =>
        slotId switch
        {
            SaveSlotManager.AutoSlotId => MenuText.Of("MENU_SAVE_AUTO_SAVE"),
            SaveSlotManager.SuspendedSlotId => MenuText.Of("MENU_SAVE_REST_SAVE"),
            _ => $"{MenuText.Of("MENU_SAVE_DATA")} {slotId}",
        };

    void Show(IReadOnlyList<OwnedCharacterData?> party, double playTime, string place, DateTime time, bool isComplete)
    {
        // Fractions and odd seconds are dropped: 3725.9 becomes 3725, which is 1 hour and 125 left
        // over, so 01 and 02. Hours simply grow wider from 100 on.
        int seconds = (int)playTime;
        timeText.Text = string.Create(
            CultureInfo.InvariantCulture,
            $"{seconds / SecondsPerHour:00}{MenuText.Of("MENU_TOP_COLON")}{seconds % SecondsPerHour / SecondsPerMinute:00}"
        );
        areaNameText.Text = place;
        // The order lists party positions, and the first that is filled gives the leader: with 2,
        // 0, 1 and only position 0 filled, that is position 0.
        if ((MiscAssetDescAccessor.Desc?.corps_order ?? []).Select(party.ElementAtOrDefault).FirstOrDefault(m => m != null) is { } leader)
        {
            charaNameText.Text = leader.Name;
            levelText.Text = $"{MenuText.Of("MENU_PARAMETER_LV")} {leader.Parameter.ConfirmedLevel()}";
        }
        // Pictures beyond the end of the party are given null.
        for (int i = 0; i < partyImageList.Count; i++)
            partyImageList[i]?.SetData(party.ElementAtOrDefault(i), isFace: false);
        clearIcon.Active = isComplete;
        // A format with one wide space yields date and time. Without one, everything lands in the
        // date and the time stays blank.
        string[] stamp = time.ToString(MenuText.Of("MENU_SAVE_TIME"), CultureInfo.InvariantCulture)
            .Split(WideSpace, StringSplitOptions.RemoveEmptyEntries);
        (timeStampDate.Text, timeStampTime.Text) = (stamp.ElementAtOrDefault(0) ?? "", stamp.ElementAtOrDefault(1) ?? "");
    }

    void SetScreenShot(string picture)
    {
        // The old texture goes first, or it would be lost once the field is overwritten.
        currentTexture?.Destroy();
        currentTexture = picture == "" ? null : MapScreenShotProcedure.StringToTexture(picture);
        screenShot.Texture = currentTexture;
        screenShot.Node.Active = currentTexture != null;
    }

    protected override void OnTeardown() => currentTexture?.Destroy();

    /// <summary>What can't be chosen is grey; the two slots that the game fills stand out.</summary>
    public void SetFocus(bool isFocus, SaveListController.Mode mode)
    {
        // Ids above the ordinary slots belong to those the game fills. For the current game the id
        // is null and the comparison false.
        bool isSpecial = SlotData?.Id > SaveSlotManager.MaxSlotCount,
            isPossible = mode == SaveListController.Mode.Save || HasGame;
        // The order decides: grey wins over focus, and focus over the special colour. When saving,
        // an empty slot can be chosen too.
        slotNameText.Color =
            !isPossible ? TextColors.Gray
            : isFocus ? TextColors.Yellow
            : isSpecial ? TextColors.Blue
            : TextColors.White;
        emptyText.Color = isPossible ? TextColors.White : TextColors.Gray;
    }
}
