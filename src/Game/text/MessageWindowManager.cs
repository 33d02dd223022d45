/*
 * Cuts a message into pages of at most three laid-out lines and shows them one at a time. Play
 * places the window, builds the pages and shows the first; OnUpdate turns them by key. Turning the
 * last page ends the playing but leaves the window visible until Close.
 */
using System.Text;
using Engine;
using Vorn.Systems.Message;
using Vorn.UI;
using Key = System.Input.Key;
namespace Vorn.Message;

public enum WindowType { Field, Battle, AllScreen }
public enum WindowAnchor { Non, Upper, Center, Under }
public enum SpeakerAnchor { Left, Right }

/// <summary>The window in which people talk. It shows a page at a time; a key turns it.</summary>
public sealed partial class MessageWindowManager : SingletonComponent<MessageWindowManager>
{
    const int kLines = 3;
    const float kMargin = 32;

    readonly List<string> pages = [];
    int page;
    bool isPlaying;

    partial Node window { get; set; }
    partial Label messageText { get; set; }
    partial Node plate { get; set; }
    partial Label speakerText { get; set; }
    partial Node next { get; set; }

    /// <summary>The player has not turned the last page yet.</summary>
    public bool IsOpen() => isPlaying;
    public bool IsEndWaiting() => page == pages.Count - 1;

    public void Play(string speaker, List<BaseContent> content, WindowAnchor anchor)
    {
        window.Active = isPlaying = true;
        // The side serves as anchor and pivot alike, and the margin points inwards: Under gives an
        // offset of 32, Center 0, and Upper or Non -32.
        float side = anchor switch { WindowAnchor.Under => 0, WindowAnchor.Center => .5f, _ => 1 };
        var box = window.Box!;
        (box.AnchorMin, box.AnchorMax) = (box.AnchorMin with { Y = side }, box.AnchorMax with { Y = side });
        (box.Pivot, box.Offset) = (box.Pivot with { Y = side }, new(0, kMargin * (1 - 2 * side)));
        plate.Active = speaker != "";
        speakerText.Text = speaker;
        SetPages(content);
        Show(0);
    }
    public void Close() => window.Active = isPlaying = false;
    /// <summary>
    /// Needs a message that is playing, since before the first Play there are no pages to turn.
    /// </summary>
    public void ExecutionInputAction()
    {
        if (IsEndWaiting()) isPlaying = false;
        else Show(page + 1);
    }

    void SetPages(List<BaseContent> content)
    {
        pages.Clear();
        var text = new StringBuilder();
        foreach (var part in content)
            if (part is NewPageContent) Break(text);
            else text.Append(part.ContentText);
        Break(text);
    }
    void Break(StringBuilder text)
    {
        string all = text.ToString();
        text.Clear();
        var lines = messageText.Lay(all).Lines;
        // Seven lines start pages at 0, 3 and 6, the last holding a single line.
        for (int i = 0; i < lines.Count; i += kLines) pages.Add(all[lines[i].First..lines[Math.Min(i + kLines, lines.Count) - 1].End].TrimEnd('\n'));
        // Even an empty text gets a page, so Show(0) finds one.
        if (lines.Count == 0) pages.Add("");
    }
    void Show(int number)
    {
        page = number;
        messageText.Text = pages[number];
    }

    protected override void OnUpdate()
    {
        // Blinks by half units of time: 3.2 gives 6 and shows the mark, 3.6 gives 7 and hides it.
        next.Active = isPlaying && (int)(Clock.Time * 2) % 2 == 0;
        if (isPlaying && MenuKeys.Chosen()) ExecutionInputAction();
    }
}
