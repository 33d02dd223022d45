namespace Vorn.Battle;

/// <summary>A monster as its script sees it: what the battle waits for, what befell the monster, and what it does.</summary>
public partial interface IActSelectEnemy
{
    // Since the script last waited.
    bool IsReadyActNormal { get; }
    bool IsReadyActCounter { get; }
    bool IsReadyActCounterRecovery { get; }
    bool IsReadyActFinalAttack { get; }
    bool IsReadyActFirstAttack { get; }
    bool IsReadyReceiveAbility { get; }
    bool IsReadyAdvancedActCounter { get; }
    bool IsDamaged { get; }
    void ResetReadyFlag();
    void SetFirstAttackFlag(bool enabled);
    void AddAdvancedActCounter(int count, BattleEnemyData? enemyData);

    /// <summary>An act of the monster begins to be shown, or has been shown.</summary>
    bool IsViewMes { get; }
    bool IsViewMesAfterEffect { get; }
    void SetIsViewMes(bool value);
    void SetIsViewMesAfterEffect(bool value);

    // The last act that reached it.
    bool IsPrevHit { get; }
    bool IsMiss { get; }
    int GetRecevieAbilityId();
    int GetRecevieAbilitySystemId();
    int GetReceiveAbilityTypeId();
    List<int> GetReceiveAttributeIds();
    int GetRecevieForAiTypeId();
    int GetRecevieItemId();
    BattleUnitData? GetRecevieUser();

    /// <summary>The place in its table of acts whose turn it is.</summary>
    int GetActTurn();
    void SetActTurn(int value);

    // Each is one act. Without targets the battle chooses them.
    void SetActAbilityNormal(int abilityId, BattleUnitData[]? targets = null);
    void SetActAbilityCounter(int abilityId, BattleUnitData[]? targets = null);
    void SetActAbilityFinalAttack(int abilityId, BattleUnitData[]? targets = null);
    void SetActAbilityFirstAttack(int abilityId, BattleUnitData[]? targets = null);
    void SetActAbilityLoopAttack(int abilityId, BattleUnitData[]? targets = null);
    void SetActAbilityTimerAttack(int abilityId, BattleUnitData[]? targets = null);
}
