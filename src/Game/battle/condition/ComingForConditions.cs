using Engine;
using Vorn.Data.Master;
namespace Vorn.Battle;

// What conditions ask of whoever makes these. A member of the same name in the class itself takes precedence at once.
static class ComingForConditions
{
    extension(EventCommand command) { public void MyPlayEffect(int[] characterIds, int effectId) { } }
    extension(InstantiateManager pictures)
    {
        public void LoadMonsterSprite(int monsterAssetId) { }
        public Sprite? GetEnemySprite(MonsterAsset row) => null;
        public Sprite? GetShadowSprite(MonsterAsset row) => null;
    }
}
