using System.Numerics;
namespace Engine;

/// <summary>A window on a larger content, moved by drag, wheel, scrollbars or code. Children named "Viewport", "Scrollbar Vertical" and "Scrollbar Horizontal" are its parts.</summary>
public sealed partial class ScrollArea : Component
{
    /// <summary>What moves.</summary>
    public partial Box? Content { get; set; }
    /// <summary>What it is seen through; its own rectangle when there is no such child.</summary>
    public partial Box? Viewport { get; set; }
    public partial Scrollbar? Vertical { get; set; }
    public partial Scrollbar? Horizontal { get; set; }
    /// <summary>Which ways it moves.</summary>
    public Axes Moves { get; set; } = Axes.Y;
    /// <summary>Units for one notch of the wheel.</summary>
    public float Sensitivity { get; set; } = 40;

    /// <summary>0 is left or bottom, 1 right or top, exact at the ends. It may be set beyond them: then the content comes back by itself.</summary>
    public Vector2 Position { get; set; }
    /// <summary>In step 9, once for all that moved the content or changed its size.</summary>
    public Action<Vector2>? Changed { get; set; }
}
