using Vorn.Systems;

namespace Vorn.Battle;

// An attack of many hits swings the arm a few times only.
partial class BattleUtility
{
    const int allHits = 99;

    public static int[] GetSwingThresholdValue(BattleUnitData? unit) =>
        IsTwoSwords(unit) ? BattleConstants.SwingThresholdValueTwoSwords : BattleConstants.SwingThresholdValue;

    public static int GetSwingTimes(int hitCount, BattleUnitData? unit) => GetSwingTimes(hitCount, GetSwingThresholdValue(unit));

    public static int GetSwingTimes(int hitCount, int[] thresholds) =>
        Array.FindIndex(thresholds, t => t >= hitCount) is >= 0 and var at ? at + 1 : thresholds.Length + 1;

    /// <summary>What a swing shows of the hits that it stands for; the first swing stands for the first hit.</summary>
    public static HitType GetHitTypeBySwingTimes(IReadOnlyList<HitType> hits, int swing, BattleUnitData? unit) =>
        GetHitTypeBySwingTimes(hits, swing, GetSwingThresholdValue(unit));

    public static HitType GetHitTypeBySwingTimes(IReadOnlyList<HitType> hits, int swing, int[] thresholds)
    {
        if (swing < 2)
            return GetFinalDecisionHitType(hits.Take(1));
        int first = thresholds[Math.Min(swing - 2, thresholds.Length - 1)],
            count = swing - 1 < thresholds.Length ? thresholds[swing - 1] - first : allHits;
        return GetFinalDecisionHitType(hits.Skip(first).Take(count));
    }

    /// <summary>One word for many hits.</summary>
    public static HitType GetFinalDecisionHitType(IEnumerable<HitType> hits)
    {
        var all = hits.ToArray();
        foreach (var counts in (ReadOnlySpan<HitType>)[HitType.Critical, HitType.Hit, HitType.MPHit])
            if (all.Contains(counts))
                return counts;
        return all.All(h => h == HitType.Zero) ? HitType.Zero : HitType.Miss;
    }
}
