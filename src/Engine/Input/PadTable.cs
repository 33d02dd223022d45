/*
 * Keeps the state of the connected pads, fed by input events, and answers for one pad or for all
 * of them merged. Take finds the pad an event names and hands button values to Press and
 * departures to Lose, which pass the merged result on to the KeyTable. Pads and states sit in two
 * parallel lists, so they must grow and shrink together. An action may cross the press point once
 * in a frame; Take refuses a second crossing with false, and Advance must run before it can
 * succeed.
 */
using System.Numerics;

namespace Engine;

/// <summary>The connected pads and what is pressed on them; it does not matter on which.</summary>
sealed class PadTable
{
    const float PressPoint = .5f;
    /// <summary>
    /// Serves as array length and loop bound, so the values of PadAction must run from 0 without
    /// gaps.
    /// </summary>
    static readonly int actions = Enum.GetValues<PadAction>().Length;

    sealed class Buttons
    {
        internal readonly float[] Values = new float[actions];
        internal Vector2 Stick,
            RightStick;
    }

    readonly List<Pad> all = [];
    readonly List<Buttons> states = []; // in the same order
    /// <summary>
    /// Each action has the bit of its own number, so an int has room for 32 of them.
    /// </summary>
    int crossed; // the actions that went over or under the press point in this frame

    internal IReadOnlyList<Pad> All => all;
    internal Pad? Current { get; set; }

    internal float Value(Pad pad, PadAction action) => all.IndexOf(pad) is >= 0 and var at ? states[at].Values[(int)action] : 0;

    internal Vector2 Stick(Pad pad, bool isRight)
    {
        int at = all.IndexOf(pad);
        if (at < 0)
            return default;
        return isRight ? states[at].RightStick : states[at].Stick;
    }

    internal float Value(PadAction action)
    {
        float most = 0;
        foreach (var s in states)
            most = Math.Max(most, s.Values[(int)action]);
        return most;
    }

    internal bool Held(PadAction action) => Value(action) > PressPoint;

    internal bool Crossed(PadAction action) => (crossed & 1 << (int)action) != 0;

    internal bool AnyHeld
    {
        get
        {
            foreach (var s in states)
            foreach (float value in s.Values)
                if (value > PressPoint)
                    return true;
            return false;
        }
    }
    internal Vector2 Move
    {
        get
        {
            // One stick wins whole instead of all being summed; on a tie the pad that connected
            // earlier keeps it.
            Vector2 furthest = default;
            foreach (var s in states)
                if (s.Stick.LengthSquared() > furthest.LengthSquared())
                    furthest = s.Stick;
            return furthest;
        }
    }

    internal void Advance() => crossed = 0;

    internal void Clear()
    {
        all.Clear();
        states.Clear();
        Current = null;
    }

    /// <summary>False when it must wait for the next frame.</summary>
    internal bool Take(in InputEvent e, KeyTable keys)
    {
        int at = all.Count - 1;
        while (at >= 0 && all[at].Id != e.Who)
            at--;
        if (e.What == InputEvent.Kind.Found)
        {
            if (at >= 0)
                return true;
            var pad = e.ToPad();
            all.Add(pad);
            states.Add(new());
            Current ??= pad;
            Input.Tell(pad, found: true);
            return true;
        }
        // Waiting would not help an event of an unknown pad, so it counts as dealt with.
        if (at < 0)
            return true;
        switch (e.What)
        {
            // A departure can release several actions at once, so it waits for a frame in which
            // nothing has crossed yet.
            case InputEvent.Kind.Lost when crossed != 0:
                return false;
            case InputEvent.Kind.Lost:
                Lose(at, keys);
                break;
            case InputEvent.Kind.Stick:
                (e.Which == 0 ? ref states[at].Stick : ref states[at].RightStick) = e.Value;
                if (e.Value.Length() > PressPoint)
                    Current = all[at];
                break;
            case InputEvent.Kind.Pad:
                return Press(at, e.Which, e.Value.X, keys);
        }
        return true;
    }

    bool Press(int at, int action, float value, KeyTable keys)
    {
        ref float own = ref states[at].Values[action];
        float old = own;
        // The merged value is compared before and after the write. While one pad holds an action
        // at 1, another going from 0 to 1 leaves it pressed both times, so no key changes.
        bool was = Value((PadAction)action) > PressPoint;
        own = value;
        bool isNow = Value((PadAction)action) > PressPoint;
        if (was != isNow)
        {
            if ((crossed & 1 << action) != 0)
            {
                // Without the old value back in place, the same event offered again would find no
                // crossing and its key change would be lost.
                own = old;
                return false;
            }
            crossed |= 1 << action;
            SetKey(action, isNow, keys);
        }
        if (value > PressPoint)
            Current = all[at];
        return true;
    }

    void Lose(int at, KeyTable keys)
    {
        var pad = all[at];
        var values = states[at].Values;
        // The pad goes before the loop, so that Held asks only those that remain.
        all.RemoveAt(at);
        states.RemoveAt(at);
        if (Current == pad)
            Current = null;
        for (int action = 0; action < actions; action++)
        {
            if (Held((PadAction)action))
                continue; // on another pad
            if (values[action] > PressPoint)
                crossed |= 1 << action;
            SetKey(action, false, keys);
        }
        Input.Tell(pad, found: false);
    }

    static void SetKey(int action, bool held, KeyTable keys)
    {
        // Up to Menu the joystick keys follow the order of the actions; later actions set no key.
        if (action <= (int)PadAction.Menu)
            keys.Set(Key.JoystickButton0 + action, held);
    }
}
