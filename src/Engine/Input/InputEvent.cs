using System.Numerics;

namespace Engine;

/// <summary>One thing that a device did. Drivers, recordings and scripts say it in the same words.</summary>
public readonly record struct InputEvent
{
    internal enum Kind : byte
    {
        Press,
        Release,
        Repeat,
        Mouse,
        Wheel,
        Touch,
        Found,
        Lost,
        Pad,
        Stick,
        Type,
        Compose,
    }

    internal Kind What { get; init; }

    /// <summary>The key, the finger or the pad.</summary>
    internal int Who { get; init; }

    /// <summary>The phase of a touch, the action, stick or family of a pad, the caret in a composition.</summary>
    internal int Which { get; init; }
    internal Vector2 Value { get; init; }
    internal string? Text { get; init; }

    public static InputEvent Press(Key key) => new() { What = Kind.Press, Who = (int)key };

    public static InputEvent Release(Key key) => new() { What = Kind.Release, Who = (int)key };

    /// <summary>The system repeats a key that is held, for text fields.</summary>
    public static InputEvent Repeat(Key key) => new() { What = Kind.Repeat, Who = (int)key };

    /// <summary>The mouse went to a pixel, counted from the lower left.</summary>
    public static InputEvent Mouse(Vector2 place) => new() { What = Kind.Mouse, Value = place };

    /// <summary>Notches; up is positive.</summary>
    public static InputEvent Wheel(float notches) => new() { What = Kind.Wheel, Value = new(0, notches) };

    public static InputEvent Touch(int finger, TouchPhase phase, Vector2 place) =>
        new()
        {
            What = Kind.Touch,
            Who = finger,
            Which = (int)phase,
            Value = place,
        };

    public static InputEvent Found(Pad pad) =>
        new()
        {
            What = Kind.Found,
            Who = pad.Id,
            Which = (int)pad.Family,
            Value = new(pad.Vendor, pad.Product),
            Text = $"{pad.Name}\t{pad.Description}",
        };

    public static InputEvent Lost(int pad) => new() { What = Kind.Lost, Who = pad };

    public static InputEvent Pad(int pad, PadAction action, float value) =>
        new()
        {
            What = Kind.Pad,
            Who = pad,
            Which = (int)action,
            Value = new(value, 0),
        };

    /// <summary>The direction given by a pad's left stick or by the right one, -1 to 1; y up.</summary>
    public static InputEvent Stick(int pad, Vector2 value, bool isRight = false) =>
        new()
        {
            What = Kind.Stick,
            Who = pad,
            Which = isRight ? 1 : 0,
            Value = value,
        };

    /// <summary>Finished text from the keyboard or the input method.</summary>
    public static InputEvent Type(string text) => new() { What = Kind.Type, Text = text };

    /// <summary>Text that the input method is still working on; empty when it is done.</summary>
    public static InputEvent Compose(string text, int caret) =>
        new()
        {
            What = Kind.Compose,
            Text = text,
            Which = caret,
        };

    internal Pad ToPad()
    {
        var names = (Text ?? "").Split('\t');
        return new(Who, names[0], names[^1], (ushort)Value.X, (ushort)Value.Y, (PadFamily)Which);
    }

    /// <summary>As it stands in a recording: "Press Z", "Mouse 0 0 640 360".</summary>
    public override string ToString() =>
        What <= Kind.Repeat ? $"{What} {(Key)Who}" : $"{What} {Who} {Which} {Value.X} {Value.Y} {Text}".TrimEnd(' ');

    public static InputEvent Parse(string text)
    {
        var words = text.Split(' ', 6);
        var what = Enum.Parse<Kind>(words[0]);
        if (what <= Kind.Repeat)
            return new() { What = what, Who = (int)Enum.Parse<Key>(words[1]) };
        return new()
        {
            What = what,
            Who = int.Parse(words[1]),
            Which = int.Parse(words[2]),
            Value = new(float.Parse(words[3]), float.Parse(words[4])),
            Text = words.ElementAtOrDefault(5),
        };
    }
}
