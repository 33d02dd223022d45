using System.Input;
using static System.Input.KeyConfig;
namespace Vorn.UI;

/// <summary>How menus ask for the player's keys: on all devices. Escape has a meaning of its own there.</summary>
public static class MenuKeys
{
    public static bool Down(Key key, bool ignoreBlocking = false) => Is(State.Down, key, ignoreBlocking);
    public static bool Held(Key key, bool ignoreBlocking = false) => Is(State.Held, key, ignoreBlocking);

    static bool Is(State state, Key key, bool ignoreBlocking) =>
        (ignoreBlocking || !InputListener.IsAvailable || !InputListener.Instance!.blockKeyConfig) && (KeyConfig.Instance.Is(state, InputDeviceType.KeyBoard, key.Name) || KeyConfig.Instance.Is(state, InputDeviceType.GamePad, key.Name));
}
