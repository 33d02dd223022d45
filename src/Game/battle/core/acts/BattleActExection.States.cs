using Engine;
using Serial;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Battle;

// One act from its queue to its end. Whatever goes wrong in its staging cuts it short, and the battle goes on.
partial class BattleActExection
{
    const float viewTime = 1,
        messageTime = 1.5f,
        longestPhase = 30;

    /// <summary>How long the act's name is told, and what follows it.</summary>
    float mesViewTime,
        messageTimer;
    string messageKey = "";

    /// <summary>Seconds in the present state.</summary>
    float stateTime;
    bool isBlank,
        stoppedGlobalTimer,
        isTargetAbilityCounter;

    static IActSelectEnemy? Mind(BattleUnitData? unit) => unit?.BattleUnitDataInfo.ActSelectController as IActSelectEnemy;

    static bool IsTalking => MessageWindowClient.Instance.IsPlaying();

    public void SetIsTargetAbilityCounter(bool value) => isTargetAbilityCounter = value;

    /// <summary>Nobody needs to read what the act is called.</summary>
    public void EndViewTime() => mesViewTime = viewTime;

    public void ChangeState(ActState state)
    {
        stateTime = 0;
        stateMachine.Change(state);
    }

    /// <summary>Once a frame while acts may go on.</summary>
    public void UpdateExection()
    {
        if (stateMachine.Current != ActState.None)
            CheckAndSwitchGlobalTimer();
        stateMachine.Update();
        if (stateMachine.Current == ActState.None || IsTalking || (stateTime += Clock.Delta) < longestPhase)
            return;
        Log.Warn($"Ability {GetStagingAbilityId()} does not get beyond {stateMachine.Current}; the battle goes on without it");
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
        if (battleActDataStackInterrupt.Count > 0)
            ChangeState(ActState.InPrepare);
    }

    void UpdateNone()
    {
        if (!isEnabled)
        {
            RemoveFastMagicAct();
            if (battleActDataStackInterrupt.Count == 0)
                battleActDataStack.Clear();
        }
        if (battleActDataStackInterrupt.Count == 0 && battleActDataStack.Count == 0)
            return;
        inStagingBattleActData = null;
        ChangeState(ActState.InPrepare);
    }

    void InitPrepareState()
    {
        IfNeededRemoveStackNotAct();
        CheckForceCounterAct();
        if (TakeNext() is not { } act)
        {
            ChangeState(ActState.None);
            return;
        }
        inStagingBattleActData = act;
        var actor = act.AttackUnitData;
        if (act.CurrentActType != BattleActData.ActType.NotDelete && act.baseActData?.CurrentActType != BattleActData.ActType.Two)
            actor?.SetAttackAnimByType((AbilityType)(act.Ability?.TypeId ?? (int)AbilityType.Other));
        if (
            actor != null
            && reserveBattleActData.TryGetValue(actor, out var reserved)
            && actor.HasCondition(ConditionType.Zombie)
            && !ActUtility.IsFight(act.Ability)
            && !act.isAddAbilityByWeapon
        )
            inStagingBattleActData = act = reserved;

        actFunction = null;
        try
        {
            actFunction = ParameterActFunctionManagment.CreateActFunction(act);
        }
        catch (Exception e)
        {
            OutputError("CreateActFunction", e);
        }
        if (actFunction is null)
            (actFunction = new UnexplodedActFunction()).Init(act);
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
            EnableConditionsByFlag(act, member);
        }
        stoppedGlobalTimer = false;
        CheckAndSwitchGlobalTimer();

