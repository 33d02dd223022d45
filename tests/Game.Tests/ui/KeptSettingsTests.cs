/*
 * Runs the game several times on one temporary folder and checks what comes back from the settings
 * file and what from the saved game. Begin starts in the field, while AtTitle starts at the title,
 * from where the saved page is loaded. Values and Keys take a picture of the live settings, so
 * they need a running game and are compared before and after a new start.
 */
using Engine;
using Vorn.Data.Parameters;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.UI;
using static System.Input.InputActionType;
using GameKey = System.Input.GameKey;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>One program after the other in the same folder: what the player has set is as he left it.</summary>
[Trait("Speed", "Slow")]
public sealed class KeptSettingsTests : IDisposable
{
    const int page = 3;
    static readonly (int, int) size = (800, 600);
    const string file = "preferences.json";

    /// <summary>
    /// The initializer also hands the folder to PlayedField, before a test starts its first game.
    /// Dispose takes it away again before deleting it, or later games would look for a folder that
    /// is gone.
    /// </summary>
    readonly string folder = PlayedField.Folder = Directory.CreateTempSubdirectory("settings").FullName;

    static SystemConfig Live => SystemConfig.Instance;

    public void Dispose()
    {
        PlayedField.Folder = null;
        Directory.Delete(folder, true);
    }

    static Setting[] All(params SettingsPage[] pages) => [.. pages.SelectMany(static p => p.Settings)];

    static Setting[] OfTheGame() => All(GameSettings.System(), GameSettings.Fights(), GameSettings.FairWinds());

    /// <summary>The language and how the display is filled come first: the one begins the game anew, the other decides whether the size counts.</summary>
    static Setting[] OfTheDevice() => All(DeviceSettings.Words(isPlaying: true), DeviceSettings.Screen(), DeviceSettings.Sound());

    /// <summary>
    /// Names are shown texts and change with the language, so two pictures match as a whole only
    /// when both were taken in the same one.
    /// </summary>
    static (string, int)[] Values() => [.. OfTheGame().Concat(OfTheDevice()).Select(static s => (s.Name, s.Value))];

    static (Key, System.Input.InputActionType) Keys() =>
        (Live.KeyboardKeySettings[GameKey.Shortcut][0].KeyCode, Live.GamePadKeySettings[System.Input.GamePadType.Xbox][GameKey.Shortcut]);

    /// <summary>Outside, where the log is signed.</summary>
    static PlayedField Begin() => PlayedField.On("shore", 1, static () => { });

    /// <summary>Whoever works on texts looks at them in all languages, one after the other.</summary>
    [Fact]
    public void A_language_that_was_only_tried_is_not_kept()
    {
        using (Begin())
        {
            Live.Language = Language.De;
            // A tried language goes live at once, but saving keeps the one that was set before the
            // trials, here German.
            SystemConfigManager.Instance.TryLanguage(Language.Ru);
            SystemConfigManager.Instance.TryLanguage(Language.Fr);
            Assert.Equal(Language.Fr, Live.Language);
            SystemConfigManager.Instance.Save();
        }
        using (Begin())
            Assert.Equal(Language.De, Live.Language);
    }

