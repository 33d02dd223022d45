/*
 * Empties SDL's event queue and sends each event where it belongs: state of the window to Window,
 * pads to PadDriver, and keys, text, mouse and touches as InputEvents to Input.Put. Read loops
 * until nothing is left, and Take chooses by type, ignoring types it does not list. Positions are
 * turned from SDL's upper left origin to pixels counted from the lower left. The only state kept
 * here is which finger holds which touch number.
 */
using System.Numerics;
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL3;

namespace Engine;

/// <summary>Passes on what the window system has to say.</summary>
static unsafe class WindowEvents
{
    /// <summary>
    /// The index is the touch number that the game sees; the value is SDL's id of the finger that
    /// holds it.
    /// </summary>
    static readonly SDL_FingerID[] fingers = new SDL_FingerID[Input.MostTouches]; // 0: free

    internal static void Read()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
            Take(e);
    }

    static void Take(in SDL_Event e)
    {
        switch ((SDL_EventType)e.type)
        {
            // Both only ask: a Closing handler that answers false keeps the game running.
            case SDL_EVENT_QUIT or SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                Window.AskToClose();
                break;
            case SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                // A size with a zero in it is passed over, so Window.Size keeps the last usable
                // one.
                if (e.window is { data1: > 0, data2: > 0 })
                    Window.Size = (e.window.data1, e.window.data2);
                break;
            case SDL_EVENT_WINDOW_MINIMIZED:
                Window.Minimise(true);
                break;
            case SDL_EVENT_WINDOW_RESTORED or SDL_EVENT_WINDOW_MAXIMIZED:
                Window.Minimise(false);
                break;
            case SDL_EVENT_WINDOW_FOCUS_GAINED:
                Window.Focus(true);
                break;
            case SDL_EVENT_WINDOW_FOCUS_LOST:
                Window.Focus(false);
                break;

            case SDL_EVENT_KEY_DOWN
            or SDL_EVENT_KEY_UP:
                var key = Keyboard.Translate(e.key);
                // Keys without a translation are dropped. A repeat must not go in as a press:
                // KeyTable.Set ignores a press of a held key, while Repeat marks it as struck
                // again.
                if (key != Key.None)
                    Input.Put(e.key.repeat ? InputEvent.Repeat(key) : Change(key, e.key.down));
                break;
            case SDL_EVENT_TEXT_INPUT:
                Input.Put(InputEvent.Type(e.text.GetText() ?? ""));
                break;
            case SDL_EVENT_TEXT_EDITING:
                Input.Put(InputEvent.Compose(e.edit.GetText() ?? "", e.edit.start));
                break;

            case SDL_EVENT_MOUSE_MOTION:
                Input.Put(InputEvent.Mouse(Place(e.motion.x, e.motion.y)));
                break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EVENT_MOUSE_BUTTON_UP:
                Key? button = e.button.Button switch
                {
                    SDLButton.SDL_BUTTON_LEFT => Key.Mouse0,
                    SDLButton.SDL_BUTTON_RIGHT => Key.Mouse1,
                    SDLButton.SDL_BUTTON_MIDDLE => Key.Mouse2,
                    _ => null,
                };
                // Buttons other than left, right and middle have no Key and are dropped.
                if (button is { } b)
                    Input.Put(Change(b, e.button.down));
                break;
            case SDL_EVENT_MOUSE_WHEEL:
                Input.Put(InputEvent.Wheel(e.wheel.y));
                break;
            case SDL_EVENT_FINGER_DOWN or SDL_EVENT_FINGER_MOTION or SDL_EVENT_FINGER_UP or SDL_EVENT_FINGER_CANCELED:
                Touch(e.tfinger);
                break;

            case SDL_EVENT_GAMEPAD_ADDED:
                PadDriver.Open(e.gdevice.which);
                break;
            case SDL_EVENT_GAMEPAD_REMOVED:
                PadDriver.Close(e.gdevice.which);
                break;
            case SDL_EVENT_GAMEPAD_BUTTON_DOWN or SDL_EVENT_GAMEPAD_BUTTON_UP:
                PadDriver.Press(e.gbutton);
                break;
            case SDL_EVENT_GAMEPAD_AXIS_MOTION:
                PadDriver.Move(e.gaxis);
                break;
        }
    }

    static InputEvent Change(Key key, bool down) => down ? InputEvent.Press(key) : InputEvent.Release(key);

    /// <summary>From the window system's points, counted from the upper left.</summary>
    static Vector2 Place(float x, float y) => new(x * Window.Density, Window.Size.Height - 1 - y * Window.Density);

    static void Touch(in SDL_TouchFingerEvent e)
    {
        var type = (SDL_EventType)e.type;
        var phase = type switch
        {
            SDL_EVENT_FINGER_DOWN => TouchPhase.Began,
            SDL_EVENT_FINGER_MOTION => TouchPhase.Moved,
            SDL_EVENT_FINGER_UP => TouchPhase.Ended,
            _ => TouchPhase.Cancelled,
        };
        // A new finger looks for 0 and so gets the lowest free number; a known one looks for its
        // own id. If fingers 7 and 9 hold numbers 0 and 1 and 7 is lifted, the next finger gets 0
        // while 9 keeps 1.
        int finger = Array.IndexOf(fingers, phase == TouchPhase.Began ? default : e.fingerID);
        // Either all numbers are taken, or this finger got none when it began; its later events
        // then end here too.
        if (finger < 0)
            return;
        // An ended or cancelled touch frees its number at once, though its last event below still
        // carries it.
        fingers[finger] = phase is TouchPhase.Began or TouchPhase.Moved ? e.fingerID : default;
        // SDL gives fingers as parts of the window from 0 to 1, y downwards. At a height of 1080,
        // y 0 becomes 1079 and y 1 becomes 0.
        Input.Put(InputEvent.Touch(finger, phase, new(e.x * (Window.Size.Width - 1), (1 - e.y) * (Window.Size.Height - 1))));
    }
}
