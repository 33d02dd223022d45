/*
 * Plays through the settings with simulated keys, clicks and pad events in a hidden game, then
 * compares the live configuration, the key tables and the screens. Tests begin either at the
 * title, through OpenAtTitle, or in the menu of a running game, through OpenInMenu; both assert
 * that the settings are open before they return. The key sequences count rows and headings from
 * where the cursor starts, so a row that is added or moved changes what they reach. Where a change
 * makes the game begin anew, the old scene must be seen to vanish before the new one is awaited.
 */
using System.Fade;
using Engine;
using Vorn.Data.Parameters;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The settings as a player finds them, at the title and in the menu.</summary>
[Trait("Speed", "Slow")]
public sealed class SettingsTests
{
    /// <summary>
    /// Looked up on each use, so a check after a new beginning reads the instance that is current
    /// then.
    /// </summary>
    static SystemConfig Live => SystemConfig.Instance;

    /// <summary>
    /// Two steps pass after each key, so the next one meets the screen that the last one has led
    /// to.
    /// </summary>
    static void Press(Host host, params Key[] keys)
    {
        foreach (var key in keys)
        {
            host.Tap(key);
            host.Step(2);
        }
    }

    /// <summary>From the title's first picture into the settings.</summary>
    static void OpenAtTitle(Host host)
    {
        // The window is asked for first: FadeManager.Instance is reached only once the title
        // exists.
        host.Until(() => Scenes.Any<TitleWindowController>() != null && FadeManager.Instance!.IsFadeFinish(), 20);
        host.Step(30);
        Press(host, Key.Z, Key.UpArrow, Key.UpArrow, Key.Z, Key.Z);
        Assert.True(Scenes.Any<SettingsScreen>() is { IsOpen: true });
    }

