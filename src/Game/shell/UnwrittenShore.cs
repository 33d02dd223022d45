using Engine;

namespace Vorn;

/// <summary>How a host is opened for this game.</summary>
public static class UnwrittenShore
{
    public static HostOptions Options => new() { Title = "The Unwritten Shore", StartScene = "scenes/scene_boot/Boot.scene" };
}
