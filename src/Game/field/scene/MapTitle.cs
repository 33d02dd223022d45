using Common;
using Engine;
using Vorn.Management;

namespace Vorn.Map;

/// <summary>The name of the place where the player has just come, on a sign that hangs down for a moment.</summary>
public sealed partial class MapTitle : Component
{
    const float CloseTime = 2,
        kMoveSeconds = .25f,
        kHeight = 128,
        kLine = 80;

    /// <summary>From 0 above the screen to 1 where it is read.</summary>
    float shown;
    float timeCounter;
    bool isOpen;

    partial Picture sign { get; set; }
    partial Label titleText { get; set; }

    public bool IsShow() => isOpen;

    /// <summary>Message keys; an empty one is left out.</summary>
    public void Show(string areaNameId, string titleId)
    {
        var texts = MessageManager.Instance!;
        texts.SetValue("AREA_NAME", texts.GetMessage(areaNameId));
        texts.SetValue("MAP_NAME", texts.GetMessage(titleId));
        titleText.Text = texts.GetMessageByMessageConclusion(
            areaNameId == "" ? "ONLY_MAP_NAME"
            : titleId == "" ? "ONLY_AREA_NAME"
            : "MAP_NAME_AND_AREA_NAME"
        );
        sign.Box.Size = sign.Box.Size with { Y = areaNameId == "" || titleId == "" ? kHeight : kHeight + kLine };
        (isOpen, timeCounter) = (true, 0);
    }

    public void Close() => isOpen = false;

    protected override void OnUpdate()
    {
        if (isOpen && (timeCounter += Clock.Delta) >= CloseTime)
            Close();
        float next = Math.Clamp(shown + (isOpen ? 1 : -1) * Clock.Delta / kMoveSeconds, 0, 1);
        if (next == shown)
            return;
        shown = next;
        sign.Node.Active = shown > 0;
        sign.Box.Offset = new(0, (1 - Easing.EaseOutCubic(shown)) * sign.Box.Size.Y);
    }
}
