using Engine;
using Vorn.Management;
using Vorn.UI.KeyInput;
using static Vorn.Tests.PlayedField;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>From the title on with a saved game.</summary>
[Trait("Speed", "Slow")]
public sealed class SavedGameScreenTests
{
    [Fact]
    public void The_player_goes_on_where_the_game_was_saved()
    {
        using var field = new PlayedField();
        field.Walk(2, 0);
        var place = Place;
        Assert.Equal(global::Systems.Files.FileOperationUtility.ResultCode.Success, SaveSlotManager.Instance.Save(3));

        field.ToTitleAgain();
        field.Host.Tap(Key.Return);
        field.Host.Step(20);
        field.Host.Tap(Key.Return); // the cursor begins at the saved games
        field.Host.Until(() => Scenes.Any<LoadGameWindowController>() is { IsBusy: false, Node.IsShown: true }, 2);
        field.Host.Step(10);
        field.Host.Tap(Key.Return);
        field.Host.Step(10);
        field.Host.Tap(Key.Return);
        field.Host.Until(() => Scenes.Any<Scene.MainGame>() is { SubScenesReady: true } game && game.CurrentState() == State.Player, 20);
        Assert.Equal(place, Place);
    }
}
