/*
 * Stages one act at a time as a state machine, whose steps are the Init and Update methods here.
 * UpdateExection drives it each frame: from None an act is taken and reckoned in InitPrepareState,
 * shown in the action state, and handed on to InAfterAction. The act lives in
 * inStagingBattleActData and what stages it in actFunction; both must be set before a phase runs.
 * Phases are called through Run, which turns an exception into a change of state, and a time limit
 * pushes on a state that does not end.
 */
using Engine;
using Serial;
using Vorn.Battle.Function;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.UI;

namespace Vorn.Battle;

// One act from its queue to its end. Whatever goes wrong in its staging cuts it short, and the battle goes on.
partial class BattleActExection
{
    /// <summary>
    /// In seconds. The limit of 30 holds for each state by itself, not for the whole act.
    /// </summary>
    const float viewTime = 1,
        messageTime = 1.5f,
        longestPhase = 30;

    /// <summary>How long the act's name is told, and what follows it.</summary>
    float mesViewTime,
        messageTimer;
    string messageKey = "";

    /// <summary>Seconds in the present state.</summary>
    float stateTime;
    /// <summary>
    /// stoppedGlobalTimer remembers that the countdown was suspended from here, so that it is
    /// resumed only in that case.
    /// </summary>
    bool isBlank,
        stoppedGlobalTimer,
        isTargetAbilityCounter;

    /// <summary>
    /// Null for a missing unit and for one whose controller is of another kind; callers go on with
    /// a null check.
    /// </summary>
    static IActSelectEnemy? Mind(BattleUnitData? unit) => unit?.BattleUnitDataInfo.ActSelectController as IActSelectEnemy;

    static bool IsTalking => MessageWindowClient.Instance.IsPlaying();

    public void SetIsTargetAbilityCounter(bool value) => isTargetAbilityCounter = value;

    /// <summary>Nobody needs to read what the act is called.</summary>
    public void EndViewTime() => mesViewTime = viewTime;

    public void ChangeState(ActState state)
    {
        // Reset before the change, because entering a state may itself lead to another one.
        stateTime = 0;
        stateMachine.Change(state);
    }

    /// <summary>Once a frame while acts may go on.</summary>
    public void UpdateExection()
    {
        if (stateMachine.Current != ActState.None)
            CheckAndSwitchGlobalTimer();
        stateMachine.Update();
        // The order of the tests matters: time is added only when an act is on and no message is
        // playing, so a long talk does not use up the limit.
        if (stateMachine.Current == ActState.None || IsTalking || (stateTime += Clock.Delta) < longestPhase)
            return;
        Log.Warn($"Ability {GetStagingAbilityId()} does not get beyond {stateMachine.Current}; the battle goes on without it");
        // Each state is pushed to a later one, never back. A function that never ends its
        // preparation gets 30 seconds there, then the action state gets 30 of its own, until None
        // is reached.
        ChangeState(
            stateMachine.Current switch
            {
                ActState.InPrepare => ActState.InAction,
                ActState.InAction => ActState.InAfterAction,
                ActState.InFinishing => ActState.None,
                _ => ActState.InFinishing,
            }
        );
    }

    /// <summary>False if it failed; then the act is already in its next state.</summary>
    bool Run(Action<ActFunctionBase> phase, string name, ActState next)
    {
        // A phase may skip its act, or bring on another, before it throws. The remembered pair
        // shows this, and the state is then left alone so that the newer act is not pushed on.
        var (act, function) = (inStagingBattleActData, actFunction);
        try
        {
            if (function != null)
                phase(function);
        }
        catch (Exception e)
        {
            OutputError(name, e);
            if (inStagingBattleActData == act && actFunction == function)
                ChangeState(next);
            return false;
        }
        return true;
    }

    public void OutputError(string stateName, Exception e) =>
        LogManager.Instance.LogError(
            LogManager.Tag.General,
            $"ActExecute {stateName} Error abilityId:{inStagingBattleActData?.Ability?.Id} message:{e.GetType().Name};{e.Message} StackTrace:{e.StackTrace}"
        );

    void InitNone()
    {
        // Acts that come before the turns follow without an idle update between them. Ordinary
        // turns wait for UpdateNone.
        if (battleActDataStackInterrupt.Count > 0)
            ChangeState(ActState.InPrepare);
    }

    void UpdateNone()
    {
        // While turns are held back, spells of the fast kind are cancelled too, though they wait
        // in the interrupting queue.
        if (!isEnabled)
            RemoveFastMagicAct();
        if (battleActDataStackInterrupt.Count == 0 && !HasTurns)
            return;
        inStagingBattleActData = null;
        ChangeState(ActState.InPrepare);
    }

