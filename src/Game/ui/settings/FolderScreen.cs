/*
 * Walks the folders of the computer and stores the one that is taken in CloudSaveClient.Folder.
 * The state is the current place and the folders found inside it. Go changes the place, shows the
 * commands at once and starts Look, which reads the disk in the background and refreshes the list
 * when the answer is there. As answers can come late, each one is compared with the current place
 * before it is used.
 */
using Engine;
using Vorn.Management.Cloud;
using Vorn.UI.KeyInput;

namespace Vorn.UI;

/// <summary>The player goes through the folders of his computer and takes one for the second log, or none.</summary>
public sealed partial class FolderScreen : MenuScreen
{
    static readonly ListKeys list = new() { PageLines = 8 };

    Choice<CommandEntry, CommonCommand> folders = null!;

    /// <summary>Where he is; nothing above the drives of some systems.</summary>
    string? place;
    /// <summary>
    /// Full paths of the folders in the current place, or the drives if that is null. Empty while
    /// they are being read.
    /// </summary>
    string[] inside = [];

    partial Label titleText { get; set; }
    partial CustomScrollView folderList { get; set; }
    partial ItemTale descriptionController { get; set; }

    protected override IChoice?[] Lists() =>
        [
            folders = new(folderList, list)
            {
                Remembers = false,
                IsOneTap = true,
                HearsMenuKey = OnCloseMenu is null,
                Chosen = static f => f.Do!(),
            },
        ];

    protected override void OnOpen()
    {
        // DoNotVerify gives the path even if no such folder exists. Inside then logs the failure
        // and the list has only its commands.
        place = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify);
        Look().Forget();
        BeginAtOwn().Forget();
    }

    async Task BeginAtOwn()
    {
        // Both are taken before the wait, so that the answer can be held against the place where
        // the search began. A player who has gone elsewhere by then isn't pulled away.
        var (own, home) = (CloudSaveClient.Folder, place);
        if (await Tasks.InBackground(() => Directory.Exists(own)) && !IsGone && place == home)
            Go(own);
    }

    /// <summary>A folder on a network may take long to answer; the player can go elsewhere meanwhile.</summary>
    async Task Look()
    {
        inside = [];
        string? here = place;
        string[] found = await Tasks.InBackground(() => Inside(here));
        // If he goes from A to B before A has answered, the folders of A are dropped here, and the
        // search that Go started for B fills the list.
        if (IsGone || place != here)
            return;
        inside = found;
        // A screen that isn't open only keeps the result.
        if (IsOpen)
            Refresh();
    }

    protected override void Refresh()
    {
        titleText.Text = place ?? "";
        descriptionController.Show(MenuText.Of("CLOUD_SAVE_FOLDER_ABOUT"));
        folders.Show(
            [.. Ways(), .. inside.Order(StringComparer.CurrentCultureIgnoreCase).Select(f => new CommandEntry(NameOf(f), () => Go(f)))],
            0
        );
    }

    IEnumerable<CommandEntry> Ways()
    {
        // The list of drives is no folder, so there is nothing to take while the place is null.
        if (place is not null)
            yield return new(MenuText.Of("CLOUD_SAVE_FOLDER_TAKE"), () => Take(place));
        if (CloudSaveClient.IsAvailable)
            yield return new(MenuText.Of("CLOUD_SAVE_FOLDER_NONE"), () => Take(""));
        // GetDirectoryName gives null for a root. On Windows the way up from C:\ therefore leads
        // to null, the list of drives; elsewhere the root is the top and has no such command.
        if (place is not null && (Path.GetDirectoryName(place) is not null || OperatingSystem.IsWindows()))
            yield return new(MenuText.Of("CLOUD_SAVE_FOLDER_UP"), () => Go(Path.GetDirectoryName(place)));
    }

    /// <summary>Hidden folders and those of others are no place for a log.</summary>
    static string[] Inside(string? place)
    {
        try
        {
            return place is null
                ? Directory.GetLogicalDrives()
                : Directory.GetDirectories(
                    place,
                    "*",
                    new EnumerationOptions { AttributesToSkip = FileAttributes.Hidden | FileAttributes.System, IgnoreInaccessible = true }
                );
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A folder that can't be read counts as empty, so the player still has the commands to
            // leave it.
            Log.Error($"{place} can't be read: {e.Message}");
            return [];
        }
    }

    /// <summary>The root of a drive has only its whole one.</summary>
    internal static string NameOf(string folder) => Path.GetFileName(folder) is { Length: > 0 } name ? name : folder;

    void Go(string? folder)
    {
        place = folder;
        // Must start before Refresh: the part of Look before its first wait empties the list, or
        // the folders of the last place would be shown under the new title.
        Look().Forget();
        Refresh();
    }

    /// <summary>
    /// An empty string means that no folder is used.
    /// </summary>
    void Take(string folder)
    {
        CloudSaveClient.Folder = folder;
        Leave();
    }
}
