using System.Numerics;

namespace Engine;

/// <summary>What a finger did in this frame.</summary>
public enum TouchPhase : sbyte
{
    None = -1,
    Began,
    Moved,
    Still,
    Ended,
    Cancelled,
}

/// <summary>A finger on the screen, in window pixels from the lower left. It keeps its number until it is lifted.</summary>
public readonly record struct Touch(TouchPhase Phase, Vector2 Place);
