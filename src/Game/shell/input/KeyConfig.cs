using System.Numerics;
using Engine;
namespace System.Input;

/// <summary>Which keys, buttons and mouse buttons each key of the game stands for.</summary>
public sealed class KeyConfig
{
    /// <summary>A question about "None" asks all of them.</summary>
    public enum InputDeviceType { KeyBoard, GamePad, Mouse, None }
    /// <summary>Went down in this frame, is pressed, was let go in this frame.</summary>
    public enum State { Down, Held, Up }

    const float kStickPressed = .5f;

    static readonly Dictionary<string, (Engine.Key Key, PadAction? Button)> keys = new()
    {
        ["Action"] = (Engine.Key.Z, PadAction.Enter), ["Cancel"] = (Engine.Key.X, PadAction.Cancel), ["Menu"] = (Engine.Key.Return, PadAction.Menu), ["Shortcut"] = (Engine.Key.Backspace, PadAction.Shortcut),
        ["SwitchLeft"] = (Engine.Key.A, PadAction.SwitchLeft), ["SwitchRight"] = (Engine.Key.S, PadAction.SwitchRight), ["PageUp"] = (Engine.Key.Q, PadAction.PageUp), ["PageDown"] = (Engine.Key.W, PadAction.PageDown),
        ["Up"] = (Engine.Key.UpArrow, PadAction.Up), ["Down"] = (Engine.Key.DownArrow, PadAction.Down), ["Left"] = (Engine.Key.LeftArrow, PadAction.Left), ["Right"] = (Engine.Key.RightArrow, PadAction.Right),
        ["Start"] = (Engine.Key.Space, PadAction.Start), ["Select"] = (Engine.Key.Home, null), ["StickL"] = (Engine.Key.None, PadAction.StickL), ["StickR"] = (Engine.Key.None, PadAction.StickR),
    };
    static readonly Dictionary<string, Engine.Key> mouse = new() { ["Action"] = Engine.Key.Mouse0, ["Cancel"] = Engine.Key.Mouse1 };
    static readonly Dictionary<string, Vector2> stick = new() { ["Up"] = new(0, 1), ["Down"] = new(0, -1), ["Left"] = new(-1, 0), ["Right"] = new(1, 0) };

    public static KeyConfig Instance => field ??= new();

    /// <summary>The device of the last press that somebody asked for.</summary>
    public InputDeviceType LastInputDeviceType { get; private set; } = InputDeviceType.GamePad;
    public void ForceSetLastInputDeviceType(InputDeviceType type) => LastInputDeviceType = type;

    /// <summary>A click is the action only for those who want it to be: elsewhere it chooses what lies under it.</summary>
    public bool Is(State state, InputDeviceType type, string keyName, bool canMouseAction = false)
    {
        bool isIt = type switch
        {
            InputDeviceType.KeyBoard => keys.TryGetValue(keyName, out var key) && Is(state, key.Key),
            InputDeviceType.GamePad => keys.TryGetValue(keyName, out var key) && (key.Button is { } button && Is(state, button) || state == State.Held && stick.TryGetValue(keyName, out var way) && Vector2.Dot(way, Engine.Input.Move) > kStickPressed),
            InputDeviceType.Mouse => (canMouseAction || keyName != "Action") && mouse.TryGetValue(keyName, out var button) && Is(state, button),
            _ => Is(state, InputDeviceType.KeyBoard, keyName) || Is(state, InputDeviceType.GamePad, keyName) || Is(state, InputDeviceType.Mouse, keyName, canMouseAction),
        };
        if (isIt && type != InputDeviceType.None) LastInputDeviceType = type;
        return isIt;
    }

    internal static bool Is(State state, Engine.Key key) => state switch { State.Down => Engine.Input.Down(key), State.Held => Engine.Input.Held(key), _ => Engine.Input.Up(key) };
    static bool Is(State state, PadAction button) => state switch { State.Down => Engine.Input.Down(button), State.Held => Engine.Input.Held(button), _ => Engine.Input.Up(button) };
}
