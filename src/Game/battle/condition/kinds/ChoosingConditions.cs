/*
 * Replaces the way a unit chooses its acts while a condition lasts. Start hands a strategy to
 * SetAct, and Remove goes back through SetDefaultAct. Confusion and bersak also call their base
 * for the sign and change how the bearer looks, while the stalker has its ordinary acts blocked as
 * well.
 */
using Vorn.Data.Master;
using Vorn.Defaine;

namespace Vorn.Battle;

/// <summary>Turns against his own side.</summary>
public sealed partial class ConfusionConditionFunction : SignConditionFunction
{
    protected override void Start()
    {
        base.Start();
        if (BattleUnitData is BattlePlayerData)
        {
            DropChant();
            SetAct(new QeltActSelectConfusion(ConfusionActionType.Member));
            // Whoever is running away doesn't get the animation now;
            // EscapingConditionFunction.Remove starts it when the run ends and confusion is still
            // there.
            if (!BattleUnitData.HasCondition(ConditionType.Escaping) && !BattleUnitData.HasCondition(ConditionType.Escape))
                Animation?.StartAnimConfusion(IsFrontCorps);
        }
        else
        {
            // Fury goes before confusion: an enemy that has both keeps the bersak strategy, though
            // it still turns round.
            SetAct(BattleUnitData.HasCondition(ConditionType.Bersak) ? new ActSelectBersak() : new ActSelectEnemyConfusion());
            TurnRound(true);
        }
    }

    public override void Remove()
    {
        SetDefaultAct();
        if (BattleUnitData is BattlePlayerData)
            Animation?.EndAnimConfusion();
        else
            TurnRound(false);
        // A member whose act already waits in the interrupt stack keeps his readiness; for
        // everybody else it is dropped. IsActReady has to be asked before RemoveActReady, or the
        // idle state would not be reset.
        if (
            BattleUnitData is not BattlePlayerData
            || !Battle.BattleActExection.battleActDataStackInterrupt.Exists(a => a.AttackUnitData == BattleUnitData)
        )
        {
            if (BattleUtility.IsActReady(BattleUnitData))
                BattleUnitData.SetIdleAnimState(IdleAnimState.Idle); // he no longer prepares anything
            BattleUtility.RemoveActReady(BattleUnitData);
        }
        base.Remove();
    }
}

/// <summary>Strikes at whoever is near, red with fury.</summary>
public sealed partial class BersakConditionFunction : SignConditionFunction
{
    readonly SkinColor skin = new("bersak");

    bool IsPlain => Condition.Id == Rows.Condition.simmering;
    /// <summary>
    /// Both doom countdowns read this to take bersak away before they fell the bearer.
    /// </summary>
    public bool IsChangedSkinColor => skin.IsChanged;

    protected override void Start()
    {
        base.Start();
        // The simmering row never colours the skin, and after a win the colour is not put on at
        // the start.
        if (!IsPlain && Battle.BattleEndJugment.resultType != BattleEndJugment.ResultType.Win)
            Update();
        DropChant();
        // A zombie keeps the strategy it has.
        if (!BattleUnitData.HasCondition(ConditionType.Zombie))
            SetAct(new ActSelectBersak());
    }

    /// <summary>Whoever looks like somebody else has another skin for so long.</summary>
    protected override void Update()
    {
        if (!IsPlain)
            skin.Change(
                BattleUnitData,
                !BattleUtility.CheckHaveCondition(Parameter.ConfirmedConditionList(), BattleConstants.ChangableConditionPriority)
            );
    }

    public override void Remove()
    {
        base.Remove();
        skin.Change(BattleUnitData, false);
        SetDefaultAct();
    }
}

/// <summary>Does one and the same thing, whatever happens.</summary>
public sealed partial class ThrobConditionFunction : BattleConditionFunction
{
    protected override void Start()
    {
        var strategy = new ActSelectDecisionAbility();
        strategy.SetAbilityId(Rows.Ability.wondering);
        SetAct(strategy);
    }

    public override void Remove() => SetDefaultAct();
}

/// <summary>Follows and only answers. Nothing shows what it suffers.</summary>
public sealed partial class StalkerConditionFunction : BattleConditionFunction, ViewEntityOptionInterface
{
    public bool GetDamageView() => false;

    protected override void Start()
    {
        SetAct(new ActSelectEnemyStalker());
        BattleUnitData.SetActNotPossible(true);
        // The block stops new acts; this also drops one that was already prepared.
        BattleUtility.RemoveActReady(BattleUnitData);
    }

    public override void Remove()
    {
        SetDefaultAct();
        BattleUnitData.SetActNotPossible(false);
    }
}
