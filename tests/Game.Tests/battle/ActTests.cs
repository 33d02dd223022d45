using Vorn.Battle;
using static Game.Tests.Battle.Skirmish;
using static Game.Tests.Battle.StagedFight;
using ActType = Vorn.Battle.BattleActData.ActType;
namespace Game.Tests.Battle;

/// <summary>From a full gauge over the decision to what comes of it.</summary>
public sealed class ActTests : IDisposable
{
    readonly StagedFight staged = new();
    public void Dispose() => staged.Dispose();

    BattlePlayerData Hero => staged.Skirmish.Hero;
    BattlePlayerData Friend => staged.Skirmish.Friend;
    BattleEnemyData Enemy => staged.Skirmish.Enemies[0];

    [Fact]
    public void A_blow_is_prepared_struck_and_paid_for_with_the_gauge()
    {
        staged.Until(() => staged.Progress.IsActSelectCheck(Hero));
        staged.Progress.SetActData(BattleProvider.CreateFightActData(Hero, Enemy, ActType.Normal));
        Assert.False(staged.Progress.IsActSelectCheck(Hero)); // decided
        staged.Until(() => staged.Execution.GetStatingAct());
        float others = staged.Progress.GetAtbGaugeByUnitData(Friend);
        Assert.InRange(staged.Finish(), 30, 400);
        Assert.True(Of(Enemy).CurrentHP < 500);
        Assert.Equal((1, Hero), (BattleActLog.battleActLogDataList.Count, BattleActLog.battleActLogDataList[0].BattleActData.AttackUnitData));
        Assert.InRange(staged.Progress.GetAtbGaugeByUnitData(Hero), 0, 5);
        Assert.InRange(staged.Progress.GetAtbGaugeByUnitData(Friend), others, others + 5); // everybody else waited
    }
}
