using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Systems;
using BattleState = Vorn.Battle.BattleController.BattleState;

namespace Game.Tests.Battle;

/// <summary>Fights that nobody could end.</summary>
[Trait("Speed", "Slow")]
public sealed class EndlessFightTests
{
    [Fact]
    public void A_monster_of_the_ring_falls_though_no_scene_ends_its_fight()
    {
        using var fight = new PlayedBattle(Rows.MonsterParty.ring_dog_ear, members: [1]);
        PlayedBattle.Fell(PlayedBattle.Enemies);
        fight.Until(() => PlayedBattle.Now == Vorn.Scene.SubSceneManagerMainGame.State.Player, 10);
    }

    [Fact]
    public void Two_sides_that_cannot_hurt_each_other_part()
    {
        using var fight = new PlayedBattle(Rows.MonsterParty.paws, members: [1]);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        fight.Pass(1);
        var act = new BattleActData(
            PlayedBattle.Players[0],
            [PlayedBattle.Enemies[0]],
            null,
            [],
            BattleActData.ActType.Normal,
            BattleActData.TargetType.SingleEnemy,
            BattleActData.ArmType.Non,
            BattleActData.ActAbilityType.Non
        );
        for (int i = 0; i < 100; i++)
            BattleActLog.AddLog(act, new Dictionary<BattleUnitData, ICalcResult>());
        fight.Until(BattleState.Escape, 1);
    }
}