    [Fact]
    public void What_is_set_at_the_title_holds_when_the_game_begins_anew()
    {
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (1280, 720) });
        OpenAtTitle(host);
        // One row down the font changes, three further down brightness ends at 51, and one below
        // that two steps left leave the master volume at 98. The next call goes down once more and
        // leaves the music at 6.
        Press(
            host,
            Key.DownArrow,
            Key.RightArrow,
            Key.DownArrow,
            Key.DownArrow,
            Key.DownArrow,
            Key.RightArrow,
            Key.DownArrow,
            Key.LeftArrow,
            Key.LeftArrow
        );
        Press(host, Key.DownArrow, Key.RightArrow);
        Assert.Equal((FontManager.FontType.Font08, 51, 98, 6), (Live.FontType, Live.Brightness, Live.MasterVolume, Live.BgmVolume));

        Press(host, Key.Q, Key.Q, Key.RightArrow, Key.DownArrow, Key.DownArrow, Key.DownArrow, Key.Z); // languages, German
        Assert.NotNull(Scenes.Any<CommonPopup>());
        // Choosing a language only raises the question; the old one stays in force until it is
        // answered.
        Assert.Equal(Language.En, Live.Language);
        // The answer that agrees lies to the left of the one the popup starts on.
        Press(host, Key.LeftArrow, Key.Z);
        // Without this wait OpenAtTitle could find the old title still standing and press its keys
        // there.
        host.Until(() => Scenes.Any<TitleWindowController>() == null, 20);
        OpenAtTitle(host);
        Assert.Equal(
            (Language.De, FontManager.FontType.Font08, 51, 98, 6),
            (Live.Language, Live.FontType, Live.Brightness, Live.MasterVolume, Live.BgmVolume)
        );
        // Shows that the texts themselves are now looked up in German, not just that the choice
        // was stored.
        Assert.Equal("Sprache", MenuText.Of("MENU_CONFIG_ITEMS_1"));
    }

    [Fact]
    public void All_of_it_is_as_left_when_the_program_begins_again()
    {
        // A folder of its own lets the two hosts below share saves with each other and with no
        // other test.
        string folder = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        var options = UnwrittenShore.Options with { Hidden = true, Size = (1280, 720), SaveFolder = folder };
        // Builds the list from scratch on each call, so it reads the values of whichever host is
        // running. Of the words only the last setting is taken.
        static Setting[] All() =>
            [.. DeviceSettings.Sound().Settings, .. DeviceSettings.Screen().Settings, DeviceSettings.Words(false).Settings[^1]];
        int[] left;
        using (var host = new Host(options))
        {
            OpenAtTitle(host);
            // Moves each setting off its present value without going below zero: 0 becomes 1, and
            // 5 becomes 4.
            foreach (var setting in All())
                Scenes.Any<SettingsScreen>()!.Change(setting, setting.Value == 0 ? 1 : setting.Value - 1);
            host.Step(3);
            // Read back after the steps instead of worked out, so the comparison uses what the
            // settings really held.
            left = [.. All().Select(s => s.Value)];
            Press(host, Key.X);
            host.Step(5);
        }
        using (var host = new Host(options))
        {
            // No key is pressed here, so the end of the fade need not be awaited.
            host.Until(() => Scenes.Any<TitleWindowController>() != null, 20);
            Assert.Equal(left, All().Select(s => s.Value));
        }
        // Comes after the second host's block, when both hosts are disposed.
        Directory.Delete(folder, true);
    }

    [Fact]
    public void A_key_gets_what_the_player_presses()
    {
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (1280, 720) });
        OpenAtTitle(host);
        // W goes one heading on, as Q goes one back; Z then opens the keys.
        Press(host, Key.W, Key.W, Key.W, Key.Z);
        // This Z begins the wait for a key, and the X after it is taken as the answer instead of
        // closing the screen.
        Press(host, Key.Z);
        Press(host, Key.X); // action and back change places
        host.Step(3);
        Assert.Equal(Key.X, Live.KeyboardKeySettings[System.Input.GameKey.Action][0].KeyCode);
        Assert.Equal(Key.Z, Live.KeyboardKeySettings[System.Input.GameKey.Cancel][0].KeyCode);
        // Z means "back" by now, so it closes the screen; under the old keys it would have begun
        // another wait.
        Press(host, Key.Z);
        Assert.True(Scenes.Any<KeyScreen>() is null or { IsOpen: false });
    }

    [Fact]
    public void The_two_buttons_of_the_mouse_change_places()
    {
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (1280, 720) });
        OpenAtTitle(host);
        Press(host, Key.W, Key.W, Key.W, Key.Z);
        var keys = Scenes.Any<KeyScreen>()!;
        var row = keys.Node.Gather<KeyUseRow>().Find(r => r.Entry is { IsMouse: true, Key.Name: "Cancel" })!;
        var area = row.Node.Box!.Area;
        // A point 20 in from the row's left edge and halfway up it, turned from the box's
        // coordinates into the window's.
        var place = row.Node.Box.ToWindow(new(area.X + 20, (area.Y + area.Top) / 2));
        // The pointer stays here for the rest of the test, so each press of a button lands on this
        // row.
        host.Point(place.X, place.Y);

        // The first press lands on the row and begins the wait; the second is the answer.
        Press(host, Key.Mouse0);
        Assert.True(keys.Waiting?.IsMouse);
        Press(host, Key.Mouse0); // "back" is on the left button from now on
        Assert.True(keys.Waiting is null && Input.IsLeftHanded);
        // The row is now chosen with the right button, since the two have changed places.
        Press(host, Key.Mouse1);
        Assert.True(keys.Waiting?.IsMouse);
        Press(host, Key.Z); // no button, so nothing changes
        Assert.True(keys.Waiting is null && Input.IsLeftHanded);
        // The left button now goes back, so it closes the screen though the pointer is on a row.
        Press(host, Key.Mouse0);
        Assert.False(keys.IsOpen);

        System.Input.KeyConfigSetting.SwitchMouse(); // not saved
        // Loads the configuration again before it is applied. The switch above undid the exchange
        // in memory only, so left-handed can return only if the player's choice was stored.
        SystemConfigManager.Instance.Initialize();
        System.Input.KeyConfigSetting.Apply();
        Assert.True(Input.IsLeftHanded);
    }

    [Fact]
    public void So_does_a_button_of_the_pad()
    {
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (1280, 720) });
        OpenAtTitle(host);
        Press(host, Key.W, Key.W, Key.W, Key.DownArrow, Key.Z); // there is no pad yet
        Assert.True(Scenes.Any<KeyScreen>() is null);
        // The events below must carry the same number, 7, to count as this pad's.
        Input.Put(InputEvent.Found(new(7, "pad", "", 0, 0, PadFamily.Xbox)));
        host.Step(3);
        Press(host, Key.Z, Key.Z);
        Assert.NotNull(Scenes.Any<KeyScreen>()?.Waiting);
        foreach (var button in (PadAction[])[PadAction.PageUp, PadAction.Shortcut]) // the first can't be given away
        {
            // Value 1 presses the button and 0 lets it go, with steps between so that both are
            // noticed.
            Input.Put(InputEvent.Pad(7, button, 1));
            host.Step(2);
            Input.Put(InputEvent.Pad(7, button, 0));
            host.Step(2);
        }
        var buttons = Live.GamePadKeySettings[System.Input.GamePadType.Xbox];
        // An exchange, not a copy: Action takes Shortcut's button, and Shortcut gets Enter, which
        // Action had.
        Assert.Equal(System.Input.InputActionType.Shortcut, buttons[System.Input.GameKey.Action]);
        Assert.Equal(System.Input.InputActionType.Enter, buttons[System.Input.GameKey.Shortcut]);
        // Begins a new wait, so that the pad is lost in the middle of one.
        Press(host, Key.Z);
        Input.Put(InputEvent.Lost(7)); // whoever loses it needs no button any more
        host.Step(3);
        Assert.True(Scenes.Any<KeyScreen>() is null or { Waiting: null });
    }

    /// <summary>
    /// Opens the menu of a new field and goes from there into the settings. The caller owns the
    /// field and must dispose it.
    /// </summary>
    static PlayedField OpenInMenu()
    {
        // The size is static and holds for whichever field is made next, so the small one is put
        // back as soon as this field exists.
        PlayedField.Size = (1280, 720);
        var field = new PlayedField();
        PlayedField.Size = (320, 180);
        field.Host.Tap(Key.Return);
        field.Until(State.Menu);
        field.Host.Until(() => Scenes.Any<MainMenuScreen>() is { IsOpen: true }, 3);
        field.Host.Step(60);
        Press(field.Host, Key.UpArrow, Key.UpArrow, Key.UpArrow, Key.UpArrow, Key.UpArrow, Key.Z);
        Assert.True(Scenes.Any<SettingsScreen>() is { IsOpen: true });
        return field;
    }

    [Fact]
    public void With_other_screens_the_game_goes_on_where_it_was()
    {
        using var field = OpenInMenu();
        var host = field.Host;
        (UserDataManager.Instance.OwendGil, int map) = (4321, Vorn.Map.SaveMapManager.Instance.SaveData.MapId);
        // Kind 0 is play without the touch gamepad, as the check further down shows.
        Scenes.Any<SettingsScreen>()!.Change(DeviceSettings.Kind(), 0);
        host.Step(3);
        Press(host, Key.LeftArrow, Key.Z);
        // The old game must be gone first, or the next wait could be met by the scene that is
        // about to end.
        host.Until(() => Scenes.Any<Vorn.Scene.MainGame>() is null, 10);
        host.Until(() => Scenes.Any<Vorn.Scene.MainGame>() is { SubScenesReady: true } game && game.CurrentState() == State.Player, 30);
        host.Step(60);
        Assert.False(Live.IsTouchGamepadEnabled);
        // The money was set in memory just before the change, so it has to be carried into the new
        // scene.
        Assert.Equal((4321, map), (UserDataManager.Instance.OwendGil, Vorn.Map.SaveMapManager.Instance.SaveData.MapId));
        host.Tap(Key.Return);
        field.Until(State.Menu);
        host.Step(60);
        Press(host, Key.Return);
        // Called directly, without the settings screen. With isKeys true the touch gamepad ends up
        // on, so the argument does not name what comes next.
        DeviceSettings.BeginAnew(isKeys: true);
        host.Until(() => Scenes.Any<Vorn.Scene.MainGame>() is null, 10);
        host.Until(() => Scenes.Any<Vorn.Scene.MainGame>() is { SubScenesReady: true }, 30);
        Assert.True(Live.IsTouchGamepadEnabled);
    }

    [Fact]
    public void A_click_on_a_heading_leads_to_its_settings()
    {
        using var field = OpenInMenu();
        var screen = Scenes.Any<SettingsScreen>()!;
        // Rows that are not shown are left out, so the indices below count the headings a player
        // sees.
        SettingsPageRow[] headings = [.. screen.Node.Gather<SettingsPageRow>().Living().Where(static r => r.Node.IsShown)];
        void Click(SettingsPageRow row)
        {
            var heading = row.Node.Box!;
            var at = heading.ToWindow(new(heading.Area.X + 20, (heading.Area.Y + heading.Area.Top) / 2));
            field.Host.Click((int)at.X, (int)at.Y);
            field.Host.Step(40);
        }
        Click(headings[2]); // fights, half of them below the list's edge until then
        var view = Scenes.Any<SettingsView>()!.settingList.Node.Box!.Area;
        var last = headings[2].Entry!.Settings[^1];
        var shown = screen.Node.Gather<SettingRow>().Living().First(r => r.Entry == last);
        var row = shown.Node.Box!.Area;
        // The middle of the row must lie within the list, which proves that the click has scrolled
        // it.
        Assert.InRange(row.Y + row.Height / 2, view.Y, view.Top);
        shown.More();
        // The cursor counts settings across headings and skips the headings themselves. With 3, 4
        // and 5 settings the sum is 12: the last of the third heading has index 11, and the next
        // heading begins at 12.
        int settings = headings[..3].Sum(static h => h.Entry!.Settings.Count);
        Assert.Equal(settings - 1, Scenes.Any<SettingsView>()!.settingList.Node.Below<Vorn.UI.Cursor>()!.Index); // it is described now
        Press(field.Host, Key.W); // the next heading
        Assert.Equal(settings, Scenes.Any<SettingsView>()!.settingList.Node.Below<Vorn.UI.Cursor>()!.Index);
        Click(headings[^1]);
        Press(field.Host, Key.Z);
        Assert.NotNull(Scenes.Any<CommonPopup>()); // to the title?
    }

    [Fact]
    public void What_is_set_in_the_menu_holds_at_once()
    {
        using var field = OpenInMenu();

        var config = UserDataManager.Instance.Config;
        // Taken before any key, as the measure for the halved value below.
        float speed = Vorn.Message.MessageWindowManager.Instance!.messageSpeed;
        Press(field.Host, Key.RightArrow, Key.DownArrow, Key.Z, Key.Z);
        Assert.Equal((true, 4), (config.IsCursorMemory, config.MessageSpeed));
        Assert.Equal(speed / 2, Vorn.Message.MessageWindowManager.Instance!.messageSpeed, .001f);
        // One to the right of the last choice, 4, comes 0 again.
        Press(field.Host, Key.RightArrow);
        Assert.Equal(0, config.MessageSpeed);
        Press(field.Host, Key.LeftArrow); // around to the other end
        Assert.Equal(4, config.MessageSpeed);
        // Fifty updates without input must allocate nothing, or the open screen would feed the
        // garbage collector in each frame.
        Assert.Equal(
            0,
            Engine.Tests.Allocation.Of(() =>
            {
                for (int i = 0; i < 50; i++)
                    Scenes.Any<SettingsScreen>()!.UpdateController();
            })
        );

        // The first X leaves the settings, the second the menu.
        Press(field.Host, Key.X, Key.X);
        field.Until(State.Player);
    }
}
