namespace Engine;

/// <summary>The one rule of life and death, used by every slot, and the calls that follow from switching things on and off.</summary>
public static class Life
{
    static int stamps;

    /// <summary>The object, or null once it is gone; for locals kept over a wait and values out of foreign collections.</summary>
    public static T? Live<T>(this T? x)
        where T : class => x is Mortal { IsGone: true } ? null : x;

    /// <summary>The error of a required slot that nobody filled; the build check rules it out for templates.</summary>
    public static Exception Missing(object owner, string slot) =>
        new InvalidOperationException($"{owner.GetType().Name}.{slot} is required but was never filled");

    /// <summary>Wakes, shows or hides a component after any change of its switch, its node or a parent.</summary>
    internal static void Refresh(Component c)
    {
        if (c is { Woken: false, IsLeaving: false } && c.Node.IsShown)
        {
            c.Woken = true;
            Notices.Add(c);
            c.Tell(Moment.Wake);
        }
        if (c.IsRunning == c.Running)
            return;
        c.Running = !c.Running;
        c.Stamp = ++stamps;
        if (c.Running)
            Loop.Enter(c);
        c.Tell(c.Running ? Moment.Shown : Moment.Hidden);
    }

    internal static void Report(Component? c, Exception e) => Log.Error(c is null ? $"{e}" : $"{c.Node.PathName}/{c.GetType().Name}: {e}");
}
