using System.Numerics;

namespace Engine;

/// <summary>A rectangle by its lower left corner and size.</summary>
public readonly record struct Area(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;

    public bool Contains(Vector2 p) => p.X >= X && p.Y >= Y && p.X < Right && p.Y < Top;
}

/// <summary>Four distances from the sides of a rectangle.</summary>
public readonly record struct Edges(float Left, float Bottom, float Right, float Top);
