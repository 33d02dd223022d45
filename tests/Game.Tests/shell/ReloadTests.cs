/*
 * Restarts the game through GamepadPopupManager.RunReloadScene and checks that it passes the
 * splash, reaches the title and can be played again. Begin leads from the title into the main game
 * and is used before the restart, if a game is to be running, and after it. The argument of
 * RunReloadScene is the choice of screens, which ends up in SystemConfig.
 */
using System.Fade;
using System.Input;
using Engine;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI;
using Vorn.UI.KeyInput;
using Key = Engine.Key;

namespace Vorn.Tests;

/// <summary>The game comes back from the splash on, with the screens that the player has chosen.</summary>
[Trait("Speed", "Slow")]
public sealed class ReloadTests
{
    /// <summary>
    /// A scene is active before its fade has ended, and keys pressed in between could be lost, so
    /// both are asked for.
    /// </summary>
    static bool IsAt(string scene) => Scenes.Active?.Name == scene && FadeManager.Instance!.IsFadeFinish();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_whole_game_begins_anew(bool isPlaying)
    {
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (320, 180) });
        host.Until(() => IsAt("Title"), 10);
        // Starts a new game from the title. Once a saved game exists the menu has another entry
        // before the new game and a question after it, so the keys depend on the slot.
        void Begin()
        {
            host.Step(2);
            host.Tap(Key.Space);
            host.Step(30);
            bool isSaved = SaveSlotManager.Instance.IsSaveExist();
            if (isSaved)
                host.Tap(Key.DownArrow); // to a new game
            host.Step(2);
            host.Tap(Key.Z);
            if (isSaved)
            {
                host.Step(10);
                Assert.Equal("Title", Scenes.Active?.Name); // it asks whether the saved one may go
                host.Tap(Key.LeftArrow);
                host.Step(2);
                host.Tap(Key.Z);
            }
            host.Until(() => IsAt("MainGame") && Scenes.Any<MainGame>()!.SubScenesReady, 10);
        }
        if (isPlaying)
            Begin();
        // An open popup has to be swept away by the restart too.
        CommonPopup.Tell(["MSG_TOUCHGAMEPAD_NO_GAMEPAD"], () => { });
        var manager = GamepadPopupManager.Instance!;
        manager.RunReloadScene(true);
        host.Step(2);
        // While the restart is under way time stands still and the popup is gone.
        Assert.Equal((0, null), (Clock.Scale, Scenes.Any<Popup>()));
        host.Until(() => Scenes.Active?.Name == "Splash", 5);
        host.Step(2);
        // By the splash, time runs again; a scale left at 0 would freeze the new run.
        Assert.Equal((1, false, null), (Clock.Scale, manager.isExecutingRestart, Scenes.Any<MainGame>()));
        host.Until(() => IsAt("Title"), 10);
        Begin();
        Assert.Null(Window.Failure);
    }

    [Fact]
    public void Both_kinds_of_screens_lead_to_each_other()
    {
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (320, 180) });
        host.Until(() => IsAt("Title"), 10);
        // The choices alternate, so that the change is made in both directions, and more than
        // once.
        foreach (bool isKeys in (bool[])[false, true, false, true])
        {
            GamepadPopupManager.Instance!.RunReloadScene(isKeys);
            host.Until(() => Scenes.Active?.Name == "Splash", 5);
            host.Until(() => IsAt("Title"), 10);
            Assert.Equal(isKeys, SystemConfig.Instance.IsTouchGamepadEnabled);
        }
    }
}
