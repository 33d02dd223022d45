/*
 * Runs the title of the real game in a hidden host and checks when its demo starts, ends and
 * returns. The constructor waits until the title has faded in, so each test begins at the same
 * point. From there the tests wait for the demo, press a key or let it run out, and read the state
 * through IsPlaying and IsMenuOpen.
 */
using System.Fade;
using Engine;
using Vorn.Camera;
using Vorn.Qelt.Demo;
using Vorn.UI.KeyInput;
using Key = Engine.Key;

namespace Vorn.Tests;

/// <summary>What the title does while nobody plays with it.</summary>
[Trait("Speed", "Slow")]
public sealed class DemoTests : IDisposable
{
    readonly Host host = new(UnwrittenShore.Options with { Hidden = true, Size = (320, 180) });

    public DemoTests() => host.Until(() => Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish(), 10);

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The demo is recognised by the switched-off UI of the common camera.
    /// </summary>
    static bool IsPlaying => !CommonCamera.Instance!.CameraUI.Node.Active;
    static bool IsMenuOpen => Scenes.Any<TitleMenuCommandController>() is { IsRunning: true };

    [Theory]
    [InlineData(1)] // the name is coming up
    [InlineData(8)] // it stands there
    [InlineData(30)] // the land runs by
    public void A_key_brings_the_title_back(float seconds)
    {
        host.Until(() => IsPlaying, 18);
        host.Step((int)(seconds * 60));
        Assert.True(IsPlaying);
        host.Tap(Key.Z);
        host.Until(() => !IsPlaying && FadeManager.Instance!.IsFadeFinish(), 9);
        host.Step(2);
        Assert.True(IsMenuOpen);
        // That is 1200 frames without another key: the earlier press must keep the demo from
        // starting again.
        host.Step(20 * 60);
        Assert.False(IsPlaying); // somebody is there
    }

    [Fact]
    public void A_key_is_heard_while_the_picture_fades_into_it()
    {
        // Ten frames into the fade the demo is not yet playing; a key pressed then must still lead
        // to the menu.
        host.Until(() => !FadeManager.Instance!.IsFadeFinish(), 18);
        host.Step(10);
        host.Tap(Key.Z);
        host.Step(5 * 60);
        Assert.False(IsPlaying);
        Assert.True(IsMenuOpen);
    }

    [Fact]
    public void It_ends_by_itself_and_comes_again()
    {
        for (int i = 0; i < 2; i++)
        {
            host.Until(() => IsPlaying, 18);
            host.Until(() => !IsPlaying, 100);
        }
        Assert.False(IsMenuOpen);
        Assert.NotNull(Scenes.Any<Advertisement>());
    }
}
