/*
 * Gives effects their sounds, taking the id from the loaded effect row and the position from the
 * figure that a part belongs to. PlayMagicSe, PlayPlainSe and PlayHitSe are handed to Play as
 * callbacks, which the effect calls with isFirstSe true at its beginning and false when it hits.
 * Only PlayHitSe looks at the results of the act, to choose between silence, the normal sound and
 * the critical one.
 */
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle;

// Effects are heard from where they are seen.
partial class EffectEntityController
{
    int GetSeId(bool isFirstSe) =>
        effectAssetLoader?.BattleEffectAsset is not { } row ? 0
        : isFirstSe ? row.SeAssetId
        : row.SeAssetId2;

    /// <summary>
    /// Aura and Splash are heard at who acts, other figures' parts at the target; World, or a
    /// missing figure, gives 0.
    /// </summary>
    static float SePosition(EntityMeshRenderer? attack, EntityMeshRenderer? target, UsageType usageType) =>
        usageType == UsageType.World || (usageType is UsageType.Aura or UsageType.Splash ? attack : target) is not { } figure
            ? 0
            : BattleUtility.GetSePosition(figure.Node.WorldPlace);

    void PlaySe(HitType hitType, float position, bool isFirstSe)
    {
        int id = GetSeId(isFirstSe);
        if (id == 0 || hitType == HitType.Miss)
            return;
        // A critical id replaces the first sound as well as the second, and 0 keeps the normal
        // one. The row exists here, since GetSeId gives 0 without it.
        if (hitType == HitType.Critical && effectAssetLoader!.BattleEffectAsset!.CriticalSeAssetId is not 0 and var critical)
            id = critical;
        BattleUtility.PlaySe(id, position);
    }

    void PlayMagicSe(EntityMeshRenderer? attack, EntityMeshRenderer? target, UsageType usageType, bool isFirstSe) =>
        BattleUtility.PlaySe(GetSeId(isFirstSe), SePosition(attack, target, usageType));

    void PlayPlainSe(EntityMeshRenderer? attack, EntityMeshRenderer? target, UsageType usageType, bool isFirstSe)
    {
        if (GetSeId(isFirstSe) is not 0 and var id)
            AudioManager.Bind(a => a.PlaySe(id, 0, 0, SePosition(attack, target, usageType)));
    }

    /// <summary>A hit sounds as hard as it is.</summary>
    void PlayHitSe(EntityMeshRenderer? attack, EntityMeshRenderer? target, UsageType usageType, bool isFirstSe)
    {
        var hitType = HitType.Hit;
        if (!isFixed)
        {
            // With isChangeTargets the figure shown may not be the one in the results, so the
            // first unit of the results replaces it, for the lookup and the position alike.
            var meant =
                isChangeTargets ? FigureOf(ICalcResult?.Keys.FirstOrDefault())
                : protectedTarget != null ? targets[0]
                : null;
            if (meant != null)
                target = meant.characterSR;
            // Without a result the type stays Hit, so the sound is still heard.
            if (ResultOf(target) is { } result)
            {
                hitType = result.GetHitType();
                if (hitType is not (HitType.Critical or HitType.Miss) && (result.GetIsSpecies() || result.GetIsProgCritical()))
                    hitType = HitType.Critical;
            }
        }
        PlaySe(hitType, SePosition(attack, target, usageType), isFirstSe);
    }

    ICalcResult? ResultOf(EntityMeshRenderer? figure)
    {
        if (figure != null)
            foreach (var (unit, result) in ICalcResult ?? [])
                if (FigureOf(unit)?.characterSR == figure)
                    return result;
        return null;
    }
}
