namespace Vorn.Interpreter.Instructions;

/// <summary>Through these instructions a script reaches the game. Each family stands in a file of its own; here they come together.</summary>
public static class External
{
    /// <summary>The title's named operations, for the instruction "SysCall".</summary>
    public static readonly InstructionTable<MainCore> SystemCallTable = new(EndingCalls.Table);

    public static readonly InstructionTable<MainCore> Table = new(Audio.MainTable, Fader.Table, Messages.Table, Items.Table, PuppetControl.Table, Story.Table)
    {
        ["SysCall"] = c => SystemCallTable.Run(c.Text(0), c) ?? throw new WarningFactorBase($"There is no system call {c.Text(0)}"),
    };
}
