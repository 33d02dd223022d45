/*
 * Lists the keys that can be assigned and those that the help explains, for gamepad, keyboard and
 * mouse. The base class gives empty lists, and UsualKeys overrides all six methods, joining its
 * answers from a few static arrays. Only its gamepad help depends on state: at each call it asks
 * SpcialFlagProvider whether the map command is usable, and leaves the map text off the shortcut
 * key if not.
 */
using System.Input;
using Vorn.UI.KeyInput;

namespace Serial.Template.Management;

/// <summary>Which keys the player can assign, and which ones the help explains.</summary>
public class KeyConfigSystemData
{
    public virtual IEnumerable<KeyConfigContentData> GetGamePadContentList() => [];

    public virtual IEnumerable<KeyConfigContentData> GetKeyboardContentList() => [];

    /// <summary>
    /// The call is virtual, so a class that overrides only the keyboard list changes the mouse list
    /// with it.
    /// </summary>
    public virtual IEnumerable<KeyConfigContentData> GetMouseContentList() => GetKeyboardContentList();

    public virtual IEnumerable<KeyConfigContentData> GetGamePadHelpContentList() => [];

    public virtual IEnumerable<KeyConfigContentData> GetKeyboardHelpContentList() => [];

    /// <summary>
    /// This falls back on the keys that can be assigned, not on the keyboard's help list.
    /// </summary>
    public virtual IEnumerable<KeyConfigContentData> GetMouseHelpContentList() => GetKeyboardContentList();
}

/// <summary>The keys of all titles that say nothing else.</summary>
sealed class UsualKeys : KeyConfigSystemData
{
    const string assigning = "MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_",
        back = "MENU_BATTLE_POSE_SCREEN_HELP_TAP4",
        help = assigning + "16",
        map = assigning + "17";

    /// <summary>
    /// Static fields are set in the order they are written, so these four must stay above the
    /// arrays that take them in.
    /// </summary>
    static readonly KeyConfigContentData confirm = new(Key.Action, "MENU_KEY_HELP_DETERMINING"),
        cancel = new(Key.Cancel, back, assigning + "13"),
        menu = new(Key.Menu, assigning + "2", "MENU_BATTLE_POSE_SCREEN_HELP_KEY7"),
        shortcut = new(Key.Shortcut, map, help);
    static readonly KeyConfigContentData[] buttons = [confirm, cancel, menu, shortcut],
        directions =
        [new(Key.Up, assigning + "6"), new(Key.Down, assigning + "7"), new(Key.Left, assigning + "9"), new(Key.Right, assigning + "8")],
        others =

        [
            new(Key.SwitchLeft, assigning + "10"),
            new(Key.SwitchRight, assigning + "11"),
            new(Key.PageUp, "MENU_KEY_HELP_PAGE_UP"),
            new(Key.PageDown, "MENU_KEY_HELP_PAGE_DOWN", "CS_MENU_PAUSE_00"),
            new(Key.Start, "CS_MENU_PAUSE_00", "FIELD_HELP_SMALL_MAP"),
            new(Key.StickL, "CS_MENU_CONFIG_ITEMS_00_07"),
            new(Key.StickR, "CS_MENU_CONFIG_ITEMS_00_06"),
        ],
        mouse = [confirm, new(Key.Cancel, back)];

    public override IEnumerable<KeyConfigContentData> GetGamePadContentList() => buttons;

    /// <summary>
    /// Four buttons, four directions and seven others make 15 entries, in that order.
    /// </summary>
    public override IEnumerable<KeyConfigContentData> GetKeyboardContentList() => [.. buttons, .. directions, .. others];

    public override IEnumerable<KeyConfigContentData> GetMouseContentList() => mouse;

    public override IEnumerable<KeyConfigContentData> GetKeyboardHelpContentList() => GetKeyboardContentList();

    /// <summary>
    /// The wheel is explained here but is missing from the mouse's assignable keys, so the help has
    /// three entries and that list two.
    /// </summary>
    public override IEnumerable<KeyConfigContentData> GetMouseHelpContentList() => [.. mouse, new(Key.Scroll, assigning + "19")];

    /// <summary>The cross as a whole; and the map only where it can be looked at.</summary>
    public override IEnumerable<KeyConfigContentData> GetGamePadHelpContentList() =>
        [
            new(Key.Up, "MENU_KEY_HELP_MOVE"),
            confirm,
            cancel,
            menu,
            ProviderManager.Instance.SpcialFlagProvider.IsUsableMapCommand() ? shortcut : new(Key.Shortcut, help),
            .. others,
        ];
}
