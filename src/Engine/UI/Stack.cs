using System.Numerics;
namespace Engine;

/// <summary>Which way a stack goes. A grid fills line after line.</summary>
public enum Flow { Down, Right, Grid }

/// <summary>Across, upright, or both.</summary>
[Flags] public enum Axes { None, X, Y, Both }

/// <summary>Places the children of its node one under the other, side by side, or in a grid; hidden ones take no room.</summary>
public sealed partial class Stack : Component, IMain
{
    public string Main => nameof(Flow);
    public Flow Flow { get; set => Change(ref field, value); }
    /// <summary>The room between neighbours.</summary>
    public Vector2 Gap { get; set => Change(ref field, value); }
    /// <summary>The room between the sides and the children.</summary>
    public Edges Padding { get; set => Change(ref field, value); }
    /// <summary>Where the children stand when there is room left.</summary>
    public Align Align { get; set => Change(ref field, value); }
    /// <summary>The children get the size that they want along these axes; others keep theirs unless a <see cref="LayoutElement"/> names one.</summary>
    public Axes Sizes { get; set => Change(ref field, value); }
    /// <summary>The children share the room that is left along these axes.</summary>
    public Axes Fills { get; set => Change(ref field, value); }
    /// <summary>The stack itself takes the size of its content along these axes.</summary>
    public Axes Fits { get; set => Change(ref field, value); }
    /// <summary>The size of a grid's places.</summary>
    public Vector2 Cell { get; set => Change(ref field, value); } = new(100);
    /// <summary>Places in a line of a grid.</summary>
    public int PerLine { get; set => Change(ref field, value); } = 1;

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Layout.Resized(Node);
    }
}

/// <summary>What a node asks of the stack that it stands in. Sizes below 0 are not given.</summary>
public sealed partial class LayoutElement : Component
{
    public Vector2 Least { get; set { field = value; Layout.Resized(Node); } } = new(-1);
    public Vector2 Preferred { get; set { field = value; Layout.Resized(Node); } } = new(-1);
    /// <summary>Its share of the room that is left.</summary>
    public Vector2 Share { get; set { field = value; Layout.Resized(Node); } }
    /// <summary>Takes no room and keeps its own place.</summary>
    public bool IsFree { get; set { field = value; Layout.Resized(Node); } }
}
