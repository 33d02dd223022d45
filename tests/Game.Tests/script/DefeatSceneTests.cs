/*
 * Walks onto an event whose script shows the continue screen, and checks where Z leads from there.
 * Lose builds the small field, saves if asked to, and returns with the popup open. With a saved
 * game play resumes from it, without one the title comes up.
 */
using Engine;
using Game.Tests.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using static Vorn.Tests.PlayedField;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>A scene says that all is lost.</summary>
[Trait("Speed", "Slow")]
public sealed class DefeatSceneTests
{
    static PlayedField Lose(bool hasSaved)
    {
        // The text has to be in place before the field is built, whose event at 1,0 calls script
        // 901.
        Play = ScriptText.Script("SysCall コンティニュー画面を表示; Exit");
        var field = new PlayedField("@..../...../.....", ["1,0 Event action_id=1 script_id=901"], () =>
            Tables.Fill<Script>("ID=901 script_name=scene")
        );
        // A new manager keeps slots held by an earlier one out of the choice.
        SaveSlotManager.Instance = new();
        if (hasSaved)
            Assert.True(SaveSlotManager.Instance.Save(3).IsCompletedSuccessfully);
        // Comes after the save on purpose: the saved game has 500 less, so the amount afterwards
        // shows whether it was really loaded.
        UserDataManager.Instance.OwendGil += 500;
        field.Walk(1, 0);
        field.Host.Until(() => GameOverPopupClient.Instance.IsOpen, 5);
        field.Host.Step(60);
        Assert.False(Player.Node.Active);
        return field;
    }

    [Fact]
    public void The_newest_saved_game_goes_on()
    {
        using var field = Lose(hasSaved: true);
        int gil = UserDataManager.Instance.OwendGil;
        field.Host.Tap(Key.Z);
        field.Until(State.Player, 12);
        Assert.Equal((gil - 500, false), (UserDataManager.Instance.OwendGil, GameOverPopupClient.Instance.IsOpen));
    }

    [Fact]
    public void Without_one_the_title_is_left()
    {
        using var field = Lose(hasSaved: false);
        field.Host.Tap(Key.Z);
        field.Host.Until(() => Scenes.Active?.Name == "Title", 12);
    }
}
