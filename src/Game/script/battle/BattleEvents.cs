/*
 * Runs the instructions of the battle's own script against the battle accessor. An instruction
 * that takes time begins its work when IsFirstClock is true, returns Blank to be called again, and
 * returns Next once the battle reports the end. Alone and Together bracket those waits during
 * which monsters must not act: the first stores their former state in c.i, the second puts it
 * back. What has to outlast a frame is kept in the core's registers c.i and c.r, as the methods
 * themselves hold nothing.
 */
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Management;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>What a battle's own script does: it starts the minds of the monsters, lets somebody act, brings others in, and ends the battle.</summary>
static class BattleEvents
{
    /// <summary>
    /// Compared with the operand that names a side. What any other value means is up to the
    /// instruction: the enemies, or nothing at all.
    /// </summary>
    const int Party = 1;

    /// <summary>Where a waiting instruction keeps whether monsters could act before.</summary>
    const int Before = 7;

    static IBattleAccessor Battle => Integrator.Instance!.battleAccessor ?? throw new ErrorFactorBase("There is no battle");

    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["ExecBattleAI"] = ExecBattleAI,
        ["SyncBattleAI"] = _ =>
        {
            // Local variable 0 becomes 1 once no monster's core is alive, so a script can loop on
            // it.
            DataStorage.Instance.Set(DataStorage.Category.kScriptLocalVariable, 0, Integrator.Instance!.IsBattleAICoreAlive() ? 0 : 1);
            return Next;
        },

        ["BattleAction"] = BattleAction,
        ["BattleSyncAction"] = _ => Battle.IsNowAttackStaging() ? Blank : Next,
        ["BattleStagingAct"] = _ => Battle.IsEndAct() ? Next : Blank,
        ["BattleAnim"] = c =>
        {
            if (c.Int(0) == Party)
                Battle.SwitchingAnim(c.Int(1), (SpriteEntityState)c.Int(2));
            return Next;
        },
        ["PlayBattleEffect"] = PlayBattleEffect,
        ["SyncBattleEffect"] = _ => Battle.IsPlayEndEffect() ? Next : Blank,

        ["ATBGaugeMax"] = ATBGaugeMax,
        ["BattleCondition"] = BattleCondition,
        ["BattleAddFellow"] = c =>
            c.IsFirstClock ? Alone(c, () => Battle.InBattlePlayer(c.Int(0)))
            : Battle.IsEndAct() ? Together(c)
            : Blank,
        ["BattleAddEnemy"] = c =>
            c.IsFirstClock ? Alone(c, () => AddEnemy(c.Int(0), c.Int(1)))
            : Battle.InBattleActionIsOver() ? Together(c)
            : Blank,
        ["BattleInteractive"] = c =>
        {
            // The operand is turned round here: 0 forbids the players to act, while in
            // BattleSleepEnemy it is any other value that holds the monsters back.
            Battle.SetNoActPlayer(c.Int(0) == 0);
            return Next;
        },
        ["BattleSleepEnemy"] = c =>
        {
            Battle.SetNoActEnemy(c.Int(0) != 0);
            return Next;
        },
        ["BattlePause"] = c =>
        {
            Battle.SetBattleUpdateEnabled(c.Int(0) == 0);
            return Next;
        },

