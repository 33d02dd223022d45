using System.Common;
using System.Input;

namespace Vorn.UI;

/// <summary>Two keys that walk through a list: a press moves at once, and a held key again and again, faster and faster.</summary>
public sealed class RepeatKeys
{
    const float First = 0.23f;

    readonly TimeFunction inputAction = new();
    readonly Key back,
        on;
    readonly float acceleration,
        least;
    readonly bool isScaled;
    readonly Action step;
    bool ignoreBlocking;

    /// <summary>Calls "move" with -1 or 1.</summary>
    /// <param name="isScaled">False where the game stands still.</param>
    public RepeatKeys(Key back, Key on, Action<int> move, float acceleration = 0.0035f, float least = 0.05f, bool isScaled = true)
    {
        (this.back, this.on, this.acceleration, this.least, this.isScaled) = (back, on, acceleration, least, isScaled);
        step = () =>
        {
            if (MenuKeys.Held(back, ignoreBlocking))
                move(-1);
            else if (MenuKeys.Held(on, ignoreBlocking))
                move(1);
        };
    }

    /// <summary>Whether the running step answers a press; only those lead around the end of a list.</summary>
    public bool IsFresh => inputAction.Acceleration == 0;

    public void Update(bool ignoreBlocking = false)
    {
        this.ignoreBlocking = ignoreBlocking;
        bool isPressed = MenuKeys.Down(back, ignoreBlocking) || MenuKeys.Down(on, ignoreBlocking);
        if (isPressed)
            inputAction.Reset();
        inputAction.Function(step, isPressed ? 0 : First, acceleration, least, isScaled);
    }
}
