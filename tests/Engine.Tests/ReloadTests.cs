/*
 * Checks that saved files change what already lives, and that the build check lists the faults of
 * a whole folder. Each test works in a temporary asset folder, set in the constructor and removed
 * in Dispose. Save writes a file and hands the same text to Reload itself, so no test waits for a
 * file watcher.
 */
namespace Engine.Tests;

public sealed class ReloadTests : IDisposable
{
    readonly string before = Assets.Folder;

    public ReloadTests() => Assets.Folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        Scenes.Clear();
        Assets.Clear();
        // Has to come before the folder is set back, as it deletes whatever Assets.Folder names.
        Directory.Delete(Assets.Folder, true);
        Assets.Folder = before;
    }

    static void Save(string address, string text)
    {
        File.WriteAllText(Path.Combine(Assets.Folder, address), text);
        Reload.Take(address, text);
    }

    [Fact]
    public void A_saved_template_shows_in_what_lives_and_keeps_what_the_game_did()
    {
        Save("looks.style", "big Label Size=50");
        Save("row.tree", "text .big\nicon at=1,0");
        Save("list.tree", "+ Canvas\nfirst <row>\nsecond <row> at=0,9");
        Save("hall.scene", "floor at=1,1\ndoor");
        var list = Assets.Get<Template>("list.tree")!.Copy();
        var scene = Assets.Get<Scene>("hall.scene")!;
        var text = list.Find("first/text")!.Get<Label>()!;
        text.Text = "by the game";

        Save("row.tree", "text .big Color=#f00\nbadge\n  mark at=3,3");
        // The text set by the game survives, the size still comes from the style, and the colour
        // comes from the newly saved template.
        Assert.Equal(("by the game", 50f, new Color(1, 0, 0)), (text.Text, text.Size, text.Color));
        Loop.Step();
        Assert.Equal(["text", "badge"], list.Find("second")!.Children.ToArray().Select(n => n.Name));
        // list.tree was not saved again, yet a new copy of it holds the new row.
        Assert.NotNull(Assets.Get<Template>("list.tree")!.Copy().Find("first/badge/mark"));

        Save("looks.style", "big Label Size=60");
        Assert.Equal(60, text.Size);
        Save("hall.scene", "floor at=2,2\ndoor");
        // The scene was fetched before the save, so the same object must have been updated.
        Assert.Equal(2, scene.Roots[0].Place.X);
    }

    [Fact]
    public void The_build_check_reads_every_file()
    {
        Save("good.tree", "row\n  text Label");
        Save("bad.tree", "row Lable");
        Save("bad.scene", "root <good>\n  Label");
        Save("bad.anim", "idle");
        // The given test runs on top of the built-in checks. In bad.scene the row lies beneath
        // root, so Find gives null and its message is listed under that address; good.tree adds
        // nothing.
        var problems = TemplateCheck.Run(t => t.Root.Find("row") is null ? ["has no row"] : []);
        Assert.Equal(
            [
                "bad.anim:1: the state 'idle' has no length",
                "bad.scene: has no row",
                "bad.tree:1: there is no component Lable; did you mean 'Label'?",
            ],
            problems
        );
    }
}
