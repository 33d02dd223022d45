using System.Fade;
using Engine;
using Vorn.Scene;
namespace Vorn.Tests;

/// The road that a player takes, in the real program.
public sealed class RoadTests
{
    static Host Start(int width = 320, int height = 180) => new(UnwrittenShore.Options with { Hidden = true, Size = (width, height) });
    static bool IsAt(string scene) => Scenes.Active?.Name == scene && FadeManager.Instance!.IsFadeFinish();

    [Fact]
    public void From_the_start_to_the_title_into_the_game_and_back()
    {
        using var host = Start();
        host.Until(() => IsAt("Title"), 10);
        FadeManager.Instance!.FadeOut(.5f);
        Scenes.Any<SceneTitle>()!.Run(SceneManager.Instance.Goto<SubSceneManagerMainGame>());
        host.Until(() => IsAt("MainGame"), 10);
        Assert.True(Scenes.Any<MainGame>()!.SubScenesReady);
        Assert.Null(Scenes.Any<SceneTitle>());

        host.Tap(Key.Return);
        host.Until(() => IsAt("Title"), 10);
        Assert.Null(Scenes.Any<MainGame>());
        Assert.Null(Window.Failure);
    }
}
