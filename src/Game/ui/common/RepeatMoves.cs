using System.Common;
using System.Input;

namespace Vorn.UI;

/// <summary>Keys that move about in a list: a press moves at once, a held key again and again. Of several held keys the first of the table counts; one without a move only begins the waiting anew.</summary>
public sealed class RepeatMoves
{
    const float First = 0.23f;

    readonly TimeFunction inputAction = new();
    readonly (Key Key, Action? Move)[] moves;
    readonly float acceleration,
        least;
    readonly Action step;

    public RepeatMoves(float acceleration, float least, params (Key Key, Action? Move)[] moves)
    {
        (this.acceleration, this.least, this.moves) = (acceleration, least, moves);
        step = () =>
        {
            foreach (var (key, move) in moves)
            {
                if (move is null || !MenuKeys.Held(key))
                    continue;
                move();
                return;
            }
        };
    }

    public void Update()
    {
        bool isPressed = false;
        foreach (var (key, _) in moves)
            isPressed |= MenuKeys.Down(key);
        if (isPressed)
            inputAction.Reset();
        inputAction.Function(step, isPressed ? 0 : First, acceleration, least, true);
    }
}
