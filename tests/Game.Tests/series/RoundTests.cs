using Game.Tests.Battle;
using Vorn.Battle;
using State = Vorn.Battle.BattlePopPlug.PreeMptiveState;

namespace Game.Tests.Series;

/// <summary>Fights in which all choose before anybody acts.</summary>
public sealed class RoundTests : IDisposable
{
    readonly Skirmish skirmish = new();

    public void Dispose() => skirmish.Dispose();

    /// <summary>Also when the monsters had the last word: an answer is nobody's turn.</summary>
    [Fact]
    public void A_surprise_lasts_for_one_round()
    {
        BattlePlugManager.Instance.BattlePopPlug.fixedPreeMptiveState = State.PreeMptive;
        var round = new BattleProgressTurn();
        round.SetPreeMptive();
        foreach (var member in (BattleUnitData[])[skirmish.Hero, skirmish.Friend])
        {
            Assert.DoesNotContain(skirmish.Enemies, round.IsActSelectCheck);
            round.SetActData(BattleProvider.CreateFightActData(member, skirmish.Enemies[0], BattleActData.ActType.Normal));
        }
        Assert.Equal(2, round.GetStackBattleActDatas()!.Count);
        round.Update();
        Assert.Equal((false, State.Normal), (round.IsStaging, round.GetNowPreetive()));
    }
}
