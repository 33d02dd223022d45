/*
 * Runs an act from its blow to the end of the turn as a chain of states. InFinishing leads to
 * CounterAI, where hit units may answer, then through CounterAct or straight on to the finishing
 * state, which pays costs, updates conditions and shows messages. EndFinishingState then judges
 * the battle, clears the staged act and reports whose turn is over. The steps share
 * inStagingBattleActData, battleActDataStackInterrupt, messageKey and the message timer, and
 * several of them look at the next interrupt to tell whether the chain goes on.
 */
using Engine;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Battle;

// What follows when an act has struck: answers, conditions, messages, and the end of somebody's turn.
partial class BattleActExection
{
    void InitAfterAction() => Run(static f => f.InitFinishingState(), nameof(InitFinishingState), ActState.InFinishing);

    void UpdateAfterAction()
    {
        // Without an act function there is nothing to wait for, and the state moves on once Run
        // reports true.
        if (
            Run(static f => f.UpdateFinishingState(), nameof(UpdateFinishingState), ActState.InFinishing)
            && actFunction?.IsEndFinishingState() != false
        )
            ChangeState(ActState.CounterAI);
    }

    void EndAfterAction()
    {
        // The fallen lose their queued counters and those that stand up get their 1 HP before
        // anyone is asked to answer.
        CheckFallenEnemies();
        if (inStagingBattleActData is { } act)
            RememberRelease(act);
    }

    /// <summary>What was let go is remembered as the letting go.</summary>
    internal static void RememberRelease(BattleActData act)
    {
        // The ability that was let go moves to changeBeforeAbilityList, and no attack animation is
        // set.
        if (act.isRelease && MasterManager.GetData<Ability>(Rows.Ability.let_out) is { } ability)
            act.SetChangeAbility(ability, false);
    }

    void InitCounterAI()
    {
        // Comes before SetCounter so that forced monsters are in order when the counter module
        // looks at them.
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
        // While interrupts wait, new answers are put off, unless a final attack of one of the
        // targets is available. An empty queue lets answers through.
        bool answers =
            battleActDataStackInterrupt.Count == 0
            || inStagingBattleActData is { } act && counterModule.IsFinalAttackAvailable(act.TargetUnitDatas);
        ChangeState(answers ? ActState.CounterAct : ActState.InFinishing);
    }

    /// <summary>
    /// Returning early keeps the state, so the check is repeated until no enemy is both thinking
    /// and about to answer.
    /// </summary>
    void UpdateCounterAct()
    {
        foreach (var enemy in Battle.GetEnemyUnits())
            if (CounterModule.Thinks(enemy) && IsAboutToAnswer(enemy))
                return;
        ChangeState(counterModule.IsCounterList() ? ActState.CounterAct : ActState.InFinishing);
    }

    static bool IsAboutToAnswer(BattleUnitData enemy) =>
        Mind(enemy) is { } mind
        && (mind.IsReadyActCounter || mind.IsReadyReceiveAbility || mind.IsReadyActCounterRecovery || mind.IsReadyActFinalAttack);

