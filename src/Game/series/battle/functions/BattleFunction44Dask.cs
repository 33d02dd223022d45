using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>The same, and the price is shown. Another title of the series.</summary>
public sealed class BattleFunction44Dask : BattleFunction44
{
    public override void HitCalc()
    {
        if (Actor is not BattlePlayerData actor || battleActData.GetAttackParameter() is not { } user)
            return;
        var price = new CalcResult();
        price.SetStatus(Cost(user.CurrentHP, user.ConfirmedMaxHp()), HitType.Hit);
        ICalcResultDic[actor] = price;
    }
}
