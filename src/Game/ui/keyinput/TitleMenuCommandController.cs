/*
 * Keeps the title's menus and hands what the player chooses to the owner. Initialize builds one
 * list for each menu and has to come before all else; SetCommand then says which one is shown and
 * hears the keys. UpdateController passes input to that list only. Choosing a row opens nothing
 * here: OnKeyAction tells the owner, who may answer with SetCommand.
 */
using System.Fade;
using Engine;
using Misc;
using Vorn.Data;
using Vorn.Defaine;
using Vorn.Management.Cloud;
using Vorn.Systems.Network;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>The title's commands: four menus, one of which is shown. Each keeps its cursor.</summary>
public sealed partial class TitleMenuCommandController : Component
{
    /// <summary>What stands in which menu. A menu is named by the command that leads to it.</summary>
    static readonly Dictionary<TitleCommandId, TitleCommandId[]> entries = new()
    {
        [TitleCommandId.Back] =
        [
            TitleCommandId.LoadGame,
            TitleCommandId.NewGame,
            TitleCommandId.Extra,
            TitleCommandId.Option,
            TitleCommandId.News,
        ],
        [TitleCommandId.Extra] = [TitleCommandId.PictureBook, TitleCommandId.SoundPlayer, TitleCommandId.Gallery, TitleCommandId.ExtraBack],
        [TitleCommandId.Option] =
        [
            TitleCommandId.Config,
            TitleCommandId.CloudSave,
            TitleCommandId.Web,
            TitleCommandId.License,
            TitleCommandId.Back,
        ],
        [TitleCommandId.Web] =
        [
            TitleCommandId.Service,
            TitleCommandId.PORTAL,
            TitleCommandId.PrivacyPolicy,
            TitleCommandId.SettingConfigBack,
        ],
    };

    readonly Dictionary<TitleCommandId, Choice<TitleCommandContentData, TitleCommandContentView>> menus = [];

    partial Node mainMenuParent { get; set; }
    partial Node subMenuParent { get; set; }
    partial Node optionMenuparent { get; set; }
    partial Node webMenuParent { get; set; }

    public Action<TitleCommandId>? OnKeyAction { get; set; }
    public Action? OnKeyCancel { get; set; }
    TitleCommandId shown;
    IReadOnlyList<TitleCommandContentData> data = [];

    public void Initialize(IReadOnlyList<TitleCommandContentData> data, Func<TitleCommandId, bool> canOpen)
    {
        Add(TitleCommandId.Back, mainMenuParent);
        Add(TitleCommandId.Extra, subMenuParent);
        Add(TitleCommandId.Option, optionMenuparent);
        Add(TitleCommandId.Web, webMenuParent);

        void Add(TitleCommandId menu, Node rows)
        {
            // The handler looks OnKeyAction up when a row is chosen, so it may be set after
            // Initialize. What canOpen refuses keeps its row but can't be chosen; what IsOffered
            // refuses has no row at all.
            menus[menu] = new(rows)
            {
                Chosen = command => OnKeyAction?.Invoke(command.Id),
                IsPossible = command => canOpen(command.Id),
                HearsMenuKey = true,
            };
        }
        // Has to be set before Refresh, which reads the field.
        this.data = data;
        foreach (var menu in menus.Keys)
            Refresh(menu);
    }

    /// <summary>
    /// The order of the rows is that of data; entries only says which of them belong to the menu.
    /// </summary>
    void Refresh(TitleCommandId menu) => menus[menu].Show([.. data.Where(c => entries[menu].Contains(c.Id) && IsOffered(c.Id))]);

    /// <summary>Some commands are only there when they lead somewhere.</summary>
    static bool IsOffered(TitleCommandId id) =>
        id switch
        {
            TitleCommandId.CloudSave => CloudSaveClient.IsAvailable,
            TitleCommandId.News => Notice.IsThere,
            TitleCommandId.Web => entries[id].Any(e => AddressOf(e) != ""),
            TitleCommandId.Service or TitleCommandId.PORTAL or TitleCommandId.PrivacyPolicy => AddressOf(id) != "",
            _ => true,
        };

    /// <summary>The page of the web behind a command; empty when there is none.</summary>
    public static string AddressOf(TitleCommandId id)
    {
        // Without a description every address is null and ends as empty. An address that Device
        // refuses counts as none too, so its row disappears. If that befalls all three pages, Web
        // goes from the options as well: SettingConfigBack has no address and does not hold it
        // there.
        var addresses = MiscAssetDescAccessor.Desc?.online;
        string? address = id switch
        {
            TitleCommandId.Service => addresses?.service,
            TitleCommandId.PORTAL => addresses?.companion.Present,
            TitleCommandId.PrivacyPolicy => addresses?.privacy_policy.Present,
            _ => null,
        };
        return address is not null && Device.IsSafeAddress(address) ? address : "";
    }

    /// <summary>Shows the menu that a command leads to, with the cursor where it was.</summary>
    public void SetCommand(TitleCommandId id)
    {
        // Only the keys of entries are menus. ExtraBack and SettingConfigBack are not, and change
        // nothing here: to go back, the owner has to name Back or Option.
        if (!menus.ContainsKey(id))
            return;
        shown = id;
        // Filled anew each time, as the cloud or the news may have become available, or gone,
        // since the last time.
        Refresh(id);
        foreach (var (menu, list) in menus)
            list.Turn = menu == id ? ListTurn.Keys : ListTurn.NotYet;
    }

    /// <summary>To the first row that can be chosen: in the extras the player has to earn them.</summary>
    public void SetFirstCursor()
    {
        // With rows that are closed, closed, open, the index is 2. If none is open FindIndex gives
        // -1, and Max makes it the first row.
        if (menus.GetValueOrDefault(shown) is { } list)
            list.Select(Math.Max(0, list.Entries.ToList().FindIndex(list.IsPossible.Invoke)));
    }

    public void SetCursor(TitleCommandId id)
    {
        // A command that has no row in the shown menu leaves the cursor where it is.
        if (menus.GetValueOrDefault(shown) is { } list && list.Entries.ToList().FindIndex(c => c.Id == id) is >= 0 and var index)
            list.Select(index);
    }

    public void UpdateController()
    {
        // No input is taken before the fade has finished, nor while there is no FadeManager or no
        // menu has been shown.
        if (FadeManager.Instance?.IsFadeFinish() != true || menus.GetValueOrDefault(shown) is not { } list)
            return;
        list.Update();
        // Asked after the list, so a row chosen in the same call is told to the owner before the
        // cancel.
        if (MenuKeys.Take(Key.Cancel))
            OnKeyCancel?.Invoke();
    }
}
