namespace Engine;

/// <summary>One logic frame, in eleven fixed steps. The window calls it 60 times a second; a test calls it by hand.</summary>
public static class Loop
{
    static readonly CallList fixedSteps = new(Calls.FixedStep), updates = new(Calls.Update), lateUpdates = new(Calls.LateUpdate);
    static readonly List<Component> starting = [];
    static int stamps;

    /// <summary>Engine parts hook into the step they belong to (devices 1, pointer 3, triggers 6, animators 7, layout 9, cameras 11).</summary>
    internal static readonly Action?[] Inner = new Action?[12];

    public static void Step(float seconds = 1 / 60f)
    {
        Clock.Frame++;
        Clock.RealDelta = seconds; Clock.Delta = seconds * Clock.Scale;
        Clock.RealTime += seconds; Clock.Time += Clock.Delta; Clock.SceneTime += Clock.Delta;
        SynchronizationContext.SetSynchronizationContext(MainThread.Context);
        Inner[1]?.Invoke();
        if (Clock.Scale > 0) { Clock.FixedTime += Clock.Delta; fixedSteps.Call(); }
        Inner[3]?.Invoke();
        for (int i = 0; i < starting.Count; i++) if (starting[i] is { IsRunning: true, Started: false } c) { c.Started = true; Guard(c, c.OnStart); }
        starting.Clear();
        updates.Call();
        Inner[6]?.Invoke();
        Routines.Step(endOfFrame: false);
        MainThread.Context.Run();
        Inner[7]?.Invoke();
        lateUpdates.Call();
        Inner[9]?.Invoke();
        Routines.Step(endOfFrame: true);
        Inner[9]?.Invoke();
        for (int i = 0; i < World.Graves.Count; i++) World.Graves[i].DestroyNow();
        World.Graves.Clear();
        World.Nodes.Clean();
        Inner[11]?.Invoke();
    }

    /// <summary>Wakes, shows or hides a component after any change of its switch, its node or a parent.</summary>
    internal static void Refresh(Component c)
    {
        if (c.Node.IsShown && !c.Woken) { c.Woken = true; Guard(c, c.OnWake); }
        if (c.IsRunning == c.Running) return;
        c.Running = !c.Running;
        c.Stamp = ++stamps;
        if (!c.Running) { Guard(c, c.OnHidden); return; }
        Guard(c, c.OnShown);
        if (!c.Started) starting.Add(c);
        fixedSteps.Add(c); updates.Add(c); lateUpdates.Add(c);
    }

    /// <summary>An exception ends only the call in which it arose.</summary>
    internal static void Guard(Component c, Action call) { try { call(); } catch (Exception e) { Log.Error($"{c.Node.Name}/{c.GetType().Name}: {e}"); } }

    /// <summary>The components that override one call, by rank and then order of activation. Hidden ones drop out by themselves.</summary>
    sealed class CallList(Calls which)
    {
        readonly List<(Component Who, int Stamp)> items = [], fresh = [];
        internal void Add(Component c) { if ((c.Calls & which) != 0) fresh.Add((c, c.Stamp)); }
        internal void Call()
        {
            foreach (var f in fresh) { int at = items.Count; while (at > 0 && items[at - 1].Who.Rank > f.Who.Rank) at--; items.Insert(at, f); }
            fresh.Clear(); // what comes to life during this pass has its first call in the next frame
            int kept = 0;
            for (int i = 0; i < items.Count; i++)
            {
                var (c, stamp) = items[i];
                if (!c.Running || c.Stamp != stamp) continue;
                items[kept++] = items[i];
                try { if (which == Calls.Update) c.OnUpdate(); else if (which == Calls.LateUpdate) c.OnLateUpdate(); else c.OnFixedStep(); }
                catch (Exception e) { Log.Error($"{c.Node.Name}/{c.GetType().Name}: {e}"); }
            }
            items.RemoveRange(kept, items.Count - kept);
        }
    }
}
