/*
 * Plays through both pages of the gallery in a hidden window, with mouse, keys and pad in turn.
 * Each input starts from the selection that the one before it left, so a step that is added or
 * moved changes the target of those after it.
 */
namespace Engine.Tests;

/// <summary>The gallery as somebody plays with it.</summary>
[Trait("Speed", "Slow")]
public sealed class GalleryTests
{
    [Fact]
    public void Keys_mouse_and_pad_work_it()
    {
        using var host = new Host(new() { Hidden = true, Size = (640, 360) });
        var gallery = new Gallery();
        gallery.OpenWorld();
        var page = gallery.Root.Find("page")!;
        string Chosen() => Control.Selected?.Node.Name ?? "";
        host.Step(2);

        host.Click(107, 310);
        host.Tap(Key.DownArrow);
        host.Tap(Key.DownArrow);
        host.Tap(Key.Return);
        Assert.Equal(("check", false), (Chosen(), page.Find("buttons/check")!.Get<Toggle>()!.IsOn));
        host.Tap(PadAction.Down);
        host.Tap(PadAction.Right);
        Assert.Equal(4, page.Find("buttons/amount")!.Get<Slider>()!.Value);
        for (int i = 0; i < 3; i++)
            host.Tap(PadAction.Up);
        host.Tap(PadAction.Right);
        for (int i = 0; i < 20; i++)
            host.Tap(Key.DownArrow); // the list goes with it
        host.Tap(PadAction.Enter);
        // The mouse pressed plain, and Enter pressed the song that the list had reached, whose
        // name is the name of its row.
        Assert.Equal(["plain", Chosen()], gallery.Clicks);
        Assert.True(page.Find("list/songs")!.Get<ScrollArea>()!.Position.Y < .7f);

        host.Tap(Key.Tab);
        host.Step(60);
        Assert.False(page.IsShown);
        Reference.Check(host.Snapshot(), "gallery-harbour");
        host.Tap(PadAction.Right);
        host.Tap(PadAction.Right);
        host.Tap(PadAction.Enter);
        // 1.122 is 2^(2/12), the pitch of the second key: turning the page dropped the selection,
        // so the first step to the right only reached the first key.
        Assert.Equal((true, 1.122f), (gallery.Sound.IsPlaying, MathF.Round(gallery.Sound.Pitch, 3)));
        host.Step(40);
        Assert.False(gallery.Sound.IsPlaying);
    }
}
