namespace Engine;

/// <summary>
/// Lays out what changed, in steps 9 and 10: stacks, then scroll areas, then followers. What is hidden or parked aside waits until it comes
/// back.
/// </summary>
public static class Layout
{
    static List<Stack> due = [],
        waiting = [];

    /// <summary>Lays out a branch inside this call, sleeping nodes too, as often as asked.</summary>
    public static void Now(Node root)
    {
        root.Get<Stack>()?.Arrange();
        foreach (var k in root.Children)
            Now(k);
    }

    /// <summary>The node's size, or the size that it would like, changed: its own stack and those that it stands in are due.</summary>
    internal static void Resized(Node node)
    {
        if (node.Get<Stack>() is { IsBusy: false } own)
            Mark(own);
        for (var up = node.Parent; up?.Get<Stack>() is { IsBusy: false } outer; up = up.Parent)
            Mark(outer);
    }

    static void Mark(Stack stack)
    {
        if (stack.IsDue || !stack.Running)
            return;
        stack.IsDue = true;
        due.Add(stack);
    }

    internal static void Step()
    {
        Canvas.AdaptAll();
        if (due.Count > 0)
            Arrange();
        ScrollArea.StepAll();
        if (due.Count > 0)
            Arrange(); // the listeners of scroll areas fill rows
        Follow.StepAll();
    }

    static void Arrange()
    {
        int most = due.Count * 8 + 64; // stacks that never agree must not stop the frame
        for (int i = 0; i < due.Count; i++)
        {
            var stack = due[i];
            if (stack.Running && (i >= most || !IsInSight(stack.Node)))
            {
                waiting.Add(stack);
                continue;
            }
            stack.IsDue = false;
            if (stack.Running)
                stack.Arrange();
        }
        due.Clear();
        (due, waiting) = (waiting, due);
    }

    static bool IsInSight(Node node)
    {
        for (var up = node; up != null; up = up.Parent)
            if (Math.Abs(up.Place.X) >= Canvas.Aside)
                return false;
        return true;
    }
}
