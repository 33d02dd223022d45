/*
 * Gives battle scripts queries on the running battle and a way to create an NPC entity. The entity
 * lookups return null when nothing matches, so callers must check.
 */
using Vorn.Management;
using ResultType = Vorn.Battle.BattleEndJugment.ResultType;

namespace Vorn.Battle;

partial class EventCommand
{
    /// <summary>On all of a member's companions when the number is below 1.</summary>
    public void MyPlayEffect(int[] characterIds, int effectId) => PlayEffect(GetPlayerDataByCharacterId(characterIds[0]), effectId);

    /// <summary>
    /// Units still in the Emergence state count as not finished.
    /// </summary>
    public bool IsEndInBattleAnimation() => !IsAnybody(SpriteEntityState.InBattle) && !IsAnybody(SpriteEntityState.Emergence);

    public void CreateNpcEntity(int mapobjectId) => Battle.BattleNpcController.LoadNpcEntity(mapobjectId);

    public bool IsStagingTurn() => Battle.BattleProgress is BattleProgressTurn { IsStaging: true };

    public ResultType GetPrevBattleEndType() => resultType;

    /// <summary>
    /// Units without an owned character never match, because their id compares as null.
    /// </summary>
    public BattleSpriteEntity? GetPlayerEntity(int characterId) =>
        Array.Find(GetPlayerData(), u => u.ownedCharacterData?.Id == characterId)?.BattleUnitDataInfo.BattleSpriteEntity;

    /// <summary>
    /// Null also when the unit exists but its controller is of another kind.
    /// </summary>
    public IActSelectEnemy? GetActSelectEnemy(int uniqueId) =>
        GetEnemyData(uniqueId)?.BattleUnitDataInfo.ActSelectController as IActSelectEnemy;
}
