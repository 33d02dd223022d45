using System.Numerics;
namespace Engine;

/// <summary>A number between two ends, set by a handle.</summary>
public sealed partial class Slider : Control
{
    public float Min { get; set; }
    public float Max { get; set; } = 1;
    /// <summary>Only whole numbers.</summary>
    public bool IsWhole { get; set; }
    /// <summary>Kept between the ends and reported only when it differs.</summary>
    public float Value { get; set; }
    public Action<float>? Changed { get; set; }
    /// <summary>Reaches from the left end to the value.</summary>
    public partial Box? Bar { get; set; }
    /// <summary>Stands at the value.</summary>
    public partial Box? Handle { get; set; }
}

/// <summary>Shows which part of something long is in view, and moves it.</summary>
public sealed partial class Scrollbar : Control
{
    public bool IsUpright { get; set; }
    /// <summary>0 is left or bottom, 1 right or top.</summary>
    public float Position { get; set; }
    /// <summary>The part in view, 0 to 1: the length of the handle.</summary>
    public float Size { get; set; } = 1;
    public Action<float>? Changed { get; set; }
    public partial Box? Handle { get; set; }
}
