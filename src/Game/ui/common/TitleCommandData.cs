/*
 * Pairs each command of the title with its text. The constructor calls CreateContents, which walks
 * the fixed table of ids and message keys and looks up each text at that moment. The texts don't
 * follow a later change of language by themselves: CreateContents has to be called again.
 */
using Vorn.Defaine;
using Vorn.Management;

namespace Vorn.Data;

/// <summary>A command of the title, with its text.</summary>
public sealed record TitleCommandContentData(TitleCommandId Id, string Name);

/// <summary>The title's commands in the order of its menus, in the language of the moment.</summary>
public sealed partial class TitleCommandData
{
    /// <summary>
    /// The order here becomes the order of Contents. Three ids share the key MENU_COMMAND_BACK, so
    /// a command is told by its id, not by its text.
    /// </summary>
    static readonly (TitleCommandId Id, string Key)[] commands =
    [
        (TitleCommandId.LoadGame, "MENU_TITLE_LOAD_GAME"),
        (TitleCommandId.NewGame, "MENU_TITLE_NEW_GAME"),
        (TitleCommandId.Extra, "MENU_TITLE_EXTRA"),
        (TitleCommandId.Option, "MENU_TITLE_OPTION"),
        (TitleCommandId.News, "MENU_TITLE_NEWS_TITLE"),
        (TitleCommandId.PictureBook, "MENU_TITLE_GUIDE"),
        (TitleCommandId.SoundPlayer, "MENU_TITLE_SOUND_PLAYER"),
        (TitleCommandId.Gallery, "MENU_TITLE_GALLERY"),
        (TitleCommandId.ExtraBack, "MENU_COMMAND_BACK"),
        (TitleCommandId.Config, "MENU_COMMAND_CONFIG"),
        (TitleCommandId.CloudSave, "MENU_TITLE_CLOUD_SAVE"),
        (TitleCommandId.Web, "MENU_TITLE_WEB"),
        (TitleCommandId.License, "MENU_TITLE_LICENSE"),
        (TitleCommandId.Service, "MENU_TITLE_PONTIV"),
        (TitleCommandId.PORTAL, "MENU_TITLE_GATEHALL"),
        (TitleCommandId.PrivacyPolicy, "MENU_TITLE_PRIVACY_POLICY"),
        (TitleCommandId.SettingConfigBack, "MENU_COMMAND_BACK"),
        (TitleCommandId.Back, "MENU_COMMAND_BACK"),
    ];

    public List<TitleCommandContentData> Contents { get; } = [];

    public TitleCommandData() => CreateContents();

    public void CreateContents()
    {
        // The same list is refilled; without clearing, a second call would leave 36 entries
        // instead of 18. Before there is a message manager the names are empty.
        Contents.Clear();
        foreach (var (id, key) in commands)
            Contents.Add(new(id, MessageManager.Instance?.GetMessageByMessageConclusion(key) ?? ""));
    }
}
