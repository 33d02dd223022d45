/*
 * Builds the settings pages for sound, screen and language, and the one setting that picks between
 * touch and gamepad screens. Every value is an index or a number: Get reads it from the running
 * state, chiefly SystemConfig, and Set writes it back and passes it on to the engine. Since the
 * closures ask again on each call, a row shows changes that were made elsewhere. Texts, however,
 * are fetched when a page is built. A new language or kind of screens ends in BeginAnew, which
 * saves and then reloads the scene.
 */
using Engine;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Data.Parameters;
using Vorn.Defaine.Audio;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>What holds on this device, whatever is played.</summary>
static class DeviceSettings
{
    /// <summary>
    /// The place in this array is the value of the language setting: Get searches for the live
    /// language and Set takes the entry at the chosen index, so 1 means En. Rows can be moved
    /// freely, as the language itself is stored and not its index. A language that isn't listed
    /// gives -1, which Setting shows as an empty name.
    /// </summary>
    static readonly (Language Language, string Name)[] languages =
    [
        (Language.Ja, "MENU_CONFIG_ITEMS_DETAIL_LANG_4"),
        (Language.En, "MENU_CONFIG_ITEMS_DETAIL_LANG_8"),
        (Language.Fr, "MENU_CONFIG_ITEMS_DETAIL_LANG_10"),
        (Language.It, "MENU_CONFIG_ITEMS_DETAIL_LANG_11"),
        (Language.De, "MENU_CONFIG_ITEMS_DETAIL_LANG_7"),
        (Language.Es, "MENU_CONFIG_ITEMS_DETAIL_LANG_9"),
        (Language.Ru, "MENU_CONFIG_ITEMS_DETAIL_LANG_13"),
        (Language.Pt, "MENU_CONFIG_ITEMS_DETAIL_LANG_12"),
        (Language.Th, "MENU_CONFIG_ITEMS_DETAIL_LANG_6"),
        (Language.Ko, "MENU_CONFIG_ITEMS_DETAIL_LANG_5"),
        (Language.Zht, "MENU_CONFIG_ITEMS_DETAIL_LANG_3"),
        (Language.Zhc, "MENU_CONFIG_ITEMS_DETAIL_LANG_2"),
    ];

    static SystemConfig Live => SystemConfig.Instance;

    /// <summary>
    /// The words are looked up on each call. An array that was made before a change of language
    /// keeps the old words.
    /// </summary>
    public static string[] Names([KeyOf("message_conclusion")] params string[] keys) => Array.ConvertAll(keys, MenuText.Of);

    /// <summary>
    /// Index 0 goes with false and 1 with true. The settings that use it rely on this order in Get
    /// and Set.
    /// </summary>
    public static string[] NoYes => Names("MENU_CONFIG_ITEMS_DETAIL_OPTION_2", "MENU_CONFIG_ITEMS_DETAIL_OPTION_1");

    /// <summary>
    /// The master volume runs to 100 and the other two to 10, yet the row shows all of them as a
    /// percentage: 7 of 10 reads 70. The last setting casts its index to BgmType and back, so its
    /// two names must stand in the order of that enum's numbers.
    /// </summary>
    public static SettingsPage Sound() =>
        SettingsPage.Of(
            "MENU_CONFIG_ITEMS_9",
            "bell",
            Volume("MENU_CONFIG_ITEMS_10", "MENU_CONFIG_ITEMS_DESCRIPTION_6", 100, () => Live.MasterVolume, v => Live.MasterVolume = v),
            Volume("MENU_CONFIG_ITEMS_11", "MENU_CONFIG_ITEMS_DESCRIPTION_7", 10, () => Live.BgmVolume, v => Live.BgmVolume = v),
            Volume(
                "MENU_CONFIG_ITEMS_12",
                "MENU_CONFIG_ITEMS_DESCRIPTION_8",
                10,
                () => Live.SeVolume,
                v => Live.SeVolume = v,
                () => MenuSound.Play(SystemSeDefine.ChoiceId)
            ),
            new("MENU_CONFIG_ITEMS_13", "MENU_CONFIG_ITEMS_DESCRIPTION_9")
            {
                Values = Names("MENU_CONFIG_ITEMS_DETAIL_OPTION_13", "MENU_CONFIG_ITEMS_DETAIL_OPTION_12"),
                Get = () => (int)Live.BgmType,
                Set = v => AudioManager.ChangeMusic((AudioManager.BgmType)v),
            }
        );

    /// <summary>
    /// The stored volume is a float but the scale counts in whole steps, so Get cuts the fraction
    /// off: 7.9 shows as 7.
    /// </summary>
    static Setting Volume(string name, string about, int most, Func<float> get, Action<float> set, Action? sample = null) =>
        new(name, about)
        {
            Most = most,
            Get = () => (int)get(),
            Set = v =>
            {
                set(v);
                // SetUpVolume gets no argument, so the new value has to be stored before it is
                // called.
                AudioManager.SetUpVolume();
                // Comes last, so that the sample sounds after the volume was set up. Only a scale
                // that passes a sample makes a sound here.
                sample?.Invoke();
            },
        };

