/*
 * Covers the ways in which a unit is off the field, for a while or for good. Escape, circle and
 * withdrawal block its acts and, in their own ways, take it out of sight or stop it. Jump and hide
 * derive from AwayConditionFunction, which halts the wearing conditions in Start and lets them run
 * again in Remove. Hiding can turn into escape when no other member is left to fight.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Runs, and may still be caught.</summary>
public sealed partial class EscapingConditionFunction : BattleConditionFunction
{
    protected override void Start() => Animation?.AnimEscaping(true);

    public override void Remove()
    {
        Animation?.AnimEscaping(false);
        // Confusion that began during the run left its animation out, so it is started here.
        if (BattleUnitData.HasCondition(ConditionType.Confusion))
            Animation?.StartAnimConfusion(IsFrontCorps);
    }
}

/// <summary>Has left the battle for good.</summary>
public sealed partial class EscapeConditionFunction : BattleConditionFunction
{
    protected override void Start()
    {
        if (BattleUnitData is BattleEnemyData)
            Animation?.ResetIsStop();
        // With this ability the unit gets neither the animation nor the block below.
        if (StagedAct?.Ability?.Id == Rows.Ability.goes_by_itself)
            return;
        // A member who can't act leaves without running; an enemy plays the animation in any case.
        if (BattleUnitData.IsActable() || BattleUnitData is BattleEnemyData)
            Animation?.AnimEscape(true, StandingState.CorpsFront);
        Animation?.SetIsStop(true);
        BattleUnitData.SetActNotPossible(true);
    }
}

/// <summary>A member who is not in this world any more.</summary>
public sealed partial class CircleConditionFunction : BattleConditionFunction
{
    protected override void Start()
    {
        // Anyone but a member is left untouched.
        if (BattleUnitData is not BattlePlayerData)
            return;
        BattleUnitData.SetActNotPossible(true);
        Animation?.SetIsStop(true);
        BattleUtility.RemoveActReady(BattleUnitData);
        BattleUnitData.SetIsRemove();
        SetSeen(false);
    }
}

/// <summary>Taken off the ground without a fall.</summary>
public sealed partial class WithdrawalConditionFunction : BattleConditionFunction
{
    protected override void Start()
    {
        Parameter.CurrentHP = 0;
        BattleUnitData.SetActNotPossible(true);
        BattleUtility.RemoveActReady(BattleUnitData);
        SetSeen(false);
        // UnableFightConditionFunction.Remove clears this flag again.
        BattleUnitData.SetIsWithdrawaled(true);
    }

    public override void Remove()
    {
        BattleUnitData.SetActNotPossible(false);
        // He comes back with an empty gauge and has to wait for his turn.
        EmptyGauge();
    }
}

/// <summary>Out of reach for some time: what wears him down waits.</summary>
public abstract partial class AwayConditionFunction : BattleConditionFunction
{
    protected override void Start() => SetDamageStop(true);

    public override void Remove() => SetDamageStop(false);

    /// <summary>
    /// Reaches the conditions through IWearing, so those without it go on as usual.
    /// </summary>
    void SetDamageStop(bool value)
    {
        foreach (var function in BattleUnitData.BattleUnitDataInfo.BattleConditionFunction)
            if (function is IWearing wearing)
                wearing.isTimeStop = value;
    }
}

/// <summary>High above the battle, until he comes down on somebody.</summary>
public sealed partial class JumpConditionFunctionQelt : AwayConditionFunction
{
    public override void Remove()
    {
        // First lets the wearing conditions run again, then clears up the jump.
        base.Remove();
        BattleProgressATB?.RemoveChantData(BattleUnitData);
        // A jumper who is using the Quick field keeps his gauge.
        if (!Battle.BattleFieldConditionController.IsUser(FieldConditionType.Quick, BattleUnitData))
            EmptyGauge();
        // The landing effect is played only if he isn't already at his default place and there is
        // an owner to show it on.
        if (
            Figure is { characterSR.Node.Place: var place }
            && place != Animation?.GetAnimator()?.GetDefaultPos()
            && BattleUnitData.GetOwnedCharacterData() is { } owner
        )
            Battle.EventCommand.PlayEffectToPlayer([owner.characterStatusId], Rows.BattleEffectAsset.landing);
    }
}

/// <summary>Off the field until he dares to come back. When nobody else is left there, he is gone.</summary>
public sealed partial class HideConditionFuncition : AwayConditionFunction
{
    protected override void Start()
    {
        Animation?.AnimEscape(true, StandingState.CorpsFront);
        base.Start();
    }

    protected override void Update()
    {
        // Under the other escape types hiding never becomes escape, however many have gone.
        if (
            Battle.escapeType
            is not (MonsterPartyNotEscapeType.Non or MonsterPartyNotEscapeType.Enemy or MonsterPartyNotEscapeType.EnemyRedrawing)
        )
            return;
        // One other member who is neither hidden nor out of the fight is enough to keep him here.
        // With one down and another hidden, nobody holds the field, and he escapes.
        foreach (var unit in Battle.GetPlayerUnits())
            if (
                unit != BattleUnitData
                && !unit.HasCondition(ConditionType.Hide)
                && !ConditionUtility.IsGameOverByUnit(unit.BattleUnitDataInfo.Parameter!)
            )
                return;
        Battle.BattleConditionController.InterruptAddCondition(BattleUnitData, ConditionType.Escape);
    }

    public override void Remove()
    {
        BattleUnitData.SetIdleAnimState(IdleAnimState.Idle);
        // A member without a corps doesn't play the return, nor does an enemy.
        if (BattleUnitData is BattlePlayerData { corps: not null })
            Animation?.AnimEscape(false, IsFrontCorps ? StandingState.CorpsFront : StandingState.CorpsBack);
        base.Remove();
    }

    /// <summary>
    /// Left empty so that the base's EntityUpdate doesn't run while he is hidden.
    /// </summary>
    protected override void EntityUpdate() { }
}
