using Vorn.Systems;

namespace Vorn.Scene;

/// <summary>A part of a main scene that takes part in the scene's states.</summary>
public interface ISceneStateProcess<TState>
{
    void StateInit(TState state);
    void StateUpdate(TState state);
    void StateExit(TState state);
}

/// <summary>Shows and drives other parts of a main scene in each of its states.</summary>
public abstract class StateSceneManager<TState> : SubSceneManager
    where TState : struct, Enum
{
    readonly string group,
        mainScene;
    readonly string[] defined; // the parts that report their set-up, each by the bit of its place
    readonly StateMachine<TState> state = new();
    readonly Dictionary<TState, ISceneStateProcess<TState>[]> stateProcessList = [];

    protected StateSceneManager(string group, string mainScene, params string[] defined)
    {
        (this.group, this.mainScene, this.defined) = (group, mainScene, defined);
        foreach (var s in Enum.GetValues<TState>())
            state.Add(
                s,
                () => Call((p, now) => p.StateInit(now)),
                () => Call((p, now) => p.StateUpdate(now)),
                () => Call((p, now) => p.StateExit(now))
            );
    }

    /// <summary>Who takes part in a state, in the order of their calls.</summary>
    protected abstract IReadOnlyList<string> GetScenes(TState state);

    public override string GetLoadAssetGroupName() => group;

    public override string GetLoadEngineSceneName() => mainScene;

    public override IReadOnlyList<string>? GetSceneTable(int tableId) => [.. defined.Select(name => $"{group}:{name}")];

    public TState GetCurrentState() => state.Current;

    public TState GetPreviousState() => state.Previous;

    /// <summary>The former state's parts leave, the new state's enter while still out of view, then they come into view.</summary>
    public void ChangeState(TState next)
    {
        state.Change(next);
        ChangeSubScenes(GetScenes(state.Current));
    }

    public void UpdateController() => state.Update();

    void Call(Action<ISceneStateProcess<TState>, TState> what)
    {
        if (stateProcessList.TryGetValue(state.Current, out var parts))
            foreach (var part in parts)
                what(part, state.Current);
    }

    /// <summary>Notes who takes part in which state, as far as the parts are loaded by now.</summary>
    public void RegisterStateProcess()
    {
        foreach (var s in Enum.GetValues<TState>())
            stateProcessList[s] = [.. GetScenes(s).Select(Find).OfType<ISceneStateProcess<TState>>()];
    }

    public int SetSceneFlag(int word, string sceneName, bool flag)
    {
        int place = Array.IndexOf(defined, sceneName);
        if (place < 0)
            return word;
        int bit = 1 << place;
        return flag ? word | bit : word & ~bit;
    }

    public bool CheckSceneFlagAllTrue(int word) => (~word & (1 << defined.Length) - 1) == 0;

    public override void Destroy()
    {
        base.Destroy();
        stateProcessList.Clear();
        state.Destroy();
    }
}
