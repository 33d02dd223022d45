/*
 * Passes finish, pause and resume to the end roll's Manager, if there is one.
 */
namespace Vorn.Endroll;

partial class EndRollClinet
{
    public void Finish() => Manager?.Finish();

    public void Pause() => Manager?.Pause();

    public void Resume() => Manager?.Resume();
}
