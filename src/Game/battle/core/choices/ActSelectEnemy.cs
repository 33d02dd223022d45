using Engine;
using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>A monster: it only notes what the battle asks of it. Its script sees that and decides.</summary>
public class ActSelectEnemy : ActSelect, IAIAccessor
{
    /// <summary>Seconds for which what was announced waits for whoever has had no turn, and of these for one open menu: as long as it takes to read and to choose.</summary>
    const float patience = 80,
        reading = 20;

    /// <summary>Seconds for which it waits for an attack when it could act already.</summary>
    const float lying = 3;

    int advancedActCount;
    float waited,
        read;
    BattleUnitData? reader;

    public bool IsReadyActNormal { get; private set; }
    public bool IsReadyActCounter { get; private set; }
    public bool IsReadyActCounterRecovery { get; private set; }
    public bool IsReadyFinalAttack { get; private set; }
    public bool IsReadyFirstAttack { get; private set; } = true;
    public bool IsReadyReceiveAbility { get; private set; }
    public bool IsDamaged { get; private set; }

    /// <summary>In each frame until it has decided. After a warning everybody has a turn first, and to its end: the last one may be the answer.</summary>
    public override void ActSelectNormal()
    {
        if (Warning.IsLuring(BattleUnitData) && (waited += Clock.Delta) < lying)
            return;
        bool isBeingAnswered = BattlePlugManager.Instance.BattleActExection.GetStatingAct();
        if (Warning.Of(BattleUnitData) is >= 0 and var announced && (isBeingAnswered || Warning.IsNews(announced) && HasPatience()))
            return;
        waited = read = 0;
        IsReadyActNormal = true;
    }

    bool HasPatience()
    {
        if (SystemConfig.Instance.ATBBattleType == ATBBattleType.Wait && BattleUIManager.IsWaiting())
            return true; // time stands still while a list is open
        if (BattleUIManager.GetSelectedTarget() is var chooser && chooser != reader)
            (reader, read) = (chooser, 0);
        waited += Clock.Delta;
        read += Clock.Delta;
        return waited < patience && (chooser is null || read < reading);
    }

    public override void ActSelectReceivedDamage(BattleUnitData[] target, BattleUnitData? users, Ability? ability, Item? item) =>
        IsReadyActCounter = IsReadyReceiveAbility = true;

    public override void ActSelectFinalAttack(BattleUnitData[] target, BattleUnitData? users, Ability? ability, Item? item) =>
        IsReadyFinalAttack |= IsFalling;

    public override void ActReceivedAbilityRecovery(BattleUnitData[] targets, BattleUnitData? users, Ability? ability, Item? item) =>
        IsReadyActCounterRecovery |= CanAnswer;

    public override void ActReceivedAbility(BattleUnitData[] target, Ability? ability, Item? item) => IsReadyReceiveAbility |= CanAnswer;

    public override void ActDamaged(bool isDamaged) => IsDamaged = isDamaged;

    bool CanAnswer => BattleUnitData.IsForceCounter || !Suffers(GetNotCounterConditionTypes());

    public void SetFirstAttackFlag(bool enabled) => IsReadyFirstAttack = enabled;

    public void ResetFlag() => IsReadyActNormal = IsReadyReceiveAbility = IsDamaged = false;

    public void ResetReadyFlag()
    {
        ResetFlag();
        IsReadyActCounter = IsReadyActCounterRecovery = IsReadyFinalAttack = false;
    }

    /// <summary>The monster has acted since its script last counted that.</summary>
    public bool IsReadyAdvancedActCounter()
    {
        int acts = BattlePlugManager.Instance.EventCommand.GetActCounter(BattleUnitData);
        if (acts <= advancedActCount)
            return false;
        advancedActCount = acts - 1;
        return true;
    }

    /// <summary>Acts of a row count by themselves.</summary>
    public void AddAdvancedActCounter(int count, BattleEnemyData? enemyData)
    {
        if (enemyData is null)
            advancedActCount += count;
    }

    public void SetActData(int abilityId, BattleUnitData[]? target, BattleActData.ActType actType, bool isCounter = false)
    {
        if (ActUtility.CreateEnemyAiBattleActData(abilityId, BattleUnitData, target, actType, isCounter) is not { } act)
            return;
        act.counterCount = (BattleUnitData.BattleUnitDataInfo.ActSelectController as ActSelectEnemyController)?.GetCounterCount() ?? 0;
        Aim(act);
        SetActData(act);
    }

    /// <summary>The last word on whom the act is meant for.</summary>
    protected virtual void Aim(BattleActData act) { }
}

/// <summary>A confused monster does what it always does, but to the wrong side. It answers no blow.</summary>
public sealed class ActSelectEnemyConfusion : ActSelectEnemy
{
    protected override void Aim(BattleActData act)
    {
        if (act.Ability is not { } ability || (AbilityRangeType)ability.RengeId is AbilityRangeType.Self or AbilityRangeType.All)
            return;
        if (Function.TargetFunction.IsPickedSide(act))
            return; // it is turned round when the act begins
        bool helps = BattleActData.CheckSupportAbilitySystemType((AbilitySystemType)ability.SystemId);
        BattleUnitData[] side = helps ? BattleStatusControlInfo.BattlePlayerDatas : BattleStatusControlInfo.BattleEnemyDatas;
        var reachable = BattleActData.IsTargetUnits(side);
        if (reachable.Count > 0)
            act.ChangeTargetUnits(act.TargetUnitDatas.Length > 1 ? [.. reachable] : [reachable[CommonUtility.GetRand(reachable.Count)]]);
    }

    public override void ActSelectReceivedDamage(BattleUnitData[] target, BattleUnitData? users, Ability? ability, Item? item) =>
        ActSelectFinalAttack(target, users, ability, item);

    public override void ActDamaged(bool isDamaged) { }
}

/// <summary>Lies in wait: it never has a turn, but it answers.</summary>
public sealed class ActSelectEnemyStalker : ActSelectEnemy
{
    public override void ActSelectNormal() { }
}
