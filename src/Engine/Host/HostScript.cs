using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>The hands of a test: every call presses real keys and lets the frames pass that a player would need.</summary>
public sealed unsafe partial class Host
{
    /// <summary>Presses and lets go.</summary>
    public void Tap(Key key) => Hold(key, 1);

    public void Tap(PadAction action) => Hold(action, 1);

    /// <summary>Keeps it pressed for so many frames.</summary>
    public void Hold(Key key, int frames)
    {
        Input.Put(InputEvent.Press(key));
        Step(frames);
        Input.Put(InputEvent.Release(key));
        Step();
    }

    /// <summary>The same on a pad; one is plugged in when there is none.</summary>
    public void Hold(PadAction action, int frames)
    {
        if (Input.Pad is null)
            Input.Put(InputEvent.Found(new(0, "Test pad", "", 0, 0, PadFamily.Other)));
        int pad = Input.Pad?.Id ?? 0;
        Input.Put(InputEvent.Pad(pad, action, 1));
        Step(frames);
        Input.Put(InputEvent.Pad(pad, action, 0));
        Step();
    }

    /// <summary>Moves the mouse to a pixel, counted from the lower left, and clicks there.</summary>
    public void Click(float x, float y, Key button = Key.Mouse0)
    {
        Point(x, y);
        Tap(button);
    }

    /// <summary>The player changes to another window, or comes back.</summary>
    public void Focus(bool focused)
    {
        Window.Focus(focused);
        Step();
    }

    public void Point(float x, float y)
    {
        Input.Put(InputEvent.Mouse(new(x, y)));
        Step();
    }

    /// <summary>Drags with the left button, in so many frames.</summary>
    public void Drag(Vector2 from, Vector2 to, int frames = 10)
    {
        Point(from.X, from.Y);
        Input.Put(InputEvent.Press(Key.Mouse0));
        Step();
        for (int i = 1; i <= frames; i++)
        {
            var place = Vector2.Lerp(from, to, i / (float)frames);
            Point(place.X, place.Y);
        }
        Input.Put(InputEvent.Release(Key.Mouse0));
        Step();
    }

    public void Type(string text)
    {
        Input.Put(InputEvent.Type(text));
        Step();
    }

    /// <summary>Lets frames pass until the test holds; fails when it does not within so many seconds of the game.</summary>
    public void Until(Func<bool> test, double seconds = 5, [CallerArgumentExpression(nameof(test))] string what = "")
    {
        for (double left = seconds; !test(); left -= 1.0 / Rate)
        {
            if (left <= 0)
                throw new TimeoutException($"Not within {seconds} s: {what}");
            Step();
        }
    }
}
