/*
 * Plugs a virtual SDL joystick into a hidden host and checks how Input reports it while held,
 * after it is pulled and when it returns. The host is a field, so it exists before a test attaches
 * a pad. Buttons and axes are set through SDL, and the host is then stepped so that Input can take
 * them up.
 */
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Engine.Tests;

/// <summary>With a pad that the window system takes for a real one.</summary>
[Trait("Speed", "Slow")]
public sealed unsafe class PadTests : IDisposable
{
    const int Buttons = 15,
        Axes = 6,
        East = 1,
        LeftX = 0,
        RightTrigger = 5;
    readonly Host host = new(new HostOptions { Hidden = true });

    public void Dispose() => host.Dispose();

    static SDL_JoystickID Plug(ushort vendor, ushort product)
    {
        // SDL reads the size of the struct from version to know its layout.
        var pad = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc),
            type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            vendor_id = vendor,
            product_id = product,
            nbuttons = Buttons,
            naxes = Axes,
        };
        return SDL_AttachVirtualJoystick(&pad);
    }

    [Fact]
    public void A_pad_is_pulled_while_held_and_comes_back()
    {
        var id = Plug(0x054c, 0x09cc);
        host.Step(2);
        Assert.Equal(PadFamily.DualShock4, Assert.Single(Input.Pads).Family);

        var stick = SDL_GetJoystickFromID(id);
        SDL_SetJoystickVirtualButton(stick, East, true);
        // The lowest short, -32768, must come out as exactly -1.
        SDL_SetJoystickVirtualAxis(stick, LeftX, short.MinValue);
        SDL_SetJoystickVirtualAxis(stick, RightTrigger, short.MaxValue);
        host.Step(2);
        Assert.Equal(
            (1, 1, new Vector2(-1, 0), true),
            (Input.Value(PadAction.Cancel), Input.Value(PadAction.PageDown), Input.Move, Input.Held(Key.JoystickButton1))
        );

        // Pulled with button, stick and trigger still held, so no release is sent; all of them
        // must fall back to zero by themselves.
        SDL_DetachVirtualJoystick(id);
        host.Step(2);
        Assert.Equal(
            (0, 0, Vector2.Zero, false, null),
            (Input.Value(PadAction.Cancel), Input.Value(PadAction.PageDown), Input.Move, Input.Held(Key.JoystickButton1), Input.Pad)
        );

        // The same model again: it becomes the current pad and must bring nothing along from the
        // earlier press.
        Plug(0x054c, 0x09cc);
        host.Step(2);
        Assert.Equal((Input.Pads[0], 0), (Input.Pad, Input.Value(PadAction.Cancel)));
    }
}
