/*
 * Checks the screen that counts up what was done in a game, and the achievements that outlast one.
 * The first test opens the screen through PlayDataClient and updates it by hand, the second
 * reaches it by walking to somebody and talking, and the third compares two achievement managers.
 * The first two keep their game in the shared field, which Dispose closes.
 */
using Engine;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI;

namespace Vorn.Tests;

/// <summary>What is told of a game, and what stays of all games.</summary>
[Trait("Speed", "Slow")]
public sealed class DeedsTests : IDisposable
{
    PlayedField? field;

    public void Dispose()
    {
        // The way of input and the size are static, so they are put back for the tests that
        // follow. The field is null after the test that holds its own game.
        PlayedField.Choose(isTouch: false);
        field?.Dispose();
        PlayedField.Size = (320, 180);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Somebody_tells_what_was_done_until_a_key_is_pressed(bool isTouch)
    {
        PlayedField.Size = (1280, 720);
        field = new("@..", [], () => PlayedField.Choose(isTouch));
        Scenes.Any<MainGame>()!.ChangeState(SubSceneManagerMainGame.State.ChangeName); // the field rests
        (UserDataManager.Instance.BattleCount, UserDataManager.Instance.SaveCompleteCount) = (12345, 7);
        var told = PlayDataClient.Instance;
        told.Open();
        for (int i = 0; i < 300; i++)
            Step();
        // The 12345 fights are shown as 9999, the highest number the row gives; 7 stays as it is.
        // The values are read after 300 frames.
        Assert.Equal(["9999", "7"], [Value("fights"), Value("signed")]);
        Input.Put(InputEvent.Press(Key.X));
        Step();
        Assert.False(told.IsOpen);

        // The client is updated here after each frame of the game, also after the key press, which
        // would otherwise not reach it.
        void Step()
        {
            field.Host.Step();
            told.Update();
        }
        static string Value(string row) =>
            Scenes
                .Any<DeedsScreen>()!
                .Node.Gather<PlayDataContentController>()
                .Find(r => r.Node.Name == row)!
                .Node.Find("currentValueText")!
                .Get<Label>()!
                .Text;
    }

    [Fact]
    public void The_lodger_who_counts_reads_it_out()
    {
        field = PlayedField.On("dry_anchor", 1, () => { });
        foreach (var (x, y) in ((int, int)[])[(0, -3), (-1, 0), (0, -3), (3, 0)])
            field.Walk(x, y);
        field.Host.Hold(Key.RightArrow, 3);
        field.Host.Step(10);
        // The talk comes before the screen, so the key is tapped until the screen is open, 40
        // times at the most; the assertion after the loop catches a failure.
        for (int i = 0; i < 40 && Scenes.Any<DeedsScreen>() is not { IsOpen: true }; i++)
        {
            field.Host.Tap(Key.Z);
            field.Host.Step(20);
        }
        Assert.True(Scenes.Any<DeedsScreen>() is { IsOpen: true });
        field.Host.Step(120);
        field.Host.Tap(Key.X);
        field.Host.Step(150);
        Assert.Equal(SubSceneManagerMainGame.State.Player, Scenes.Any<MainGame>()!.CurrentState());
    }

    [Fact]
    public void What_was_achieved_stays_for_all_games_and_never_becomes_less()
    {
        PlayedField.Size = (1280, 720);
        using var played = new PlayedField();
        var achievements = AchievementManager.Instance;
        // Twenty levels more are enough for LEVEL_10 and too few for LEVEL_99.
        foreach (var member in UserDataManager.Instance.OwnedCharacterList)
            member.Parameter.AddtionalLevel = 20;
        achievements.UpdateUserStatus();
        Assert.True(Of("LEVEL_10").Achieved);
        Assert.False(Of("LEVEL_99").Achieved);

        played.Host.Until(static () => Told("level 10"), 15);
        played.Host.Step(40);

        // A fresh manager has seen no member, so the badge it reports must come from what
        // Initialize loads.
        var later = new AchievementManager();
        later.Initialize();
        Assert.True(later.All.First(a => a.AchievmentId == "LEVEL_10").Achieved);

        static bool Told(string badge) =>
            MapUIManager.Instance.Hud!.Node.Gather<Label>().Living().Any(l => l.Node.IsShown && l.Text.Contains(badge));
        AchievmentSaveData Of(string id) => achievements.All.First(a => a.AchievmentId == id);
    }
}
