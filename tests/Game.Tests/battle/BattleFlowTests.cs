using Vorn.Battle;
using Vorn.Defaine;
using Vorn.Scene;
using BattleState = Vorn.Battle.BattleController.BattleState;
using State = Vorn.Scene.SubSceneManagerMainGame.State;
namespace Game.Tests.Battle;

/// <summary>From the field into a fight, through it, and back.</summary>
public sealed class BattleFlowTests
{
    [Fact]
    public void A_fight_begins_on_the_field_and_leads_back_there()
    {
        using var battle = new PlayedBattle(2, members: [1, 2, 3, 4]);
        Assert.Equal((4, 3), (PlayedBattle.Players.Length, PlayedBattle.Enemies.Length));
        foreach (var enemy in PlayedBattle.Enemies) BattleUtility.AddCondition(enemy.BattleUnitDataInfo.Parameter!, ConditionType.UnableFight, false);
        for (int i = 0; i < 30 && PlayedBattle.Now != State.Player; i++)
        {
            battle.Pass(.5f);
            battle.Press(Engine.Key.Z); // through what it brought
        }
        Assert.Equal(State.Player, PlayedBattle.Now);
        Assert.Equal(BattleState.None, PlayedBattle.Controller.State);
    }
}
