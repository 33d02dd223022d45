using Engine;
namespace Engine.Tests;

public sealed class HostTests
{
    [Fact]
    public void A_hidden_host_steps_by_hand()
    {
        using var host = new Host(new HostOptions { Hidden = true });
        int before = Clock.Frame;
        host.Step(3);
        Assert.Equal(before + 3, Clock.Frame);
    }
}
