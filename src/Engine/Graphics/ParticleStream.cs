/*
 * Steps, measures and draws sprite particles, with one list of living ones as the state shared by
 * all of it. The loop calls Step for each playing source while time passes: it ages and moves what
 * lives, adds what is due, and ends with Measure. The box left there is what Reach makes into a
 * radius, by which a camera decides whether to call Draw. Draw only reads the particles, so
 * several cameras can show the same moment.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// How particles are born, move and are drawn.
partial class Particles
{
    /// <summary>
    /// A value type: a changed copy must be written back to the list. Place and Speed are in world
    /// space with InWorld, otherwise in the node's own.
    /// </summary>
    struct Particle
    {
        internal Vector3 Place;
        internal Vector2 Speed;
        internal float Age,
            Life,
            Size,
            Turn,
            Spin;
        internal Color Color;
    }

    /// <summary>A source of its own, so that looks change no rule of play; the same in every host, so that pictures repeat.</summary>
    internal static Chance Chance = new(0);
    readonly List<Particle> alive = [];
    byte[]? pixels; // of the picture
    Vector3 low,
        high;
    /// <summary>
    /// The fraction of a particle not yet born is carried in owed from step to step: a Rate of 25
    /// with steps of 0.02 s adds 0.5, so one comes every second step.
    /// </summary>
    float time,
        owed,
        largest;
    bool hasEnded;

    [ModuleInitializer]
    internal static void Join() =>
        Loop.Inner[7] += static () =>
        {
            if (Clock.Delta > 0)
                foreach (var r in All)
                    if (r is Particles { IsPlaying: true } p)
                        p.Step(Clock.Delta);
        };

    /// <summary>
    /// The burst is only owed here; the next Step gives birth to it.
    /// </summary>
    void Begin()
    {
        alive.Clear();
        (time, owed, hasEnded) = (0, Burst, false);
    }

    void Step(float seconds)
    {
        // Survivors move forward in place and keep their order. As kept never passes i, nothing
        // unread is overwritten: if the second of five dies, the others fill 0 to 3 and one is cut
        // off.
        int kept = 0;
        for (int i = 0; i < alive.Count; i++)
        {
            var p = alive[i];
            p.Age += seconds;
            // Leaves Age below Life for all that stay, which keeps the frame index in Shown within
            // its list.
            if (p.Age >= p.Life)
                continue;
            p.Speed += Pull * seconds;
            p.Place += new Vector3(p.Speed * seconds, 0);
            p.Turn += p.Spin * seconds;
            alive[kept++] = p;
        }
        alive.RemoveRange(kept, alive.Count - kept);

        if (!hasEnded)
        {
            time += seconds;
            owed += Rate * seconds;
            for (; owed >= 1; owed--)
                alive.Add(Give());
            // What ran over the end counts for the next round, and its burst waits for the next
            // step.
            if (time >= Length)
                if (Loops)
                    (time, owed) = (time - Length, owed + Burst);
                else
                    hasEnded = true;
        }
        // Playing goes on after the last birth until the last particle is gone.
        if (hasEnded && alive.Count == 0)
            IsPlaying = false;
        Measure();
    }

    /// <summary>The box around all their places, and how far the largest goes beyond its own.</summary>
    void Measure()
    {
        (low, high, largest) = (new(float.MaxValue), new(float.MinValue), 0);
        float shape = Mesh is { Count: 4 } m ? Vector3.Max(Vector3.Abs(m.Bounds.Low), Vector3.Abs(m.Bounds.High)).Length() : 0;
        foreach (ref readonly var p in CollectionsMarshal.AsSpan(alive))
        {
            (low, high) = (Vector3.Min(low, p.Place), Vector3.Max(high, p.Place));
            // A mesh of four points replaces the sprite's own reach.
            largest = Math.Max(largest, SizeOf(p) * (shape > 0 ? shape : Shown(p)?.Reach ?? 0));
        }
    }

    float SizeOf(in Particle p) => p.Size * (SizeOverLife?.At(p.Age / p.Life) ?? 1);

    Sprite? Shown(in Particle p) => Frames.Count > 0 ? Frames[(int)(p.Age / p.Life * Frames.Count)] : Sprite;

    /// <summary>
    /// Equal ends take no number from Chance, which all sources share, so the order and count of
    /// draws decide what later particles look like.
    /// </summary>
    static float Draw(Vector2 range) => range.X == range.Y ? range.X : Chance.Float(range.X, range.Y);

    Particle Give()
    {
        Vector2 at = new(Chance.Float(-.5f, .5f), Chance.Float(-.5f, .5f));
        // Throwing away the corners of the square spreads births evenly over the circle.
        while (IsRound && at.LengthSquared() > .25f)
            at = new(Chance.Float(-.5f, .5f), Chance.Float(-.5f, .5f));
        var (sin, cos) = MathF.SinCos(Angles.ToRadians(Draw(Direction)));
        // Life has a floor because ages are divided by it.
        var p = new Particle
        {
            Place = new(at * Area, 0),
            Speed = new Vector2(cos, sin) * Draw(Speed),
            Life = Math.Max(1e-3f, Draw(Life)),
            Size = Draw(Size),
            Turn = Draw(Turn),
            Spin = Draw(Spin),
            Color = Picture is { } picture ? Pixel(picture, at + new Vector2(.5f)) : Color.White,
        };
        if (!InWorld)
            return p;
        // Fixed in the world at birth, so a node that moves on leaves it behind.
        p.Place = Node.ToWorld(p.Place);
        p.Speed = Vector3.TransformNormal(new(p.Speed, 0), Node.Matrix).Flatten();
        return p;
    }

    Color Pixel(Texture picture, Vector2 at)
    {
        if (seen != picture)
            (seen, pixels) = (picture, picture.Read());
        // Four bytes a pixel: the middle of a picture 5 wide and 3 high is row 1, column 2, so (5
        // + 2) * 4 = 28.
        int i = ((int)(at.Y * (picture.Height - 1)) * picture.Width + (int)(at.X * (picture.Width - 1))) * 4;
        return Color.FromBytes(pixels![i], pixels[i + 1], pixels[i + 2], pixels[i + 3]);
    }

    partial Texture? seen { get; set; }

    internal override float Reach
    {
        get
        {
            if (alive.Count == 0)
                return 0;
            var from = InWorld ? Node.WorldPlace : default;
            float reach = Vector3.Max(Vector3.Abs(low - from), Vector3.Abs(high - from)).Length() + largest;
            // The camera multiplies by Stretch, but this distance is in world units already: 6
            // with a stretch of 2 is returned as 3.
            return InWorld ? reach / World.Nodes[Row].Stretch : reach;
        }
    }

    internal override void Draw(in Matrix4x4 place)
    {
        var (look, shape) = (Look, Mesh is { Count: 4 } m ? m : null);
        for (int i = 0; i < alive.Count; i++)
        {
            var p = alive[i];
            float size = SizeOf(p);
            if (Shown(p) is not { } s)
                continue;
            var color = p.Color * Color * (ColorOverLife?.At(p.Age / p.Life) ?? Color.White);
            var (sin, cos) = MathF.SinCos(Angles.ToRadians(p.Turn));
            // The sprite's two axes, turned and scaled: at 90 degrees across points up and up
            // points left.
            Vector3 across = new Vector3(cos, sin, 0) * size,
                up = new(-sin * size, cos * size, 0),
                middle = p.Place;
            if (Flip)
                across = -across;
            if (!InWorld)
            {
                across = Vector3.TransformNormal(across, place);
                up = Vector3.TransformNormal(up, place);
                middle = Vector3.Transform(middle, place);
            }
            var corners = Batch.Add(look, s.Texture, 1);
            var (a, uv, tint) = (s.Local, s.Uv, color.Packed);
            for (int c = 0; c < 4; c++)
            {
                // Corners run lower left, lower right, upper right, upper left; a mesh must list
                // its points likewise to match the sprite's texture coordinates.
                int right = c is 1 or 2 ? 1 : 0,
                    top = c >> 1;
                Vector2 point = new(a.X + a.Width * right, a.Y + a.Height * top),
                    inside = new(uv.X + uv.Width * right, uv.Y + uv.Height * top);
                if (shape != null)
                    (point, tint) = (shape.Points[c].Flatten(), shape.Tints[c].Times(color));
                corners[c] = new(middle + across * point.X + up * point.Y, inside, tint) { Row = look.Row };
            }
        }
    }
}
