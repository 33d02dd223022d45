/*
 * Holds a slot for each finger, filled by Set from touches and by FollowMouse from the left
 * button. The real flags tell the two apart: the mouse leaves a slot with a real finger alone, and
 * Advance ages only those. Began, Ended and Cancelled must be seen for a whole frame, so Set
 * refuses further changes to such a finger until Advance has run.
 */
using System.Numerics;

namespace Engine;

/// <summary>Fingers, each in a place of its own while it is on the screen. The left mouse button stands in for the first.</summary>
sealed class TouchTable
{
    readonly Touch[] touches = new Touch[Input.MostTouches];
    readonly bool[] real = new bool[Input.MostTouches];

    internal TouchTable() => Clear();

    internal ReadOnlySpan<Touch> All => touches;
    internal int Count
    {
        get
        {
            int n = 0;
            foreach (var t in touches)
                if (t.Phase != TouchPhase.None)
                    n++;
            return n;
        }
    }

    internal bool IsReal(int finger) => real[finger];

    /// <summary>False when the finger already came or went in this frame.</summary>
    internal bool Set(int finger, TouchPhase phase, Vector2 place)
    {
        // The cast makes a negative number huge, so one test covers both ends.
        if ((uint)finger >= touches.Length || !real[finger] && phase != TouchPhase.Began)
            return true;
        if (real[finger] && touches[finger].Phase is TouchPhase.Began or TouchPhase.Ended or TouchPhase.Cancelled)
            return false;
        real[finger] = true;
        touches[finger] = new(phase, place);
        return true;
    }

    internal void FollowMouse(KeyTable keys, Vector2 mouse)
    {
        if (real[0])
            return;
        var phase =
            keys.Down(Key.Mouse0) ? TouchPhase.Began
            : keys.Held(Key.Mouse0) ? TouchPhase.Moved
            : keys.Up(Key.Mouse0) ? TouchPhase.Ended
            : TouchPhase.None;
        touches[0] = new(phase, mouse);
    }

    internal void Advance()
    {
        for (int i = 0; i < touches.Length; i++)
        {
            if (!real[i])
                continue;
            // A lifted finger gives its slot back here, after its last phase has been seen.
            real[i] = touches[i].Phase is TouchPhase.Began or TouchPhase.Moved or TouchPhase.Still;
            touches[i] = touches[i] with { Phase = real[i] ? TouchPhase.Still : TouchPhase.None };
        }
    }

    internal void Clear()
    {
        // Zeroed slots would read as Began, whose value is 0.
        Array.Fill(touches, new(TouchPhase.None, default));
        Array.Clear(real);
    }
}
