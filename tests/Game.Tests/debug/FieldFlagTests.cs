/*
 * Checks what the flags and settings of the tools do to the game: the defaults players have, walls
 * that can be switched off, treasure flags that need saving and the text that keeps the preview's
 * window. Flags and storage are shared, so tests that read them begin a session first, and the
 * first test shows that a new session forgets what was set.
 */
using Vorn.Debugs;
using Vorn.Interpreter;
using VornDebug;

namespace Vorn.Tests;

/// <summary>What the makers' tools set, and what the game makes of it.</summary>
[Trait("Speed", "Slow")]
public sealed class FieldFlagTests
{
    [Fact]
    public void Without_the_tools_all_is_as_players_know_it()
    {
        Session.Begin();
        Assert.True(FieldFlag.EncountEnable && FieldFlag.PlayerCollisionEnable && FieldFlag.MapClamp);
        Assert.False(FieldFlag.EventFastForward || FieldFlag.IgnoreEventTrigger);
        var flags = DebugFlagManager.Instance;
        // A name holds one value per type: true does not replace the 1, and a float that was never
        // set gives the default passed in, 2.
        flags.Set("A", 1);
        flags.Set("A", true);
        Assert.Equal((1, true, 2f), (flags.Get("A", 0), flags.Get("A", false), flags.Get("A", 2f)));
        Session.Begin();
        Assert.Equal(0, DebugFlagManager.Instance.Get("A", 0));
    }

    /// <summary>A folder alone is enough, and figures that make no sense are none.</summary>
    [Theory]
    [InlineData("", "", 0, 0)]
    [InlineData("/home/mara/shore", "/home/mara/shore", 0, 0)]
    [InlineData("C:\\shore|1280|720\r\n", "C:\\shore", 1280, 720)]
    [InlineData("shore|wide|-3", "shore", 0, 0)]
    public void The_preview_of_maps_remembers_its_sources_and_its_window(string text, string path, int width, int height) =>
        Assert.Equal(new(path, width, height), MapPreviewSetting.Parse(text));

    [Fact]
    public void Walls_and_people_stop_the_player_unless_they_are_told_not_to()
    {
        // The player starts at 1 with walls at 3 and 6 and somebody at 5. Four steps to the right
        // therefore end at 2. With the toggle switched, three more lead through the wall to 5,
        // onto the other figure.
        using var field = new PlayedField("#######/#@.#..#/#######", "5,1 NPC");
        field.Walk(4, 0);
        Assert.Equal(2, PlayedField.Place.X);
        new FieldDebugController().Parts().OfType<CommonToggle>().First(t => t.Text.StartsWith("Walls", StringComparison.Ordinal)).Step(1);
        field.Walk(3, 0);
        Assert.Equal(5, PlayedField.Place.X);
    }

    /// <summary>Whoever leaves the page without saving has changed nothing.</summary>
    [Fact]
    public void Flags_count_once_they_are_saved()
    {
        Session.Begin();
        var page = new TreasureFlagDebugController();
        page.OnResume();
        var lines = page.Parts().ToList();
        lines.Find(l => l.Text.StartsWith("1023", StringComparison.Ordinal))!.Step(1);
        Assert.Equal(0, Last());
        // OnResume drops the unsaved change, so the second Step starts from the stored value again
        // and Save writes 1. The same line objects stay in use throughout.
        page.OnResume();
        lines.Find(l => l.Text.StartsWith("1023", StringComparison.Ordinal))!.Step(1);
        lines.Find(l => l.Text == "Save")!.ActionInvoke(null!);
        Assert.Equal(1, Last());

        // Flag 1023 is 3 * 256 + 255, the last index of the fourth category.
        static int Last() => DataStorage.Instance.Get(DataStorage.Category.kTreasureFlag4, 255);
    }
}