    /// <summary>A window can be as large as the display lets it; the other ways fill the display.</summary>
    public static SettingsPage Screen()
    {
        // Fetched once for each page, so that the names, Get and Set all mean the same size by the
        // same index. A window size that isn't among them gives -1 and an empty name.
        var sizes = ScreenSettings.Sizes();
        // The three names of the first setting must follow the numbers of WindowMode, as the index
        // is cast to it. The size can be changed only while the mode is Window. Brightness is
        // stored and handed to PostProcessLite in one expression.
        return SettingsPage.Of(
            "MENU_CONFIG_ITEMS_2",
            "light",
            new("MENU_CONFIG_ITEMS_3", "MENU_CONFIG_WINDOW_ABOUT")
            {
                Values = Names(
                    "MENU_CONFIG_ITEMS_DETAIL_SCREEN_1",
                    "MENU_CONFIG_ITEMS_DETAIL_SCREEN_2",
                    "MENU_CONFIG_ITEMS_DETAIL_SCREEN_3"
                ),
                IsList = true,
                Get = static () => (int)Window.Mode,
                Set = static v => ScreenSettings.Show((WindowMode)v),
            },
            new("MENU_CONFIG_ITEMS_4", "MENU_CONFIG_SIZE_ABOUT")
            {
                Values = Array.ConvertAll(sizes, NameOf),
                IsList = true,
                Get = () => Array.IndexOf(sizes, Window.Size),
                Set = v => ScreenSettings.Show(sizes[v]),
                IsPossible = static () => Window.Mode == WindowMode.Window,
            },
            new("MENU_CONFIG_BRIGHTNESS", "MENU_CONFIG_BRIGHTNESS_ABOUT")
            {
                Most = 100,
                Get = static () => Live.Brightness,
                Set = static v => PostProcessLite.SetBrightness(Live.Brightness = v),
            }
        );
    }

    /// <summary>
    /// Expects sides above 0, since it divides by their common divisor.
    /// </summary>
    static string NameOf((int Width, int Height) size)
    {
        // Shortens the ratio as far as it goes: 1920 and 1080 share 120, which gives 16:9, while
        // 1366 and 768 share only 2, which gives 683:384.
        int part = (int)System.Numerics.BigInteger.GreatestCommonDivisor(size.Width, size.Height);
        return $"{size.Width}x{size.Height} ({size.Width / part}:{size.Height / part})";
    }

    /// <summary>Everything that was read already would still be in the old words, so the game begins anew.</summary>
    /// <param name="isPlaying">A game is played, which then goes on; otherwise the title comes back.</param>
    public static SettingsPage Words(bool isPlaying) =>
        SettingsPage.Of(
            "MENU_CONFIG_ITEMS_1",
            "scroll",
            new("MENU_CONFIG_ITEMS_1", "MENU_CONFIG_ITEMS_DESCRIPTION_35")
            {
                Values = Names([.. languages.Select(l => l.Name)]),
                IsList = true,
                Get = static () => Array.FindIndex(languages, static l => l.Language == Live.Language),
                Question = isPlaying
                    ? ["MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_1"]
                    : ["MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_1", "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_3"],
                Set = static v =>
                {
                    // Stored first, because the check for the font and the save in BeginAnew both
                    // work with the new language.
                    Live.Language = languages[v].Language;
                    // The font setting can't be changed in such a language, so another font would
                    // stay with no way to choose it away.
                    if (!FontManager.CanFontChanges(Live.Language))
                        Live.FontType = FontManager.FontType.Font01;
                    // Passing the present flag keeps the kind of screens as it is; only the words
                    // change.
                    BeginAnew(Live.IsTouchGamepadEnabled);
                },
            },
            new("CS_MENU_CONFIG_ITEMS_00_20", "CS_MENU_CONFIG_ITEMS_00_25")
            {
                Values = Names("CS_MENU_CONFIG_ITEMS_00_21", "CS_MENU_CONFIG_ITEMS_00_22"),
                Get = static () => Live.FontType == FontManager.FontType.Font01 ? 0 : 1,
                Set = static v =>
                {
                    // Get reads any font but Font01 as 1, while this stores just Font01 or Font08.
                    Live.FontType = v == 0 ? FontManager.FontType.Font01 : FontManager.FontType.Font08;
                    // The font changes at once, without the reload that a language needs. With no
                    // FontManager the choice is still stored.
                    FontManager.Instance?.UpdateFont(null);
                },
                IsPossible = static () => FontManager.CanFontChanges(Live.Language),
            }
        );

    /// <summary>With which screens the game is played.</summary>
    public static Setting Kind() =>
        new("MSG_TOUCHGAMEPAD_MODE_SWITCH", "MSG_TOUCHGAMEPAD_MODE_SWITCH_DESC_01", "MSG_TOUCHGAMEPAD_MODE_SWITCH_DESC_02")
        {
            Values = Names("MENU_CONFIG_FINGERS", "MSG_TOUCHGAMEPAD_GAMEPAD_MODE"),
            Get = static () => Live.IsTouchGamepadEnabled ? 1 : 0,
            Question = [Live.IsTouchGamepadEnabled ? "MSG_TOUCHGAMEPAD_SWITCH_MODE_TOUCH" : "MSG_TOUCHGAMEPAD_SWITCH_MODE_GAMEPAD"],
            Set = static v => BeginAnew(isKeys: v == 1),
        };

    /// <summary>The game that is played goes on where it was.</summary>
    public static void BeginAnew(bool isKeys)
    {
        // Saving comes before the reload, so that the settings are written before the scene goes.
        // Without a popup manager it ends with the save.
        SystemConfigManager.Instance.Save();
        System.Input.GamepadPopupManager.Instance?.RunReloadScene(isKeys);
    }
}
