/*
 * Keeps a set of flags for each key: Held lasts until release, while Down, Up and Struck last one
 * frame. InputState calls Advance first in a frame to drop the short-lived flags, then feeds
 * events in through Set and Repeat until Set refuses one.
 */
namespace Engine;

/// <summary>What every key does in this frame.</summary>
sealed class KeyTable
{
    [Flags]
    enum State : byte
    {
        Free = 0,
        Held = 1,
        Down = 2,
        Up = 4,
        Struck = 8,
    }

    readonly State[] states = new State[(int)Key.JoystickButton3 + 1];
    /// <summary>
    /// Keys with flags that Advance must clear, so it need not walk the whole table. A key may
    /// stand here twice, which does no harm.
    /// </summary>
    readonly List<Key> changed = [];

    internal bool Down(Key key) => Is(key, State.Down);

    internal bool Held(Key key) => Is(key, State.Held);

    internal bool Up(Key key) => Is(key, State.Up);

    internal bool Struck(Key key) => Is(key, State.Struck);

    internal bool AnyHeld
    {
        get
        {
            foreach (var state in states)
                if ((state & State.Held) != 0)
                    return true;
            return false;
        }
    }
    internal bool MouseChanged =>
        Is(Key.Mouse0, State.Down | State.Up) || Is(Key.Mouse1, State.Down | State.Up) || Is(Key.Mouse2, State.Down | State.Up);
    /// <summary>
    /// Of several keys pressed in one frame the lowest code wins, not the earliest press.
    /// </summary>
    internal Key FirstDown
    {
        get
        {
            var first = Key.None;
            foreach (var key in changed)
                if (Down(key) && (first == Key.None || key < first))
                    first = key;
            return first;
        }
    }

    internal List<Key> AllHeld()
    {
        List<Key> all = [];
        for (int i = 0; i < states.Length; i++)
            if (Held((Key)i))
                all.Add((Key)i);
        return all;
    }

    /// <summary>False when the key already went the other way in this frame.</summary>
    internal bool Set(Key key, bool held)
    {
        // Unknown codes and changes to the present state count as done; false would leave them at
        // the head of InputState's queue.
        if ((uint)key >= states.Length || Held(key) == held)
            return true;
        // With press and release in one frame, the release is refused and waits; after the next
        // Advance only Held is left, and the release then sets Up.
        if (Is(key, State.Down | State.Up))
            return false;
        states[(int)key] = held ? State.Held | State.Down | State.Struck : State.Up;
        changed.Add(key);
        return true;
    }

    internal void Repeat(Key key)
    {
        // Several repeats within a frame, or one in the frame of the press, count as a single
        // stroke.
        if (!Held(key) || Struck(key))
            return;
        states[(int)key] |= State.Struck;
        changed.Add(key);
    }

    internal void Advance()
    {
        foreach (var key in changed)
            states[(int)key] &= State.Held;
        changed.Clear();
    }

    internal void Clear()
    {
        Array.Clear(states);
        changed.Clear();
    }

    bool Is(Key key, State any) => (uint)key < states.Length && (states[(int)key] & any) != 0;
}
