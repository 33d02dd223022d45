/*
 * Takes a callback off the state change delegate; one that was never added changes nothing.
 */
namespace Vorn.Management;

partial class GameStateTracker
{
    public void RemoveOnStateChangeListner(Action<GameStates, GameSubStates> callback) => mOnStateChangeCallback -= callback;
}
