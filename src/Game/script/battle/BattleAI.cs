using Vorn.Battle;
using Vorn.Systems;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>
/// What the minds of monsters are made of. A script waits at "SyncAI" until the battle wants something of the monster. Then it runs through
/// to the next "SyncAI", and each act on the way takes place if it answers just that.
/// </summary>
public static partial class BattleAI
{
    public static readonly InstructionTable<BattleAICore> Table;

    static BattleAI() => Table = new(Acts, Counters, Checks, Modes, Targets);

    static readonly InstructionTable<BattleAICore> Acts = new()
    {
        ["SyncAI"] = SyncAI,
        ["JumpBattleAI"] = c => c.JumpTo(c.Int(0)),
        ["FinalAttackJump"] = c => c.Me.IsReadyActFinalAttack ? c.JumpTo(c.Int(0)) : Next,
        ["StartTable"] = StartTable,
        ["EndTable"] = EndTable,

        ["Act"] = Act,
        ["LoopAct"] = Row(
            c => c.Me.IsReadyActNormal,
            me => me.SetActAbilityLoopAttack,
            (me, c, count) => me.AddAdvancedActCounter(count, c.myUnit)
        ),
        ["FirstLoopAttackAct"] = Row(
            c => c.Me.IsReadyActFirstAttack,
            me => me.SetActAbilityFirstAttack,
            (me, _, _) => me.SetFirstAttackFlag(false)
        ),
        ["FinalLoopAttackAct"] = Row(IsDying, me => me.SetActAbilityFinalAttack),
        ["FirstAttackAct"] = Once(
            c => c.Me.IsReadyActFirstAttack,
            0,
            me => me.SetActAbilityFirstAttack,
            c => c.Me.SetFirstAttackFlag(false)
        ),
        ["FinalAttackAct"] = Once(IsDying, 0, me => me.SetActAbilityFinalAttack),
        ["TimerAttackAct"] = Once(
            c => c.Me.IsReadyActNormal && IsAlive(c) && Battle.GetElapsedTime() >= c.Int(0),
            1,
            me => me.SetActAbilityTimerAttack,
            _ => Battle.ElapsedTimeReset()
        ),
    };

    delegate void Decide(int abilityId, BattleUnitData[]? targets);

    static BattlePlugManager Battle => BattlePlugManager.Instance;
    static IBattleAccessor Accessor => Integrator.Instance?.battleAccessor ?? throw new ErrorFactorBase("There is no battle");

    static bool IsAlive(BattleAICore c) => c.Parameter.CurrentHP > 0;

    static bool IsDying(BattleAICore c) => c.Me.IsReadyActFinalAttack && !IsAlive(c);

    static Result SyncAI(BattleAICore c)
    {
        var me = c.Me;
        if (c.IsFirstClock)
        {
            me.ResetReadyFlag();
            if (!(c.msgExecuteInfos.TryGetValue(Battle.BattleActExection.GetStagingAbilityId(), out string[]? texts) && texts.Length > 0))
            {
                me.SetIsViewMes(false);
                me.SetIsViewMesAfterEffect(false);
            }
        }
        if (
            !Battle.BattleEndJugment.IsTargetResultType(BattleEndJugment.ResultType.Restart)
            && (Accessor.IsBattleEnd() || c.myUnit is { IsPlayedAI: false })
        )
            return End;
        bool isAnswering = me.IsReadyActCounter || me.IsReadyActCounterRecovery || me.IsReadyActFinalAttack || me.IsReadyReceiveAbility;
        bool isTalking = me.IsViewMes || me.IsViewMesAfterEffect;
        return me.IsReadyActNormal || isAnswering || isTalking ? Next : Blank;
    }

    // ---- tables: one act a turn, in a round

