using System.Common;
using Engine;

namespace Vorn.UI;

/// <summary>One step at a press, and more and more of them while it is held.</summary>
public sealed partial class StepButton : Component, IPressListener, IClickListener
{
    const float First = .23f;

    readonly TimeFunction pace = new();
    bool isHeld,
        isFresh;

    void IPressListener.OnPointerDown(Pointer pointer)
    {
        Press();
        isHeld = true;
    }

    /// <summary>One step, as by a short tap.</summary>
    public void Press()
    {
        isFresh = true;
        pace.Reset();
    }

    void IPressListener.OnPointerUp(Pointer pointer) => isHeld = false;

    /// <summary>It goes at the last step, and then nobody tells it that it was let go.</summary>
    protected override void OnHidden() => isHeld = false;

    /// <summary>Heard here, so that the window below doesn't take it for an answer.</summary>
    void IClickListener.OnPointerClick(Pointer pointer) { }

    /// <summary>Once a frame, while it counts.</summary>
    public void Update(Action step, float acceleration, float least)
    {
        if (isHeld || isFresh)
            pace.Function(step, isFresh ? 0 : First, acceleration, least, true);
        isFresh = false;
    }
}
