/*
 * Builds the pages for the settings that belong to the user data: general ones, those of fights,
 * and the rates of the booster page. Each Setting translates between the index of a step and what
 * Config or CheatSettingsData stores. Some setters also tell the running game, such as the open
 * message window or the picture filter, so that the change is seen without a reload. The names
 * come from DeviceSettings, whose helpers are imported statically. In Fights, one choice fills two
 * fields: step 0 stores button 2, and step 1 stores button 1.
 */
using Vorn.Camera;
using Vorn.Data;
using Vorn.Data.User;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Message;
using static Vorn.UI.DeviceSettings;

namespace Vorn.UI;

/// <summary>What is saved with a game.</summary>
static class GameSettings
{
    /// <summary>
    /// Runs parallel to the five names in Rate, so both must keep the same length and order. Step
    /// 3, for example, stores a rate of 2.
    /// </summary>
    static readonly float[] rates = [0, .5f, 1, 2, 4];

    /// <summary>
    /// Asked for anew on each use, so a setting that was built earlier works on the data that the
    /// manager holds now.
    /// </summary>
    static Config Config => UserDataManager.Instance.Config;
    static CheatSettingsData Help => UserDataManager.Instance.CheatSettingsData;
    /// <summary>
    /// Values are read from CheatSettingsData but written only through this client.
    /// </summary>
    static CheatSettingsClient Helper => CheatSettingsClient.Instance;

    /// <summary>
    /// The index itself is what is stored as the speed. The keys count down from 7 to 3, so sorting
    /// them would put the wrong names to saved speeds.
    /// </summary>
    static string[] Speeds =>
        Names(
            "MENU_CONFIG_ITEMS_DETAIL_OPTION_7",
            "MENU_CONFIG_ITEMS_DETAIL_OPTION_6",
            "MENU_CONFIG_ITEMS_DETAIL_OPTION_5",
            "MENU_CONFIG_ITEMS_DETAIL_OPTION_4",
            "MENU_CONFIG_ITEMS_DETAIL_OPTION_3"
        );

    /// <summary>
    /// 0 is left and 1 is right. The settings below turn their flags to fit this, whether the flag
    /// is named for the left or for the right.
    /// </summary>
    static string[] Sides => Names("MENU_CONFIG_ITEMS_DETAIL_OPTION_15", "MENU_CONFIG_ITEMS_DETAIL_OPTION_14");

    /// <summary>
    /// The settings for fingers are added only if the game is operated by touch when the page is
    /// built. Two setters chain their assignments: the index for re-equipping is stored in Config
    /// and then, cast to ReequipMode, in SystemConfig; the analog mode is stored, and any value but
    /// 0 passes true to SetFakeCRT. Auto dash is kept as a number, so it needs no translation.
    /// </summary>
    public static SettingsPage System() =>
        SettingsPage.Of(
            "MENU_CONFIG_ITEMS_18",
            "key",
            [
                new("MENU_CONFIG_ITEMS_5", "MENU_CONFIG_ITEMS_DESCRIPTION_1")
                {
                    Values = NoYes,
                    Get = static () => Config.IsCursorMemory ? 1 : 0,
                    Set = static v => Config.IsCursorMemory = v == 1,
                },
                new("MENU_CONFIG_ITEMS_7", "MENU_CONFIG_ITEMS_DESCRIPTION_3")
                {
                    Values = Speeds,
                    Get = static () => Config.MessageSpeed,
                    Set = static v =>
                    {
                        // Stored first, since SetDefaultSpeed below is called without the new
                        // value.
                        Config.MessageSpeed = v;
                        // Without a message window nothing is assigned, and SetDefaultSpeed isn't
                        // called either.
                        MessageWindowManager.Instance?.messageSpeed = MessageWindowManager.SetDefaultSpeed();
                    },
                },
                new("CS_MENU_CONFIG_ITEMS_00_08", "CS_MENU_CONFIG_ITEMS_00_09")
                {
                    Values = NoYes,
                    Get = static () => Config.IsAutoDash,
                    Set = static v => Config.IsAutoDash = v,
                },
                new("MENU_CONFIG_ITEMS_37", "MENU_CONFIG_ITEMS_DESCRIPTION_34")
                {
                    Values = Names("MENU_EQUIPMENT_UNSET_GROSS", "MENU_EQUIPMENT_MOST_POWERFUL"),
                    AboutValues = Names("MENU_CONFIG_ITEMS_DESCRIPTION_32", "MENU_CONFIG_ITEMS_DESCRIPTION_33"),
                    Get = static () => Config.ReequipIndex,
                    Set = static v => SystemConfig.Instance.ReequipMode = (ReequipMode)(Config.ReequipIndex = v),
                },
                new("MENU_CONFIG_ITEMS_38", "MENU_CONFIG_ITEMS_DESCRIPTION_36")
                {
                    Values = Names("MENU_CONFIG_ITEMS_DETAIL_OPTION_17", "MENU_CONFIG_ITEMS_DETAIL_OPTION_18"),
                    Get = static () => Config.AnalogModeIndex,
                    Set = static v => PostProcessLite.SetFakeCRT((Config.AnalogModeIndex = v) != 0),
                },
                .. ForFingers(),
            ]
        );

