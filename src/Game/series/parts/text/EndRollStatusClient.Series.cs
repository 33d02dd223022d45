/*
 * Passes pause and resume to the Window; without one nothing happens.
 */
namespace Vorn.Endroll;

partial class EndRollStatusClient
{
    public void Pause() => Window?.Pause();

    public void Resume() => Window?.Resume();
}
