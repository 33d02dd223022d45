using System.Fade;
using Engine;
namespace Vorn.Tests;

/// The road that a player takes, in the real program.
public sealed class RoadTests
{
    [Fact]
    public void The_program_comes_to_the_title()
    {
        using var host = new Host(new() { Hidden = true, Size = (320, 180), StartScene = "scenes/scene_boot/Boot.scene" });
        host.Until(() => Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish(), 10);
        Assert.Null(Window.Failure);
    }
}
