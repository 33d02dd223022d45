using System.Numerics;

namespace Engine;

/// <summary>What a node asks of the stack that it stands in. Sizes below 0 are not given.</summary>
public sealed partial class LayoutElement : Component
{
    public Vector2 Least
    {
        get;
        set => Change(ref field, value);
    } = new(-1);
    public Vector2 Preferred
    {
        get;
        set => Change(ref field, value);
    } = new(-1);

    /// <summary>Its share of the room that is left.</summary>
    public Vector2 Share
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Takes no room and keeps its own place.</summary>
    public bool IsFree
    {
        get;
        set => Change(ref field, value);
    }

    void Change<T>(ref T field, T value)
        where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        Layout.Resized(Node);
    }
}
