/*
 * Show fills the labels from message keys and opens the slip; from then on OnUpdate does the rest,
 * closing it after CloseTime and moving shown towards 1 or 0. Close only turns the direction, so
 * the paper rolls up over the next updates.
 */
using Common;
using Engine;
using Vorn.Management;

namespace Vorn.Map;

/// <summary>The name of the place where the player has just come, on a slip of paper that unrolls for a moment.</summary>
public sealed partial class MapTitle : Component
{
    const float CloseTime = 2,
        kMoveSeconds = .2f,
        kHeight = 160,
        kLine = 56;

    /// <summary>From 0, rolled up, to 1 where it is read.</summary>
    float shown;
    float timeCounter;
    bool isOpen;

    partial Node sign { get; set; }
    partial Label areaText { get; set; }
    partial Label titleText { get; set; }

    public bool IsShow() => isOpen;

    /// <summary>Message keys; an empty one is left out.</summary>
    public void Show(string areaNameId, string titleId)
    {
        var texts = MessageManager.Instance!;
        texts.SetValue("AREA_NAME", texts.GetMessage(areaNameId));
        texts.SetValue("MAP_NAME", texts.GetMessage(titleId));
        string[] lines = texts
            .GetMessageByMessageConclusion(
                areaNameId == "" ? "ONLY_MAP_NAME"
                : titleId == "" ? "ONLY_AREA_NAME"
                : "MAP_NAME_AND_AREA_NAME"
            )
            .Split('\n');
        // A blank last line, the title, is replaced by RubbedOut and drawn half clear.
        bool isRubbedOut = string.IsNullOrWhiteSpace(lines[^1]);
        (areaText.Text, titleText.Text) = (lines.Length > 1 ? lines[0] : "", isRubbedOut ? UserDataManager.RubbedOut : lines[^1]);
        titleText.Color = titleText.Color.WithAlpha(isRubbedOut ? .5f : 1);
        // Two lines take 160, a single one 160 - 56 = 104.
        Box.Of(sign).Size = Box.Of(sign).Size with { Y = lines.Length > 1 ? kHeight : kHeight - kLine };
        (isOpen, timeCounter) = (true, 0);
    }

    public void Close() => isOpen = false;

    protected override void OnUpdate()
    {
        // Counted from the last Show, which sets it back to 0 even while the slip is open.
        if (isOpen && (timeCounter += Clock.Delta) >= CloseTime)
            Close();
        // With a Delta of .05 each update moves it by .25, so 4 updates unroll it.
        float next = Math.Clamp(shown + (isOpen ? 1 : -1) * Clock.Delta / kMoveSeconds, 0, 1);
        if (next == shown)
            return;
        shown = next;
        sign.Active = shown > 0;
        sign.Scale = new(Easing.EaseOutCubic(shown), 1, 1);
    }
}
