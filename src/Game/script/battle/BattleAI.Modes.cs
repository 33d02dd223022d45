/*
 * Holds the instructions that change a monster's mode, variables and status, force the battle to
 * end, and show its messages. Do wraps the plain ones, which act and go straight on. ExecMsg is
 * the long one: the flags on the monster choose whether ViewMes tells texts before or after the
 * act, and msgIndex keeps its place in the list between visits.
 */
using Vorn.Battle;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

// What a monster keeps in mind, how it ends the battle, and what it says.
static partial class BattleAI
{
    /// <summary>
    /// Place in c.i for the ability whose texts are told. It is written only before the act, and
    /// the texts after the act read what was left there.
    /// </summary>
    const int Shown = 7;

    static readonly InstructionTable<BattleAICore> Modes = new()
    {
        ["ModeCount"] = Do(c => c.Parameter.CurrentMode++),
        ["ModeSet"] = Do(c => c.Parameter.CurrentMode = c.Int(0)),
        ["ModeSetOnTurn"] = Do(c =>
        {
            // Both have to fit: the monster is ready for a normal act, and its turn is the one the
            // script has counted.
            if (!c.Me.IsReadyActNormal || c.Me.GetActTurn() != c.turnCounter)
                return; // with the act that follows
            c.Parameter.CurrentMode = c.Int(0);
            c.myUnit?.UpdateLook(); // until the act is over nobody else does
        }),
        ["SetModeByDataStorage"] = Do(c => c.Parameter.CurrentMode = DataStorage.Instance.Get(c.Text(0), c.Int(0))),
        ["ValueCalc"] = Do(c => Variable(c, c.Int(0)) = Internal.Main.OperationMain(Variable(c, c.Int(0)), c.Int(1), c.Text(0))),
        ["VariableAssign"] = Do(c => Variable(c, c.Int(0)) = c.Int(1)),
        ["TimerAddValiable"] = Do(c =>
        {
            // Operand 0 is the time and operand 1 the variable. With 30, the variable grows by one
            // at the first visit after 30 or more have passed, and the count starts anew, also for
            // IsTimerJump.
            if (Battle.GetElapsedTime() < c.Int(0))
                return;
            Variable(c, c.Int(1))++;
            Battle.ElapsedTimeReset();
        }),
        ["ChangeStatus"] = Do(c => BattleUtility.ChangeTemporaryParameter(c.Parameter, c.Int(0), c.Int(1))),
        ["ForceExit"] = Do(_ => Accessor.Force()),
        ["ForceExitOnSave"] = Do(_ => Accessor.ForceOnSave()),

        ["AttackAfterMes"] = Do(c => c.viewMsgAfterEffectIds = c.TextList),
        ["SpeackerSideRight"] = Do(c => c.speackerSideRightIds = c.TextList),
        ["DeleteExecMsg"] = Do(c => c.msgExecuteInfos.Clear()),
        ["ExecMsg"] = c =>
            c.Me.IsViewMes ? ViewMes(c, isAfter: false)
            : c.Me.IsViewMesAfterEffect ? ViewMes(c, isAfter: true)
            : Next,
        ["Msg"] = Messages.Msg,
        ["MsgClose"] = Messages.MsgClose,
    };

    static Func<BattleAICore, Result> Do(Action<BattleAICore> deed) =>
        c =>
        {
            deed(c);
            return Next;
        };

    /// <summary>
    /// One text of the act that is shown. Before the act there is one each time the script comes by; all that follow the act are said at
    /// once, and the monster's time stands still meanwhile.
    /// </summary>
    static Result ViewMes(BattleAICore c, bool isAfter)
    {
        // Null when the battle runs by another kind of progress; the steps that hold the gauge are
        // then left out.
        var time = Battle.BattleProgress as BattleProgressATB;
        if (c.IsFirstClock)
        {
            if (!isAfter)
            {
                c.i[Shown] = Battle.BattleActExection.GetStagingAbilityId();
                // Without its texts the list below is empty, so the visit ends at once and clears
                // the flags.
                if (Warning.HasCrossedNobody(c.myUnit!))
                    c.msgExecuteInfos.Remove(c.i[Shown]);
            }
            else if (time?.IsNotUpdateATBGageUnit(c.myUnit!) == false)
                time.SetNotUpdateATBGaugeUnit(c.myUnit!);
        }
        string[] keys = c.msgExecuteInfos.GetValueOrDefault(c.i[Shown], []);
        bool isShown = true;
        if (c.msgIndex < keys.Length)
        {
            string key = keys[c.msgIndex];
            // A text listed by AttackAfterMes is told only after the act, any other only before
            // it; the wrong ones are stepped over.
            isShown = c.viewMsgAfterEffectIds.Contains(key) == isAfter;
            if (isShown)
            {
                (c.myUnit!.Told, c.myUnit.ToldWith) = (key, c.i[Shown]);
                c.Say(key, c.speackerSideRightIds.Contains(key) ? 2 : 1);
                // While the message isn't done, its result is handed on before the index moves, so
                // the next clock comes back to the same text.
                if (Messages.Msg(c) is not Next and var result)
                    return result;
            }
        }
        // With two texts, the first visit leaves the index at 1 and the second ends the list. The
        // index then goes back to 0 for the next act.
        if (++c.msgIndex >= keys.Length)
        {
            c.Me.SetIsViewMes(false);
            c.Me.SetIsViewMesAfterEffect(false);
            c.msgIndex = 0;
            if (!isAfter)
                return Next;
            // Lets the gauge run again after the last text; without this the monster would stay
            // held and get no more turns.
            if (time?.IsNotUpdateATBGageUnit(c.myUnit!) == true)
            {
                time.RemoveNotUpdateATBGaugeUnit(c.myUnit!);
                return Next;
            }
        }
        if (!isAfter || !isShown)
            return Next;
        // Comes back to this same instruction for the next text, so nothing else in the script
        // runs between texts that follow the act.
        c.programCounter.JumpTo(c.pc);
        return Blank;
    }
}
