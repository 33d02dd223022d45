/*
 * Checks how pads and keyboards are mapped to game actions, how presses are recognised, how keys
 * are reassigned, and how the choices are saved and loaded. The first class sets up the input
 * nodes, resets the shared SystemConfig and then calls KeyConfigSetting.Begin; Plug connects a
 * pad, while small Steps helpers turn frames into letters: d for down, h for held, u for up, - for
 * nothing. Its tests change shared settings, so these are reset before and after each of them. The
 * second class has a host of its own and measures how a held key repeats.
 */
using System.Input;
using Engine;
using Vorn.Management;
using static System.Input.InputActionType;
using static System.Input.KeyConfig;
using GameKey = System.Input.GameKey;
using Key = System.Input.Key;

namespace Vorn.Tests;

/// <summary>Which button does what, on every kind of pad, and how the player changes it.</summary>
[Trait("Speed", "Slow")]
public sealed partial class KeyConfigTests : IDisposable
{
    readonly Host host = new(new() { Hidden = true });
    partial InputSystemManager pads { get; set; }

    public KeyConfigTests()
    {
        host.Step();
        new Node("keys").Add<InputListener>();
        new Node("devices").Add<InputObserver>();
        pads = new Node("pads").Add<InputSystemManager>();
        SystemConfig.Instance.Initialize();
        KeyConfigSetting.Begin();
    }

    public void Dispose()
    {
        // The settings belong to a shared instance and not to the host, so a test that has
        // reassigned keys would pass them on if this were left out.
        SystemConfig.Instance.Initialize();
        host.Dispose();
    }

    void Plug(int id, PadFamily family, string name = "pad")
    {
        Input.Put(InputEvent.Found(new(id, name, "", 0, 0, family)));
        host.Step();
        // The pad is in the list only after the step above has handled the event. The newest is
        // last, and it is made the current one before two more frames pass.
        Input.Pad = Input.Pads[^1];
        host.Step(2);
    }

    /// <summary>
    /// The same sign for Action stands for different inputs: Enter on the Xbox pad, Cancel on the
    /// other two. The third row gives its family as Other, so only the name tells what kind of pad
    /// it is.
    /// </summary>
    [Theory]
    [InlineData(PadFamily.Xbox, "pad", Enter, Menu, "Xinput_Circlebutton01", "Xinput_Trianglebutton01")]
    [InlineData(PadFamily.DualShock4, "pad", Cancel, Menu, "Dualshok_Circlebutton01", "Dualshok_Trianglebutton01")]
    [InlineData(PadFamily.Other, "Nintendo pad", Cancel, Shortcut, "Xinput_Circlebutton01", "Xinput_Trianglebutton01")]
    public void Each_pad_has_its_own_yes_and_its_own_signs(
        PadFamily family,
        string name,
        InputActionType action,
        InputActionType menu,
        string actionIcon,
        string menuIcon
    )
    {
        Plug(1, family, name);
        var type = InputUtil.GetCurrentGamePadType();
        // Select has no input assigned on these pads, and the answer is None rather than an
        // exception.
        Assert.Equal(
            (action, menu, None),
            (pads.GetInputActionType("Action"), pads.GetInputActionType("Menu"), pads.GetInputActionType("Select"))
        );
        Assert.Equal(
            (actionIcon, menuIcon),
            (InputDeviceUtility.GetDeviceKeyIconName(type, Key.Action), InputDeviceUtility.GetDeviceKeyIconName(type, Key.Menu))
        );
    }

    [Theory]
    [InlineData(PadFamily.Xbox, "Xinput_")]
    [InlineData(PadFamily.DualShock4, "Dualshok_")]
    [InlineData(PadFamily.SwitchPro, "Xinput_")]
    public void Sticks_that_can_be_clicked_have_a_sign(PadFamily family, string signs)
    {
        // The SwitchPro pad has no signs of its own here and shares those of the Xbox pad.
        Plug(1, family);
        var type = InputUtil.GetCurrentGamePadType();
        Assert.Equal(
            (signs + "L3button01", signs + "R3button01"),
            (InputDeviceUtility.GetDeviceKeyIconName(type, Key.StickL), InputDeviceUtility.GetDeviceKeyIconName(type, Key.StickR))
        );
    }

