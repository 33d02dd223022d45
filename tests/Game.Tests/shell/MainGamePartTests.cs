using Engine;
using Vorn.Battle;
using Vorn.Interpreter;
using Vorn.Scene;
using static Vorn.Battle.BattleController;
using ResultType = Vorn.Battle.BattleEndJugment.ResultType;
using State = Vorn.Scene.SubSceneManagerMainGame.State;
namespace Vorn.Tests;

/// <summary>How the parts of the main game lead from one to another.</summary>
public sealed class MainGamePartTests : IDisposable
{
    readonly PlayedField field = new("####/#@.#/####");
    static MainGame Game => Scenes.Any<MainGame>()!;

    public void Dispose() => field.Dispose();

    [Theory]
    [InlineData(ResultType.Win, AfterGameOverScene.None, State.Player)]
    [InlineData(ResultType.ForcedOnSave, AfterGameOverScene.None, State.Player)]
    [InlineData(ResultType.Restart, AfterGameOverScene.None, State.Battle)]
    [InlineData(ResultType.Lose, AfterGameOverScene.LoadData, State.Battle)]
    [InlineData(ResultType.Lose, AfterGameOverScene.Title, State.GotoTitle)]
    public void A_battle_leads_on_by_how_it_ended(ResultType result, AfterGameOverScene after, State next)
    {
        var battle = Scenes.Any<BattleController>()!;
        (battle.Jugment, battle.afterGameOverScene) = (result, after);
        Game.ChangeState(State.Battle, Scene.Battle.CreateBattleArugments(3, 1, isBoss: false, 0));
        field.Host.Step(10);
        Assert.Equal(next, Scenes.Any<MainGame>()?.CurrentState() ?? State.GotoTitle); // which may already be there
        if (next != State.Player) return;
        Assert.False(battle.IsBattleEnabled());
        field.Host.Step(60);
        field.Walk(1, 0);
        Assert.Equal(new(2, 1), PlayedField.Place); // the field is there again
    }

    [Theory]
    [InlineData(State.GpsMenu)]
    [InlineData(State.ExpandMinimap)]
    [InlineData(State.FieldHelp)]
    public void Maps_and_help_lead_back_to_the_field(State menu)
    {
        SecondMenu.HasScreens = true;
        try
        {
            Game.ChangeState(menu, SecondMenu.CreateMinimapArguments(1));
            Assert.Equal(menu, Game.CurrentState());
            field.Until(State.Player);
        }
        finally { SecondMenu.HasScreens = false; }
        field.Walk(1, 0);
        Assert.Equal(new(2, 1), PlayedField.Place);
    }
}
