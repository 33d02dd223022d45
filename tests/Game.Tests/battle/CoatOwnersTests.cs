using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;

namespace Game.Tests.Battle;

/// <summary>The end of the last fight.</summary>
[Trait("Speed", "Slow")]
public sealed class CoatOwnersTests
{
    const int lastOfAll = 7;

    [Fact]
    public void Everybody_is_on_his_feet_when_Ilse_writes()
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.boss_unsteered, [1, 2, 3, 4]);
        PlayedBattle.Fell(PlayedBattle.Players[..1]);
        battle.Until(() => IsDown(PlayedBattle.Players[0]));
        ((Vorn.Data.EnemyCharacterParameter)PlayedBattle.Enemies[0].BattleUnitDataInfo.Parameter!).CurrentMode = lastOfAll;
        battle.Until(MessageWindowClient.Instance.IsPlaying, 20);
        battle.Pass(1);
        Assert.DoesNotContain(PlayedBattle.Players, IsDown);
    }

    static bool IsDown(Vorn.Battle.BattleUnitData unit) => unit.HasCondition(ConditionType.UnableFight);
}
