namespace Vorn.Interpreter.Instructions;

/// <summary>Through these instructions a script reaches the game. Each family stands in a file of its own and adds its rows here.</summary>
public static class External
{
    public static readonly InstructionTable<MainCore> Table = new(Messages.Table);

    /// <summary>The title's named operations, for the instruction "SysCall".</summary>
    public static InstructionTable<MainCore>? SystemCallTable { get; set; }
}
