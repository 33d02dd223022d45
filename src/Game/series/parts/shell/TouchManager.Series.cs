using Engine;

namespace System.Touch;

partial class TouchManager
{
    /// <summary>A new mask below a node; give it its size.</summary>
    public static TouchMask CreateTouchMask(Node parent) => new Node("TouchMask", parent).Add<TouchMask>();

    public void StartCheckTouch(Action? action)
    {
        StopCheckTouch();
        checkTouchRoutine = Run(Check(action));
    }

    IEnumerator<Wait> Check(Action? action)
    {
        yield return Wait.For(WaitTouch());
        action?.Invoke();
        IsTouchDuringCheck = true;
    }
}
