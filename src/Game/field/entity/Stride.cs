using System.Numerics;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Entity.Field;

/// <summary>A step that a figure is to make.</summary>
/// <param name="Speed">Null for the usual one.</param>
/// <param name="Animation">Empty for that of its direction.</param>
/// <param name="KeepsMoving">It treads on the spot when it can't go on.</param>
/// <param name="Pressed">The way in which the player wants to go, which may not be the way of this step.</param>
/// <param name="Seconds">0 when that follows from the speed.</param>
public readonly record struct Stride(
    Vector3 Goal,
    FieldSpriteSpeedID? Speed,
    string Animation,
    bool KeepsMoving,
    Vector2? Pressed,
    float Seconds
);