    /// <summary>What was announced is done before another table begins, even if a blow in between changes the monster's mind.</summary>
    static Result StartTable(BattleAICore c)
    {
        c.turnCounter = 0;
        if (c.Ints.Length > 0 && c.Int(0) != c.tableId)
        {
            if (c.myUnit is { } me && Warning.Of(me) >= 0)
                return c.JumpTo(c.tableStart);
            c.tableId = c.Int(0);
            c.Me.SetActTurn(0);
        }
        c.tableStart = c.pc;
        return Next;
    }

    static Result EndTable(BattleAICore c)
    {
        if (c.Me is { IsReadyActNormal: true } me)
            me.SetActTurn(me.GetActTurn() + 1 < c.turnCounter ? me.GetActTurn() + 1 : 0);
        return Next;
    }

    /// <summary>It is this act's turn. Each that is asked takes a place in the table.</summary>
    static bool IsTurn(BattleAICore c) => c.Me.GetActTurn() == c.turnCounter++;

    static Result Act(BattleAICore c)
    {
        if (!c.Me.IsReadyActNormal)
            return Next;
        int ability = Draw(c, 0);
        if (c.Me.GetActTurn() == c.turnCounter)
        {
            // Where nobody can flee something else is drawn. Whoever can do nothing but flee tries it in vain.
            if (Accessor.IsRedrawing(ability) && !Array.TrueForAll(c.Ints.ToArray(), Accessor.IsRedrawing))
                return Blank;
            c.Me.SetActAbilityNormal(ability);
            SetMesId(c, ability);
        }
        c.turnCounter++;
        return Next;
    }

    /// <summary>Several abilities in one turn, each so many times. The words are said once: with what it announces, else with the first.</summary>
    static Func<BattleAICore, Result> Row(
        Func<BattleAICore, bool> isAsked,
        Func<IActSelectEnemy, Decide> decide,
        Action<IActSelectEnemy, BattleAICore, int>? after = null
    ) =>
        c =>
        {
            if (!isAsked(c))
                return Next;
            int sum = 0;
            bool isTurn = IsTurn(c);
            int spoken = c.Ints.Length - 1;
            while (spoken > 0 && !Warning.IsAnnouncement(Data.Master.MasterManager.GetData<Data.Master.Ability>(c.Ints[spoken])))
                spoken--;
            for (int k = 0; isTurn && k < Math.Min(c.Ints.Length, c.Reals.Length); k++)
            {
                int times = (int)c.Reals[k];
                for (int i = 0; i < times; i++)
                    decide(c.Me)(c.Ints[k], null);
                c.msgExecuteInfos[c.Ints[k]] = k == spoken ? c.TextList : [];
                sum += times;
            }
            after?.Invoke(c.Me, c, sum);
            return Next;
        };

    /// <summary>One of the abilities from that operand on, whenever it is asked for.</summary>
    static Func<BattleAICore, Result> Once(
        Func<BattleAICore, bool> isAsked,
        int abilities,
        Func<IActSelectEnemy, Decide> decide,
        Action<BattleAICore>? after = null
    ) =>
        c =>
        {
            if (!isAsked(c))
                return Next;
            int ability = Draw(c, abilities);
            decide(c.Me)(ability, null);
            SetMesId(c, ability);
            after?.Invoke(c);
            return Next;
        };

    /// <summary>One of the abilities from that operand on, or by weight: then each whole number has one, and what is no ability has 0.</summary>
    static int Draw(BattleAICore c, int first)
    {
        if (!c.HasReals)
            return c.Int(first + CommonUtility.GetRand(Math.Max(1, c.Ints.Length - first)));
        Span<float> weights = stackalloc float[c.Reals.Length];
        for (int i = 0; i < weights.Length; i++)
            weights[i] = (float)c.Reals[i];
        return c.Int(CommonUtility.GetRandWeight(weights));
    }

    /// <summary>What is said when the ability is shown.</summary>
    static void SetMesId(BattleAICore c, int abilityId) => c.msgExecuteInfos[abilityId] = c.TextList;
}
