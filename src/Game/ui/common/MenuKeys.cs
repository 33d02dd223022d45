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

    /// <summary>The same, and the press is used up: a list or a screen that has the keys from now on does not hear it, too.</summary>
    public static bool Take(Key key, bool ignoreBlocking = false) => Down(key, ignoreBlocking) && Spend();

    public static bool TakeChosen(bool ignoreBlocking = false) => Chosen(ignoreBlocking) && Spend();

    static bool Spend()
    {
        InputListener.Instance!.Spend();
        return true;
    }
}
