/*
 * Turns a key of the game into the sprite name, the label or the arm of the cross that the screen
 * shows for it. For pads the path goes through Bound to the action now set in InputSystemManager,
 * and the family picks the signs and the prefix. For keyboard and mouse it goes through GetKeyCode
 * to the bindings in KeyConfig, and the first one with a picture or a name wins. Where nothing
 * fits, the strings are empty and the direction is Non.
 */
using Vorn.Management;
using static System.Input.InputActionType;

namespace System.Input;

/// What the player is shown for a key: a button of his pad, or a key with its name.
partial class InputDeviceUtility
{
    /// <summary>The cross on a pad is one picture; this tells which arm is meant.</summary>
    public enum TenKeyDirection
    {
        Non,
        /// <summary>
        /// These four must keep the order of Up to Right in InputActionType, because
        /// GetKeyDirection carries the distance from Up over from one enum to the other.
        /// </summary>
        Up,
        Down,
        Left,
        Right,
    }

    const string MouseScrollIcon = "mouse_rad";

    /// <summary>The face buttons from below, in the order of the actions; every family has its own signs on them.</summary>
    static readonly string[] xboxFace = ["Circle", "Cross", "Square", "Triangle"],
        dualshokFace = ["Cross", "Circle", "Square", "Triangle"],
        switchFace = ["Cross", "Circle", "Triangle", "Square"];

    static string GetGamePadIconName(GamePadType type, Key key)
    {
        var action = Bound(key);
        string[] face = type switch
        {
            GamePadType.SwitchPro => switchFace,
            GamePadType.DualShock4 => dualshokFace,
            _ => xboxFace,
        };
        // The first four actions, Enter to Menu, are the indexes 0 to 3 into the face table, so
        // their numbers and the tables must change together. With Key.Action bound to Cancel (1)
        // on a DualShock4, the face is "Circle" and the result "Dualshok_Circlebutton01";
        // SwitchPro takes its own faces but the "Xinput_" prefix.
        string? button = action switch
        {
            <= Menu => face[(int)action] + "button01",
            Up or Down or Left or Right => "Tenkeybutton_Base",
            SwitchLeft => "L1button01",
            SwitchRight => "R1button01",
            PageUp => "L2button01",
            PageDown => "R2button01",
            Start => "Option01",
            StickL => "L3button01",
            StickR => "R3button01",
            _ => null,
        };
        return button is null ? "" : (type == GamePadType.DualShock4 ? "Dualshok_" : "Xinput_") + button;
    }

    /// <summary>
    /// None comes back both without a manager and for a key that pads lack, such as Select; it then
    /// falls through to an empty icon name.
    /// </summary>
    static InputActionType Bound(Key key) =>
        InputSystemManager.IsAvailable ? InputSystemManager.Instance!.GetInputActionType(key.Name) : None;

    /// <summary>The sprite for a key; for no pad that of the keyboard, or of the mouse.</summary>
    public static string GetDeviceKeyIconName(GamePadType type, Key? key, bool isMouse = false) =>
        key is null ? ""
        : type == GamePadType.Non ? GetKeyboradIconName(key, isMouse)
        : GetGamePadIconName(type, key);

    static string GetKeyboradIconName(Key key, bool isMouse)
    {
        // Scroll is answered before the bindings are read, so it has its picture even when nothing
        // is bound to it.
        if (key.Name == Key.Scroll.Name)
            return MouseScrollIcon;
        // GetKeyCode lists the keyboard first, so a mouse button is reached only if no keyboard
        // binding has a cap, or if isMouse rules the keyboard out.
        foreach (var value in GetKeyCode(key))
            if (GetKeyCap(value.KeyCode) is { } cap && (!isMouse || value.DeviceType == KeyConfig.InputDeviceType.Mouse))
                return cap;
        return "";
    }

