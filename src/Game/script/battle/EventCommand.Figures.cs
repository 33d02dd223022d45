using Vorn.Defaine.Master;
using Vorn.Management;
namespace Vorn.Battle;

// What is seen, and who joins in.
partial class EventCommand
{
    /// <summary>The last step of somebody's coming, while it is still to do.</summary>
    Action? endAction = null, callback;

    public void SwitchingAnim(int characterId, SpriteEntityState spriteEntityState)
    {
        if (GetPlayerData(characterId) is not { } unit) return;
        unit.SetAttackAnimByType(AbilityType.Fight);
    }

    public void PlayEffectToPlayer(int[] characterIds, int effectId) { }
    public void PlayEffectToEnemy(int[] uniqueIds, int effectId) { }
    public bool IsPlayEndEffect() => true;
    public bool IsEndDownAnimation() => true;
    public bool IsEndInBattleAnimation() => true;
    public void CreateNpcEntity(int mapobjectId) { }

    public bool InBattleActionIsOver() => endAction is null;
    public void SetInBattleCallBack(Action callback) => this.callback = callback;
    public void InBattlePlayer(int characterId) { }
    public void InBattleEnemy(int monsterId, int uniqueId, bool isDown) { }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (endAction is null || Battle.InstantiateManager?.UpdateLoad() != true) return;
        endAction();
        (var call, callback) = (callback, null);
        call?.Invoke();
    }
}
