using System.Common;
using System.Input;
using Engine;
namespace Vorn.UI;

/// <summary>How menus ask for the player's keys: on all devices.</summary>
public static class MenuKeys
{
    static readonly Dictionary<System.Input.Key, (Engine.Key Key, PadAction Pad)> keys = new()
    {
        [System.Input.Key.Action] = (Engine.Key.Z, PadAction.Enter), [System.Input.Key.Cancel] = (Engine.Key.X, PadAction.Cancel),
        [System.Input.Key.Up] = (Engine.Key.UpArrow, PadAction.Up), [System.Input.Key.Down] = (Engine.Key.DownArrow, PadAction.Down),
        [System.Input.Key.Menu] = (Engine.Key.C, PadAction.Menu), [System.Input.Key.Shortcut] = (Engine.Key.V, PadAction.Shortcut),
        [System.Input.Key.SwitchLeft] = (Engine.Key.A, PadAction.SwitchLeft), [System.Input.Key.SwitchRight] = (Engine.Key.S, PadAction.SwitchRight),
        [System.Input.Key.PageUp] = (Engine.Key.F11, PadAction.PageUp), [System.Input.Key.PageDown] = (Engine.Key.F10, PadAction.PageDown),
        [System.Input.Key.Left] = (Engine.Key.LeftArrow, PadAction.Left), [System.Input.Key.Right] = (Engine.Key.RightArrow, PadAction.Right),
    };

    public static bool Down(System.Input.Key key, bool ignoreBlocking = false) => keys.TryGetValue(key, out var k) && Engine.Input.Down(k.Key);
    public static bool Held(System.Input.Key key, bool ignoreBlocking = false) => keys.TryGetValue(key, out var k) && (Engine.Input.Held(k.Key) || Engine.Input.Value(k.Pad) > .5f);
    public static bool Up(System.Input.Key key) => keys.TryGetValue(key, out var k) && Engine.Input.Up(k.Key);
}
