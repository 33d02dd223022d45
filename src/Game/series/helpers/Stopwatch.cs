/*
 * Keeps named counters in groups and writes their times out. Start creates a counter, Stop and
 * Reset look it up through Find, and the Output methods format it and pass the text to Write.
 * Write sends it to the log or to the buffer, depending on the mode that the last Output call set.
 * The buffer also takes notes from AddLog and AddNowTimeLog, until FlushBuffer hands it over and
 * empties it.
 */
using System.Text;
using Engine;
using Vorn;
using Counter = System.Diagnostics.Stopwatch;

namespace System.Common;

/// <summary>Times parts of the program for developers: by category, in groups. The results go to the log, or wait in a buffer.</summary>
public sealed class Stopwatch
{
    public const string DefaultGroup = "Default";
    const string LogTag = "Stopwatch : ";

    /// <summary>
    /// Group, then category; both keep the order of insertion, which is the order of the group log.
    /// </summary>
    readonly OrderedDictionary<string, OrderedDictionary<string, Counter>> monitorGroupList = [];
    readonly StringBuilder buffer = new();
    /// <summary>
    /// Outlasts the Output call that set it, so later warnings from Stop and Reset go the same way.
    /// </summary>
    bool logBufferMode;
    /// <summary>
    /// 0 until the first note of the time.
    /// </summary>
    long prevTime;

    static readonly Kept<Stopwatch> own = new(static () => new());
    public static Stopwatch Instance => own.Value;

    public string LogBuffer => buffer.ToString();

    /// <summary>
    /// Warns only if the group is missing; an unknown category in a known group gives null without
    /// a word. The letter in missing tells which caller asked.
    /// </summary>
    Counter? Find(string category, string group, string missing)
    {
        if (monitorGroupList.TryGetValue(group, out var monitors))
            return monitors.GetValueOrDefault(category);
        DebugLogWarning($"instance not found. {missing}[{group} , {category}]");
        return null;
    }

    public void Start(string category, string group = DefaultGroup)
    {
        if (!monitorGroupList.TryGetValue(group, out var monitors))
            monitorGroupList[group] = monitors = [];
        // A fresh counter replaces one of the same name, so starting again counts from zero and
        // does not resume.
        monitors[category] = Counter.StartNew();
    }

    public void Stop(string category, string group = DefaultGroup) => Find(category, group, "s")?.Stop();

    /// <summary>
    /// Stops the counter as well as zeroing it; only Start sets one going.
    /// </summary>
    public void Reset(string category, string group = DefaultGroup) => Find(category, group, "r")?.Reset();

    /// <summary>In milliseconds; -1 for what was never started.</summary>
    public long GetElapsedTime(string category, string group = DefaultGroup) =>
        monitorGroupList.GetValueOrDefault(group)?.GetValueOrDefault(category)?.ElapsedMilliseconds ?? -1;

    static string Show(Counter counter, bool isElapsed) => isElapsed ? $"{counter.Elapsed}" : $"{counter.ElapsedMilliseconds} ms";

    public void OutputLog(string category, string group = DefaultGroup, bool isElapsed = false, bool buffer = false)
    {
        // Set before Find, whose warning already follows this mode. The parameter hides the field
        // of the same name here.
        logBufferMode = buffer;
        // The second branch covers a known group without the category; for a missing group Find
        // has warned already.
        if (Find(category, group, "l") is { } counter)
            DebugLog($"<<{group}:{category}>> : {Show(counter, isElapsed)}");
        else if (monitorGroupList.ContainsKey(group))
            DebugLogWarning($"output error. [{group} , {category}]");
    }

    /// <summary>All categories of a group in one entry, or each in its own.</summary>
    public void OutputGroupLog(string group = DefaultGroup, bool isElapsed = false, bool each = false, bool buffer = false)
    {
        logBufferMode = buffer;
        if (!monitorGroupList.TryGetValue(group, out var monitors))
            DebugLogWarning($"instance not found. l[{group}]");
        else if (each)
            foreach (var (category, counter) in monitors)
                DebugLog($"[{group}/{category}] - {Show(counter, isElapsed)}");
        else
            DebugLog($"output >> {group}\n{string.Concat(monitors.Select(m => $" ---- [{m.Key}] - {Show(m.Value, isElapsed)}\n"))}");
    }

    public void Clear() => monitorGroupList.Clear();

    /// <summary>
    /// Leaves the group in place but empty, so Find does not warn about it afterwards.
    /// </summary>
    public void Clear(string group) => monitorGroupList.GetValueOrDefault(group)?.Clear();

    /// <summary>
    /// Goes to the buffer whatever the mode is.
    /// </summary>
    public void AddLog(string s) => buffer.Append($"<external>: {s}\n");

    /// <summary>Notes the time of day, and how long ago the last such note was.</summary>
    public void AddNowTimeLog(string s)
    {
        long now = GetCurrentTimeByMillisecond();
        // The first note has no difference; notes at 5000 and 5250 end the second one with "(250
        // ms)".
        buffer.Append($"{s}: at {now}{(prevTime > 0 ? $" ({now - prevTime} ms)" : "")}\n");
        prevTime = now;
    }

    public string FlushBuffer()
    {
        string text = LogBuffer;
        buffer.Clear();
        return text;
    }

    /// <summary>
    /// Counted from local midnight, with fractions cut off.
    /// </summary>
    public static long GetCurrentTimeByMillisecond() => (long)DateTime.Now.TimeOfDay.TotalMilliseconds;

    void DebugLog(string message) => Write(message, "", Log.Info);

    void DebugLogWarning(string message) => Write(message, "WARNING:", Log.Warn);

    void Write(string message, string mark, Action<string> log)
    {
        // The mark is written only in the buffer, where no log level tells warnings apart; the tag
        // only in the log.
        if (logBufferMode)
            buffer.Append($"{mark}{message}\n");
        else
            log(LogTag + message);
    }
}
