using Vorn.Data.Master;
namespace Vorn.Battle;

static class ComingForConditions
{
    extension(ActSelectBaseController c) { public void SetDafaultAct() { } }
    extension(EventCommand c) { public void MyPlayEffect(int[] characterIds, int effectId) { } }
    extension(InstantiateManager c)
    {
        public void LoadMonsterSprite(int id) { }
        public Engine.Sprite? GetEnemySprite(MonsterAsset a) => null;
        public Engine.Sprite? GetShadowSprite(MonsterAsset a) => null;
    }
}
public sealed partial class ActSelectTargeting : ActSelect { public void SetActTargetingCommand(Ability a, BattleUnitData u) { } }
public sealed partial class ActSelectDecisionAbility : ActSelect { public void SetAbilityId(int id) { } }
public sealed partial class ActSelectEnemyStalker : ActSelect;
public sealed partial class ActSelectEnemyConfusion : ActSelect;
