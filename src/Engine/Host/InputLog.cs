namespace Engine;

/// <summary>All input of a run in a small text file: the seed and the window's size, then one event a line behind the number of its frame.</summary>
static class InputLog
{
    static StreamWriter? file;
    static readonly Queue<(int Frame, InputEvent Event)> script = [];
    static int start;

    /// <summary>With the seed and size that the recorded run had.</summary>
    internal static HostOptions Read(HostOptions options)
    {
        script.Clear();
        if (options.Replay is null)
            return options;
        var lines = File.ReadAllLines(options.Replay);
        foreach (string line in lines.Skip(1))
            if (line.IndexOf(' ') is > 0 and var cut)
                script.Enqueue((int.Parse(line[..cut]), InputEvent.Parse(line[(cut + 1)..])));
        var head = lines[0].Split(' ');
        return options with { Seed = int.Parse(head[0]), Size = (int.Parse(head[1]), int.Parse(head[2])) };
    }

    internal static void Start(HostOptions options)
    {
        start = Clock.Frame;
        if (options.Record is null)
            return;
        file = new(options.Record) { AutoFlush = true };
        file.WriteLine($"{options.Seed} {Window.Size.Width} {Window.Size.Height}");
        InputState.Recorder = e => file.WriteLine($"{Clock.Frame - start} {e}");
    }

    /// <summary>Puts in what was done before this frame.</summary>
    internal static void Step()
    {
        while (script.TryPeek(out var next) && next.Frame <= Clock.Frame - start)
            Input.Put(script.Dequeue().Event);
    }

    internal static void End()
    {
        InputState.Recorder = null;
        file?.Dispose();
        file = null;
    }
}
