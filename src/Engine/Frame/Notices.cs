namespace Engine;

/// <summary>
/// Tells every component that has the call that the program was paused, got the focus, or ends. The host puts them in; step 1 gives them
/// out.
/// </summary>
static class Notices
{
    static readonly List<Component> listeners = [];
    static readonly Queue<(Calls Which, Moment Moment, bool On)> waiting = [];

    internal static void Pause(bool paused) => waiting.Enqueue((Calls.Pause, Moment.Pause, paused));

    internal static void Focus(bool focused) => waiting.Enqueue((Calls.Focus, Moment.Focus, focused));

    internal static void Quit() => waiting.Enqueue((Calls.Quit, Moment.Quit, true));

    internal static void Add(Component c)
    {
        if ((c.Calls & (Calls.Pause | Calls.Focus | Calls.Quit)) != 0)
            listeners.Add(c);
    }

    internal static void Give()
    {
        while (waiting.TryDequeue(out var notice))
        {
            listeners.RemoveAll(static c => c.IsGone);
            for (int i = 0; i < listeners.Count; i++)
                if ((listeners[i].Calls & notice.Which) != 0)
                    listeners[i].Tell(notice.Moment, notice.On);
        }
    }
}
