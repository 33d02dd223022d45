/*
 * Turns SDL's gamepad events, which WindowEvents hands over, into InputEvents and passes them to
 * Input.Put. The joystick id SDL gives on plugging in names the pad in each event, so Open, Press,
 * Move and Close agree on it without a table here. Nothing is remembered between calls; the opened
 * pads themselves are held by SDL and looked up by id.
 */
using System.Numerics;
using SDL;
using static SDL.SDL_GamepadType;
using static SDL.SDL3;

namespace Engine;

/// <summary>Opens pads as they are plugged in and tells what is pressed on them.</summary>
static unsafe class PadDriver
{
    /// <summary>In the order of the window system's buttons.</summary>
    static readonly PadAction?[] actions =
    [
        PadAction.Enter,
        PadAction.Cancel,
        PadAction.Shortcut,
        PadAction.Menu,
        null,
        null,
        PadAction.Start,
        PadAction.StickL,
        PadAction.StickR,
        PadAction.SwitchLeft,
        PadAction.SwitchRight,
        PadAction.Up,
        PadAction.Down,
        PadAction.Left,
        PadAction.Right,
    ];

    internal static void Open(SDL_JoystickID id)
    {
        var pad = SDL_OpenGamepad(id);
        // Without an opened pad no Found is put; the failure is only logged and the game goes on.
        if (pad is null)
        {
            Log.Warn($"A pad cannot be used: {SDL_GetError()}");
            return;
        }
        Input.Put(
            InputEvent.Found(
                new(
                    (int)id,
                    SDL_GetGamepadName(pad) ?? "Pad",
                    SDL_GetJoystickName(SDL_GetGamepadJoystick(pad)) ?? "",
                    SDL_GetGamepadVendor(pad),
                    SDL_GetGamepadProduct(pad),
                    Family(SDL_GetRealGamepadType(pad))
                )
            )
        );
    }

    internal static void Close(SDL_JoystickID id)
    {
        // Lost is put even for a pad that could not be opened, so it can come without a Found
        // before it.
        Input.Put(InputEvent.Lost((int)id));
        var pad = SDL_GetGamepadFromID(id);
        if (pad is not null)
            SDL_CloseGamepad(pad);
    }

    internal static void Press(in SDL_GamepadButtonEvent e)
    {
        // Buttons past the end of the table and those with null in it, 4 and 5, are dropped.
        if (e.button < actions.Length && actions[e.button] is { } action)
            Input.Put(InputEvent.Pad((int)e.which, action, e.down ? 1 : 0));
    }

    internal static void Move(in SDL_GamepadAxisEvent e)
    {
        int id = (int)e.which;
        switch ((SDL_GamepadAxis)e.axis)
        {
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER:
                Input.Put(InputEvent.Pad(id, PadAction.PageUp, Part(e.value)));
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER:
                Input.Put(InputEvent.Pad(id, PadAction.PageDown, Part(e.value)));
                break;
            // An event tells of one axis only, but a stick is put as a whole, so either axis leads
            // to reading both.
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX or SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY:
                Input.Put(
                    InputEvent.Stick(id, Stick(e.which, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY))
                );
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX or SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY:
                Input.Put(
                    InputEvent.Stick(
                        id,
                        Stick(e.which, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY),
                        isRight: true
                    )
                );
                break;
        }
    }

    static Vector2 Stick(SDL_JoystickID id, SDL_GamepadAxis x, SDL_GamepadAxis y)
    {
        // Reads where the stick stands now, not the value in the event. SDL counts y downwards,
        // hence the minus: y is up in InputEvent.Stick.
        var pad = SDL_GetGamepadFromID(id);
        return new(Part(SDL_GetGamepadAxis(pad, x)), -Part(SDL_GetGamepadAxis(pad, y)));
    }

    /// <summary>
    /// A short reaches one further below zero than above: 32767 gives 1, but -32768 would give
    /// slightly less than -1 and is cut to -1.
    /// </summary>
    static float Part(short value) => Math.Max(value / 32767f, -1);

    static PadFamily Family(SDL_GamepadType type) =>
        type switch
        {
            SDL_GAMEPAD_TYPE_XBOX360 or SDL_GAMEPAD_TYPE_XBOXONE => PadFamily.Xbox,
            SDL_GAMEPAD_TYPE_PS3 or SDL_GAMEPAD_TYPE_PS4 or SDL_GAMEPAD_TYPE_PS5 => PadFamily.DualShock4,
            SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_PRO
            or SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_JOYCON_LEFT
            or SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_JOYCON_RIGHT
            or SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_JOYCON_PAIR => PadFamily.SwitchPro,
            _ => PadFamily.Other,
        };
}
