/*
 * Shows the numbers in the finish, repeats the blow where the rules ask for it, and can bring the
 * numbers forward into the attack effect. StartShowDamage ends the reactions and shows the
 * results; UpdateShowDamage waits for them, then either repeats or goes on to AfterAction. Two
 * counters, both set to 1 in InitPrepareState, and firstExecuteContinuousAct decide how often.
 * IsShowingDamageEarly is asked by UpdateAttackEffect and starts the finish itself.
 */
using Engine;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine.Master;

namespace Vorn.Battle;

// Numbers over the targets, once or several times.
partial class DoEffectActFunction
{
    /// <summary>
    /// Which kind of repeat came first. Only after TwinLancer may the lancer count go from 2 to 3.
    /// </summary>
    enum FirstExecuteContinuousAct
    {
        Non,
        TwinSwordStyle,
        TwinLancer,
    }

    FirstExecuteContinuousAct firstExecuteContinuousAct;
    int twinLancerDamagedCount,
        twinAttackDamagedCount;

    /// <summary>How long the targets have been held since their numbers came.</summary>
    float startAnimResumeWaitTime;

    protected virtual void StartShowDamage()
    {
        Actor?.SetActAnimState(ActAnimState.Idle);
        foreach (var target in BattleActData.TargetUnitDatas)
        {
            if (target.GetReactionDamageType() == ReactionDamageState.MoveDejong)
                target.SetReactionDamageType(ReactionDamageState.Non);
            if (target.GetAnimStateController() is not { } figure)
                continue;
            // Takes back what Reaction switched on, the shield for a stopped figure included.
            figure.AnimDamage(false);
            if (figure.isStop)
                figure.AnimBattleShield(false);
        }
        foreach (var other in BattleActData.ProtectUnitOthers ?? [])
            other.GetAnimStateController()?.AnimDamage(false);
        // Without parameters the comparison with null is false, so such an actor does not count as
        // fallen.
        bool goesOn = Actor != null && Execution.IsStackActInterruptByUnit(Actor),
            hasFallen = Actor?.BattleUnitDataInfo.Parameter?.CurrentHP <= 0;
        // An actor with another act waiting would stay forward, but with HP 0 in a chain act he
        // goes back to Wait.
        bool isCutShort = hasFallen && (BattleActData.isChainAct || BattleActData.isChangeAbilityByWeapon);
        Actor?.SetStandingState(goesOn && !isCutShort ? StandingState.Idle : StandingState.Wait);
        Actor?.SetIdleAnimState(IdleAnimState.Idle);
        FunctionGroup!.ViewEntity();
    }

    void UpdateShowDamage()
    {
        if (!FunctionGroup!.IsFunctionEnd())
            return;
        // Counts are (lancer, twin). If both rules hold throughout, they go (1,1), (2,1), (2,2),
        // (3,2), which makes four showings. With only the first rule it stops at (2,1), with only
        // the second at (1,2), two showings each.
        if (
            BattleUtility.IsTwoAttackDamage(BattleActData)
            && (
                twinLancerDamagedCount < 2
                || twinLancerDamagedCount == 2
                    && firstExecuteContinuousAct == FirstExecuteContinuousAct.TwinLancer
                    && twinAttackDamagedCount == 2
            )
        )
        {
            if (twinLancerDamagedCount < 2 && twinAttackDamagedCount <= 1)
                firstExecuteContinuousAct = FirstExecuteContinuousAct.TwinLancer;
            twinLancerDamagedCount++;
            Repeat();
        }
        else if (AbilityType == AbilityType.JumpDown && twinAttackDamagedCount <= 1 && Rules.IsTwinSwordStyleAttack(BattleActData, 0))
        {
            if (twinLancerDamagedCount <= 1)
                firstExecuteContinuousAct = FirstExecuteContinuousAct.TwinSwordStyle;
            BattleActData.ChangeActType(BattleActData.ActType.Two);
            twinAttackDamagedCount++;
            Repeat();
        }
        else
            ChangeFinishingActState(FinishingActState.AfterAction);
    }

    void Repeat()
    {
        // The order matters: a new function group, then its reckoning, then the showing. Entering
        // ShowDamage again runs StartShowDamage, which shows the new group and not the one put
        // away.
        RepeatFunctionGroup();
        Ready();
        ChangeFinishingActState(FinishingActState.ShowDamage);
    }

    /// <summary>Some titles show numbers while the effect still plays; whoever is hit waits a moment then.</summary>
    bool IsShowingDamageEarly()
    {
        if (!Rules.IsNoWaitDownForViewDamage(BattleActData.Ability, BattleActData.TargetUnitDatas))
            return false;
        startAnimResumeWaitTime += Clock.Delta;
        // True only the first time, since InitFinishingState sets isFinishing. The targets are
        // held once, and the later call from the finish phase returns at once.
        if (!isFinishing)
        {
            Hold(true);
            InitFinishingState();
        }
        if (startAnimResumeWaitTime < BattleConstants.StartAnimResumeWaitTime)
            return true;
        Hold(false);
        return false;
        void Hold(bool isHeld)
        {
            foreach (var target in BattleActData.TargetUnitDatas)
                target.GetAnimStateController()?.SetIsWaitStaging(isHeld);
        }
    }

    void SetIsStopReflectedUnitMotion(bool isStop)
    {
        // StartPlayEffect stops these units and StartReflectTarget lets them go on, so the two
        // calls have to stay a pair.
        foreach (var unit in BattleActData.ReflectedTargetUnitDatas ?? [])
            if (unit?.GetAnimStateController() is { } figure && figure.GetReactionDamageType() == ReactionDamageState.MoveDejong)
                figure.SetIsStopWaitTime(isStop);
    }

    /// <summary>One ability has changed how its targets look; that ends with it, and its second function follows.</summary>
    void StartAfterProduction()
    {
        if (BattleActData.Ability is not { Id: Rows.Ability.cast_off } ability)
            return;
        // Without a second function only the look is restored. Otherwise one function object
        // serves the targets in turn, and only MainCalc is called on it.
        var effect = MasterManager.GetData<FunctionGroup>(ability.BattleFunctionGroupId)?.Second.Function is { } row
            ? FunctionManagement.currentProvider.GetFunctionBaseCalc((FunctionType)row.TypeId)
            : null;
        foreach (var target in BattleActData.TargetUnitDatas)
        {
            target.BattleUnitDataInfo.BattleSpriteEntity?.characterSR.RestoreMosaic();
            effect?.MainCalc(Actor?.BattleUnitDataInfo.Parameter, target.BattleUnitDataInfo.Parameter!, ability, BattleActData.Item);
        }
    }
}