    void InitFinishingState()
    {
        // Makes the first UpdateFinishingState pass do nothing but set it, which leaves one pass
        // between this work and the messages.
        isBlank = false;
        if (inStagingBattleActData is not { } act)
            return;
        var actor = act.AttackUnitData;
        Mind(actor)?.SetIsViewMesAfterEffect(true);
        // Costs come before the early return below, so they are paid even when a NotDelete act
        // follows. UseFiexdWeapon may fill messageKey for the update to show.
        UseMp(act);
        UseFiexdWeapon(act);
        // A quick act is judged by its own type, any other by the interrupt that comes next.
        var next = act.isQuick ? act.CurrentActType : TypeOfNextInterrupt();
        // The chain isn't over yet, so end callbacks, conditions and view wait for a later act.
        if (next == BattleActData.ActType.NotDelete)
            return;
        bool goesOn = IsStackActInterruptByUnit(actor);
        // Nothing waits any more: the end callbacks run and the counters start afresh. With
        // interrupts left, only conditions are updated, in a way that depends on who goes on.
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
            // Between fast spells of one living actor, conditions are checked for fallen targets
            // alone.
            foreach (var target in act.TargetUnitDatas)
                if (HasFallen(target.BattleUnitDataInfo))
                    Battle.BattleConditionController.CheckAddCondition(target);
        }
        else
            Battle.BattleConditionController.CheckAddCondition();
        RunViewUpdate();
    }

    /// <summary>A copy counts as what it copies.</summary>
    BattleActData.ActType TypeOfNextInterrupt()
    {
        if (battleActDataStackInterrupt.Count == 0)
            return BattleActData.ActType.Normal;
        // A copied act without a base act counts by its own type.
        var next = battleActDataStackInterrupt[0];
        var model = next.isCopiedAct ? next.ImpersonationBaseActData : null;
        return (model ?? next).CurrentActType;
    }

    /// <summary>
    /// Either sign is enough: no HP left, or the condition UnableFight.
    /// </summary>
    static bool HasFallen(BattleUnitDataInfo unit) =>
        unit.Parameter?.CurrentHP <= 0 || unit.BattleConditionFunction.Exists(static c => c.ConditionType == ConditionType.UnableFight);

    void UpdateFinishingState()
    {
        if (!isBlank)
        {
            isBlank = true;
            return;
        }
        if (messageKey != "")
        {
            // Shown again on each pass until its time is over; then the key is emptied so that it
            // isn't shown a second time.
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
        // The state ends when staging is over and nobody talks, which is asked again on each pass.
        if (BattleUtility.IsStagingEnd() && !IsTalking)
            ChangeState(ActState.None);
    }

    /// <summary>
    /// Adds up the time of each pass. When messageTime is reached, the timer goes back to 0 for the
    /// next message and the text is hidden.
    /// </summary>
    bool IsMessageOver()
    {
        messageTimer += Clock.Delta;
        if (messageTimer < messageTime)
            return false;
        messageTimer = 0;
        BattleMessage.Hide();
        return true;
    }

    /// <summary>
    /// The placeholder in the text is replaced by the ability's name; without a message manager the
    /// result is empty.
    /// </summary>
    string LearningMessage() =>
        MessageManager.Instance is { } texts
            ? texts.GetMessage("MSG_SYSTEM_057").Replace("(MAGC_N)", ContentUtitlity.GetAbilityName(inStagingBattleActData?.Ability))
            : "";

    void EndFinishingState()
    {
        if (inStagingBattleActData is not { } act)
            return;
        var actor = act.AttackUnitData;
        if (actor is BattleEnemyData)
            EndOwnChoice(actor);
        BattleProviderManager.GetSerialBattleUtility().CheckExecutedCountAct(act);
        TurnToAttacker(act);
        // A following NotDelete or Final act still belongs to this one, so the battle isn't judged
        // before it has run. No follower at all lets the judging go ahead.
        var next = battleActDataStackInterrupt.FirstOrDefault();
        if (next is not { CurrentActType: BattleActData.ActType.NotDelete or BattleActData.ActType.Final })
        {
            Battle.BattleEndJugment.Execute();
            BattleEndClear();
        }
        IfNeededRemoveStackNotAct();
        // Read again, since the clean-up just before may have removed the entry seen earlier.
        var follower = battleActDataStackInterrupt.FirstOrDefault();
        // If the same unit goes on with the same ability, the message stays up instead of
        // flickering between the two.
        bool isRepeated = follower != null && follower.AttackUnitData == actor && follower.Ability?.Id == act.Ability?.Id;
        if (!isRepeated)
            BattleMessage.Hide();
        if (actor is BattleEnemyData enemy)
            EndForcedCounter(enemy);

        // Cleared before the end callback, so a listener finds no staged act. What follows uses
        // the local reference.
        inStagingBattleActData = null;
        if (WhoseTurnEnds(act) is { } unit)
            actEndDelegate?.Invoke(unit);

        Battle.BattleFieldConditionController.DataClear();
        ResumeGlobalTimer();
        actFunction?.ResetHideConditionEffectUnitList();
    }

    /// <summary>A monster that has done all that was chosen for it decides for itself again.</summary>
    static void EndOwnChoice(BattleUnitData enemy)
    {
        // Applies when its selection has no continuous actions left; a choice with some left is
        // kept.
        var own = enemy.BattleUnitDataInfo.ActSelectController;
        if (own?.GetAct() is ActSelectSelecting { ContinuousActionCount: < 1 })
            own.SetDafaultAct();
    }

    /// <summary>Null while the turn goes on: answers, last words and the like take nobody's turn.</summary>
    BattleUnitData? WhoseTurnEnds(BattleActData act)
    {
        // Types outside the list below end the turn of the act's owner. An Interrupt gives null,
        // but one marked ContinuousFightStatus.Last ends the turn after all, as the second spell
        // of a pair does.
        var type = act.CurrentActType;
        bool isBetweenTurns =
            type
            is BattleActData.ActType.Interrupt
                or BattleActData.ActType.Escape
                or BattleActData.ActType.Final
                or BattleActData.ActType.Loop;
        bool endsTurnAnyway =
            act.isAddAbilityByWeapon || act.isManipulateAttack || act.ContinuousFight == BattleActData.ContinuousFightStatus.Last;
        if (!isBetweenTurns || endsTurnAnyway)
            return Owner(act);
        // A loop ends the turn with its last act, when no further interrupt of the same unit
        // waits.
        bool isLastOfLoop = type == BattleActData.ActType.Loop && !IsStackActInterruptByUnit(act.AttackUnitData);
        return isLastOfLoop ? act.AttackUnitData : null;
    }

    /// <summary>Whose turn it was: a controlled monster acts in the turn of its master.</summary>
    static BattleUnitData? Owner(BattleActData act) =>
        act is { isManipulateAttack: true, AttackUnitData: BattleEnemyData { UniqueId: var place } }
            ? Array.Find(Battle.GetPlayerUnits(), m => m.ownedCharacterData?.ManipulateMonsterPositionId == place) ?? act.AttackUnitData
            : act.AttackUnitData;

    /// <summary>Those in the middle turn round when they are struck from behind.</summary>
    static void TurnToAttacker(BattleActData act)
    {
        // Without an attacker this is null, matches neither side, and nobody turns.
        var from = act.AttackUnitData?.currentUnitPositionType;
        foreach (var target in act.TargetUnitDatas)
        {
            if (target.currentUnitPositionType != BattleUnitData.UnitPositionType.Center)
                continue;
            // A target looking Right and struck from the Left is to look Left, and the reverse.
            // One struck from the side it faces keeps its direction. The turn is noted in
            // waitUpdateDirection, and currentDirection isn't changed here.
            var looks = target.currentDirection;
            if (looks == BattleUnitData.SideAttackDirection.Right && from == BattleUnitData.UnitPositionType.Left)
                target.waitUpdateDirection = BattleUnitData.SideAttackDirection.Left;
            else if (looks == BattleUnitData.SideAttackDirection.Left && from == BattleUnitData.UnitPositionType.Right)
                target.waitUpdateDirection = BattleUnitData.SideAttackDirection.Right;
        }
    }
}
