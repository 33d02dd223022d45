/*
 * Turns an SDL key event into a Key in two stages: a table indexed by scancode answers first, and
 * what it leaves at Key.None is looked up by keycode. The static constructor fills the table
 * before the first translation, and nothing writes to it later.
 */
using SDL;
using static SDL.SDL_Scancode;

namespace Engine;

/// <summary>From the window system's keys to ours. Letters and digits go by what is printed on them, the others by their place.</summary>
static class Keyboard
{
    /// <summary>
    /// Unfilled places hold zero, so Key.None has to stay zero.
    /// </summary>
    static readonly Key[] byPlace = new Key[(int)SDL_SCANCODE_COUNT];

    static Keyboard()
    {
        Row(SDL_SCANCODE_F1, Key.F1, 12);
        // Only nine, because SDL numbers keypad 0 after keypad 9.
        Row(SDL_SCANCODE_KP_1, Key.Keypad1, 9);
        foreach (
            var (place, key) in new[]
            {
                (SDL_SCANCODE_PAUSE, Key.Pause),
                (SDL_SCANCODE_INSERT, Key.Insert),
                (SDL_SCANCODE_HOME, Key.Home),
                (SDL_SCANCODE_END, Key.End),
                (SDL_SCANCODE_UP, Key.UpArrow),
                (SDL_SCANCODE_DOWN, Key.DownArrow),
                (SDL_SCANCODE_RIGHT, Key.RightArrow),
                (SDL_SCANCODE_LEFT, Key.LeftArrow),
                (SDL_SCANCODE_KP_0, Key.Keypad0),
                (SDL_SCANCODE_KP_PERIOD, Key.KeypadPeriod),
                (SDL_SCANCODE_KP_DIVIDE, Key.KeypadDivide),
                (SDL_SCANCODE_KP_MULTIPLY, Key.KeypadMultiply),
                (SDL_SCANCODE_KP_MINUS, Key.KeypadMinus),
                (SDL_SCANCODE_KP_PLUS, Key.KeypadPlus),
                (SDL_SCANCODE_KP_ENTER, Key.KeypadEnter),
                (SDL_SCANCODE_KP_EQUALS, Key.KeypadEquals),
                (SDL_SCANCODE_CAPSLOCK, Key.CapsLock),
                (SDL_SCANCODE_SCROLLLOCK, Key.ScrollLock),
                (SDL_SCANCODE_RSHIFT, Key.RightShift),
                (SDL_SCANCODE_LSHIFT, Key.LeftShift),
                (SDL_SCANCODE_RCTRL, Key.RightControl),
                (SDL_SCANCODE_LCTRL, Key.LeftControl),
                (SDL_SCANCODE_RALT, Key.RightAlt),
                (SDL_SCANCODE_LALT, Key.LeftAlt),
            }
        )
            byPlace[(int)place] = key;
    }

    /// <summary>
    /// Both enums must run on without gaps: from F1, i = 11 maps F12 to Key.F1 + 11.
    /// </summary>
    static void Row(SDL_Scancode first, Key key, int count)
    {
        for (int i = 0; i < count; i++)
            byPlace[(int)first + i] = key + i;
    }

    internal static Key Translate(in SDL_KeyboardEvent e)
    {
        // As uint a negative scancode becomes huge, so one comparison guards both ends.
        if ((uint)e.scancode < byPlace.Length && byPlace[(int)e.scancode] is var key and not Key.None)
            return key;
        // Key must share SDL's keycode numbers: the key printed A sends 97 wherever it lies.
        // Undefined numbers give Key.None.
        return Enum.IsDefined((Key)(int)e.key) ? (Key)(int)e.key : Key.None; // the window system counts these as we do
    }
}
