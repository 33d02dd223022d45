/*
 * Unrolls a ribbon with a text, holds it and rolls it up again: each update counts the remaining
 * time down and derives the ribbon's height from it, until the ribbon is switched off.
 */
using Common;
using Engine;

namespace Vorn.UI;

/// <summary>Says for a moment what has just been switched, or why nothing happened.</summary>
public sealed partial class OperationSwitchGuideController : Component
{
    const float kSeconds = 2,
        kMoveSeconds = .15f;

    partial Node ribbon { get; set; }
    partial Label text { get; set; }

    float whole,
        left;

    public bool IsShown => ribbon.Active;

    /// <param name="messageId">The key of its text.</param>
    public void Show(string messageId) => Say(MenuText.Of(messageId), kSeconds);

    public void Say(string what, float seconds)
    {
        text.Text = what;
        left = whole = seconds;
        Unroll();
    }

    public void Hide() => ribbon.Active = false;

    protected override void OnUpdate()
    {
        if (!ribbon.Active)
            return;
        left -= Clock.Delta;
        if (left > 0)
            Unroll();
        else
            Hide();
    }

    void Unroll()
    {
        // The lesser of time passed and time left, so one formula opens and closes: with 2 seconds
        // whole and 1.94 left, .06 / .15 gives .4.
        float open = Math.Min(whole - left, left) / kMoveSeconds;
        ribbon.Active = true;
        ribbon.Scale = new(1, Easing.EaseOutCubic(Math.Clamp(open, .1f, 1)), 1);
    }

    /// <summary>
    /// Drops the message, so that its countdown does not resume later.
    /// </summary>
    protected override void OnHidden() => Hide();
}
