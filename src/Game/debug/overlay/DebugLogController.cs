/*
 * Holds the newest 256 lines and shows them as one text. Log and Clear change the list, then Show
 * builds the whole label anew and resets the scroll position. While the node is inactive Log drops
 * its line, but earlier ones stay.
 */
using Engine;

namespace VornDebug;

/// <summary>Lines for whoever watches the game, over its picture. Nothing is written while it is hidden.</summary>
public sealed partial class DebugLogController : Component
{
    const int maxLog = 256;

    readonly List<string> logs = [];

    partial ScrollArea scrollRect { get; set; }
    partial Label text { get; set; }

    public bool IsActive
    {
        get => Node.Active;
        set => Node.Active = value;
    }

    internal string Text => text.Text;

    public void Log(string line)
    {
        if (!IsActive)
            return;
        logs.Add(line);
        // One call adds one line, so removing one is enough: the 257th pushes out the first.
        if (logs.Count > maxLog)
            logs.RemoveAt(0);
        Show();
    }

    public void Clear()
    {
        logs.Clear();
        Show();
    }

    public void ClipCopy() => Device.Clipboard = text.Text;

    void Show()
    {
        text.Text = string.Concat(logs.Select(static l => l + "\n"));
        scrollRect.Position = default;
    }
}
