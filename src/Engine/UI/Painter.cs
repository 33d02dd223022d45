/*
 * Turns the node tree of each canvas in sight into a flat list of quads and a list of hit targets.
 * Settle marks a painting as due, and PaintIfDue does it once, for a watching host or the first
 * call of Quads or Hit. Paint swaps two buffers and walks the tree; Put then copies an unchanged
 * graphic from the last buffer or has Draw write it anew. Hit searches the targets that the same
 * walk left.
 */
using System.Numerics;

namespace Engine;

/// What a canvas does after the last layout of a frame: it walks its tree once and keeps the quads of all that did not change.
partial class Canvas
{
    /// <summary>Something that the pointer can hit, in drawing order.</summary>
    readonly record struct Target(Graphic Graphic, Matrix3x2 Place, Area Area, Area? Clip);

    readonly record struct Look(float Alpha, bool TakesHits, Area? Clip);

    readonly List<Target> targets = [];
    readonly List<(Node Node, Look Look, int Front)> fronts = [];
    Quads painted = new(),
        before = new();
    int painting;
    bool hasChanged;

    /// <summary>What is to be drawn, from the middle of the screen in units of 1/1080 of its height.</summary>
    internal Quads Quads
    {
        // The returned buffer is the source of the next painting and is cleared by the one after
        // it.
        get
        {
            PaintIfDue();
            return painted;
        }
    }

    /// <summary>The last layout has not been painted yet.</summary>
    static bool isDue;

    /// <summary>At the end of a frame. Where nobody watches, it is painted as soon as somebody looks or points at it.</summary>
    internal static void Settle()
    {
        isDue = true;
        if (Host.IsWatched)
            PaintIfDue();
    }

    static void PaintIfDue()
    {
        if (!isDue)
            return;
        // Cleared before painting, so that a graphic which reads Quads while it draws does not
        // start a second one.
        isDue = false;
        foreach (var c in all)
            if (c.IsInSight)
                c.Paint();
    }

    void Paint()
    {
        (painted, before) = (before, painted);
        painted.Clear();
        targets.Clear();
        fronts.Clear();
        hasChanged = false;
        painting++;
        Walk(Node, new(1, true, null));
        // By index, as walking a postponed branch can insert further ones.
        for (int i = 0; i < fronts.Count; i++)
            Walk(fronts[i].Node, fronts[i].Look);
        painted.Clip = null;
        // The count is compared too, because an element that vanished from the end leaves no other
        // trace.
        painted.Version = before.Version + (hasChanged || painted.Count != before.Count ? 1 : 0);
    }

    void Walk(Node node, Look look)
    {
        if (node != Node && Math.Abs(node.Place.X) >= Aside)
            return; // a parked branch
        Box? box = null;
        Graphic? graphic = null;
        int effects = 0;
        foreach (var part in node.Parts)
        {
            if (!part.Running)
                continue;
            if (part is Box b)
                box = b;
            else if (part is Graphic g)
                graphic = g;
            else if (part is Group group)
                look = look with { Alpha = look.Alpha * group.Alpha, TakesHits = look.TakesHits && group.TakesHits };
            else if (part is MeshEffect)
                effects++;
            else if (part is Canvas && part != this)
                return; // paints itself
        }
        if (graphic != null)
            Put(graphic, box ?? graphic.Box, effects, look);
        // After Put, so a box cuts what is below it but not its own graphic. A turned box cuts by
        // the upright rectangle around it.
        if (box is { Clips: true })
        {
            var area = box.Area.Around(node.Matrix.Flatten());
            look = look with { Clip = look.Clip is { } outer ? outer.Common(area) : area };
        }
        foreach (var k in node.Children)
        {
            if (!k.IsShown)
                continue;
            // Branches in front escape the clips above them but keep the inherited alpha and hits.
            if (k.Box is { Front: > 0 and var front })
                Postpone(k, look with { Clip = null }, front);
            else
                Walk(k, look);
        }
    }

    void Postpone(Node node, Look look, int front)
    {
        // Equal fronts keep the order of the tree: into 1, 2, 2 a new 1 goes at index 1.
        int at = fronts.Count;
        while (at > 0 && fronts[at - 1].Front > front)
            at--;
        fronts.Insert(at, (node, look, front));
    }

