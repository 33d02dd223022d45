namespace Vorn.Battle;

partial interface IBattleEntityAccessor
{
    /// <summary>By the number of the owned character.</summary>
    BattleSpriteEntity? GetPlayerEntity(int characterId);

    void CreateNpcEntity(int mapobjectId);
}
