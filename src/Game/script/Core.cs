using Vorn.Interpreter.Instructions;

namespace Vorn.Interpreter;

/// <summary>What an instruction answers: done, once more in the next frame, the program ends, or not yet begun.</summary>
public enum Result
{
    Next,
    Blank,
    End,
    Halt,
}

/// <summary>
/// One processor of the script machine. In a frame it runs instruction after instruction until one answers something other than
/// <see cref="Result.Next"/>.
/// </summary>
public abstract class Core(int coreID)
{
    public enum Status
    {
        kSleep,
        kAwake,
        kReady,
        kBusy,
        kHalt,
    }

    /// <summary>More in one frame can only be a loop that never waits.</summary>
    const int MostClocksInAFrame = 100_000;

    public readonly int coreID = coreID;
    public ProgramCounter programCounter;

    /// <summary>Scratch values of an instruction that spans frames.</summary>
    public readonly int[] i = new int[8];
    public readonly double[] r = new double[4];
    public readonly string?[] s = new string?[4];
    Format.Mnemonic[] mnemonics = [];
    Format.Mnemonic? currentInstruction;

    public Status StatusRegister { get; protected set; }

    /// <summary>The time at which the instruction was entered in this frame; the same for all that run in it.</summary>
    public double EntryTime { get; private set; }
    public bool IsReady => StatusRegister == Status.kReady;
    public bool IsHalt => StatusRegister == Status.kHalt;
    public bool IsFirstClock => programCounter.IsFirstClock;
    public int pc => programCounter.Address;

    /// <summary>Where the present instruction stands in the source.</summary>
    public string SourceLine => currentInstruction?.label ?? "";

    /// <summary>The letter that names this kind of core in messages.</summary>
    protected abstract char Letter { get; }

    /// <summary>Runs one instruction; null when this kind of core does not know it.</summary>
    protected abstract Result? Execute(string mnemonic);

    public void Entry(Format.Mnemonic[] program, int address, int min, int max)
    {
        mnemonics = program;
        programCounter.Entry(address, min, max);
        StatusRegister = Status.kAwake;
    }

    public virtual void Ready() => StatusRegister = Status.kReady;

    public void Exit()
    {
        currentInstruction = null;
        mnemonics = [];
        StatusRegister = Status.kSleep;
    }

    public virtual void Reset()
    {
        Exit();
        programCounter = default;
        EntryTime = 0;
        Array.Clear(i);
        Array.Clear(r);
        Array.Clear(s);
    }

    /// <summary>One frame. Takes and returns the number of instructions run since the script began.</summary>
    public long Clock(long clock)
    {
        StatusRegister = Status.kBusy;
        long last = clock + MostClocksInAFrame;
        Result result;
        do
        {
            programCounter.ForwardClock();
            currentInstruction ??= mnemonics[pc];
            if (clock++ == last)
                throw new ErrorFactorBase($"{GetType().Name}:A loop without a wait at {pc}");
            EntryTime = Engine.Clock.FixedTime;
            result = Execute(currentInstruction.mnemonic)
                ?? throw new ErrorFactorBase($"{GetType().Name}:Unknown Instruction [{currentInstruction.mnemonic}] at {pc}");
            if (result == Result.Next)
                Forward();
            else if (result == Result.Halt)
                programCounter.ReverseClock();
        } while (result == Result.Next);
        StatusRegister = result == Result.End ? Status.kHalt : Status.kReady;
        return clock;
    }

    /// <summary>Leaves out the instruction that failed; the core goes on behind it in the next frame.</summary>
    internal void Skip()
    {
        Forward();
        StatusRegister = Status.kReady;
    }

    /// <summary>Whatever it was doing is forgotten; where it goes on is the caller's choice.</summary>
    protected void Restart()
    {
        currentInstruction = null;
        StatusRegister = Status.kReady;
    }

    void Forward()
    {
        currentInstruction = null;
        if (!programCounter.ForwardStep())
            throw new ErrorFactorBase("Invalid instruction address");
    }

    /// <summary>The name of the instruction behind this one; empty at the end.</summary>
    public string GetNextMnemonic() => pc < programCounter.Max ? mnemonics[pc + 1].mnemonic : "";

    /// <summary>Equal for all that one program does.</summary>
    public object Program => (mnemonics, programCounter.Min);

    /// <summary>The instructions behind this one, as they are written.</summary>
    public IEnumerable<Format.Mnemonic> Ahead()
    {
        for (int next = pc + 1; next <= programCounter.Max; next++)
            yield return mnemonics[next];
    }

    // ---- the operands of the current instruction, by kind and place; one without a default is required

    public int Int(int place) => Required(currentInstruction!.operands.iValues, place, "iValues");

    public int Int(int place, int absent) => Operand(currentInstruction!.operands.iValues, place, absent);

    public double Real(int place) => Required(currentInstruction!.operands.rValues, place, "rValues");

    public double Real(int place, double absent) => Operand(currentInstruction!.operands.rValues, place, absent);

    public string Text(int place) => Required(currentInstruction!.operands.sValues, place, "sValues");

    public string Text(int place, string absent) => Operand(currentInstruction!.operands.sValues, place, absent);

    public bool HasReals => currentInstruction!.operands.rValues is { Length: > 0 };
    public ReadOnlySpan<int> Ints => currentInstruction!.operands.iValues;
    public ReadOnlySpan<string> Texts => currentInstruction!.operands.sValues;
    public ReadOnlySpan<double> Reals => currentInstruction!.operands.rValues;

    /// <summary>The texts to keep.</summary>
    public string[] TextList => currentInstruction!.operands.sValues ?? [];

    /// <summary>Gives the current instruction this text to show, in this window.</summary>
    protected void SetText(string key, int window)
    {
        var operands = currentInstruction!.operands;
        operands.sValues = [key];
        if (operands.iValues is [_, ..])
            operands.iValues[0] = window;
    }

    static T Operand<T>(T[]? values, int place, T absent) => values is not null && place < values.Length ? values[place] : absent;

    T Required<T>(T[]? values, int place, string kind) =>
        values is not null && place < values.Length
            ? values[place]
            : throw new ErrorFactorBase(
                $"Missing Operand {(values is null ? "(null) " : "")}{Letter}{coreID}-{currentInstruction!.mnemonic} at {pc}: {kind}[{place}]"
            );
}
