/*
 * Checks how queued input events turn into the state that a frame sees. Input.Put only queues;
 * host.Step takes events in, and holds back those that would hide an earlier one in the same
 * frame. xUnit creates the class anew for each test and disposes it afterwards, so each test has a
 * Host of its own.
 */
using System.Numerics;

namespace Engine.Tests;

[Trait("Speed", "Slow")]
public sealed class InputTests : IDisposable
{
    readonly Host host = new(new HostOptions { Hidden = true, Size = (640, 360) });

    public void Dispose() => host.Dispose();

    [Fact]
    public void No_tap_is_too_short_to_be_seen()
    {
        Input.Put(InputEvent.Press(Key.Z));
        Input.Put(InputEvent.Release(Key.Z));
        Input.Put(InputEvent.Press(Key.Z));
        // Three events take three frames: the press now, the release in the second, the new press
        // in the third. The fourth frame has no event, so the key is held but no longer down.
        host.Step();
        Assert.True(Input.Down(Key.Z) && Input.Held(Key.Z) && Input.FirstDown == Key.Z);
        host.Step();
        Assert.True(Input.Up(Key.Z) && !Input.Held(Key.Z) && Input.FirstDown == Key.None);
        host.Step();
        Assert.True(Input.Down(Key.Z));
        host.Step();
        Assert.True(Input.Held(Key.Z) && !Input.Down(Key.Z));
    }

    /// <summary>A picture took so long that the whole tap came in one frame.</summary>
    [Fact]
    public void Taps_on_a_pad_and_clicks_within_one_frame_are_seen_too()
    {
        host.Tap(PadAction.Menu); // plugs the pad in
        int pad = Input.Pad!.Id;
        host.Step();
        for (int i = 0; i < 2; i++)
        {
            Input.Put(InputEvent.Pad(pad, PadAction.Enter, 1));
            Input.Put(InputEvent.Pad(pad, PadAction.Enter, 0));
            Input.Put(InputEvent.Mouse(new(10 + i, 20)));
            Input.Put(InputEvent.Press(Key.Mouse0));
            Input.Put(InputEvent.Release(Key.Mouse0));
            // Moves the mouse away after each click, so a click that was seen too late would be
            // found at 300 and not at 10 or 11.
            Input.Put(InputEvent.Mouse(new(300, 20)));
        }
        var (presses, clicks) = (new List<int>(), new List<Vector2>());
        // Both rounds are queued before the first step. Eight frames leave room to spread them
        // out; in which frames they land is left open.
        for (int frame = 0; frame < 8; frame++)
        {
            host.Step();
            // The same button must show up as a pad action and as a key within one frame.
            if (Input.Down(PadAction.Enter) && Input.Down(Key.JoystickButton0))
                presses.Add(frame);
            if (Input.Touches[0].Phase == TouchPhase.Began)
                clicks.Add(Input.Mouse);
        }
        Assert.Equal(2, presses.Count);
        Assert.Equal([new(10, 20), new(11, 20)], clicks);
        Assert.False(Input.AnyHeld);
    }

    [Fact]
    public void A_click_stays_where_it_was_made_and_is_a_finger_too()
    {
        Input.Put(InputEvent.Mouse(new(10, 20)));
        Input.Put(InputEvent.Press(Key.Mouse0));
        Input.Put(InputEvent.Mouse(new(30, 40)));
        host.Step();
        // The move to (30, 40) was queued before this step but came after the press, so it has to
        // wait for a later frame.
        Assert.Equal(new Touch(TouchPhase.Began, new(10, 20)), Input.Touches[0]);
        host.Step(2);
        Assert.Equal(new Touch(TouchPhase.Moved, new(30, 40)), Input.Touches[0]); // a mouse is never still
        Input.Put(InputEvent.Release(Key.Mouse0));
        host.Step();
        // A finger still counts in the frame in which it ends, and is gone in the next.
        Assert.Equal((TouchPhase.Ended, 1), (Input.Touches[0].Phase, Input.TouchCount));
        host.Step();
        Assert.Equal(0, Input.TouchCount);
    }

    [Fact]
    public void Fingers_keep_their_numbers_and_the_first_is_the_mouse()
    {
        void Put(int finger, TouchPhase phase, int x) => Input.Put(InputEvent.Touch(finger, phase, new(x, 5)));
        string Phases() => string.Join(' ', Input.Touches.ToArray().Select(t => t.Phase));
        Put(0, TouchPhase.Began, 10);
        Put(1, TouchPhase.Began, 20);
        host.Step();
        // Touches has five places, and a finger's number is its place. Finger 0 also moves the
        // mouse and presses its first button.
        Assert.Equal(("Began Began None None None", new Vector2(10, 5), true), (Phases(), Input.Mouse, Input.Down(Key.Mouse0)));
        Put(1, TouchPhase.Moved, 25);
        Put(0, TouchPhase.Ended, 12);
        host.Step();
        Assert.Equal(("Ended Moved None None None", true), (Phases(), Input.Up(Key.Mouse0)));
        host.Step();
        // Finger 1 stays in the second place although the first has become free; without a new
        // event its phase turns from Moved to Still.
        Assert.Equal("None Still None None None", Phases());
        Input.IsMultiTouch = false;
        Put(2, TouchPhase.Began, 30);
        Window.Focus(false);
        host.Step();
        // Finger 2 is turned away while only one touch is allowed, and the loss of the focus
        // cancels finger 1, which was still down.
        Assert.Equal("None Cancelled None None None", Phases());
        host.Step();
        Assert.Equal(0, Input.TouchCount);
    }

    [Fact]
    public void A_pad_that_is_pulled_lets_go_of_its_buttons()
    {
        var lost = new List<Pad>();
        Input.PadLost += lost.Add;
        host.Hold(PadAction.Cancel, 2);
        var pad = Input.Pad!;
        Input.Put(InputEvent.Stick(pad.Id, new(-1, 0)));
        Input.Put(InputEvent.Pad(pad.Id, PadAction.Cancel, 1));
        host.Step();
        Assert.True(Input.Held(Key.JoystickButton1));
        Input.Put(InputEvent.Lost(pad.Id));
        host.Step();
        // Removal works because two delegates made from the same method of the same object are
        // equal. It comes before the asserts, so a failed one leaves no handler on the static
        // event.
        Input.PadLost -= lost.Add;
        // Buttons and stick fall back to rest in the very frame of the loss, and the key that
        // mirrors the button reports its release.
        Assert.Equal((0f, Vector2.Zero, null, true), (Input.Value(PadAction.Cancel), Input.Move, Input.Pad, Input.Up(Key.JoystickButton1)));
        Assert.Equal([pad], lost);
    }

    [Fact]
    public void Two_pads_that_vanish_together_leave_no_button_behind()
    {
        host.Tap(PadAction.Cancel);
        // The second pad is a copy of the first under the next number, so the two differ in
        // nothing else.
        var pads = new[] { Input.Pad!, Input.Pad! with { Id = Input.Pad!.Id + 1 } };
        Input.Put(InputEvent.Found(pads[1]));
        host.Step();
        Input.Put(InputEvent.Pad(pads[1].Id, PadAction.Menu, 1));
        host.Step();
        Window.Focus(false); // lets go of all keys, but not of what the pad tells
        host.Step(2);
        Window.Focus(true);
        host.Step();
        // Both losses are queued before a step is made, while the button of the second pad has not
        // been released by any event of its own.
        foreach (var pad in pads)
            Input.Put(InputEvent.Lost(pad.Id));
        host.Step(3);
        Assert.False(Input.AnyHeld);
    }
}
