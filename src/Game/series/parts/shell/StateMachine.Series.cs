/*
 * Leaves the running state first, then forgets it and the one before.
 */
namespace Vorn.Systems;

partial class StateMachine<T>
{
    public void Exit()
    {
        Leave();
        current = previous = null;
    }
}
