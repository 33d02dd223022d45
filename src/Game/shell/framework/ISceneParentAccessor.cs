using Vorn.Management;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// <summary>The main game as its parts and services see it.</summary>
public interface ISceneParentAccessor
{
    void RequestTask(ITask task);
    void ChangeState(State state, Arguments? arguments = null);
    State CurrentState();
    bool IsPlayable(State state);
}
