/*
 * Checks that fights which nothing decides still come to an end, by driving a PlayedBattle with a
 * party of one. One test fells the monsters and waits for the main game to return to its player
 * state. The other writes acts without results into the log and expects the battle to go over to
 * Escape.
 */
using Vorn.Battle;
using Vorn.Data.Master;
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

    /// <param name="isHurt">The monster's blows tell.</param>
    [Theory]
    [InlineData(false, 100), InlineData(true, 200)]
    public void Whoever_hurts_nobody_leaves_in_the_end(bool isHurt, int acts)
    {
        using var fight = new PlayedBattle(Rows.MonsterParty.paws, members: [1]);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        fight.Pass(1);
        var act = new BattleActData(
            PlayedBattle.Players[0],
            [PlayedBattle.Enemies[0]],
            null,
            (Ability[])[],
            BattleActData.ActType.Normal,
            BattleActData.TargetType.SingleEnemy
        );
        for (int i = 0; i < acts; i++)
        {
            // Asserted before each entry, so a fight that gives up early fails too.
            Assert.Equal(BattleState.Play, PlayedBattle.Controller.State);
            BattleActLog.AddLog(act, new Dictionary<BattleUnitData, ICalcResult>());
            if (isHurt)
                Skirmish.Of(PlayedBattle.Players[0]).CurrentHP = 20 + i / 10 % 2;
            // One step follows every ten entries. HP is 20 for i = 0 to 9 and 21 for 10 to 19, so
            // each step finds it changed from the step before.
            if (i % 10 == 0)
                fight.Host.Step();
        }
        fight.Until(BattleState.Escape, 1);
    }
}
