namespace Vorn.Battle;

/// <summary>A strategy that a monster's script drives: it tells what the battle waits for, and takes acts.</summary>
public interface IAIAccessor
{
    bool IsReadyActNormal => false;
    bool IsReadyActCounter => false;
    bool IsReadyActCounterRecovery => false;
    bool IsReadyFinalAttack => false;
    bool IsReadyFirstAttack => false;
    bool IsReadyReceiveAbility => false;
    bool IsReadyAdvancedActCounter() => false;
    bool IsDamaged => false;

    void SetFirstAttackFlag(bool enabled) { }
    void AddAdvancedActCounter(int count, BattleEnemyData? enemyData) { }
    void ResetReadyFlag();
    void SetActData(int abilityId, BattleUnitData[]? target, BattleActData.ActType actType, bool isCounter = false);
}
