using Vorn.Battle;
using Vorn.Interpreter.Instructions;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Interpreter;

/// Beside a battle's own script each of its monsters thinks on a core of its own.
partial class Integrator
{
    const int kBattleAICoreNum = 9;

    readonly BattleAICore[] battleAICores = [.. Enumerable.Range(0, kBattleAICoreNum).Select(id => new BattleAICore(id))];
    bool isPlayerActStop;

    /// <summary>The monster whose script runs just now.</summary>
    public BattleAICore? Thinking { get; private set; }

    /// <summary>The present battle, or the last one.</summary>
    public IBattleAccessor? battleAccessor { get; set; }
    public IBattleEntityAccessor? battleEntityAccessor { get; set; }
    public IBattleAIAccessor? battleAIAccessor { get; set; }

    /// <summary>A monster comes, or comes to again: it begins to think at once.</summary>
    public bool BattleAICoreEntry(int uid)
    {
        if (uid is < 1 or > kBattleAICoreNum)
            return false;
        var core = battleAICores[uid - 1];
        if (core.StatusRegister != Core.Status.kSleep)
            LogManager.Instance.LogWarning(LogManager.Tag.Battle, $"Battle AI Core {uid + 33} is Busy: unique id {uid} - Reset Forcely");
        core.Reset();
        if (battleAIAccessor?.GetEnemyAIScript(uid) is not { } script)
        {
            LogManager.Instance.LogWarning(LogManager.Tag.Battle, $"No script is prepared unique id {uid}");
            return false;
        }
        Enter(core, uid, script);
        core.Ready();
        return true;
    }

    /// <summary>All monsters get their scripts; those who think already go on.</summary>
    public void BattleAICoreEntry()
    {
        for (int uid = 1; uid <= kBattleAICoreNum; uid++)
            if (
                battleAICores[uid - 1] is { StatusRegister: Core.Status.kSleep } core
                && battleAIAccessor?.GetEnemyAIScript(uid) is { } script
            )
                Enter(core, uid, script);
    }

    void Enter(BattleAICore core, int uid, string script)
    {
        Format.Mnemonic[] program;
        try
        {
            program = Format.Parse(script).Mnemonics;
        }
        catch (FormatException e)
        {
            throw new ErrorFactorBase($"The script of monster {uid} can't be read: {e.Message}", e);
        }
        core.Entry(program, 0, 0, program.Length - 1);
        core.SetUnit(battleAccessor?.GetEnemyData(uid));
    }

    /// <summary>All that have a script begin. False: nobody has one.</summary>
    public bool ExecuteBattleAICores()
    {
        bool any = false;
        foreach (var core in battleAICores)
        {
            if (core.StatusRegister != Core.Status.kAwake)
                continue;
            core.Ready();
            any = true;
        }
        return any;
    }

    public bool IsBattleAICoreAlive(int uid) => battleAICores[uid - 1].IsReady;

    /// <summary>Somebody still thinks. While nobody does, the battle stands still.</summary>
    public bool IsBattleAICoreAlive()
    {
        bool isAlive = false,
            isStaging = BattlePlugManager.Instance.BattleActExection.GetStatingAct();
        foreach (var core in battleAICores)
        {
            if (!core.IsReady || battleAccessor?.GetEnemyParameter(core.coreID + 1) is not { } monster)
                continue;
            if (isStaging || !ConditionUtility.IsBattleEndByUnit(monster))
                isAlive = true;
            else
                core.Reset();
        }
        if (isAlive == isPlayerActStop)
        {
            isPlayerActStop = !isAlive;
            battleAccessor?.SetBattleUpdateEnabled(isAlive);
        }
        return isAlive;
    }

    public void PurgeBattleAI()
    {
        if (working)
            foreach (var core in battleAICores)
                core.Exit();
    }
}
