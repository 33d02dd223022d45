using Engine;

namespace System.Touch;

partial class TouchManager
{
    Routine checkTouchRoutine;

    /// <summary>The check that was started has seen a finger come down.</summary>
    public bool IsTouchDuringCheck { get; private set; }

    /// <summary>A new mask below a node; give it its size.</summary>
    public static TouchMask CreateTouchMask(Node parent) => new Node("TouchMask", parent).Add<TouchMask>();

    public void StartCheckTouch(Action? action)
    {
        StopCheckTouch();
        checkTouchRoutine = Run(Check(action));
    }

    public void StopCheckTouch()
    {
        IsTouchDuringCheck = false;
        checkTouchRoutine.Stop();
    }

    /// <summary>Until a finger comes down.</summary>
    public IEnumerator<Wait> WaitTouch()
    {
        while (!touchInfos[0].IsDown)
            yield return Wait.Frame;
    }

    IEnumerator<Wait> Check(Action? action)
    {
        yield return Wait.For(WaitTouch());
        action?.Invoke();
        IsTouchDuringCheck = true;
    }
}
