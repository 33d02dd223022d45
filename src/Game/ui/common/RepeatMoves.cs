using System.Common;
using System.Input;

namespace Vorn.UI;

/// <summary>Keys that move about in a list: a press moves at once, a held key again and again. Of several held keys the first of the table counts; one without a move only begins the waiting anew.</summary>
/// <param name="acceleration">What is taken off the wait in each frame, down to the least wait.</param>
public sealed class RepeatMoves(float acceleration, float least, params (Key Key, Action? Move)[] moves)
{
    const float First = 0.23f;

    /// <summary>At the pace of most lists.</summary>
    public RepeatMoves(params (Key Key, Action? Move)[] moves)
        : this(.0035f, .05f, moves) { }

    readonly TimeFunction inputAction = new();
    Action? step;

    /// <summary>False where the game stands still.</summary>
    public bool IsScaled { get; init; } = true;

    /// <summary>Hears the keys even while the game may not.</summary>
    public bool IgnoresBlocking { get; set; }

    /// <summary>Whether the running move answers a press; only those lead around the end of most lists.</summary>
    public bool IsFresh => inputAction.Acceleration == 0;

    public void Update()
    {
        bool isPressed = false;
        foreach (var (key, _) in moves)
            isPressed |= MenuKeys.Down(key, IgnoresBlocking);
        if (isPressed)
            inputAction.Reset();
        inputAction.Function(step ??= Move, isPressed ? 0 : First, acceleration, least, IsScaled);
    }

    void Move()
    {
        foreach (var (key, move) in moves)
        {
            if (move is null || !MenuKeys.Held(key, IgnoresBlocking))
                continue;
            move();
            return;
        }
    }
}
