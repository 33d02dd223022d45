/*
 * Wraps an ActSelectEnemy and leaves readiness, patience and counters to it, so a script sees an
 * ordinary monster. Only the targets differ: those stored by SetNextTargets replace the ones the
 * script names. Each act decided lowers ContinuousActionCount.
 */
using Vorn.Data.Master;

namespace Vorn.Battle;

/// <summary>A monster whose next act goes against those whom it has chosen before.</summary>
public sealed class ActSelectSelecting : ActSelect, IAIAccessor
{
    readonly ActSelectEnemy act = new();
    /// <summary>
    /// Empty until SetNextTargets is called, which has to happen before the script decides.
    /// </summary>
    BattleUnitData[] target = [];

    /// <summary>So many acts are left; then the monster chooses freely again.</summary>
    public int ContinuousActionCount { get; private set; }

    public void SetNextTargets(BattleUnitData[] targets) => target = targets;

    /// <summary>
    /// There is no floor: the count goes below 0 if acts continue after it has run out.
    /// </summary>
    public void CountDownContinuousAction() => ContinuousActionCount--;

    public override void Init(BattleUnitData battleUnitData, BattleStatusControlInfo battleStatusControlInfo)
    {
        // The inner choice submits acts in this one's place, so it needs the same unit and battle
        // state. The count starts at 1, so a single decision brings it to 0.
        act.Init(battleUnitData, battleStatusControlInfo);
        base.Init(battleUnitData, battleStatusControlInfo);
        ContinuousActionCount = 1;
    }

    public override void ActSelectNormal() => act.ActSelectNormal();

    public override void ActSelectReceivedDamage(BattleUnitData[] target, BattleUnitData? users, Ability? ability, Item? item) =>
        act.ActSelectReceivedDamage(target, users, ability, item);

    /// <summary>
    /// The inner choice gets the stored targets, not those of the event.
    /// </summary>
    public override void ActSelectFinalAttack(BattleUnitData[] _, BattleUnitData? users, Ability? ability, Item? item) =>
        act.ActSelectFinalAttack(target, users, ability, item);

    public override void ActReceivedAbilityRecovery(BattleUnitData[] targets, BattleUnitData? users, Ability? ability, Item? item) =>
        act.ActReceivedAbilityRecovery(targets, users, ability, item);

    public override void ActReceivedAbility(BattleUnitData[] target, Ability? ability, Item? item) =>
        act.ActReceivedAbility(target, ability, item);

    public bool IsReadyActNormal => act.IsReadyActNormal;
    public bool IsReadyActCounter => act.IsReadyActCounter;
    public bool IsReadyActCounterRecovery => act.IsReadyActCounterRecovery;
    public bool IsReadyFinalAttack => act.IsReadyFinalAttack;
    public bool IsReadyFirstAttack => act.IsReadyFirstAttack;
    public bool IsReadyReceiveAbility => act.IsReadyReceiveAbility;

    public bool IsReadyAdvancedActCounter() => act.IsReadyAdvancedActCounter();

    public bool IsDamaged => act.IsDamaged;

    public void SetFirstAttackFlag(bool enabled) => act.SetFirstAttackFlag(enabled);

    public void AddAdvancedActCounter(int count, BattleEnemyData? enemyData) => act.AddAdvancedActCounter(count, enemyData);

    public void ResetReadyFlag() => act.ResetReadyFlag();

    /// <summary>
    /// The targets passed in are dropped for the stored ones. The count falls even when the inner
    /// choice creates no act for the ability.
    /// </summary>
    public void SetActData(int abilityId, BattleUnitData[]? _, BattleActData.ActType actType, bool isCounter)
    {
        act.SetActData(abilityId, target, actType);
        CountDownContinuousAction();
    }
}