    /// <summary>What lies under which thumb.</summary>
    static IReadOnlyList<Setting> ForFingers() =>
        !SystemConfig.Instance.IsTouchOperation()
            ? []
            :
            [
                new("MENU_CONFIG_ITEMS_25", "MENU_CONFIG_SIDE_ABOUT")
                {
                    // One choice sets two flags that are opposites: 0 puts the pad on the left and
                    // the action icon on the right, 1 the other way round.
                    Values = Sides,
                    Get = static () => Config.IsLeftVirtualPad ? 0 : 1,
                    Set = static v => (Config.IsLeftVirtualPad, Config.IsLeftActionIcon) = (v == 0, v == 1), // the other thumb acts
                },
                new("MENU_CONFIG_ITEMS_26", "MENU_CONFIG_SIDE_ABOUT")
                {
                    Values = Sides,
                    Get = static () => Config.IsLeftMenuCommand ? 0 : 1,
                    Set = static v => Config.IsLeftMenuCommand = v == 0,
                },
                new("MENU_CONFIG_ITEMS_27", "MENU_CONFIG_SIDE_ABOUT")
                {
                    Values = Sides,
                    Get = static () => Config.IsRightBattleCommand ? 1 : 0,
                    Set = static v => Config.IsRightBattleCommand = v == 1,
                },
            ];

    /// <summary>The next fight begins with them.</summary>
    public static SettingsPage Fights() =>
        SettingsPage.Of(
            "MENU_CONFIG_ITEMS_22",
            "sword",
            new("MENU_CONFIG_ITEMS_30", "MENU_CONFIG_ITEMS_DESCRIPTION_26")
            {
                Values = Names("MENU_CONFIG_ITEMS_33", "MENU_CONFIG_ITEMS_34"),
                AboutValues = Names("MENU_CONFIG_ITEMS_DESCRIPTION_27", "MENU_CONFIG_ITEMS_DESCRIPTION_28"),
                Get = static () => Config.BattleModeIndex,
                Set = static v => (Config.BattleModeIndex, Config.BattleModeButton) = (v, v == 1 ? 1 : 2), // either kind of screens has its own
            },
            new("MENU_CONFIG_ITEMS_31", "MENU_CONFIG_ITEMS_DESCRIPTION_29")
            {
                Values = Speeds,
                Get = static () => Config.BattleSpeed,
                Set = static v => Config.BattleSpeed = v,
            },
            new("MENU_CONFIG_ITEMS_32", "MENU_CONFIG_ITEMS_DESCRIPTION_30")
            {
                Values = Speeds,
                Get = static () => Config.BattleMessageSpeed,
                Set = static v => Config.BattleMessageSpeed = v,
            },
            new("MENU_CONFIG_ITEMS_6", "MENU_CONFIG_ITEMS_DESCRIPTION_2")
            {
                Values = NoYes,
                Get = static () => Config.IsKeepAutoBattle ? 1 : 0,
                Set = static v => Config.IsKeepAutoBattle = v == 1,
            }
        );

    /// <summary>
    /// The setters of the three rates are method groups, so they are bound to the client that
    /// exists when the page is built. The lambdas of the first setting and the getters ask for
    /// their instance on each call.
    /// </summary>
    public static SettingsPage FairWinds() =>
        SettingsPage.Of(
            "CS_MENU_CONFIG_ITEMS_00_01",
            "flower",
            new("CS_GAME_BOOSTER_ITEMS_00_01", "CS_GAME_BOOSTER_ITEMS_DESCRIPTION_00_02")
            {
                Values = NoYes,
                Get = static () => Help.IsEnableEncount ? 1 : 0,
                Set = static v => Helper.SetIsEnableEncount(v == 1),
            },
            Rate("CS_GAME_BOOSTER_ITEMS_00_02", "CS_GAME_BOOSTER_ITEMS_DESCRIPTION_00_03", static () => Help.ExpRate, Helper.SetExpRate),
            Rate("CS_GAME_BOOSTER_ITEMS_00_03", "CS_GAME_BOOSTER_ITEMS_DESCRIPTION_00_04", static () => Help.GilRate, Helper.SetGilRate),
            Rate("CS_GAME_BOOSTER_ITEMS_05_01", "CS_GAME_BOOSTER_ITEMS_DESCRIPTION_05_01", static () => Help.AbpRate, Helper.SetAbpRate)
        );

    /// <summary>
    /// Get looks for the exact rate among the steps: 2 is found at 3. A rate that isn't listed,
    /// such as 1.5, gives -1 and is shown as step 0, but the stored rate stays until the player
    /// changes it. AboutValues has one line only, so it is told at step 0 and at no other.
    /// </summary>
    static Setting Rate(string name, string about, Func<float> get, Action<float> set) =>
        new(name, about)
        {
            Values = Names(
                "CS_GAME_BOOSTER_ITEMS_00_04",
                "CS_GAME_BOOSTER_ITEMS_00_05",
                "CS_GAME_BOOSTER_ITEMS_00_06",
                "CS_GAME_BOOSTER_ITEMS_00_07",
                "CS_GAME_BOOSTER_ITEMS_00_08"
            ),
            AboutValues = Names("CONFIG_RATE_NOTHING"),
            Get = () => Math.Max(0, Array.IndexOf(rates, get())),
            Set = v => set(rates[v]),
        };
}