    [Fact]
    public void Every_setting_is_as_left_when_the_program_begins_again()
    {
        (string, int)[] left;
        using (var field = Begin())
        {
            // Taken in the first language, so it can later be compared with left only by position
            // and not by name.
            var before = Values();
            var host = field.Host;
            var player = new Hands(field, Hand.Keys);
            var hands = new MenuHands(host, By.Keys, static () => Scenes.Any<SettingsScreen>()!);
            void Change(Setting setting)
            {
                hands.PointAt<Setting>(s => s.Name == setting.Name);
                host.Tap(setting.IsScale ? Key.LeftArrow : Key.RightArrow);
                host.Step(5);
            }
            void GiveKey(string device, Action press)
            {
                hands.Choose<Setting>(s => s.Name == MenuText.Of(device));
                hands.Choose<KeyUse>(static k => k.Key?.Name == System.Input.Key.Shortcut.Name);
                host.Step(2);
                press();
                host.Step(5);
                hands.Back();
            }

            player.OpenMenu(MenuCommandId.Config);
            foreach (var setting in OfTheGame())
                Change(setting);
            var (language, device) = (OfTheDevice()[0], OfTheDevice()[1..]);
            hands.Choose<Setting>(s => s.Name == language.Name);
            hands.Choose<CommandEntry>(static c => c.Text == MenuText.Of("MENU_CONFIG_ITEMS_DETAIL_LANG_7"));
            hands.Choose<CommandEntry>(static c => c.Text == MenuText.Of("MENU_NEW_GAME_OPTION_YES"));
            // The old game has to be gone first, or the next wait might be met by it instead of
            // the new one.
            host.Until(static () => Scenes.Any<Scene.MainGame>() is null, 10);
            host.Until(
                static () => Scenes.Any<Scene.MainGame>() is { SubScenesReady: true } game && game.CurrentState() == State.Player,
                30
            );
            host.Step(60);

            player.OpenMenu(MenuCommandId.Config);
            foreach (var setting in device)
                if (!setting.IsList)
                    Change(setting);
            ScreenSettings.Show(size); // no display, so there is no list of sizes to choose from
            host.Step(5);
            GiveKey("MENU_CONFIG_ITEMS_15", () => host.Tap(Key.F5));
            // The pad is announced as one of the Xbox family, since Keys reads the shortcut from
            // the settings of that family.
            Input.Put(InputEvent.Found(new(7, "pad", "", 0, 0, PadFamily.Xbox)));
            host.Step(3);
            GiveKey("MENU_CONFIG_ITEMS_14", () => host.Tap(PadAction.Menu));
            hands.Back();
            hands.Back();
            field.Until(State.Player);
            host.Step(60);
            // Signing comes after all changes, so that the saved page holds the game's settings as
            // they were left.
            player.Sign(page);

            left = Values();
            Assert.Equal(Language.De, Live.Language);
            Assert.Equal((Key.F5, Menu), Keys());
            Assert.Equal(size, Window.Size);
            // Exactly these two settings may have the value they began with, so one that Change
            // did not move shows up here and cannot pass as kept.
            var same = left.Where((v, i) => v.Item2 == before[i].Item2).Select(static v => v.Item1);
            Assert.Equal([MenuText.Of("MENU_CONFIG_ITEMS_3"), MenuText.Of("MENU_CONFIG_ITEMS_4")], same);
        }
        using (var field = PlayedField.AtTitle())
        {
            new Hands(field, Hand.Keys).GoOnAtTitleWith(page);
            Assert.Equal(left, Values());
            Assert.Equal(size, Window.Size);
            Assert.Equal((Key.F5, Menu), Keys());
        }
    }

    [Fact]
    public void Broken_settings_cost_no_saved_game()
    {
        const int slow = 4;
        using (var field = Begin())
        {
            (UserDataManager.Instance.OwendGil, UserDataManager.Instance.Config.BattleSpeed, Live.BgmVolume) = (4321, slow, 2);
            // Two places are written: the settings file with the volume, and by signing below the
            // saved page with the money and the speed of fights.
            SystemConfigManager.Instance.Save();
            new Hands(field, Hand.Keys).Sign(page);
        }
        string whole = File.ReadAllText(Path.Combine(folder, file));
        // Besides cut and unreadable content there is one that still parses: a word stands where
        // the volume's number belongs, and the old number moves to a made-up key x.
        foreach (
            string broken in (string[])
                ["", whole[..(whole.Length / 2)], whole.Replace("bgmVolume", "bgmVolume\\\":\\\"loud\\\",\\\"x"), "\0\0\0\0"]
        )
        {
            File.WriteAllText(Path.Combine(folder, file), broken);
            using var field = PlayedField.AtTitle();
            // The saved volume of 2 is lost with the file and the default takes its place, but the
            // game still starts. Money and speed come from the saved page and have to be as they
            // were.
            Assert.Equal(AudioManager.DefaultVolume, Live.BgmVolume);
            new Hands(field, Hand.Keys).GoOnAtTitleWith(page);
            Assert.Equal((4321, slow), (UserDataManager.Instance.OwendGil, UserDataManager.Instance.Config.BattleSpeed));
        }
    }
}
