using System.Numerics;
namespace Engine;

/// <summary>A piece of a texture with a pivot; one sprite pixel is one unit of the world.</summary>
public sealed class Sprite(Texture texture, Area area, Vector2 pivot, string name = "") : Mortal
{
    public string Name { get; set; } = name;
    public Texture Texture { get; } = texture;
    /// <summary>In pixels from the bottom left of the texture.</summary>
    public Area Area { get; } = area;
    /// <summary>0,0 is the bottom left corner, 1,1 the top right.</summary>
    public Vector2 Pivot { get; } = pivot;
    /// <summary>Widths of the edges that keep their size when the sprite is stretched.</summary>
    public Edges Border { get; init; }
}

/// <summary>A rectangle by its lower left corner and size.</summary>
public readonly record struct Area(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;
    public bool Contains(Vector2 p) => p.X >= X && p.Y >= Y && p.X < Right && p.Y < Top;
}

/// <summary>Four distances from the sides of a rectangle.</summary>
public readonly record struct Edges(float Left, float Bottom, float Right, float Top);
