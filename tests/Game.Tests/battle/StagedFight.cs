/*
 * Runs a Skirmish under a hidden host and drives the battle's progress and execution by hand.
 * Until and Finish call Frame over and over; Frame hands stacked acts to the execution and then
 * updates both. The battle manager and the act log are static and shared, so the log is emptied at
 * both ends of a fight, and the fight must be disposed before the next one.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;

namespace Game.Tests.Battle;

/// <summary>A skirmish whose acts wait for their turn and are staged frame by frame, without figures.</summary>
sealed class StagedFight : IDisposable
{
    readonly Host host = new(new() { Hidden = true });
    public readonly Skirmish Skirmish = new();

    public BattleProgressATBZuno Progress { get; } = (BattleProgressATBZuno)Battle.BattleProgress;
    public BattleActExection Execution => Battle.BattleActExection;
    public int Frames { get; private set; }

    static BattlePlugManager Battle => BattlePlugManager.Instance;

    public StagedFight()
    {
        BattleActLog.Clear();
        Progress.Init();
        Execution.SetDelegates(Progress.ActExectionEndDelegate, Progress.ActFailEndDelegate, () => { });
    }

    public void Dispose()
    {
        BattleActLog.Clear();
        Skirmish.Dispose();
        host.Dispose();
    }

    public void Frame()
    {
        Frames++;
        host.Step();
        // Stacked acts go in only while none is being staged, so a running act isn't replaced
        // midway.
        if (!Execution.GetStatingAct() && Progress.GetStackBattleActDatas() is { } acts)
            Execution.SetBattleActData(acts);
        Execution.UpdateExection();
        Progress.UpdateAlways();
        Progress.Update();
    }

    /// <summary>How many frames it took.</summary>
    public int Until(Func<bool> test, int most = 60 * 60)
    {
        // The test runs before each frame: what holds already costs 0 frames, and by default 3600
        // failed looks end in the exception.
        for (int i = 0; i < most; i++)
        {
            if (test())
                return i;
            Frame();
        }
        throw new TimeoutException($"Still {Execution.inStagingBattleActData?.Ability?.Id} after {most} frames");
    }

    /// <summary>Until nobody acts or waits for it.</summary>
    public int Finish() =>
        Until(() => Execution.IsEmptyActStack() && !Execution.GetStatingAct() && Progress.GetChantingActDataList().Count == 0);

    public static BattleActData Act(BattleUnitData user, int ability, BattleActData.ActType type, params BattleUnitData[] targets) =>
        new(user, targets, null, [MasterManager.GetData<Ability>(ability)!], type);
}
