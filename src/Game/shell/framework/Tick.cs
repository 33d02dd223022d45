namespace Vorn.Management;

/// <summary>All that the steps of a task can wait for: the next update of its machine. Whoever yields an engine's wait there doesn't compile.</summary>
public readonly struct Tick
{
    public static Tick Next => default;
}
