/*
 * Lets the players with the PairSkill condition carry out one ability together. InitPrepareState
 * collects them in pairUnitList, and the later steps pose them, wait for them and let them rest as
 * a group. If another PairSkill act is still stacked, this one skips its show and goes to ActEnd.
 * End then charges the ability's MP to the members other than the actor.
 */
using Vorn.Battle.Function;
using Vorn.Defaine;
using Vorn.Defaine.Master;

namespace Vorn.Battle;

/// <summary>All who have prepared for it act as one, and all pay.</summary>
public sealed class PairSkillActFunction : DoEffectActFunction
{
    /// <summary>
    /// Collected once per act and not renewed, so a member who loses the condition on the way is
    /// still waited for and put to rest.
    /// </summary>
    BattlePlayerData[] pairUnitList = [];

    /// <summary>Another one of the pair follows and shows it for both.</summary>
    bool isStackActInterrupt;

    void Each(Action<BattlePlayerData> action) => Array.ForEach(pairUnitList, action);

    public override void InitPrepareState()
    {
        base.InitPrepareState();
        pairUnitList = Array.FindAll(Battle.GetPlayerUnits(), m => m.HasCondition(ConditionType.PairSkill));
        isStackActInterrupt = Execution.IsStackActInterruptByAbilityType(AbilityType.PairSkill);
    }

    protected override void StartBeforeAction() =>
        Each(static m =>
        {
            m.ChangeAnimState(AnimState.Act);
            m.SetStandingState(StandingState.Attack);
        });

    protected override void UpdateBeforeAction()
    {
        // An empty list passes at once, since TrueForAll is true when there is nobody to check.
        if (Array.TrueForAll(pairUnitList, HasArrived))
            ChangeActPrepareState(ActPrepareState.End);
    }

    public override void InitActionState()
    {
        if (!isStackActInterrupt)
        {
            base.InitActionState();
            return;
        }
        // Leaving here keeps the chanting and the effect from playing for this act as well as for
        // the one that follows.
        BattleMessage.Hide();
        ChangeActActionState(ActActionState.ActEnd);
    }

    protected override void StartChantingEffect()
    {
        Each(static m => m.SetActAnimState(ActAnimState.ReadyAttack));
        ActEffectData.PlayChanting();
    }

    protected override void StartPlayEffect()
    {
        coolTime = 0;
        ActEffectData.PlayAttack();
    }

    protected override void UpdateAttackEffect()
    {
        if (IsFinishUpdateAttackEffect())
            ChangeActActionState(ActActionState.ActEnd);
    }

    protected override void StartShowDamage()
    {
        Each(static m => m.SetActAnimState(ActAnimState.Idle));
        base.StartShowDamage();
    }

    protected override void AfterAction() =>
        Each(m =>
        {
            // While another act of the pair follows, the members stand in Idle; after the last
            // they go to Wait.
            m.SetStandingState(isStackActInterrupt ? StandingState.Idle : StandingState.Wait);
            Rest(m);
            IsNeededAttackAbility(m);
        });

    protected override bool IsFinishedAfterAction() => Array.TrueForAll(pairUnitList, HasArrived);

    protected override void End()
    {
        if (BattleActData.Ability is { } ability)
            Each(m =>
            {
                // The actor is left out, so that this loop does not charge him. If A acts with B
                // and C, PayMp is called for B and C.
                if (m != Actor)
                    BattleActExection.PayMp(m.BattleUnitDataInfo.Parameter, ability.AbilityLv, ability.UseValue);
            });
    }
}
