using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>Decides what a unit does, and how it answers what befalls it. Occasions that a strategy leaves out pass by.</summary>
public abstract partial class ActSelect
{
    /// <summary>Whoever suffers from one of these has no last blow.</summary>
    protected static readonly ConditionType[] notFinalAttackConditionTypes =
    [
        ConditionType.UnableFight,
        ConditionType.Dejong,
        ConditionType.SwordThatCutsIron,
        ConditionType.Capture,
    ];
    static readonly ConditionType[] notCounterConditionTypes =
    [
        ConditionType.Paralysis,
        ConditionType.Confusion,
        ConditionType.Stop,
        ConditionType.Sleep,
        ConditionType.Bersak,
    ];

    /// <summary>For whom it decides, from <see cref="Init"/> on.</summary>
    public BattleUnitData BattleUnitData { get; private set; } = null!;
    public BattleStatusControlInfo BattleStatusControlInfo { get; private set; } = null!;

    /// <summary>The kind of the act that it decided last.</summary>
    public int AbilityId { get; private set; }

    public virtual void Init(BattleUnitData battleUnitData, BattleStatusControlInfo battleStatusControlInfo) =>
        (BattleUnitData, BattleStatusControlInfo) = (battleUnitData, battleStatusControlInfo);

    /// <summary>Another strategy takes over.</summary>
    public virtual void Exit() { }

    /// <summary>It is the unit's turn.</summary>
    public virtual void ActSelectNormal() { }

    public virtual void ActSelectReceivedDamage(BattleUnitData[] target, BattleUnitData? users, Ability? ability, Item? item) { }

    /// <summary>The unit was hit and may be falling.</summary>
    public virtual void ActSelectFinalAttack(BattleUnitData[] target, BattleUnitData? users, Ability? ability, Item? item) { }

    public virtual void ActReceivedAbilityRecovery(BattleUnitData[] targets, BattleUnitData? users, Ability? ability, Item? item) { }

    public virtual void ActReceivedAbility(BattleUnitData[] target, Ability? ability, Item? item) { }

    public virtual void ActDamaged(bool isDamaged) { }

    /// <summary>The unit strikes back as its equipment and support abilities let it.</summary>
    public virtual bool IsCounterAction() => false;

    /// <summary>What lasts until the unit's next act is over.</summary>
    public virtual void RecoveryConditionNextAct() =>
        BattlePlugManager.Instance.BattleConditionController.Recovery(BattleUnitData, ConditionUntilType.NextAct);

    /// <summary>The player is not asked any more. False while there are no screens yet.</summary>
    protected static bool TakesOver()
    {
        if (!BattleUIManager.IsAvailable)
            return false;
        if (BattleUIManager.GetSelectedTarget() != null)
            BattleUIManager.ForceExit();
        return true;
    }

    /// <summary>The member whom monsters would go for, or the first monster that can be reached.</summary>
    protected static BattleUnitData? DrawTarget(bool isMember)
    {
        if (!isMember)
            return BattleUtility.RandomEnemyTarget(BattlePlugManager.Instance.GetEnemyUnits());
        BattleUnitData[] members = BattlePlugManager.Instance.GetPlayerUnits();
        return members.Length > 0 ? members[BattleUtility.RandomPlayerTarget(members.Length)] : null;
    }

    /// <summary>Every decided act goes this way, to <see cref="BattlePlayController.ActDecisionDelegate"/>.</summary>
    protected void SetActData(BattleActData? battleActData)
    {
        if (battleActData is null)
            return;
        AbilityId = battleActData.isFormulation ? (int)AbilityType.Formulation : battleActData.Ability?.TypeId ?? (int)AbilityType.Other;
        battleActData.DecidedAfter = BattleActLog.Over;
        BattleStatusControlInfo.ActDecision(battleActData);
    }

    /// <summary>An act of the unit with one ability.</summary>
    protected BattleActData CreateActData(
        Ability ability,
        BattleUnitData[] targets,
        BattleActData.ActType actType,
        Command? command = null,
        BattleActData.ActAbilityType kind = BattleActData.ActAbilityType.Non
    ) => new(BattleUnitData, targets, command, [ability], actType, BattleActData.TargetType.Non, BattleActData.ArmType.Non, kind);

    public ConditionType[] GetNotCounterConditionTypes() => notCounterConditionTypes;

    protected bool Suffers(ConditionType[] types) => Array.Exists(types, BattleUnitData.HasCondition);

    /// <summary>Down, and free to strike a last time.</summary>
    protected bool IsFalling =>
        BattleUnitData.BattleUnitDataInfo.Parameter is { CurrentHP: <= 0 }
        && !Suffers(notFinalAttackConditionTypes)
        && !Suffers(BattleProviderManager.GetSerialBattleUtility().GetSerialNotFinalAttackCondition(BattleUnitData));
}

/// <summary>Does nothing at all.</summary>
public sealed partial class ActSelectNon : ActSelect;
