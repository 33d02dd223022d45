/*
 * Saves into slot 3 after a short walk, returns to the title and loads that slot again, once by
 * keys and once by mouse clicks. Both ways end when the main game has its sub-scenes ready and is
 * in State.Player, and Place then has to equal the one noted before the save.
 */
using Engine;
using Vorn.Management;
using Vorn.UI;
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
        // Save hands back a task that is already done here, so the test can go on to the title
        // without awaiting it.
        Assert.True(SaveSlotManager.Instance.Save(3).IsCompletedSuccessfully);

        field.ToTitleAgain();
        field.Host.Tap(Key.Return);
        field.Host.Step(20);
        field.Host.Tap(Key.Return); // the cursor begins at the saved games
        field.Host.Until(() => Scenes.Any<LoadGameWindowController>() is { Node.IsShown: true }, 2);
        field.Host.Step(10);
        field.Host.Tap(Key.Return);
        field.Host.Step(10);
        field.Host.Tap(Key.Return);
        field.Host.Until(() => Scenes.Any<Scene.MainGame>() is { SubScenesReady: true } game && game.CurrentState() == State.Player, 20);
        Assert.Equal(place, Place);
    }

    [Fact]
    public void A_mouse_alone_leads_back_into_a_saved_game()
    {
        using var field = new PlayedField();
        field.Walk(1, 0);
        var place = Place;
        SaveSlotManager.Instance.Save(3);
        field.ToTitleAgain();
        // Clicks the middle of a row, whose area is turned into window coordinates first: edges at
        // 10 and 50 give 30. The steps afterwards let the screen answer before the next click.
        void Click(Component row)
        {
            var area = row.Node.Box!.Area;
            var at = row.Node.Box!.ToWindow(new((area.X + area.Right) / 2, (area.Y + area.Top) / 2));
            field.Host.Click(at.X, at.Y);
            field.Host.Step(10);
        }
        field.Host.Click(300, 170);
        field.Host.Step(20);
        Click(
            Scenes
                .Any<TitleMenuCommandController>()!
                .Node.Gather<TitleCommandContentView>()
                .Find(r => r.CommandId == Defaine.TitleCommandId.LoadGame)!
        );
        field.Host.Until(() => Scenes.Any<LoadGameWindowController>() is { Node.IsShown: true }, 2);
        field.Host.Step(10);
        // The row is found by the id of its entry, so its position in the list does not matter.
        Click(Scenes.Any<LoadGameWindowController>()!.Node.Gather<SaveContentController>().Find(r => r.Entry?.Id == 3)!);
        Click(Scenes.Any<SavePopup>()!.Node.Gather<CommonCommand>()[0]!);
        field.Host.Until(() => Scenes.Any<Scene.MainGame>() is { SubScenesReady: true } game && game.CurrentState() == State.Player, 20);
        Assert.Equal(place, Place);
    }
}
