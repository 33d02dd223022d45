using System.Input;
using static System.Input.KeyConfig;

namespace Vorn.UI;

/// <summary>How menus ask for the player's keys: on all devices, a right click among them, which leads back.</summary>
public static class MenuKeys
{
    public static bool Down(Key key, bool ignoreBlocking = false) =>
        InputListener.IsAvailable && InputListener.Instance!.GetKeyDown(key, ignoreBlocking: ignoreBlocking);

    public static bool Held(Key key, bool ignoreBlocking = false) =>
        InputListener.IsAvailable && InputListener.Instance!.GetKey(key, ignoreBlocking: ignoreBlocking);

    /// <summary>The action; where no menu can be opened, also the key that opens it, for that is mostly Return.</summary>
    public static bool Chosen(bool ignoreBlocking = false) =>
        Down(Key.Action, ignoreBlocking)
        || InputListener.IsAvailable
            && InputListener.Instance!.GetKeyDown(Key.Menu, InputDeviceType.KeyBoard, ignoreBlocking: ignoreBlocking);
}
