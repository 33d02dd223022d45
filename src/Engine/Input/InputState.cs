using System.Numerics;

namespace Engine;

/// <summary>
/// Takes in what the devices did, once a frame. What would hide something else from this frame waits for the next: no tap is too short to
/// be seen.
/// </summary>
static class InputState
{
    static readonly Queue<InputEvent> waiting = [];

    internal static readonly KeyTable Keys = new();
    internal static readonly PadTable Pads = new();
    static readonly TouchTable touches = new();
    internal static ReadOnlySpan<Touch> Touches => touches.All;
    internal static int TouchCount => touches.Count;
    internal static Vector2 Mouse { get; private set; }

    /// <summary>It has moved or clicked since the window opened. Before that nobody knows where it is.</summary>
    internal static bool IsMouseThere { get; private set; }
    internal static float Wheel { get; private set; }
    internal static string Typed { get; private set; } = "";
    internal static (string Text, int Caret) Composition { get; private set; } = ("", 0);

    /// <summary>The mouse's left and right buttons have changed places.</summary>
    internal static bool IsLeftHanded
    {
        get;
        set
        {
            if (field == value)
                return;
            LetGo(); // whatever is pressed now was pressed as something else
            field = value;
        }
    }

    /// <summary>Hears every event as it comes in.</summary>
    internal static Action<InputEvent>? Recorder { get; set; }

    static InputState() => Loop.Inner[1] += Advance;

    internal static void Put(InputEvent e)
    {
        Recorder?.Invoke(e);
        waiting.Enqueue(e.What is InputEvent.Kind.Press or InputEvent.Kind.Release ? e with { Who = (int)InHand((Key)e.Who) } : e);
    }

    static Key InHand(Key key) =>
        key switch
        {
            Key.Mouse0 when IsLeftHanded => Key.Mouse1,
            Key.Mouse1 when IsLeftHanded => Key.Mouse0,
            _ => key,
        };

    /// <summary>Nobody can see how long things stay pressed while the window has no focus.</summary>
    internal static void LetGo()
    {
        var pressed = waiting.Where(e => e.What == InputEvent.Kind.Press).Select(e => (Key)e.Who);
        foreach (var key in Keys.AllHeld().Union(pressed).ToArray())
            Put(InputEvent.Release(InHand(key)));
        for (int finger = 0; finger < Input.MostTouches; finger++)
            if (touches.IsReal(finger))
                Put(InputEvent.Touch(finger, TouchPhase.Cancelled, touches.All[finger].Place));
    }

    internal static void Reset()
    {
        IsLeftHanded = false;
        waiting.Clear();
        Keys.Clear();
        Pads.Clear();
        touches.Clear();
        (Mouse, IsMouseThere, Composition) = (default, false, ("", 0));
        (Input.ShowsCursor, Input.IsMultiTouch, Input.TextArea) = (true, true, null);
        Advance();
    }

    static void Advance()
    {
        Keys.Advance();
        Pads.Advance();
        touches.Advance();
        (Wheel, Typed) = (0, "");
        while (waiting.TryPeek(out var e) && Take(e))
            waiting.Dequeue();
        touches.FollowMouse(Keys, Mouse);
    }

    /// <summary>False when it must wait for the next frame.</summary>
    static bool Take(in InputEvent e)
    {
        IsMouseThere |=
            e.What is InputEvent.Kind.Mouse or InputEvent.Kind.Wheel or InputEvent.Kind.Touch
            || e.What == InputEvent.Kind.Press && (Key)e.Who is >= Key.Mouse0 and <= Key.Mouse2;
        switch (e.What)
        {
            case InputEvent.Kind.Press:
                return Keys.Set((Key)e.Who, true);
            case InputEvent.Kind.Release:
                return Keys.Set((Key)e.Who, false);
            case InputEvent.Kind.Repeat:
                Keys.Repeat((Key)e.Who);
                break;
            case InputEvent.Kind.Mouse:
                if (Keys.MouseChanged)
                    return false; // a click belongs to the place where it was made
                Mouse = e.Value;
                break;
            case InputEvent.Kind.Wheel:
                Wheel += e.Value.Y;
                break;
            case InputEvent.Kind.Touch when e.Who > 0 && (TouchPhase)e.Which == TouchPhase.Began && !Input.IsMultiTouch:
                break;
            case InputEvent.Kind.Touch:
                if (!touches.Set(e.Who, (TouchPhase)e.Which, e.Value))
                    return false;
                if (e.Who != 0 || !touches.IsReal(0))
                    break;
                Mouse = e.Value;
                Keys.Set(Key.Mouse0, (TouchPhase)e.Which is TouchPhase.Began or TouchPhase.Moved);
                break;
            case InputEvent.Kind.Type:
                Typed += e.Text;
                break;
            case InputEvent.Kind.Compose:
                Composition = (e.Text ?? "", e.Which);
                break;
            default:
                return Pads.Take(e, Keys);
        }
        return true;
    }
}
