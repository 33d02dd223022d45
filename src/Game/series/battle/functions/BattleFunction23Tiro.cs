using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Results that rules have set are followed by effects of their own. Another title of the series.</summary>
public sealed class BattleFunction23Tiro : BattleFunction23
{
    const int unreckonedSort = 696,
        unreckonedGroup = 557;

    protected override void ReckonTargets()
    {
        if (ICalcResultDic.Count == 0)
        {
            if (battleActData.Ability is not { SortId: unreckonedSort, BattleFunctionGroupId: unreckonedGroup })
                base.ReckonTargets();
            return;
        }
        foreach (var target in Targets)
        {
            if (ICalcResultDic[target].GetHitType() == HitType.Non)
                continue;
            var effect = NewEffect();
            SetFunction(target, effect);
            Run(effect, target);
        }
    }
}
