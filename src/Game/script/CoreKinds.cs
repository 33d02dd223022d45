using Vorn.Interpreter.Instructions;

namespace Vorn.Interpreter;

/// <summary>Runs the script itself.</summary>
public sealed class MainCore() : Core(0)
{
    readonly Stack<int> callStack = new();

    protected override char Letter => 'M';

    protected override Result? Execute(string mnemonic) =>
        Internal.Table.Run(mnemonic, this) ?? Internal.Main.Table.Run(mnemonic, this) ?? External.Table.Run(mnemonic, this);

    public void Push(int address) => callStack.Push(address);

    public int Pop() => callStack.TryPop(out int address) ? address : throw new ErrorFactorBase("Stack Underflow");

    public Result JumpTo(int address) => programCounter.JumpTo(address) ? Result.Next : throw new ErrorFactorBase("Invalid Jump Address");

    public override void Reset()
    {
        base.Reset();
        callStack.Clear();
    }
}

/// <summary>Names of instructions and what runs them, for one kind of core.</summary>
public sealed class InstructionTable<TCore> : Dictionary<string, Func<TCore, Result>>
    where TCore : Core
{
    /// <summary>A new one, or all that these families know.</summary>
    public InstructionTable(params ReadOnlySpan<InstructionTable<TCore>> families)
    {
        foreach (var family in families)
        foreach (var (name, run) in family)
            Add(name, run);
    }

    /// <summary>The same instructions for one kind of core.</summary>
    public InstructionTable<TOther> For<TOther>()
        where TOther : TCore
    {
        var table = new InstructionTable<TOther>();
        foreach (var (name, run) in this)
            table.Add(name, run);
        return table;
    }

    public Result? Run(string mnemonic, TCore core) => TryGetValue(mnemonic, out var instruction) ? instruction(core) : null;
}
