using Engine;
using Vorn.Scene;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>How the parts of the main game lead from one to another.</summary>
[Trait("Speed", "Slow")]
public sealed class MainGamePartTests : IDisposable
{
    readonly PlayedField field = new("####/#@.#/####");
    static MainGame Game => Scenes.Any<MainGame>()!;

    public void Dispose() => field.Dispose();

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
        finally
        {
            SecondMenu.HasScreens = false;
        }
        field.Walk(1, 0);
        Assert.Equal(new(2, 1), PlayedField.Place);
    }
}
