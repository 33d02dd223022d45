/*
 * Holds the default bindings of pads, keyboard and mouse and the rules for what may be rebound.
 * The pad tables are built once by With, which pairs actions and keys of the same name and then
 * lays the differences of a family over them. The GetDefaultKeyCode methods and
 * GetDefaultMouseKeyCode only look things up, and a missing key gives a default value instead of
 * an exception.
 */
using static System.Input.InputActionType;

namespace System.Input;

/// <summary>What holds on each device until the player changes it, and what can be changed.</summary>
public static partial class InputDeviceUtility
{
    /// <summary>
    /// Must stay above the pad tables: static fields are set in the order of the text, and With
    /// reads this one while they are being built.
    /// </summary>
    static readonly InputActionType[] actions = [.. Enum.GetValues<InputActionType>().Where(a => a != None)];

    /// <summary>On each pad the button that players of its family know as "yes" is the action.</summary>
    public static readonly IReadOnlyDictionary<GameKey, InputActionType> XboxDefaultKey = With((GameKey.Action, Enter)),
        DualshokDefaultKey = With((GameKey.Action, Cancel), (GameKey.Cancel, Enter)),
        SwitchProDefaultKey = With((GameKey.Action, Cancel), (GameKey.Cancel, Enter), (GameKey.Menu, Shortcut), (GameKey.Shortcut, Menu));

    /// <summary>
    /// Enter has no GameKey of its name, so each caller must say where it goes. Any other new
    /// action needs a GameKey of the same name, or Enum.Parse throws while the class is being set
    /// up.
    /// </summary>
    static Dictionary<GameKey, InputActionType> With(params ReadOnlySpan<(GameKey, InputActionType)> others)
    {
        var keys = actions.Where(a => a != Enter).ToDictionary(a => Enum.Parse<GameKey>($"{a}"));
        // Entries replace the pairs made by name, so exchanges come in twos: giving Action the
        // button Cancel alone would leave GameKey.Cancel on that button as well.
        foreach (var (key, action) in others)
            keys[key] = action;
        return keys;
    }

    internal static readonly Dictionary<GameKey, Engine.Key> keyboardDefaultKey = new()
    {
        [GameKey.Action] = Engine.Key.Z,
        [GameKey.Cancel] = Engine.Key.X,
        [GameKey.Menu] = Engine.Key.Return,
        [GameKey.Shortcut] = Engine.Key.Backspace,
        [GameKey.SwitchLeft] = Engine.Key.A,
        [GameKey.SwitchRight] = Engine.Key.S,
        [GameKey.PageUp] = Engine.Key.Q,
        [GameKey.PageDown] = Engine.Key.W,
        [GameKey.Up] = Engine.Key.UpArrow,
        [GameKey.Down] = Engine.Key.DownArrow,
        [GameKey.Left] = Engine.Key.LeftArrow,
        [GameKey.Right] = Engine.Key.RightArrow,
        [GameKey.Start] = Engine.Key.Space,
        [GameKey.Select] = Engine.Key.Home,
    };
    /// <summary>
    /// KeyConfig.Is takes the click for Action only when its caller passes canMouseAction.
    /// </summary>
    internal static readonly Dictionary<GameKey, Engine.Key> mouseDefaultKey = new()
    {
        [GameKey.Action] = Engine.Key.Mouse0,
        [GameKey.Cancel] = Engine.Key.Mouse1,
    };

    /// <summary>
    /// A type without a table, such as Non, gives None, and so does a key that the table lacks,
    /// such as Select.
    /// </summary>
    public static InputActionType GetDefaultKeyCode(GamePadType type, GameKey key) =>
        type switch
        {
            GamePadType.Xbox or GamePadType.Other => XboxDefaultKey,
            GamePadType.DualShock4 => DualshokDefaultKey,
            GamePadType.SwitchPro => SwitchProDefaultKey,
            _ => null,
        }
            is { } keys
            ? keys.GetValueOrDefault(key, None)
            : None;

    public static Engine.Key GetDefaultKeyCode(GameKey key) => keyboardDefaultKey.GetValueOrDefault(key);

    public static Engine.Key GetDefaultMouseKeyCode(GameKey key) => mouseDefaultKey.GetValueOrDefault(key);

    /// <summary>Whether the player may give it to another key. What moves through the menus always does.</summary>
    public static bool IsKeyConfigTarget(InputActionType action) => action is Enter or Cancel or Shortcut or Menu;

    /// <summary>
    /// Escape means Cancel in InputListener whatever is bound, and the Control keys have no label
    /// in GetName. IsDefined turns away numbers that name no key.
    /// </summary>
    public static bool IsKeyConfigTarget(Engine.Key key) =>
        key
            is not (
                Engine.Key.None
                or Engine.Key.Escape
                or Engine.Key.End
                or Engine.Key.LeftControl
                or Engine.Key.RightControl
                or >= Engine.Key.UpArrow
                and <= Engine.Key.LeftArrow
                or >= Engine.Key.Mouse0
            )
        && Enum.IsDefined(key);
}
