namespace Vorn.Interpreter.Instructions;

/// <summary>Through these instructions a script reaches the game. Each family stands in a file of its own; here they come together.</summary>
public static class External
{
    /// <summary>The title's named operations, for the instruction "SysCall".</summary>
    public static readonly InstructionTable<MainCore> SystemCallTable = new(
        BattleCalls.Table,
        BossCalls.Table,
        VehicleCalls.Table,
        DecoyCalls.Table,
        EndingBattleCalls.Table,
        ChapterCalls.Table,
        EndingCalls.Table,
        FinalBossCalls.Table,
        GimmickCalls.Table,
        LessonCalls.Table,
        PartyCalls.Table,
        PickCalls.Table,
        SightCalls.Table,
        StoryCalls.Table
    );

    public static readonly InstructionTable<MainCore> Table = new(
        Audio.MainTable,
        BattleEvents.Table,
        Branches.Table,
        Control.Table,
        Fader.Table,
        Items.Table,
        Leaving.Table,
        Messages.Table,
        Party.Table,
        Presence.Table,
        PuppetControl.Table,
        Travel.Table,
        View.Table
    )
    {
        ["SysCall"] = c => SystemCallTable.Run(c.Text(0), c) ?? throw new ErrorFactorBase($"Invalid System Call ({c.Text(0)})"),
    };
}
