using System.Input;
using Engine;
using static System.Input.KeyConfig;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>How menus ask for the player's keys: on all devices, a right click among them, which leads back.</summary>
public static class MenuKeys
{
    /// <summary>Seconds, also of a game that stands still, in which a press still belongs to the text before; and those that one needs to see what has opened.</summary>
    const float reading = .6f,
        glance = .5f;

    static readonly Kept<(double LastRead, double Seen)> kept = new(static () => (double.NegativeInfinity, 0));

    /// <summary>The player has turned a page.</summary>
    public static void HasRead() => kept.Value.LastRead = Clock.RealTime;

    /// <summary>Something opens behind a text: whoever reads on quickly chooses nothing there before he has seen it.</summary>
    public static void LetSee()
    {
        if (Clock.RealTime - kept.Value.LastRead < reading)
            kept.Value.Seen = Clock.RealTime + glance;
    }

    static bool IsTooEarly(Key key) => key == Key.Action && Clock.RealTime < kept.Value.Seen;

    public static bool Down(Key key, bool ignoreBlocking = false) =>
        !IsTooEarly(key) && InputListener.IsAvailable && InputListener.Instance!.GetKeyDown(key, ignoreBlocking: ignoreBlocking);

    public static bool Held(Key key, bool ignoreBlocking = false) =>
        !IsTooEarly(key) && InputListener.IsAvailable && InputListener.Instance!.GetKey(key, ignoreBlocking: ignoreBlocking);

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