    [Fact]
    public void A_press_goes_down_once_is_held_and_goes_up_once()
    {
        Plug(1, PadFamily.Xbox);
        string Steps(params InputEvent?[] events) =>
            string.Concat(
                events.Select(e =>
                {
                    if (e is { } happens)
                        Input.Put(happens);
                    host.Step();
                    // Down is asked before held, and held before up, so a frame in which more than
                    // one is true gets the earlier letter.
                    return pads.GetKeyDown(Left) ? 'd'
                        : pads.GetKey(Left) ? 'h'
                        : pads.GetKeyUp(Left) ? 'u'
                        : '-';
                })
            );
        // Pressing needs more than holding: .5 does not start a press, .6 does, and going back to
        // .5 keeps it. Only .4 lets go. One threshold for both would make a trigger resting near
        // it flicker.
        Assert.Equal(
            "-dhhu-",
            Steps(
                InputEvent.Pad(1, PadAction.Left, .5f),
                InputEvent.Pad(1, PadAction.Left, .6f),
                null,
                InputEvent.Pad(1, PadAction.Left, .5f),
                InputEvent.Pad(1, PadAction.Left, .4f),
                null
            )
        );
        // The stick pushed fully left counts as the same action as the button. A pad that vanishes
        // while held still gives one frame of up, so nothing stays pressed.
        Assert.Equal(
            "dhudhu-",
            Steps(
                InputEvent.Stick(1, new(-1, 0)),
                null,
                InputEvent.Stick(1, default),
                InputEvent.Stick(1, new(-1, 0)),
                null,
                InputEvent.Lost(1),
                null
            )
        ); // pulled out
    }

    [Fact]
    public void A_pad_with_a_name_of_its_own_is_led_by_whatever_holds_a_direction()
    {
        // This pad is not made the current one through Plug; its events are found by the id 7
        // alone.
        Input.Put(InputEvent.Found(new(7, "SwitchPro", "Wireless Gamepad", 0, 0, PadFamily.SwitchPro)));
        string Steps(InputActionType action, params InputEvent?[] events) =>
            string.Concat(
                events.Select(e =>
                {
                    if (e is { } happens)
                        Input.Put(happens);
                    host.Step();
                    return pads.GetKeyDown(action) ? 'd'
                        : pads.GetKey(action) ? 'h'
                        : pads.GetKeyUp(action) ? 'u'
                        : '-';
                })
            );
        // A value of .1 is already a press here, whereas the Xbox pad above ignores .5 for a
        // direction.
        Assert.Equal("dhu-", Steps(Enter, InputEvent.Pad(7, PadAction.Enter, .1f), null, InputEvent.Pad(7, PadAction.Enter, 0), null));
        // The right stick starts Up only at its full way, not at .5. Pressing the left button
        // meanwhile does not end Up; only the stick's return does.
        Assert.Equal(
            "-dhu-",
            Steps(
                Up,
                InputEvent.Stick(7, new(0, .5f), isRight: true),
                InputEvent.Stick(7, new(0, 1), isRight: true),
                InputEvent.Pad(7, PadAction.Left, 1),
                InputEvent.Stick(7, default, isRight: true),
                null
            )
        );
        // The left button is still down from the run before, so the first letter is h and not d.
        // Letting go of it ends the hold even though the stick still points left.
        Assert.Equal(
            "hhu-",
            Steps(Left, null, InputEvent.Stick(7, new(-1, 0)), InputEvent.Pad(7, PadAction.Left, 0), InputEvent.Stick(7, default))
        ); // the cross had it first
    }

    [Fact]
    public void A_key_that_takes_the_button_of_another_gives_its_own()
    {
        // Action had Enter and takes Menu, so Menu receives Enter. A plain overwrite would leave
        // one input on two keys and another on none.
        var pad = KeyConfigSetting.SwitchGamePadKeyAssign(Key.Action, Menu, KeyConfigSetting.GetGamePadDefaultKeyConfig(GamePadType.Xbox));
        Assert.Equal((Menu, Enter), (pad[GameKey.Action], pad[GameKey.Menu]));
        var keyboard = KeyConfigSetting.GetKeyboardDefaultKeyConfig();
        // Z belonged to Action, which gets Return from Menu in exchange. The given map is changed
        // in place.
        Assert.True(KeyConfigSetting.SwitchKeyAssign(Key.Menu, Engine.Key.Z, keyboard));
        Assert.Equal("Return Z", $"{keyboard[GameKey.Action][0].KeyCode} {keyboard[GameKey.Menu][0].KeyCode}");
    }

    [Fact]
    public void Arrows_keep_their_ways()
    {
        var keyboard = KeyConfigSetting.GetKeyboardDefaultKeyConfig();
        Assert.True(KeyConfigSetting.SwitchKeyAssign(Key.Up, Engine.Key.E, keyboard));
        // The new key goes first and the arrow stays behind it, so the player can always steer
        // with the arrows.
        Assert.Equal([Engine.Key.E, Engine.Key.UpArrow], keyboard[GameKey.Up].Select(k => k.KeyCode));
        Assert.False(KeyConfigSetting.SwitchKeyAssign(Key.Down, Engine.Key.A, keyboard)); // an arrow is nothing to give in return
        // The same key A was just refused to Down, which has only its arrow to offer. Up has had E
        // since the first call and can trade it, so SwitchLeft, the owner of A, ends up with E.
        Assert.True(KeyConfigSetting.SwitchKeyAssign(Key.Up, Engine.Key.A, keyboard));
        Assert.Equal(Engine.Key.E, keyboard[GameKey.SwitchLeft][0].KeyCode);
    }

