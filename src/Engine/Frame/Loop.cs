namespace Engine;

/// <summary>One logic frame, in eleven fixed steps. The window calls it 60 times a second; a test calls it by hand.</summary>
public static class Loop
{
    static readonly CallList fixedSteps = new(Calls.FixedStep, Moment.FixedStep),
        updates = new(Calls.Update, Moment.Update),
        lateUpdates = new(Calls.LateUpdate, Moment.LateUpdate);
    static readonly List<Component> starting = [];

    /// <summary>Engine parts hook into the step they belong to (devices 1, pointer 3, triggers 6, animators 7, layout 9, cameras 11).</summary>
    internal static readonly Action?[] Inner = new Action?[12];

    public static void Step(float seconds = 1 / 60f)
    {
        MainThread.Enter();
        // 1: clocks, devices, finished loads, notices
        Clock.Advance(seconds);
        Run(Inner[1]);
        Notices.Give();
        // 2: fixed step
        if (Clock.Scale > 0)
            fixedSteps.Call();
        // 3: pointer, drag, scroll and text events, by the last layout
        Run(Inner[3]);
        // 4: first calls
        Start();
        // 5: updates, by rank
        updates.Call();
        // 6: what waits
        Run(Inner[6]);
        Routines.Step(endOfFrame: false);
        MainThread.Context.Run();
        // 7: controllers, clip events, particles
        Run(Inner[7]);
        // 8: late updates
        lateUpdates.Call();
        // 9: layout
        Run(Inner[9]);
        // 10: end of frame, and layout of what it touched
        Routines.Step(endOfFrame: true);
        Run(Inner[9]);
        // 11: teardown, cameras
        World.Bury();
        Run(Inner[11]);
    }

    /// <summary>A component begins to run: it joins the calls that its class has.</summary>
    internal static void Enter(Component c)
    {
        if (!c.Started)
            starting.Add(c);
        fixedSteps.Add(c);
        updates.Add(c);
        lateUpdates.Add(c);
    }

    static void Start()
    {
        for (int i = 0; i < starting.Count; i++)
            if (starting[i] is { IsRunning: true, Started: false } c)
            {
                c.Started = true;
                c.Tell(Moment.Start);
            }
        starting.Clear();
    }

    static void Run(Action? part)
    {
        try
        {
            part?.Invoke();
        }
        catch (Exception e)
        {
            Life.Report(null, e);
        }
    }
}
