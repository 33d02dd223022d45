/*
 * Drives a hidden game through its start, menu, option and quit screens with key taps at three
 * window sizes and saves pictures of them; it asserts nothing itself.
 */
using System.Fade;
using Engine;
namespace Vorn.Tests;
public sealed class Tmp
{
    [Fact]
    public void Look()
    {
        foreach (var (w, h) in new[] { (1280, 720), (1024, 768), (1680, 720) })
        {
            using var host = new Host(new() { Hidden = true, Size = (w, h), StartScene = "scenes/scene_boot/Boot.scene" });
            // The Title scene can be active while the fade still runs, so both are awaited before
            // the first picture.
            host.Until(() => Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish(), 10);
            host.Step(30);
            host.Save($"/tmp/screens/{w}-1start.png");
            host.Tap(Key.Z); host.Step(20);
            host.Save($"/tmp/screens/{w}-2menu.png");
            host.Tap(Key.DownArrow); host.Step(20);
            host.Tap(Key.DownArrow); host.Step(20);
            host.Save($"/tmp/screens/{w}-3menu.png");
            host.Tap(Key.Z); host.Step(20);
            host.Save($"/tmp/screens/{w}-4option.png");
            host.Tap(Key.Escape); host.Step(20);
            host.Tap(Key.X); host.Step(20);
            host.Tap(Key.Escape); host.Step(20);
            host.Save($"/tmp/screens/{w}-5quit.png");
        }
    }
}
