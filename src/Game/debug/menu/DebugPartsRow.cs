/*
 * Ties one menu entry to its labels. Show fills them when the row is given an entry, OnUpdate
 * rereads the value later on, since it can change while the row stays, and Less and More pass a
 * step of -1 or 1 to the DebugMenuController above.
 */
using Engine;
using Vorn.UI;

namespace Vorn.Debugs;

/// <summary>How a line of a page is seen.</summary>
public sealed partial class DebugPartsRow : ChoiceRow<DebugPartsBase>
{
    partial Label text { get; set; }
    partial Label valueText { get; set; }

    /// <summary>For the mouse: a step each way.</summary>
    partial Node steps { get; set; }

    protected override void Show(DebugPartsBase entry)
    {
        text.Text = entry.Text;
        steps.Active = entry.HasSteps;
        OnUpdate();
    }

    protected override void OnUpdate() => valueText.Text = Entry?.Shown ?? "";

    protected override void SetTextColor(Color color) => text.Color = valueText.Color = color;

    public void Less() => Step(-1);

    public void More() => Step(1);

    void Step(int way)
    {
        // A row without an entry, or without a menu above it, ignores the step.
        if (Entry is { } entry)
            Node.Above<DebugMenuController>()?.Step(entry, way);
    }
}
