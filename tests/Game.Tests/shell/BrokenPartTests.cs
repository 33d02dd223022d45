/*
 * Starts the game with one asset missing and plays on by keys until the player can read what is
 * wrong. Without builds a folder of links to all assets but the given one, and the host gets that
 * folder as its own. One test expects a popup on the title, the other a message on the field and
 * the way back to the title. Dispose restores the asset folder and removes the links.
 */
using System.Fade;
using Engine;
using Vorn.Scene;

namespace Vorn.Tests;

/// <summary>A part of the game that is missing or damaged never ends in a screen that stays dark.</summary>
[Trait("Speed", "Slow")]
public sealed class BrokenPartTests : IDisposable
{
    /// <summary>
    /// The real folder is remembered before a host is given another one; both Without and Dispose
    /// rely on it.
    /// </summary>
    readonly string assets = Assets.Folder,
        tree = Directory.CreateTempSubdirectory("tree").FullName;

    public void Dispose()
    {
        Assets.Folder = assets;
        // Removes the links themselves and not the assets they point to.
        Directory.Delete(tree, true);
    }

    /// <summary>All assets but one.</summary>
    void Without(string address)
    {
        string from = assets,
            to = tree;
        // Walks down the address. At each level all entries but the next step are linked, and the
        // step becomes a real folder so that its content can be linked one by one. For a/b.tree
        // everything beside a is linked, then everything in a beside b.tree.
        foreach (string step in address.Split('/'))
        {
            foreach (string entry in Directory.EnumerateFileSystemEntries(from))
                if (Path.GetFileName(entry) != step)
                    File.CreateSymbolicLink(Path.Combine(to, Path.GetFileName(entry)), Path.GetFullPath(entry));
            (from, to) = (Path.Combine(from, step), Path.Combine(to, step));
            // The last step is a file and is neither linked nor made, which is what leaves it out.
            if (Directory.Exists(from))
                Directory.CreateDirectory(to);
        }
    }

    [Fact]
    public void The_title_says_why_no_journey_can_begin()
    {
        Without("screens/key_newgame/new_game.tree");
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (320, 180), AssetFolder = tree });
        host.Until(static () => Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish(), 10);
        host.Step(2);
        host.Tap(Key.Space);
        host.Step(30);
        host.Tap(Key.Z);
        host.Step(10);
        // The popup has to name the missing asset, not just report a failure.
        Assert.Contains("key_newgame/new_game", Scenes.Any<UI.KeyInput.CommonPopup>()!.Message);
        host.Tap(Key.Z);
        host.Step(10);
        // A further press closes the popup, so the title isn't blocked by it.
        Assert.Null(Scenes.Any<UI.KeyInput.CommonPopup>());
    }

    [Theory]
    [InlineData("scenes/scene_maingame/CampMenu.scene", "CampMenu")]
    [InlineData("screens/key_battle/item_info_window.tree", "itemSelectController")]
    [InlineData("screens/key_menu/menu_base.tree", "menu_base")]
    public void The_player_reads_what_is_wrong_and_is_back_at_the_title(string address, string name)
    {
        Without(address);
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (320, 180), AssetFolder = tree });
        static bool IsAtTitle() => Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish();
        host.Until(IsAtTitle, 10);
        host.Step(2);
        host.Tap(Key.Space);
        host.Step(30);
        host.Tap(Key.Z);
        // The label must be shown as well as hold the name. The name can differ from the file's,
        // as for item_info_window.tree.
        host.Until(() => Scenes.Any<FieldMap>()?.Node.Gather<Label>().Find(l => l.Text.Contains(name) && l.Node.IsShown) is not null, 20);
        host.Step(60);
        host.Tap(Key.Z);
        host.Until(IsAtTitle, 10);
    }
}