        ["WaitToBattleStart"] = _ => Battle.IsBattlePlay() ? Next : Blank,
        ["BattleEndEnabled"] = c =>
        {
            Battle.SetEndEnable(c.Int(0) != 0);
            return Next;
        },
        ["BattleForceExit"] = _ =>
        {
            Battle.Force();
            return Next;
        },
        ["BattleForceExitOnSave"] = _ =>
        {
            Battle.ForceOnSave();
            return Next;
        },
        ["GetEnemyMode"] = GetEnemyMode,
    };

    static Result ExecBattleAI(MainCore _)
    {
        Integrator.Instance!.BattleAICoreEntry();
        // The cores have to be entered before they can be executed. If none runs, that is only
        // logged and the script goes on.
        if (!Integrator.Instance.ExecuteBattleAICores())
            Engine.Log.Warn("No core is awaken");
        return Next;
    }

    /// <summary>Monsters wait while it happens.</summary>
    static Result Alone(MainCore c, Action begin)
    {
        begin();
        // The answer of SetNoActEnemy is kept for Together, so monsters already put to sleep by
        // BattleSleepEnemy stay asleep afterwards.
        c.i[Before] = Battle.SetNoActEnemy(true) ? 1 : 0;
        return Blank;
    }

    static Result Together(MainCore c)
    {
        // Every way out of a wait begun with Alone has to pass here, or the monsters stay idle.
        Battle.SetNoActEnemy(c.i[Before] != 0);
        return Next;
    }

    /// <summary>Whoever stood there makes room.</summary>
    static void AddEnemy(int monster, int place)
    {
        // Cleared first, because the join begun by InBattleEnemy waits as long as somebody who
        // isn't down holds the place.
        BattlePlugManager.Instance.BattleStatusControl.BattleStatusControlInfo.RemoveEnemyData(place);
        Battle.InBattleEnemy(monster, place, false);
    }

    /// <summary>Nobody can mean this member now; 0 is nobody in particular.</summary>
    static bool PlayerIsNotTarget(int id) => id != 0 && BattleUtility.IsNotTargeting(Battle.GetPlayerParameter(id), true);

    static Result BattleAction(MainCore c)
    {
        // Later calls only wait for the staging to end; the attack is ordered once, on the first.
        if (!c.IsFirstClock)
            return Battle.IsNowAttackStaging() ? Blank : Next;
        // Operands 0 and 1 are the side and number of the actor, 2 the ability, 3 and 4 the side
        // and number of the target. A monster's attack on a member who can't be targeted is
        // dropped without waiting; target 0 passes that test.
        int actor = c.Int(1),
            ability = c.Int(2),
            target = c.Int(4);
        bool isOnParty = c.Int(3) == Party;
        if (c.Int(0) == Party)
        {
            if (c.Int(3) == 2)
                Battle.PlayerAttackToEnemy(actor, target, ability);
            else
                Battle.PlayerAttackToPlayer(actor, target, ability);
        }
        else if (!isOnParty)
            Battle.EnemyAttackToEnemy(actor, target, ability);
        else if (PlayerIsNotTarget(target))
            return Next;
        else
            Battle.EnemyAttackToPlayer(actor, target, ability);
        // The sixth operand may be missing and then counts as 0, which waits.
        return c.Int(5, 0) != 0 ? Next : Blank;
    }

    static Result PlayBattleEffect(MainCore c)
    {
        if (!c.IsFirstClock)
            return Battle.IsPlayEndEffect() ? Next : Blank;
        if (c.Int(0) == Party)
            Battle.PlayEffectToPlayer([c.Int(1)], c.Int(2));
        else
            Battle.PlayEffectToEnemy([c.Int(1)], c.Int(2));
        // Waits unless the fourth operand is given and isn't 0. The wait ends when no effect at
        // all is running, not just this one.
        return c.Int(3, 0) == 0 ? Blank : Next;
    }

    /// <summary>Fills a member's gauge, at once or evenly.</summary>
    static Result ATBGaugeMax(MainCore c)
    {
        const float full = 100;
        if (c.IsFirstClock)
        {
            if (c.Int(0) != Party)
                return Next;
            (c.i[0], c.r[1], c.r[2], c.r[3]) = (c.Int(1), Battle.GetATBGaugeByPlayer(c.Int(1)), c.EntryTime, c.Real(0));
            // Without a duration the gauge is filled at once and the monsters aren't held. The
            // test also keeps the division further down from dividing by 0.
            if (c.r[3] > 0)
                return Alone(c, () => { });
            Battle.SetATBGaugeByPlayer(c.i[0], full);
            return Next;
        }
        // From a gauge of 40 over a duration of 2, after 0.5 the part is 0.25 and the gauge 40 +
        // 0.25 * 60 = 55. Capped at 1, it ends at exactly 100.
        double part = Math.Min(1, (c.EntryTime - c.r[2]) / c.r[3]);
        Battle.SetATBGaugeByPlayer(c.i[0], (float)(c.r[1] + part * (full - c.r[1])));
        return part < 1 ? Blank : Together(c);
    }

    /// <summary>Whoever can't be reached can't be given one, but can lose it. A monster that falls is waited for.</summary>
    static Result BattleCondition(MainCore c)
    {
        // Reached only after lamp_out on a monster, as every other case returns Next on the first
        // call.
        if (!c.IsFirstClock)
            return Battle.IsEndDownAnimation() ? Together(c) : Blank;
        int id = c.Int(1),
            condition = c.Int(2);
        bool isAdded = c.Int(3) != 0;
        if (c.Int(0) == Party)
        {
            // Removal comes before the target test, so a member out of reach can still be freed of
            // a condition.
            if (!isAdded)
                Battle.RecoveryConditionPlayer(id, condition);
            else if (!PlayerIsNotTarget(id))
                Battle.AddConditionByPlayer(id, condition);
            return Next;
        }
        if (isAdded)
            Battle.AddConditionByEnemy(id, condition);
        else
            Battle.RecoveryConditionEnemy(id, condition);
        // Nothing is left to begin, so Alone gets an empty action and only holds the monsters
        // back.
        return condition == Rows.Condition.lamp_out ? Alone(c, () => { }) : Next;
    }

    static Result GetEnemyMode(MainCore c)
    {
        const DataStorage.Category local = DataStorage.Category.kScriptLocalVariable;
        // Variable 1 is both question and answer: with operand 1 at 5, it is replaced by the
        // monster's mode only if it holds 5. Otherwise, or without such a monster, it stays as it
        // is.
        if (DataStorage.Instance.Get(local, 1) == c.Int(1) && Battle.GetEnemyParameter(c.Int(0)) is Data.EnemyCharacterParameter enemy)
            DataStorage.Instance.Set(local, 1, enemy.CurrentMode);
        return Next;
    }
}