    static string? GetKeyCap(Engine.Key key) =>
        key switch
        {
            Engine.Key.Mouse0 or Engine.Key.Mouse1 => key == Engine.Key.Mouse0 != Engine.Input.IsLeftHanded ? "mouse_l" : "mouse_r",
            Engine.Key.None or Engine.Key.Escape or Engine.Key.End or > Engine.Key.Mouse1 => null,
            >= Engine.Key.Alpha0
            and <= Engine.Key.Z
            or >= Engine.Key.KeypadPeriod
            and <= Engine.Key.KeypadPlus
            or Engine.Key.KeypadEquals
            or >= Engine.Key.UpArrow
            and <= Engine.Key.LeftArrow
            or >= Engine.Key.F1
            and <= Engine.Key.F12 => "keyboard_s",
            _ => "keyboard_l",
        };

    /// <summary>
    /// The list is built anew on each call, so adding to it or removing from it does not change the
    /// bindings.
    /// </summary>
    public static List<KeyValue> GetKeyCode(Key key) =>
        InputListener.IsAvailable ? InputListener.Instance!.KeyConfig.GetKeyValues(key.Name) : [];

    /// <summary>What stands on the key.</summary>
    public static string GetKeyCodeName(Key key)
    {
        // A binding without a name is passed over, so the next one can still give the label.
        foreach (var value in GetKeyCode(key))
            if (GetName(value.KeyCode) is not "" and var name)
                return name;
        return "";
    }

    static readonly Dictionary<Engine.Key, string> keyNames = new()
    {
        [Engine.Key.KeypadDivide] = "/",
        [Engine.Key.KeypadEquals] = "=",
        [Engine.Key.KeypadMinus] = "-",
        [Engine.Key.KeypadMultiply] = "*",
        [Engine.Key.KeypadPeriod] = ".",
        [Engine.Key.KeypadPlus] = "+",
        [Engine.Key.Mouse0] = "LeftMouse",
        [Engine.Key.Mouse1] = "RightMouse",
        [Engine.Key.UpArrow] = "↑",
        [Engine.Key.DownArrow] = "↓",
        [Engine.Key.LeftArrow] = "←",
        [Engine.Key.RightArrow] = "→",
    };

    /// <summary>These have names in every language: "MENU_PC_KEY_CONFIG_01" and so on.</summary>
    static readonly Engine.Key[] namedKeys =
    [
        Engine.Key.Backspace,
        Engine.Key.Return,
        Engine.Key.LeftShift,
        Engine.Key.RightShift,
        Engine.Key.LeftAlt,
        Engine.Key.RightAlt,
        Engine.Key.Tab,
        Engine.Key.CapsLock,
        Engine.Key.Space,
        Engine.Key.Insert,
        Engine.Key.Home,
        Engine.Key.Delete,
        Engine.Key.Pause,
        Engine.Key.ScrollLock,
        Engine.Key.KeypadEnter,
    ];

    /// <summary>
    /// Digits are named by their distance from the first of their row: Alpha5 gives "5", Keypad3
    /// gives "Num3". The place in namedKeys, counted from one, is the message number: Space at
    /// index 8 asks for "MENU_PC_KEY_CONFIG_09", so moving an entry changes the text of those after
    /// it. Without a MessageManager these keys have no name.
    /// </summary>
    static string GetName(Engine.Key key) =>
        key switch
        {
            >= Engine.Key.A and <= Engine.Key.Z or >= Engine.Key.F1 and <= Engine.Key.F12 => $"{key}",
            >= Engine.Key.Alpha0 and <= Engine.Key.Alpha9 => $"{key - Engine.Key.Alpha0}",
            >= Engine.Key.Keypad0 and <= Engine.Key.Keypad9 => $"Num{key - Engine.Key.Keypad0}",
            _ when keyNames.TryGetValue(key, out string? name) => name,
            _ when Array.IndexOf(namedKeys, key) is >= 0 and var at && MessageManager.IsAvailable => MessageManager.Instance!.GetMessage(
                $"MENU_PC_KEY_CONFIG_{at + 1:00}"
            ),
            _ => "",
        };

    /// <summary>
    /// Left is two after Up among the actions, so it becomes TenKeyDirection.Up + 2, which is Left
    /// here too.
    /// </summary>
    public static TenKeyDirection GetKeyDirection(GamePadType type, Key key) =>
        Bound(key) is >= Up and <= Right and var action ? TenKeyDirection.Up + (action - Up) : TenKeyDirection.Non;
}
