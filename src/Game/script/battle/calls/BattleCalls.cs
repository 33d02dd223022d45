/*
 * Offers scripts the general battle instructions in Table, and lends its helpers to the
 * instructions of single bosses. An instruction answers Next to let the script go on, Blank to be
 * asked again, or End to finish it. Answers for the script are written to its local variables
 * through Local, and the battle is reached through Accessor, which an earlier Bind must have set.
 */
using Vorn.Battle;
using Vorn.Data;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;
using static Vorn.Interpreter.DataStorage.Category;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>
/// Questions that a battle's script asks: who has won, what the countdown says, whether the music has begun. It finds the answers in its
/// variables.
/// </summary>
static class BattleCalls
{
    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["CheckBattleResult"] = Do(CheckBattleResult),
        ["CheckTimerIsUsing"] = Do(() =>
        {
            // Only 1 is ever written. Without a visible countdown the variable keeps its old
            // value, so a script that asks again has to clear it first.
            if (TimerInstanceManager.Instance.GrobalTimer is { IsDisplayUI: true })
                Local(2, 1);
        }),
        ["FinishBattleByTimeOut"] = Do(FinishBattleByTimeOut),
        ["HideBattleUI"] = _ =>
        {
            BattleUIManager.Show(false, null);
            // Blank holds the script here until SetIsBattlePlay(true); the UI is hidden again at
            // each asking.
            return Accessor.IsBattlePlay() ? Next : Blank;
        },
        ["EndLikeOthers"] = Do(EndLikeOthers),
        ["SyncStartBattleBgm"] = _ => !AudioManager.IsAvailable || AudioManager.Instance!.IsPlaying(BgmChannel.Secondary) ? Next : Blank,
        ["CheckFinalAttack"] = Do(() =>
        {
            if (IsDyingBlowReady)
                TimerInstanceManager.Instance.SuspendGrobalTimer();
        }),
        ["DefeatBossJustTimeUp"] = DefeatBossJustTimeUp,
    };

    internal static IBattleAccessor Accessor => Integrator.Instance!.battleAccessor ?? throw new ErrorFactorBase("There is no battle");

    /// <summary>
    /// Wraps a deed that needs no waiting, so that the script goes on at once.
    /// </summary>
    internal static Func<MainCore, Result> Do(Action deed) =>
        _ =>
        {
            deed();
            return Next;
        };

    internal static int Local(int index) => DataStorage.Instance.Get(kScriptLocalVariable, index);

    internal static void Local(int index, int value) => DataStorage.Instance.Set(kScriptLocalVariable, index, value);

    internal static CharacterParameterBase Of(BattleUnitData unit) => unit.BattleUnitDataInfo.Parameter!;

    internal static bool AreOut(IEnumerable<BattleUnitData> units) => ConditionUtility.IsGameOverByUnits([.. units.Select(Of)]);

    /// <summary>The monster with this number on its place.</summary>
    internal static BattleEnemyData Enemy(int uniqueId) =>
        Accessor.GetEnemyData(uniqueId) ?? throw new ErrorFactorBase($"There is no monster {uniqueId} in this battle");

    /// <summary>
    /// The first in the list, which need not be the one on place 1.
    /// </summary>
    internal static BattleEnemyData First =>
        Accessor.GetEnemyData() is [var first, ..] ? first : throw new ErrorFactorBase("There are no monsters in this battle");

    static void CheckBattleResult()
    {
        const int won = 1,
            lost = 2;
        // Monsters are looked at first, so if both sides are out the battle counts as won.
        int result =
            AreOut(Accessor.GetEnemyData()) ? won
            : AreOut(Accessor.GetPlayerData()) ? lost
            : 0;
        if (result == 0)
            return;
        // A win gives 1 here and 0 in the map variable, a defeat 2 and 1. While the fight is open
        // neither is touched.
        Local(1, result);
        DataStorage.Instance.Set(kMapLocalVariable, 0, result - 1);
    }

    /// <summary>A fight that may be lost gives nothing, however it ends. From now on this one does.</summary>
    static void EndLikeOthers()
    {
        var battle = BattlePlugManager.Instance;
        battle.BattleFlagTypes = [.. battle.BattleFlagTypes.Where(static f => f != BattleFlagType.LoseEvent)];
        foreach (var monster in battle.GetEnemyUnits())
            BattleUtility.RemoveActReady(monster); // it is over, also for whoever was about to strike
    }

    static void Book(string script)
    {
        // Whatever was reserved before is cancelled first, so the script booked last takes its
        // place.
        Integrator.Instance!.CancelReservedScript();
        Integrator.Instance.ReserveScript(script);
    }

    static void FinishBattleByTimeOut()
    {
        // A missing countdown is an error, a running one merely means there is nothing to do yet.
        if (
            (TimerInstanceManager.Instance.GrobalTimer ?? throw new ErrorFactorBase("There is no countdown"))
            is not { Timer.IsFinished: true } timer
        )
            return;
        Book(timer.GetRandomScript());
        Local(1, 1);
    }

    static bool IsDyingBlowReady => (First.BattleUnitDataInfo.ActSelectController as IActSelectEnemy)?.IsReadyActFinalAttack == true;

    /// <summary>Beaten in the very last moment: that has a scene of its own.</summary>
    static Result DefeatBossJustTimeUp(MainCore c)
    {
        const double watch = 2.1;
        // r[0] keeps the time at which the watch began, i[0] whether the scene has been booked;
        // both are set only on the first clock.
        if (c.IsFirstClock)
            (c.r[0], c.i[0]) = (Engine.Clock.Time, 0);
        // Testing i[0] first keeps the scene from being booked again on each later clock.
        if (c.i[0] == 0 && IsDyingBlowReady)
        {
            Book("sc_e_0285_1");
            c.i[0] = 1;
        }
        // The watch runs its full 2.1 even if the blow was ready at once. Only then does the
        // script go on, or end in favour of the booked scene.
        if (Engine.Clock.Time - c.r[0] < watch)
            return Blank;
        if (c.i[0] != 1)
            return Next;
        MessageWindowClient.Instance.Stop();
        return End;
    }
}
