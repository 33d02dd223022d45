using Vorn.Defaine;
namespace Vorn.Battle;

// What figures ask of whoever makes them. A member of the same name in the class itself takes precedence at once.
static class ComingFigureParts
{
    extension(InstantiateManager pictures)
    {
        public void InitEnemyEntity(BattleEnemyEntity entity, int monsterAssetId) { }
        public void InitEnemyEntityFromCondition(BattleEnemyEntity entity, ConditionType conditionType) { }
        public static void ChangePlayerMotions(BattlePlayerEntity entity, int characterStatusId, int jobId, ConditionType conditionType) { }
    }
}
