using Vorn.Interpreter;

namespace Vorn.Battle.AI;

/// <summary>One line of a mind's way through its script.</summary>
/// <param name="Next">The address behind it, or where it led to.</param>
/// <param name="Decided">The acts that it decided.</param>
/// <param name="Seen">What a test looked at.</param>
readonly record struct MindStep(int Address, int Next, BattleActData[] Decided, string Seen = "", string? Fault = null)
{
    public bool IsJump => Next != Address + 1;
}

/// <summary>A monster's mind that remembers its way.</summary>
sealed class TracedMind() : BattleAICore(0)
{
    const int mostFaults = 20;

    readonly List<BattleActData> decided = [];

    public List<MindStep> Way { get; } = [];

    public void Decide(BattleActData act) => decided.Add(act);

    /// <summary>On to where it waits for the battle again.</summary>
    public void Think()
    {
        Way.Clear();
        for (int i = 0; i < mostFaults && IsReady; i++)
            try
            {
                Clock(0);
                return;
            }
            catch (Exception e)
            {
                Way.Add(new(pc, pc + 1, [], "", (e as AlertFactor)?.logMessage ?? e.Message));
                Recover();
            }
    }

    protected override Result? Execute(string mnemonic)
    {
        int address = pc;
        decided.Clear();
        string seen = Look(mnemonic);
        var result = base.Execute(mnemonic);
        if (result == Result.Next)
            Way.Add(new(address, pc + 1, [.. decided], seen));
        return result;
    }

    /// <summary>What tests of the monster itself depend on.</summary>
    string Look(string mnemonic) =>
        mnemonic switch
        {
            "IsCheckHp" => $"HP {Parameter.CurrentHP}",
            "IsCheckMp" => $"MP {Parameter.CurrentMP}",
            "IsModeSelecting" or "IsNotModeSelecting" => $"mode {Parameter.CurrentMode}",
            "IsVariableComparison" => $"variable {Int(0)} is {Parameter.CurrentVariableArray[Math.Max(0, Int(0))]}",
            "Act" or "LoopAct" => $"turn {Me.GetActTurn() + 1}",
            _ => "",
        };
}