    void Put(Graphic graphic, Box box, int effects, in Look look)
    {
        var (place, area, tone) = (graphic.Node.Matrix.Flatten(), box.Area, graphic.Tone);
        var shade = tone.WithAlpha(tone.A * look.Alpha);
        // Added before alpha is looked at, so a fully transparent element still takes hits.
        if (look.TakesHits && graphic.TakesHits)
            targets.Add(new(graphic, place, area, look.Clip));

        ref var piece = ref graphic.Drawn;
        int first = painted.Count;
        // First, Count and Run are places in the buffer of the last painting, so they hold only if
        // this very graphic was painted there by this canvas. Redraw clears Owner, and a copied
        // graphic still names its original, so both are drawn anew.
        bool wasHere = piece.Owner == graphic && piece.Canvas == this && piece.Painting == painting - 1;
        bool looksTheSame =
            !graphic.IsOutdated
            && piece.Effects == effects
            && piece.Place == place
            && piece.Area == area
            && piece.Shade == shade
            && piece.Clip == look.Clip;
        if (wasHere && looksTheSame)
            painted.Repeat(before, piece.First, piece.Count, piece.Run);
        else
        {
            // At zero alpha nothing is written, yet the values below are kept, so the next
            // painting can find it unchanged.
            if (shade.A > 0)
                Draw(graphic, place, area, shade, effects, look.Clip);
            hasChanged = true;
            (piece.Owner, piece.Canvas, piece.Effects) = (graphic, this, effects);
            (piece.Place, piece.Area, piece.Shade, piece.Clip) = (place, area, shade, look.Clip);
        }
        // Copied quads that land at another index are a change too.
        hasChanged |= piece.First != first && painted.Count > first;
        (piece.Painting, piece.First, piece.Count) = (painting, first, painted.Count - first);
        piece.Run = FirstRun(painted, first);
    }

    void Draw(Graphic graphic, in Matrix3x2 place, Area area, in Color shade, int effects, Area? clip)
    {
        int first = painted.Count;
        painted.Clip = clip;
        try
        {
            graphic.Draw(painted, area);
            // Effects work in the element's own space, so they run before the corners are placed
            // and shaded below.
            if (effects > 0)
                foreach (var part in graphic.Node.Parts)
                    if (part is MeshEffect { Running: true } e)
                        e.Change(painted, first);
        }
        catch (Exception e)
        {
            Log.Error($"{graphic.Node.Name}/{graphic.GetType().Name}: {e}");
        }
        bool isPlain = shade == Color.White;
        Vector2 low = new(float.MaxValue),
            high = new(float.MinValue);
        foreach (ref var corner in painted.From(first))
        {
            var point = Vector2.Transform(new(corner.Place.X, corner.Place.Y), place);
            corner.Place = new(point, 0);
            if (!isPlain)
                corner.Tint = corner.Tint.Times(shade);
            (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
        }
        if (clip is { } c && (high.X <= c.X || high.Y <= c.Y || low.X >= c.Right || low.Y >= c.Top))
            painted.Cut(first);
    }

    static int FirstRun(Quads quads, int piece)
    {
        int run = quads.Runs.Count - 1;
        // With runs that start at 0, 4 and 10, a piece at 6 gets index 1; without runs it gets 0.
        while (run > 0 && quads.Runs[run].First > piece)
            run--;
        return Math.Max(0, run);
    }

    /// <summary>The top-most element of all canvases at a pixel of the window: what a later camera draws lies above everything of an earlier one.</summary>
    internal static Graphic? Hit(Vector2 pixel)
    {
        PaintIfDue();
        var point = FromWindow(pixel);
        Graphic? top = null;
        int topOrder = int.MinValue;
        // From last to first, and an equal order is refused below, so among equals the later
        // canvas wins.
        for (int i = all.Count - 1; i >= 0; i--)
        {
            var canvas = all[i];
            if (!canvas.IsInSight || canvas.LastCamera is not { } order || order <= topOrder || canvas.TopAt(point) is not { } hit)
                continue;
            (top, topOrder) = (hit, order);
        }
        return top;
    }

    /// <summary>The order of the last camera that draws it. One that only its own camera shows can't be hit while that rests.</summary>
    int? LastCamera => Engine.Camera.LastOrder(this) ?? (Camera is null ? 0 : null);

    Graphic? TopAt(Vector2 point)
    {
        for (int i = targets.Count - 1; i >= 0; i--)
        {
            var t = targets[i];
            // The upright rectangle is tested before the matrix is inverted. A graphic hidden
            // since the painting is still listed, so it is asked whether it runs.
            if (t.Clip is { } clip && !clip.Contains(point) || !t.Area.Around(t.Place).Contains(point) || !t.Graphic.IsRunning)
                continue;
            // Taking the point into the element's own space makes hits on a turned one exact; a
            // place squeezed flat has no inverse and is not hit.
            if (Matrix3x2.Invert(t.Place, out var back) && t.Area.Contains(Vector2.Transform(point, back)))
                return t.Graphic;
        }
        return null;
    }
}
