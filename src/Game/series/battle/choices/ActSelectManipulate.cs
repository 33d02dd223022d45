namespace Vorn.Battle;

/// <summary>A monster that the party controls: the player decides for it.</summary>
public sealed class ActSelectManipulate : ActSelect
{
    public override void ActSelectNormal() => ActUtility.AskPlayer(BattleUnitData, DecisionDelegate);

    public void DecisionDelegate(List<BattleActData> acts)
    {
        SetActData(acts.FirstOrDefault());
        (BattlePlugManager.Instance.BattleProgress as BattleProgressATB)?.ChangeATBGaugeByUnitData(BattleUnitData, 0);
    }
}
