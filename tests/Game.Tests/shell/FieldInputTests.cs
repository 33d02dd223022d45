/*
 * Checks how raw key, pad, mouse and touch events become the calls that a field listener receives,
 * and how InputListener answers questions about keys. The test class is itself the listener: its
 * callbacks write short words into one shared list, and Play feeds events frame by frame and
 * returns that list as text. The nodes and the default key configuration are set up before the
 * device is switched on. Keys stay down from one Play to the next until a release is sent, and
 * several tests build on that.
 */
using System.Input;
using System.Numerics;
using Engine;
using Vorn.Management;
using static System.Input.KeyConfig;
using GameKey = System.Input.Key;
using Key = Engine.Key;

namespace Vorn.Tests;

/// <summary>From what the player presses to what the field hears.</summary>
[Trait("Speed", "Slow")]
public sealed partial class FieldInputTests : IDisposable, IInputDeviceListener
{
    readonly Host host = new(new() { Hidden = true });
    partial InputListener keys { get; set; }
    readonly InputDevice device = new();
    readonly List<string> heard = [];

    public FieldInputTests()
    {
        host.Step();
        keys = new Node("keys").Add<InputListener>();
        new Node("pads").Add<InputSystemManager>();
        KeyConfigSetting.SetDefaultKeyConfig();
        device.AddListener(this);
        device.SetActive(true);
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Constant, so when a test expects silence the cause is the device and not a listener that
    /// declines.
    /// </summary>
    bool IInputDeviceListener.InputEnable => true;

    /// <summary>
    /// X is written as it comes and Y with its sign, so (1, 0) reads 1+0. X is not rounded here: a
    /// stick at .7 that reads 1 was already made whole by the device.
    /// </summary>
    void IInputDeviceListener.OnDirection(Vector2 axis) => heard.Add($"{axis.X}{axis.Y:+0;-0;+0}");

    void IInputDeviceListener.OnKeyDown(FieldInputKey key) => heard.Add($"{key} down");

    void IInputDeviceListener.OnKey(FieldInputKey key) => heard.Add($"{key}");

    void IInputDeviceListener.OnKeyUp(FieldInputKey key) => heard.Add($"{key} up");

    void IInputDeviceListener.OnTouchDownFieldCallback(Vector2 place) => heard.Add($"finger down {place.X}");

    void IInputDeviceListener.OnTouchPressFieldCallback(Vector2 place) => heard.Add($"{place.X}");

    void IInputDeviceListener.OnTouchUpFieldCallback(Vector2 place, bool isOverElement) => heard.Add($"up {place.X}");

    /// <summary>Each event counts from the next frame on.</summary>
    string Play(params InputEvent?[] events)
    {
        // Clearing first means the result holds only what this call caused. Input state is not
        // reset with it.
        heard.Clear();
        foreach (var e in events)
        {
            // A null event is a frame without new input, which is how holding a key is played.
            if (e is { } happens)
                Input.Put(happens);
            host.Step();
            device.ObserveInput();
        }
        return string.Join(", ", heard);
    }

    [Fact]
    public void Keys_go_down_are_held_and_go_up()
    {
        Assert.Equal("Dush down, Dush, Dush, Dush up", Play(InputEvent.Press(Key.X), null, null, InputEvent.Release(Key.X), null));
        // Right gives 1+0, and adding Up gives 1+1 with Up down. Left then cancels Right, leaving
        // 0+1. When Up is released nothing points anywhere, so no direction is reported and only
        // Up up is heard.
        Assert.Equal(
            "1+0, 1+1, Up down, 0+1, Up, Up up",
            Play(
                InputEvent.Press(Key.RightArrow),
                InputEvent.Press(Key.UpArrow),
                InputEvent.Press(Key.LeftArrow),
                InputEvent.Release(Key.UpArrow)
            )
        );
        Play(InputEvent.Release(Key.LeftArrow), InputEvent.Release(Key.RightArrow), InputEvent.Press(Key.X));
        heard.Clear();
        device.SetActive(false);
        device.SetActive(false);
        // The key is still held here, so switching off has to report its release. The second call
        // adds nothing, and later the real release goes unheard.
        Assert.Equal(["Dush up"], heard); // whoever dashes stops
        Assert.Equal("", Play(null, InputEvent.Release(Key.X)));
    }

    [Fact]
    public void Pads_do_the_same()
    {
        // The pad has to be known before its events arrive; the 4 is the id that they carry.
        Input.Put(InputEvent.Found(new(4, "pad", "", 0, 0, PadFamily.Other)));
        host.Step();
        Assert.Equal(
            "ShiftDown down, ShiftDown, ShiftDown up",
            Play(InputEvent.Pad(4, PadAction.SwitchLeft, 1), null, InputEvent.Pad(4, PadAction.SwitchLeft, 0))
        );
        // The diagonal counts as full in both axes, and its vertical half also arrives as the
        // field key Down.
        Assert.Equal("1-1, Down down, 1-1, Down", Play(InputEvent.Stick(4, new(.7f, -.7f)), null));
        Assert.Equal(InputDeviceType.GamePad, keys.GetLastInputDeviceType());
    }

    [Fact]
    public void Lessons_and_popups_take_the_keys()
    {
        Play(InputEvent.Press(Key.Escape));
        Assert.True(
            keys.GetKey(GameKey.Cancel)
                && keys.GetKey(GameKey.Cancel, InputDeviceType.KeyBoard)
                && !keys.GetKey(GameKey.Cancel, InputDeviceType.GamePad)
        );
        keys.blockKeyConfig = true;
        // Escape is still held. Blocking hides it from GetKey and AnyKey unless the caller asks to
        // ignore the block.
        Assert.Equal((false, true, false), (keys.GetKey(GameKey.Cancel), keys.GetKey(GameKey.Cancel, ignoreBlocking: true), keys.AnyKey()));
        (keys.IsAutoMode, keys.autoInputKey) = (true, GameKey.Action);
        // The automatic key reads as down, held and up at the same time without any press. The
        // block is still on, so Cancel stays false although Escape is held.
        Assert.Equal(
            (true, true, true, false),
            (keys.GetKeyDown(GameKey.Action), keys.GetKey(GameKey.Action), keys.GetKeyUp(GameKey.Action), keys.GetKey(GameKey.Cancel))
        );
    }

    [Fact]
    public void A_click_is_the_action_only_where_it_is_meant_to_be()
    {
        Play(InputEvent.Press(Key.Mouse0));
        // The mouse button counts as the action only if the caller names the mouse and allows it.
        // The click does not change the last device type either, which stays the keyboard.
        Assert.Equal(
            (false, true),
            (keys.GetKeyDown(GameKey.Action), keys.GetKeyDown(GameKey.Action, InputDeviceType.Mouse, canMouseAction: true))
        );
        Assert.Equal(InputDeviceType.KeyBoard, keys.GetLastInputDeviceType());
        Assert.Equal("Dush down", Play(InputEvent.Press(Key.Mouse1)));
    }

    [Fact]
    public void On_touch_screens_the_field_follows_one_finger()
    {
        // This setting lives in a shared instance, so it must be restored in the finally block or
        // later tests would run with it.
        SystemConfig.Instance.IsTouchGamepadEnabled = false;
        try
        {
            device.Init(new Node("field"));
            static InputEvent Finger(TouchPhase phase, float x, int who = 0) => InputEvent.Touch(who, phase, new(x, 0));
            // The first frame gives both the touch and its position. The second finger at 90
            // changes nothing, so 10 is heard again, then 30 for the move. The end gives only up
            // 30, and the last frame is silent.
            Assert.Equal(
                "finger down 10, 10, 10, 30, up 30",
                Play(
                    Finger(TouchPhase.Began, 10),
                    Finger(TouchPhase.Began, 90, 1),
                    Finger(TouchPhase.Moved, 30),
                    Finger(TouchPhase.Ended, 30),
                    null
                )
            );
            Assert.Equal("finger down 5, 5", Play(Finger(TouchPhase.Began, 5)));
            device.SetActive(false);
            device.SetActive(true);
            Assert.Equal("", Play(Finger(TouchPhase.Ended, 5), null)); // what began before a talk means nothing after it
        }
        finally
        {
            SystemConfig.Instance.IsTouchGamepadEnabled = true;
        }
    }
}