    void InitPrepareState()
    {
        // Clearing comes before taking, so that a unit that can no longer act is not staged. It
        // may empty both queues, which is why TakeNext can give null here although UpdateNone saw
        // an act.
        IfNeededRemoveStackNotAct();
        CheckForceCounterAct();
        if (TakeNext() is not { } act)
        {
            ChangeState(ActState.None);
            return;
        }
        inStagingBattleActData = act;
        AddFixedPlayerBattleActDataStack(act); // he may have struck back since he decided
        var actor = act.AttackUnitData;
        if (act.CurrentActType != BattleActData.ActType.NotDelete && act.baseActData?.CurrentActType != BattleActData.ActType.Two)
            actor?.SetAttackAnimByType((AbilityType)(act.Ability?.TypeId ?? (int)AbilityType.Other));
        // From here on act is the reserved one. The actor read above still fits, since reserved
        // acts are stored under their own unit.
        if (InsteadOfZombie(act) is { } reserved)
        {
            if (act.IsUsedItem)
                GiveBack(act);
            inStagingBattleActData = act = reserved;
        }

        // Comes after the exchange, so that the function belongs to the act that will really be
        // staged.
        CreateFunction(act);
        FixedItemUse(act);
        if (act.Item is { } item)
            ProviderManager.Instance.BattleActExeProvider.UseFixedWeaponByItem(
                act.AttackUnitData?.GetOwnedCharacterData(),
                item,
                ref messageKey
            );
        Mind(actor)?.SetIsViewMes(true);
        TellUnits(act);
        if (actor is BattlePlayerData { ownedCharacterData: { } owner } member)
        {
            TakeMixture(act, owner);
            JoinDualCast(act, owner);
            EnableConditionsByFlag(act.Ability, member);
        }
        stoppedGlobalTimer = false;
        CheckAndSwitchGlobalTimer();

        // Here the act happens, before anybody moves: DoEffectActFunction.Ready calls FunctionGroupInfo.HitCalc, which reckons it and takes the HP.
        // Whatever follows only shows it.
        Run(static f => f.InitPrepareState(), nameof(InitPrepareState), ActState.InAction);
        // SkipBattleAct sets the staged act to null during the phase. After a mere exception the
        // act is still the same and the rest is done, though the state has already moved on.
        if (inStagingBattleActData != act)
            return; // nobody was there to be hit
        isBlank = false;
        var rules = BattleProviderManager.GetSerialBattleUtility();
        if (actFunction != null && rules.IsFastViewUpdate(act, actFunction))
            RunViewUpdate();
        if (rules.IsUpdateTargetedUnitDatas(act))
            act.AttackUnitData!.BattleUnitDataInfo.TargetedUnitDatas = act.TargetUnitDatas;
    }

    /// <summary>An act that cannot be staged is replaced by one that does nothing.</summary>
    void CreateFunction(BattleActData act)
    {
        // Emptied first, so that a failure below does not leave the function of the previous act
        // in place.
        actFunction = null;
        try
        {
            actFunction = new ActPreparation(act).Run();
        }
        catch (Exception e)
        {
            OutputError("CreateActFunction", e);
        }
        if (actFunction is not null)
            return;
        actFunction = new UnexplodedActFunction();
        actFunction.Init(act);
    }

    /// <summary>Zombies only strike: what was reserved for one takes the place of anything else that he has chosen.</summary>
    BattleActData? InsteadOfZombie(BattleActData act)
    {
        // A strike is left as it is. If nothing is reserved for the zombie the result is null, and
        // his chosen act goes ahead.
        bool strikes = ActUtility.IsFight(act.Ability) || act.isAddAbilityByWeapon;
        if (strikes || act.AttackUnitData is not { } actor || !actor.HasCondition(ConditionType.Zombie))
            return null;
        return reserveBattleActData.GetValueOrDefault(actor);
    }

    BattleActData? TakeNext()
    {
        // Not bound to isEnabled: these acts go on while turns are held back.
        if (battleActDataStackInterrupt.Count > 0)
            return Take(battleActDataStackInterrupt);
        if (SystemConfig.Instance.BattleType == BattleType.Command)
            RemoveImpossibleActs();
        // HasTurns is read after the removal, which may have emptied the queue.
        return HasTurns ? Take(battleActDataStack) : null;
    }

    /// <summary>Somebody may take his turn. While a scene holds the fight, what was decided waits for its end.</summary>
    bool HasTurns => isEnabled && battleActDataStack.Count > 0;

    /// <summary>What was chosen at the beginning of the round may have become impossible.</summary>
    void RemoveImpossibleActs()
    {
        // Runs backwards so that a removal does not shift acts still to be looked at. With four
        // acts, if the removal at index 3 takes two, index 2 is skipped and index 1 is next.
        for (int i = battleActDataStack.Count - 1; i >= 0; i--)
        {
            if (i >= battleActDataStack.Count)
                continue; // a removal may take others along
            var act = battleActDataStack[i];
            if (act.GetAttackParameter() is { } parameter && !BattleUtility.IsSelectableCommand(parameter, act.Ability, act.Command))
                RemoveAct(act.AttackUnitData!);
        }
    }

