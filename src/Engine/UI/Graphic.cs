using System.Numerics;

namespace Engine;

/// <summary>Anything a canvas draws. It is seen in Color x Tone; fades move the tone.</summary>
public abstract partial class Graphic : Component
{
    Color from,
        to;
    double start;
    float length = -1;
    bool alphaOnly;

    public Color Color
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Redraw();
            }
        }
    } = Color.White;

    /// <summary>The second colour. Read during a fade it is the value of this moment, exact at the end.</summary>
    public Color Tone
    {
        get
        {
            if (length < 0)
                return field;
            float t = length == 0 ? 1 : (float)Math.Min(1, (Clock.Time - start) / length);
            var now = t >= 1 ? to : Color.Lerp(from, to, t);
            if (t >= 1)
                length = -1;
            return field = alphaOnly ? field.WithAlpha(now.A) : now;
        }
        set
        {
            length = -1;
            field = value;
        }
    } = Color.White;

    /// <summary>Whether it stops the pointer.</summary>
    public bool TakesHits { get; set; } = true;

    /// <summary>Draws it in place of the usual one; copies of the element get copies of it.</summary>
    public Material? Material
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Redraw();
            }
        }
    }
    public Box Box => Box.Of(Node);

    /// <summary>Moves the tone in scaled time from where it stands; replaces a fade that still runs.</summary>
    public void Fade(Color target, float seconds) => Begin(target, seconds, false);

    public void FadeAlpha(float alpha, float seconds) => Begin(Tone.WithAlpha(alpha), seconds, true);

    void Begin(Color target, float seconds, bool alpha)
    {
        from = Tone;
        (to, start, length, alphaOnly) = (target, Clock.Time, Math.Max(0, seconds), alpha);
        _ = Tone;
    }

    /// <summary>
    /// Writes the element in <see cref="Color"/>, in its own space. Tone, place, cutting and effects come on top; it is called when
    /// something changed.
    /// </summary>
    protected internal abstract void Draw(Quads quads, Area area);

    /// <summary>The size that it would like in a room, for layouts; a side of the room may be endless.</summary>
    protected internal virtual Vector2 Preferred(Vector2 room) => Box.Measured;

    /// <summary>What <see cref="Draw"/> would write is no longer what it wrote.</summary>
    protected internal void Redraw() => Drawn.Owner = null;

    /// <summary>What <see cref="Preferred"/> would answer changed.</summary>
    protected void Remeasure() => Layout.Resized(Node);

    /// <summary>What it was drawn from changed, or is gone.</summary>
    internal virtual bool IsOutdated => false;

    /// <summary>Where the canvas has it, to tell whether it can stay as it is.</summary>
    internal struct Piece
    {
        internal Graphic? Owner; // a copy brings the piece of its original along
        internal Canvas Canvas;
        internal int Painting,
            First,
            Count,
            Run,
            Effects;
        internal Matrix3x2 Place;
        internal Area Area;
        internal Area? Clip;
        internal Color Shade;
    }

    internal Piece Drawn;
}
