namespace Engine;

/// <summary>Lays out what changed, in steps 9 and 10. What is hidden or parked aside waits until it comes back.</summary>
public static class Layout
{
    /// <summary>Lays out a branch inside this call, sleeping nodes too, as often as asked.</summary>
    public static void Now(Node root) => throw new NotImplementedException();

    /// <summary>The node's size, or the size that it wants, changed.</summary>
    internal static void Resized(Node node) { }
}
