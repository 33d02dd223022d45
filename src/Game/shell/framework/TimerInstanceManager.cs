using Engine;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Management;

/// <summary>A countdown that runs only in some states of the main game.</summary>
public abstract class TimerStructure(float requiredSec, List<State> states)
{
    public Timer.Timer Timer { get; } = new(requiredSec);

    public bool ContainsState(State state) => states.Contains(state);

    /// <summary>For saved games.</summary>
    public int[] ConvertToIntStateList() => [.. states.Select(s => (int)s)];
}

/// <summary>The one countdown of the whole game; when it runs out, one of its scripts is run.</summary>
public sealed class GrobalTimer(float requiredSec, List<State> states, string[] scriptList, bool isDisplayUI)
    : TimerStructure(requiredSec, states)
{
    public string[] ScriptList => scriptList;
    public bool IsDisplayUI => isDisplayUI;

    public string GetRandomScript() => scriptList.Length == 0 ? "" : scriptList[Chance.Play.Int(0, scriptList.Length)];
}

/// <summary>A fuse, a puzzle that resets: a countdown with a name and a callback.</summary>
public sealed class GimmickTimer(float requiredSec, List<State> states) : TimerStructure(requiredSec, states)
{
    public bool IsLoop { get; init; }

    /// <summary>Shows the elapsed time of the global countdown in place of its own.</summary>
    public bool IsFollowGrobalTimer { get; init; }
    public Action? OnFinishedCallback { get; init; }
    public Action? OnRewindedCallback { get; init; }
}

/// <summary>Who runs the script of a countdown that has run out.</summary>
public interface ITimerEventHandle
{
    void EventRunScriptFromTimer(string scriptName, GrobalTimer timer);
    void ClearTimerEvent();
}

/// <summary>Holds all scripted countdowns; the states of the main game step them.</summary>
public sealed partial class TimerInstanceManager
{
    public const string HelpWaitTimerKey = "HELP_TIMER";

    readonly OrderedDictionary<string, GimmickTimer> updatedGimmickTimerList = [];
    readonly List<string> reservedRemoveGimmickTimerKeyList = [];
    ITimerEventHandle? eventHandle;

    static readonly Kept<TimerInstanceManager> own = new(static () => new());
    public static TimerInstanceManager Instance => own.Value;

    public GrobalTimer? GrobalTimer { get; private set; }

    public void SetEventHandle(ITimerEventHandle? handle) => eventHandle = handle;

    public void SetGrobalTimer(float requiredSec, List<State> states, string[] scriptList, bool isDisplayUI)
    {
        RemoveGrobalTimer();
        GrobalTimer = new(requiredSec, states, scriptList, isDisplayUI);
    }

    public void SetGrobalTimerElapsedSeconds(float seconds) => GrobalTimer?.Timer.SetElapsedSeconds(seconds);

    public void ResetGrobalTimer() => GrobalTimer?.Timer.Reset();

    public void SuspendGrobalTimer() => GrobalTimer?.Timer.Suspend();

    public void ResumeGrobalTimer() => GrobalTimer?.Timer.Resume();

    public void RemoveGrobalTimer()
    {
        GrobalTimer = null;
        eventHandle?.ClearTimerEvent();
    }

    /// <summary>A name that is taken keeps its timer and all its settings.</summary>
    public Timer.Timer AddGimmickTimer(
        string keyName,
        float requiredSec,
        List<State> states,
        Action? onFinished,
        bool isLoop = false,
        bool isFollowGrobalTimer = false,
        Action? onRewinded = null
    )
    {
        if (!updatedGimmickTimerList.TryGetValue(keyName, out var timer))
            updatedGimmickTimerList[keyName] = timer = new(requiredSec, states)
            {
                IsLoop = isLoop,
                IsFollowGrobalTimer = isFollowGrobalTimer,
                OnFinishedCallback = onFinished,
                OnRewindedCallback = onRewinded,
            };
        return timer.Timer;
    }

    /// <summary>Callbacks of a timer remove in the deferred way only, since the timers are being walked then.</summary>
    public void RemoveGimmickTimer(string keyName, bool immediateDestroy = false)
    {
        if (immediateDestroy)
            updatedGimmickTimerList.Remove(keyName);
        else if (updatedGimmickTimerList.ContainsKey(keyName))
            reservedRemoveGimmickTimerKeyList.Add(keyName);
    }

    /// <summary>One frame of counting in this state.</summary>
    public void UpdateTimer(State currentState)
    {
        if (GrobalTimer is { } global && global.ContainsState(currentState) && global.Timer.Update(Clock.Delta))
            eventHandle?.EventRunScriptFromTimer(global.GetRandomScript(), global);
        for (int i = 0; i < updatedGimmickTimerList.Count; i++) // a callback may start another one
            if (updatedGimmickTimerList.GetAt(i) is var (key, timer) && timer.ContainsState(currentState) && IsOver(timer, currentState))
                reservedRemoveGimmickTimerKeyList.Add(key);
        foreach (string key in reservedRemoveGimmickTimerKeyList)
            updatedGimmickTimerList.Remove(key);
        reservedRemoveGimmickTimerKeyList.Clear();
    }

    /// <summary>A timer that follows the global one stays through a battle, which may set the countdown back.</summary>
    bool IsOver(GimmickTimer timer, State currentState)
    {
        bool follows = timer.IsFollowGrobalTimer,
            inBattle = currentState == State.Battle;
        if (follows && GrobalTimer is { } global)
        {
            if (inBattle && timer.Timer.IsFinished && timer.Timer.RequiredSeconcds > global.Timer.ElapsedSeconds)
            {
                timer.Timer.Reset();
                timer.OnRewindedCallback?.Invoke();
            }
            timer.Timer.SetElapsedSeconds(global.Timer.ElapsedSeconds);
        }
        if (!timer.Timer.Update(Clock.Delta))
            return !inBattle && follows && timer.Timer.IsFinished;
        timer.OnFinishedCallback?.Invoke();
        if (timer.IsLoop)
            timer.Timer.Reset();
        return !timer.IsLoop && !(inBattle && follows);
    }

    /// <summary>Before the timers of a saved game are put back: only the one for the idle help stays.</summary>
    public void InGameLoadResetTimer()
    {
        RemoveGrobalTimer();
        foreach (string key in updatedGimmickTimerList.Keys.Where(k => k != HelpWaitTimerKey).ToArray())
            updatedGimmickTimerList.Remove(key);
    }

    public void Clear()
    {
        RemoveGrobalTimer();
        updatedGimmickTimerList.Clear();
        reservedRemoveGimmickTimerKeyList.Clear();
        eventHandle = null;
    }
}
