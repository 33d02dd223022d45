/*
 * Shows what a script wants seen: poses of members and effects on units. Effects started here are
 * kept in playEffectList until Update, called once a frame, finds them ended. Waiting instructions
 * ask IsPlayEndEffect and IsEndDownAnimation, so they depend on Update going on.
 */
using Engine;
using Vorn.Defaine.Master;
using Vorn.Management;

namespace Vorn.Battle;

// What is seen.
partial class EventCommand
{
    readonly List<PlayEffect> playEffectList = [];

    /// <summary>Below these the figures of newcomers stand.</summary>
    public partial Node? PlayerTransform { get; set; }
    public partial Node? EnemyTransform { get; set; }

    public void SwitchingAnim(int characterId, SpriteEntityState spriteEntityState)
    {
        if (GetPlayerData(characterId) is not { } unit)
            return;
        // Ready is set through the attack and idle animation of the unit; other states go straight
        // to the animator.
        if (spriteEntityState == SpriteEntityState.Ready)
        {
            unit.SetAttackAnimByType(AbilityType.Fight);
            unit.SetIdleAnimState(IdleAnimState.Ready);
        }
        else
            unit.GetAnimStateController()?.GetAnimator().ChangeState(spriteEntityState);
    }

    public void PlayEffectToPlayer(int[] characterIds, int effectId) =>
        PlayEffect(characterIds.Select(id => GetPlayerDataByCharacterId(id).FirstOrDefault()), effectId);

    public void PlayEffectToEnemy(int[] uniqueIds, int effectId) => PlayEffect(uniqueIds.Select(GetEnemyData), effectId);

    void PlayEffect(IEnumerable<BattleUnitData?> found, int effectId)
    {
        // Numbers without a unit gave null and are dropped here. If nobody is left no effect
        // starts, and nobody waits for one.
        BattleUnitData[] units = [.. found.OfType<BattleUnitData>()];
        if (units.Length == 0)
            return;
        var effect = new PlayEffect();
        effect.Init(effectId, units[0], units);
        playEffectList.Add(effect);
    }

    /// <summary>
    /// Both must be empty: the list of running effects and the parent that holds their entities.
    /// </summary>
    public bool IsPlayEndEffect() => playEffectList.Count == 0 && Battle.EffectEntityController.CheckEmptyEffectParent();

    public bool IsEndDownAnimation() => !IsAnybody(SpriteEntityState.DownStart);

    static bool IsAnybody(SpriteEntityState state) => Array.Exists(Battle.GetUnits(), u => BattleUtility.GetAnimState(u) == state);

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        UpdateJoin();
        for (int i = 0; i < playEffectList.Count; i++)
        {
            playEffectList[i].Update();
            // Stepping back after the removal keeps the next effect, which moves into this index,
            // from being skipped.
            if (playEffectList[i].IsEnd())
                playEffectList.RemoveAt(i--);
        }
    }
}
