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

    /// <summary>The same rectangle from 0 to 1.</summary>
    public Area Uv { get; } =
        new(area.X / texture.Width, area.Y / texture.Height, area.Width / texture.Width, area.Height / texture.Height);

    /// <summary>What it covers when its pivot stands at 0, 0.</summary>
    public Area Local => new(Left, Bottom, Area.Width, Area.Height);
    internal readonly float Left = -area.Width * pivot.X,
        Right = -area.Width * pivot.X + area.Width,
        Bottom = -area.Height * pivot.Y,
        Top = -area.Height * pivot.Y + area.Height;
    internal readonly Vector4 UvLeftLow = new(area.X / texture.Width, area.Y / texture.Height, 0, 0),
        UvRightLow = new(area.X / texture.Width + area.Width / texture.Width, area.Y / texture.Height, 0, 0),
        UvRightHigh =
            new(area.X / texture.Width + area.Width / texture.Width, area.Y / texture.Height + area.Height / texture.Height, 0, 0),
        UvLeftHigh = new(area.X / texture.Width, area.Y / texture.Height + area.Height / texture.Height, 0, 0);
    internal float Reach { get; } =
        (new Vector2(area.Width, area.Height) * Vector2.Max(Vector2.Abs(pivot), Vector2.Abs(Vector2.One - pivot))).Length();

    /// <summary>Another one of the same picture, named name + "(Clone)".</summary>
    public Sprite Copy() => new(Texture, Area, Pivot, Name + "(Clone)") { Border = Border };

    internal bool OwnsTexture { get; init; }

    internal override void Bury()
    {
        if (OwnsTexture)
            Texture.Destroy();
    }
}
