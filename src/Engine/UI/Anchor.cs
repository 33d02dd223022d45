using System.Numerics;

namespace Engine;

/// <summary>What the sides of a rectangle are tied to in its parent: 0 is left or bottom, 1 is right or top.</summary>
public readonly record struct Anchor(Vector2 Min, Vector2 Max)
{
    public static readonly Anchor TopLeft = Point(0, 1),
        Top = Point(.5f, 1),
        TopRight = Point(1, 1),
        Left = Point(0, .5f),
        Center = Point(.5f, .5f),
        Right = Point(1, .5f),
        BottomLeft = Point(0, 0),
        Bottom = Point(.5f, 0),
        BottomRight = Point(1, 0),
        TallLeft = Column(0),
        Tall = Column(.5f),
        TallRight = Column(1),
        WideTop = Row(1),
        Wide = Row(.5f),
        WideBottom = Row(0),
        Fill = new(Vector2.Zero, Vector2.One);

    static Anchor Point(float x, float y) => new(new(x, y), new(x, y));

    static Anchor Column(float x) => new(new(x, 0), new(x, 1));

    static Anchor Row(float y) => new(new(0, y), new(1, y));
}
