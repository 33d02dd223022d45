using Vorn.Data;
using Vorn.Management;

namespace Vorn.Battle;

/// <summary>The battle as scripts reach it. Members are known by the number of their character, monsters by their place, 1 to 9.</summary>
public partial interface IBattleAccessor
{
    // Newcomers.
    bool InBattleActionIsOver();
    void InBattlePlayer(int characterId);
    void InBattleEnemy(int monsterId, int uniqueId, bool isDown);
    void SetInBattleCallBack(Action callback);

    // Who is there.
    BattlePlayerData? GetPlayerData(int characterId);
    BattlePlayerData[] GetPlayerData();
    BattleEnemyData? GetEnemyData(int uniqueId);
    BattleEnemyData[] GetEnemyData();
    CharacterParameterBase? GetPlayerParameter(int characterId);
    CharacterParameterBase? GetEnemyParameter(int uniqueId);

    // Acts of the script. Targets below 1 are all of a side; a negative actor lends his strength without being seen.
    void EnemyAttackToPlayer(int uniqueId, int characterId, int abilityId);
    void EnemyAttackToEnemy(int attackUniqueId, int targetUniqueId, int abilityId);
    void PlayerAttackToEnemy(int characterId, int uniqueId, int abilityId);
    void PlayerAttackToPlayer(int attackCharacterId, int targetCharacterId, int abilityId);
    bool IsNowAttackStaging();
    bool IsEndAct();
    void SetActEventDelegate(Action actEndEventDelegate);

    // What is seen.
    void SwitchingAnim(int characterId, SpriteEntityState spriteEntityState);
    void PlayEffectToPlayer(int[] characterIds, int effectId);
    void PlayEffectToEnemy(int[] uniqueIds, int effectId);
    bool IsPlayEndEffect();
    bool IsEndDownAnimation();

    // Conditions by their row, or for monsters by their kind.
    void AddConditionEnemy(int uniqueId, int conditionType);
    void AddConditionByPlayer(int characterId, int conditionId);
    void AddConditionByEnemy(int uniqueId, int conditionId);
    void RecoveryConditionPlayer(int characterId, int conditionId);
    void RecoveryConditionEnemy(int uniqueId, int conditionId);

    // Time and who may act; what was set before is returned.
    void SetBattleUpdateEnabled(bool enabled);
    void SetATBGaugeByPlayer(int characterId, float value);
    float GetATBGaugeByPlayer(int characterId);
    bool SetNoActPlayer(bool noActFlag);
    bool SetNoActEnemy(bool noActFlag);
    bool IsBattlePlay();

    /// <summary>Nobody flees from here, so nobody may decide to.</summary>
    bool IsRedrawing(int abilityId);

    // The end.
    void SetEndEnable(bool isEnabled);
    void Force();
    void ForceOnSave();
    bool IsBattleEnd();
}

/// <summary>The figures of a battle.</summary>
public partial interface IBattleEntityAccessor
{
    BattleSpriteEntity? GetEnemyEntity(int uniqueId);
}

/// <summary>The minds of a battle's monsters.</summary>
public partial interface IBattleAIAccessor
{
    /// <summary>The text of its script; null when the place is empty.</summary>
    string? GetEnemyAIScript(int uniqueId);
}
