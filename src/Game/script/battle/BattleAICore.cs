using Vorn.Battle;
using Vorn.Data;
using Vorn.Interpreter.Instructions;

namespace Vorn.Interpreter;

/// <summary>Thinks for one monster, as long as the battle's own script runs.</summary>
public class BattleAICore(int coreID) : Core(coreID)
{
    static readonly string[] nothing = [];

    /// <summary>Its place in its present table of acts, which table that is, and where it begins.</summary>
    public int turnCounter,
        tableId,
        tableStart;
    public int extraCounter;

    /// <summary>What is said with each ability; which of it follows the act, and which the second window shows.</summary>
    public readonly Dictionary<int, string[]> msgExecuteInfos = [];
    public string[] viewMsgAfterEffectIds = nothing,
        speackerSideRightIds = nothing;
    public int msgIndex;

    /// <summary>Counters that answer once in a battle, and have.</summary>
    public readonly List<int> oneCounterFlagList = [];

    public BattleEnemyData? myUnit { get; private set; }

    public void SetUnit(BattleEnemyData? battleEnemyData) => myUnit = battleEnemyData;

    protected override char Letter => 'B';

    protected override Result? Execute(string mnemonic) => Internal.Table.Run(mnemonic, this) ?? BattleAI.Table.Run(mnemonic, this);

    /// <summary>The monster as scripts see it.</summary>
    public IActSelectEnemy Me =>
        myUnit?.BattleUnitDataInfo.ActSelectController as IActSelectEnemy
        ?? throw new ErrorFactorBase($"Monster {coreID + 1} can't decide anything");
    public EnemyCharacterParameter Parameter =>
        myUnit?.BattleUnitDataInfo.Parameter as EnemyCharacterParameter
        ?? throw new ErrorFactorBase($"Monster {coreID + 1} has no parameters");

    public override void Ready()
    {
        (msgIndex, viewMsgAfterEffectIds, speackerSideRightIds) = (0, nothing, nothing);
        msgExecuteInfos.Clear();
        oneCounterFlagList.Clear();
        base.Ready();
    }

    public void Say(string key, int window) => SetText(key, window);

    /// <summary>Leaves out what failed; behind the last instruction it begins anew.</summary>
    internal void Recover()
    {
        if (pc < programCounter.Max)
        {
            Skip();
            return;
        }
        Restart();
        programCounter.JumpTo(programCounter.Min);
    }

    /// <summary>Goes on behind the address; one outside the script changes nothing.</summary>
    public Result JumpTo(int address)
    {
        programCounter.JumpTo(address);
        return Result.Next;
    }
}