        Run(static f => f.InitPrepareState(), nameof(InitPrepareState), ActState.InAction);
        if (inStagingBattleActData != act)
            return; // nobody was there to be hit
        isBlank = false;
        var rules = BattleProviderManager.GetSerialBattleUtility();
        if (actFunction != null && rules.IsFastViewUpdate(act, actFunction))
            RunViewUpdate();
        if (rules.IsUpdateTargetedUnitDatas(act))
            act.AttackUnitData!.BattleUnitDataInfo.TargetedUnitDatas = act.TargetUnitDatas;
    }

    BattleActData? TakeNext()
    {
        if (battleActDataStackInterrupt.Count > 0)
            return Take(battleActDataStackInterrupt);
        if (SystemConfig.Instance.BattleType == BattleType.Command)
            for (int i = battleActDataStack.Count - 1; i >= 0; i--)
                if (
                    i < battleActDataStack.Count
                    && battleActDataStack[i] is var act
                    && act.GetAttackParameter() is { } parameter
                    && !BattleUtility.IsSelectableCommand(parameter, act.Ability, act.Command)
                )
                    RemoveAct(act.AttackUnitData!);
        return battleActDataStack.Count > 0 ? Take(battleActDataStack) : null;
    }

    static void TellUnits(BattleActData act)
    {
        if (act.AttackUnitData?.BattleUnitDataInfo is { } own)
            (own.TargetedUnitDatas, own.LastUseAbility) = (act.TargetUnitDatas, act.Ability);
        foreach (var target in act.TargetUnitDatas)
            (target.BattleUnitDataInfo.LastTargetedUnitData, target.BattleUnitDataInfo.LastAbility) = (act.AttackUnitData, act.Ability);
    }

    void UpdatePrepareState()
    {
        if (IsTalking || MessageWindowClient.Instance.IsCompleteMessage())
            return;
        if (
            !Run(static f => f.UpdatePrepareState(), nameof(UpdatePrepareState), ActState.InAction)
            || actFunction?.IsEndPrepareState() == false
        )
            return;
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
        mesViewTime = !ActFunctionProvider.ViewMessage(act) || act.Ability?.TypeId == (int)AbilityType.DisorderlyShoot ? viewTime : 0;
        BattleActLog.AddLog(act, actFunction?.GetICalcResult() ?? []);
        Run(static f => f.InitActionState(), nameof(InitActionState), ActState.InAfterAction);
    }

    void UpdateActionState()
    {
        if (!Run(static f => f.UpdateActionState(), nameof(UpdateActionState), ActState.InAfterAction))
            return;
        mesViewTime += Clock.Delta;
        if (mesViewTime >= viewTime && actFunction?.IsEndActionState() != false)
            ChangeState(ActState.InAfterAction);
    }

    void InitAfterAction() => Run(static f => f.InitFinishingState(), nameof(InitFinishingState), ActState.InFinishing);

    void UpdateAfterAction()
    {
        if (
            Run(static f => f.UpdateFinishingState(), nameof(UpdateFinishingState), ActState.InFinishing)
            && actFunction?.IsEndFinishingState() != false
        )
            ChangeState(ActState.CounterAI);
    }

    void EndAfterAction()
    {
        CheckFallenEnemies();
        if (inStagingBattleActData is { } act)
            ParameterActFunctionManagment.AfterActionFunction(act);
    }

    void InitCounterAI()
    {
        if (inStagingBattleActData is { } act)
            CheckMiscMonsterForceActable(act);
        SetCounter();
    }

    /// <summary>Whoever was hit may answer.</summary>
    public void SetCounter()
    {
        if (inStagingBattleActData is { } act && actFunction != null)
            counterModule.InitCounterAI(act, actFunction);
    }

    void UpdateCounterAI()
    {
        bool answers =
            battleActDataStackInterrupt.Count == 0
            || inStagingBattleActData is { } act && counterModule.IsFinalAttackAvailable(act.TargetUnitDatas);
        ChangeState(answers ? ActState.CounterAct : ActState.InFinishing);
    }

    void UpdateCounterAct()
    {
        foreach (var enemy in Battle.GetEnemyUnits())
            if (
                CounterModule.Thinks(enemy)
                && Mind(enemy) is { } mind
                && (mind.IsReadyActCounter || mind.IsReadyReceiveAbility || mind.IsReadyActCounterRecovery || mind.IsReadyActFinalAttack)
            )
                return;
        ChangeState(counterModule.IsCounterList() ? ActState.CounterAct : ActState.InFinishing);
    }

    void InitFinishingState()
    {
        isBlank = false;
        if (inStagingBattleActData is not { } act)
            return;
        var actor = act.AttackUnitData;
        Mind(actor)?.SetIsViewMesAfterEffect(true);
        UseMp(act);
        UseFiexdWeapon(act);
        var next =
            act.isQuick ? act.CurrentActType
            : battleActDataStackInterrupt is not [var head, ..] ? BattleActData.ActType.Normal
            : head.isCopiedAct && head.ImpersonationBaseActData is { } model ? model.CurrentActType
            : head.CurrentActType;
        if (next == BattleActData.ActType.NotDelete)
            return;
        bool goesOn = IsStackActInterruptByUnit(actor);
        if (battleActDataStackInterrupt.Count == 0)
        {
            actEndEventDelegate?.Invoke();
            actEndUpdateUIDelegate?.Invoke();
            counterModule.ResetCount();
            Battle.BattleConditionController.VisibleDescription();
        }
        else if (act.continuousCount > 1 && goesOn)
            Battle.BattleConditionController.ActEndTargetedUpdate();
        else if (next == BattleActData.ActType.FastMagic && goesOn && actor!.BattleUnitDataInfo.Parameter?.CurrentHP > 0)
        {
            foreach (var target in act.TargetUnitDatas)
                if (
                    target.BattleUnitDataInfo.Parameter?.CurrentHP <= 0
                    || target.BattleUnitDataInfo.BattleConditionFunction.Exists(c => c.ConditionType == ConditionType.UnableFight)
                )
                    Battle.BattleConditionController.CheckAddCondition(target);
        }
        else
            Battle.BattleConditionController.CheckAddCondition();
        RunViewUpdate();
    }

    void UpdateFinishingState()
    {
        if (!isBlank)
        {
            isBlank = true;
            return;
        }
        if (messageKey != "")
        {
            BattleMessage.ShowKey(messageKey);
            if (!IsMessageOver())
                return;
            messageKey = "";
        }
        else if (isTargetAbilityCounter && Battle.InstantiateManager?.GetMonsterParty()?.Id == Rows.MonsterParty.teachers)
        {
            BattleUIManager.SetCommandMessage(LearningMessage());
            BattleUIManager.SetActiveCommadnMessage(true);
            if (!IsMessageOver())
                return;
            isTargetAbilityCounter = false;
        }
        if (BattleUtility.IsStagingEnd() && !IsTalking)
            ChangeState(ActState.None);
    }

    bool IsMessageOver()
    {
        messageTimer += Clock.Delta;
        if (messageTimer < messageTime)
            return false;
        messageTimer = 0;
        BattleMessage.Hide();
        return true;
    }

    string LearningMessage() =>
        MessageManager.Instance is { } texts
            ? texts.GetMessage("MSG_SYSTEM_057").Replace("(MAGC_N)", ContentUtitlity.GetAbilityName(inStagingBattleActData?.Ability))
            : "";

    void EndFinishingState()
    {
        if (inStagingBattleActData is not { } act)
            return;
        var actor = act.AttackUnitData;
        if (
            actor is BattleEnemyData
            && actor.BattleUnitDataInfo.ActSelectController is { } own
            && own.GetAct() is ActSelectSelecting { ContinuousActionCount: < 1 }
        )
            own.SetDafaultAct();
        BattleProviderManager.GetSerialBattleUtility().CheckExecutedCountAct(act);
        TurnToAttacker(act);
        var next = battleActDataStackInterrupt.FirstOrDefault();
        if (next is not { CurrentActType: BattleActData.ActType.NotDelete or BattleActData.ActType.Final })
        {
            Battle.BattleEndJugment.Execute();
            BattleEndClear();
        }
        IfNeededRemoveStackNotAct();
        if (
            battleActDataStackInterrupt is not [var follower, ..]
            || follower.AttackUnitData != actor
            || follower.Ability?.Id != act.Ability?.Id
        )
            BattleMessage.Hide();
        if (actor is BattleEnemyData enemy)
            EndForcedCounter(enemy);

        var type = act.CurrentActType;
        bool endsTurn =
            act.isAddAbilityByWeapon
            || act.isManipulateAttack
            || act.ContinuousFight == BattleActData.ContinuousFightStatus.Last
            || type
                is not (
                    BattleActData.ActType.Interrupt
                    or BattleActData.ActType.Escape
                    or BattleActData.ActType.Final
                    or BattleActData.ActType.Loop
                );
        inStagingBattleActData = null;
        if (
            (
                endsTurn ? Owner(act)
                : type == BattleActData.ActType.Loop && !IsStackActInterruptByUnit(actor) ? actor
                : null
            ) is
            { } unit
        )
            actEndDelegate?.Invoke(unit);

        Battle.BattleFieldConditionController.DataClear();
        ResumeGlobalTimer();
        actFunction?.ResetHideConditionEffectUnitList();
    }

    /// <summary>Whose turn it was: a controlled monster acts in the turn of its master.</summary>
    static BattleUnitData? Owner(BattleActData act) =>
        act is { isManipulateAttack: true, AttackUnitData: BattleEnemyData { UniqueId: var place } }
            ? Array.Find(Battle.GetPlayerUnits(), m => m.ownedCharacterData?.ManipulateMonsterPositionId == place) ?? act.AttackUnitData
            : act.AttackUnitData;

    /// <summary>Those in the middle turn round when they are struck from behind.</summary>
    static void TurnToAttacker(BattleActData act)
    {
        foreach (var target in act.TargetUnitDatas)
        {
            if (target.currentUnitPositionType != BattleUnitData.UnitPositionType.Center)
                continue;
            if (
                (target.currentDirection, act.AttackUnitData?.currentUnitPositionType) is
                (BattleUnitData.SideAttackDirection.Right, BattleUnitData.UnitPositionType.Left)
            )
                target.waitUpdateDirection = BattleUnitData.SideAttackDirection.Left;
            else if (
                (target.currentDirection, act.AttackUnitData?.currentUnitPositionType) is
                (BattleUnitData.SideAttackDirection.Left, BattleUnitData.UnitPositionType.Right)
            )
                target.waitUpdateDirection = BattleUnitData.SideAttackDirection.Right;
        }
    }

    /// <summary>The act that is prepared does not take place.</summary>
    public void SkipBattleAct()
    {
        if (actFunction is DoEffectUnexplodedActFunction)
            return;
        var actor = inStagingBattleActData?.AttackUnitData;
        if (actor != null)
            BattleUtility.RemoveActReady(actor);
        inStagingBattleActData = null;
        ChangeState(ActState.None);
        ResumeGlobalTimer();
        actFailEndDelegate?.Invoke();
    }

    public void RunViewUpdate()
    {
        var enemies = Battle.GetEnemyUnits();
        BattleUIManager.SetData(Battle.GetPlayerUnits(), Array.FindAll(enemies, e => !BattleUtility.IsNotTargeting(e)), enemies);
        BattleUIManager.isViewUpdate = true;
    }

    /// <summary>While the party tries to get away a countdown on the screen waits for the act.</summary>
    void CheckAndSwitchGlobalTimer()
    {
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
        if (!stoppedGlobalTimer)
            return;
        TimerInstanceManager.Instance.ResumeGrobalTimer();
        stoppedGlobalTimer = false;
    }
}