    static void TellUnits(BattleActData act)
    {
        // The actor keeps his targets and ability, and each target keeps who acted on it and with
        // what.
        if (act.AttackUnitData?.BattleUnitDataInfo is { } own)
            (own.TargetedUnitDatas, own.LastUseAbility) = (act.TargetUnitDatas, act.Ability);
        foreach (var target in act.TargetUnitDatas)
            (target.BattleUnitDataInfo.LastTargetedUnitData, target.BattleUnitDataInfo.LastAbility) = (act.AttackUnitData, act.Ability);
    }

    void UpdatePrepareState()
    {
        if (IsTalking || MessageWindowClient.Instance.IsCompleteMessage())
            return;
        // On failure the state has already been changed, and going on would change it a second
        // time.
        if (!Run(static f => f.UpdatePrepareState(), nameof(UpdatePrepareState), ActState.InAction))
            return;
        // A missing function counts as finished, so it cannot hold up the act.
        if (actFunction?.IsEndPrepareState() == false)
            return;
        // An actor in the centre turns to the side of his targets. With targets on both sides the
        // last in the list decides; those elsewhere change nothing.
        if (inStagingBattleActData is { AttackUnitData: { currentUnitPositionType: BattleUnitData.UnitPositionType.Center } actor } act)
            foreach (var target in act.TargetUnitDatas)
                if (target.currentUnitPositionType == BattleUnitData.UnitPositionType.Left)
                    actor.waitUpdateDirection = BattleUnitData.SideAttackDirection.Left;
                else if (target.currentUnitPositionType == BattleUnitData.UnitPositionType.Right)
                    actor.waitUpdateDirection = BattleUnitData.SideAttackDirection.Right;
        ChangeState(ActState.InAction);
    }

    void InitActionState()
    {
        if (inStagingBattleActData is not { } act)
            return;
        // Starting at viewTime means that the wait is already over; starting at 0 keeps the state
        // for at least a second.
        mesViewTime = !ActFunctionProvider.ViewMessage(act) || act.Ability?.TypeId == (int)AbilityType.DisorderlyShoot ? viewTime : 0;
        // Logged before the phase runs, so the act is recorded even if its staging fails. Without
        // results an empty set is stored.
        BattleActLog.AddLog(act, actFunction?.GetICalcResult() ?? []);
        Run(static f => f.InitActionState(), nameof(InitActionState), ActState.InAfterAction);
    }

    void UpdateActionState()
    {
        if (!Run(static f => f.UpdateActionState(), nameof(UpdateActionState), ActState.InAfterAction))
            return;
        mesViewTime += Clock.Delta;
        // Both must be fulfilled: the name has had its time and the function has ended. At 0.9
        // seconds a finished function still waits.
        if (mesViewTime >= viewTime && actFunction?.IsEndActionState() != false)
            ChangeState(ActState.InAfterAction);
    }

    /// <summary>The act that is prepared does not take place.</summary>
    public void SkipBattleAct()
    {
        if (actFunction is DoEffectUnexplodedActFunction)
            return;
        var actor = inStagingBattleActData?.AttackUnitData;
        if (actor != null)
            BattleUtility.RemoveActReady(actor);
        // Cleared before the change, since InitNone may go straight to the next interrupting act,
        // whose entry would otherwise be wiped out.
        inStagingBattleActData = null;
        ChangeState(ActState.None);
        ResumeGlobalTimer();
        actFailEndDelegate?.Invoke();
    }

    public void RunViewUpdate()
    {
        var enemies = Battle.GetEnemyUnits();
        // The interface gets the enemies twice: those that can be targeted, and all of them.
        BattleUIManager.SetData(Battle.GetPlayerUnits(), Array.FindAll(enemies, e => !BattleUtility.IsNotTargeting(e)), enemies);
        BattleUIManager.isViewUpdate = true;
    }

    /// <summary>While the party tries to get away a countdown on the screen waits for the act.</summary>
    void CheckAndSwitchGlobalTimer()
    {
        // Nothing to do without a visible countdown, or when it already fits: suspended during an
        // escape, running otherwise. If the two differ, the timer is switched.
        if (TimerInstanceManager.Instance.GrobalTimer is not { IsDisplayUI: true } || stoppedGlobalTimer == BattleUIManager.IsEscape())
            return;
        if (stoppedGlobalTimer)
            ResumeGlobalTimer();
        else
        {
            TimerInstanceManager.Instance.SuspendGrobalTimer();
            stoppedGlobalTimer = true;
        }
    }

    void ResumeGlobalTimer()
    {
        // Makes the call harmless when the countdown was not suspended here, as when an act is
        // skipped outside an escape.
        if (!stoppedGlobalTimer)
            return;
        TimerInstanceManager.Instance.ResumeGrobalTimer();
        stoppedGlobalTimer = false;
    }
}
