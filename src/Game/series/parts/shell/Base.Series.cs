/*
 * Passes pausing on to key; without one, it counts as not paused.
 */
namespace System.FunctionCurves;

partial class Base
{
    public void Pause(bool flag) => key?.Pause(flag);

    public bool IsPaused() => key?.IsPaused() ?? false;
}
