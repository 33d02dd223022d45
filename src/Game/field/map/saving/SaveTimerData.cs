/*
 * Holds a snapshot of the running timer in plain numbers and texts, which SaveMapManager.ToJson
 * takes with SaveTimer just before it writes the record.
 */
using Engine;
using Vorn.Management;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

/// <summary>The countdown that runs while the game is saved.</summary>
[JsonRecord]
public sealed partial class SaveTimerData
{
    public float RequiredSeconds { get; set; }
    public float ElapsedSeconds { get; set; }
    public int[] UpdateStateList { get; set; } = [];

    /// <summary>One of them runs at its end.</summary>
    public string[] ScriptNameList { get; set; } = [];
    public bool IsDisplayUI { get; set; }

    public void SaveTimer(GrobalTimer timer)
    {
        (RequiredSeconds, ElapsedSeconds, IsDisplayUI) = (timer.Timer.RequiredSeconcds, timer.Timer.ElapsedSeconds, timer.IsDisplayUI);
        (UpdateStateList, ScriptNameList) = (timer.ConvertToIntStateList(), timer.ScriptList);
    }

    /// <summary>
    /// Turns the numbers from ConvertToIntStateList back into states. The cast checks nothing: a
    /// number that no State has passes through as it is.
    /// </summary>
    public List<State> GetConvertUpdateStateList() => [.. UpdateStateList.Select(s => (State)s)];
}