    [Fact]
    public void Chosen_keys_are_there_at_the_next_start()
    {
        var settings = SystemConfig.Instance;
        var manager = SystemConfigManager.Instance;
        manager.Initialize();
        KeyConfigSetting.SwitchKeyAssign(Key.Action, Engine.Key.F5, settings.KeyboardKeySettings);
        KeyConfigSetting.SwitchGamePadKeyAssign(Key.Action, Menu, settings.GamePadKeySettings[GamePadType.DualShock4]);
        manager.Save();
        settings.KeyboardKeySettings[GameKey.Action][0].keyCode = 0; // changed, but not saved
        // Resetting first makes sure that what is read below comes from the saved text and not
        // from memory, where the key had been set to 0.
        settings.Initialize();
        manager.Initialize();
        Assert.Equal(
            (Engine.Key.F5, Engine.Key.Mouse0),
            (settings.KeyboardKeySettings[GameKey.Action][0].KeyCode, settings.MouseKeySettings[GameKey.Action][0].KeyCode)
        );
        // On this pad Action and Menu have traded places. The Xbox map is untouched, since each
        // kind of pad keeps its own.
        Assert.Equal(
            (Menu, Cancel, Enter),
            (
                settings.GamePadKeySettings[GamePadType.DualShock4][GameKey.Action],
                settings.GamePadKeySettings[GamePadType.DualShock4][GameKey.Menu],
                settings.GamePadKeySettings[GamePadType.Xbox][GameKey.Action]
            )
        );

        // Unreadable key settings must not stop the start: the load goes through and Action is
        // back on its default Z instead of the F5 from before. The language number is not checked
        // further.
        Preferences.Set("System", "{\"keyboardKeySettings\":\"{broken\",\"language\":99}");
        manager.Initialize();
        Assert.Equal(Engine.Key.Z, settings.KeyboardKeySettings[GameKey.Action][0].KeyCode);
    }

    [Fact]
    public void Settings_of_an_older_game_gain_the_keys_that_they_lack()
    {
        SystemConfig.Instance.KeyboardKeySettings = new() { [GameKey.Action] = [new(Engine.Key.F5, InputDeviceType.KeyBoard)] };
        SystemConfig.Instance.GamePadKeySettings[GamePadType.Xbox] = new() { [GameKey.Action] = Shortcut };
        // Begin adds what is missing and leaves what is there: Action keeps F5 and Shortcut, while
        // Up and Cancel, absent from both maps, get their defaults.
        KeyConfigSetting.Begin();
        Plug(1, PadFamily.Xbox);
        Assert.Equal((Shortcut, Cancel), (pads.GetInputActionType("Action"), pads.GetInputActionType("Cancel")));
        Assert.Equal(
            ("F5", "↑", "X"),
            (
                InputDeviceUtility.GetKeyCodeName(Key.Action),
                InputDeviceUtility.GetKeyCodeName(Key.Up),
                InputDeviceUtility.GetKeyCodeName(Key.Cancel)
            )
        );
        // Without a pad the signs are those of the mouse where there is one; a stick has none and
        // gives empty text.
        Assert.Equal(
            ("mouse_r", "mouse_rad", ""),
            (
                InputDeviceUtility.GetDeviceKeyIconName(GamePadType.Non, Key.Cancel, isMouse: true),
                InputDeviceUtility.GetDeviceKeyIconName(GamePadType.Non, Key.Scroll),
                InputDeviceUtility.GetDeviceKeyIconName(GamePadType.Non, Key.StickL)
            )
        );
    }
}

/// <summary>A key that is held down in a menu.</summary>
[Trait("Speed", "Slow")]
public sealed class RepeatTests
{
    [Fact]
    public void A_held_key_moves_at_once_and_then_faster_and_faster()
    {
        using var host = new Host(new() { Hidden = true });
        host.Step();
        new Node("keys").Add<InputListener>();
        KeyConfigSetting.SetDefaultKeyConfig();
        var steps = new List<int>();
        int frame = 0;
        // Up records negative numbers, so a move in the wrong direction would show in the list.
        // Both callbacks read the frame counter at the time they run.
        var keys = new Vorn.UI.RepeatMoves((Key.Up, () => steps.Add(-frame)), (Key.Down, () => steps.Add(frame)));
        Input.Put(InputEvent.Press(Engine.Key.DownArrow));
        for (frame = 1; frame <= 60; frame++)
        {
            host.Step();
            keys.Update();
        }
        // The first move comes in the first frame. The gaps after it are 12, 10, 8, 7, 5, 5, 4, 3
        // and 3 frames.
        Assert.Equal([1, 13, 23, 31, 38, 43, 48, 52, 55, 58], steps);
    }
}
