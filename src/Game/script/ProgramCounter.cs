namespace Vorn.Interpreter;

/// <summary>Where a core stands, how long it has been there, and how far it may go.</summary>
public struct ProgramCounter
{
    public int Address { get; private set; }

    /// <summary>How often the instruction here has been run; 1 during its first run.</summary>
    public int ClockCount { get; private set; }
    public int Min { get; private set; }
    public int Max { get; private set; }

    /// <summary>True in the first frame of an instruction, when it starts what it will wait for.</summary>
    public readonly bool IsFirstClock => ClockCount == 1;

    public void Entry(int address, int min, int max) => (Address, ClockCount, Min, Max) = (address, 0, min, max);

    public bool JumpTo(int address)
    {
        if (address < Min || address > Max)
            return false;
        (Address, ClockCount) = (address, 0);
        return true;
    }

    public bool ForwardStep() => JumpTo(Address + 1);

    public void ForwardClock() => ClockCount++;

    public void ReverseClock() => ClockCount--;
}
