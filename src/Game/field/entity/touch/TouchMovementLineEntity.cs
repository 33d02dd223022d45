/*
 * Draws a chosen route as two meshes: a band that stays as it is, and over the same blocks a line
 * whose corner alphas make the running light. ShowLine builds both from a TouchRoute, and needs
 * the meshes that Init creates. On each update the old light fades, Advance lights the blocks
 * passed since the last one, and ShowLight writes the alphas into the line's tints. At the end the
 * light starts anew after a pause, until HideLine drops the route.
 */
using System.Numerics;
using Engine;

namespace Vorn.Entity.Field;

/// <summary>The way that the player has chosen with a touch: a band, and on it a light that runs to its end again and again.</summary>
public sealed partial class TouchMovementLineEntity : FieldEntity
{
    /// <summary>
    /// Every quad has four points in a row, so block * corners + c finds the same corner in light
    /// and in the mesh.
    /// </summary>
    const int corners = 4,
        startBlocks = 3;
    /// <summary>
    /// The speed counts blocks: 81 of them take (81 - 1) / 80 = 1 second. A light of 1 fades out in
    /// 1 / 2.5 = .4 seconds.
    /// </summary>
    const float startFade = .2f,
        dotPerSeconds = 80,
        lineFlowNextFireInterval = .5f,
        lineFadeSpeed = 2.5f;
    static readonly Color lineColor = new(78 / 255f, 1, 1, 0);

    /// <summary>From the inside out, with how far each goes beyond the line.</summary>
    static readonly (int Beyond, Color Color)[] strokes =
    [
        (0, new(0, 12 / 255f, 1, 128 / 255f)),
        (1, new(240 / 255f, 240 / 255f, 240 / 255f, .4f)),
    ];

    TouchRoute? route;
    float[] light = []; // the alpha of each corner
    /// <summary>
    /// The first block that the light has not reached in this run.
    /// </summary>
    int lineLightTipIndex;
    /// <summary>
    /// The elapsed time is negative during the pause between two runs.
    /// </summary>
    float lineLightMoveDuration,
        lineLightMoveElapsedTime;

    partial MeshView? line { get; set; }
    partial MeshView? band { get; set; }

    /// <summary>Once, when the light is at the end.</summary>
    public Action? ReachTheTipCallback { get; set; }
    public bool IsShowing => route is { Blocks.Count: > 0 };

    public void Init()
    {
        line?.Mesh = new("way");
        band?.Mesh = new("band");
    }

    public void ShowLine(IReadOnlyList<Vector3> movePositionList)
    {
        // A way of fewer than two points changes nothing; a line shown before stays.
        if (movePositionList.Count < 2)
            return;
        route = new(movePositionList);
        var blocks = route.Blocks;
        light = new float[blocks.Count * corners];
        (lineLightTipIndex, lineLightMoveElapsedTime, lineLightMoveDuration) = (0, 0, (blocks.Count - 1) / dotPerSeconds);
        // lineColor has an alpha of 0, so these quads are unseen until ShowLight tints them.
        Quads(line, blocks.Select(b => (b.Center, b.Size, lineColor)).ToArray());
        Quads(band, Band(route).ToArray());
    }

    public void HideLine()
    {
        route = null;
        // Dropped without being called, as the light did not arrive.
        ReachTheTipCallback = null;
        line?.Mesh?.Resize(0, 0);
        band?.Mesh?.Resize(0, 0);
    }

    /// <summary>Each stroke covers what is free of those before it, in runs of equal pixels. The first blocks are pale.</summary>
    static IEnumerable<(Vector3, Vector2, Color)> Band(TouchRoute route)
    {
        if (route.Blocks.Count == 0)
            yield break;
        // Add is false for a pixel that an earlier stroke took, so the wider stroke leaves only
        // its rim. ToArray finishes one stroke before the next begins.
        var covered = new HashSet<(int, int)>();
        float z = route.Blocks[0].Center.Z;
        foreach (var (beyond, color) in strokes)
        {
            // Capping the block number at startBlocks lets all pixels of full strength join into
            // long runs.
            var pixels = route
                .Band(beyond)
                .Where(p => covered.Add(p.Key))
                .Select(p => (p.Key.X, p.Key.Y, Pale: Math.Min(p.Value, startBlocks)))
                .OrderBy(p => p.Y)
                .ThenBy(p => p.X)
                .ToArray();
            for (int i = 0, end; i < pixels.Length; i = end)
            {
                var first = pixels[i];
                // Goes on while the next pixel is the right neighbour with the same paleness.
                // Pixels 4, 5 and 6 give one quad of width 3 with its middle at 4 + 1.5 = 5.5.
                for (end = i + 1; end < pixels.Length && pixels[end] == (first.X + end - i, first.Y, first.Pale); end++) { }
                yield return (
                    new(first.X + (end - i) / 2f, first.Y + .5f, z),
                    new(end - i, 1),
                    color with
                    {
                        A = color.A * Strength(first.Pale),
                    }
                );
            }
        }
    }

    /// <summary>
    /// Blocks 0, 1 and 2 get .2, .4 and .6, later ones 1.
    /// </summary>
    static float Strength(int block) => block < startBlocks ? startFade * (block + 1) : 1;

    static void Quads(MeshView? view, (Vector3 Center, Vector2 Size, Color Color)[] quads)
    {
        if (view?.Mesh is not { } mesh)
            return;
        // The spans are taken after Resize, so that they have the new lengths: four points and two
        // triangles for each quad.
        mesh.Resize(quads.Length * corners, quads.Length * 2);
        Span<Vector3> points = mesh.Points;
        Span<uint> tints = mesh.Tints;
        Span<int> triangles = mesh.Triangles;
        for (int i = 0; i < quads.Length; i++)
        {
            var (center, size, color) = quads[i];
            for (int c = 0; c < corners; c++)
            {
                points[i * corners + c] = center + new Vector3(Side(c) * size / 2, 0);
                tints[i * corners + c] = color.Packed;
            }
            ((ReadOnlySpan<int>)[i * 4, i * 4 + 1, i * 4 + 2, i * 4 + 1, i * 4 + 3, i * 4 + 2]).CopyTo(triangles[(i * 6)..]);
        }
    }

    /// <summary>Upper left, upper right, lower left, lower right.</summary>
    static Vector2 Side(int corner) => new(corner % 2 * 2 - 1, corner < 2 ? 1 : -1);

    public override void UpdateEntity()
    {
        base.UpdateEntity();
        if (route is not { Blocks: { Count: > 0 } blocks })
            return;
        // Fades before Advance, so that what is lit in this frame keeps its full value. It also
        // runs during the pause, so the tail dies away.
        for (int i = 0; i < light.Length; i++)
            light[i] = Math.Max(0, light[i] - Clock.Delta * lineFadeSpeed);
        lineLightMoveElapsedTime += Clock.Delta;
        if (lineLightMoveElapsedTime > 0)
            Advance(blocks);
        ShowLight();
    }

    void Advance(IReadOnlyList<TouchRoute.Block> blocks)
    {
        float part = lineLightMoveDuration <= 0 ? 1 : Math.Min(1, lineLightMoveElapsedTime / lineLightMoveDuration);
        // With 81 blocks and half the time gone, tip is (int)40.5 = 40; if it was 38 before,
        // blocks 38 and 39 are lit now.
        int tip = Math.Min(blocks.Count, (int)(part * blocks.Count)),
            count = tip - lineLightTipIndex;
        var before = WayAt(lineLightTipIndex);
        for (int i = 0; i < count; i++)
        {
            var way = WayAt(lineLightTipIndex + i);
            Light(lineLightTipIndex + i, i, count, before, way);
            before = way;
        }
        lineLightTipIndex = tip;
        if (part < 1)
            return;
        (lineLightTipIndex, lineLightMoveElapsedTime) = (0, -lineFlowNextFireInterval);
        // Run and callback are reset before the call, so the callback may set a new one, or show
        // or hide a line, without losing that afterwards.
        var reached = ReachTheTipCallback;
        ReachTheTipCallback = null;
        reached?.Invoke();

        Vector2 WayAt(int i)
        {
            if (blocks.Count < 2)
                return default;
            // The last block has no next one and takes the way of the block before it.
            int from = Math.Min(i, blocks.Count - 2);
            return TouchRoute.Signs(blocks[from + 1].Center - blocks[from].Center);
        }
    }

    /// <summary>Blocks that the light passed earlier within the frame are darker, and so is the side from which it came.</summary>
    void Light(int block, int place, int count, Vector2 before, Vector2 way)
    {
        // A single block has no way and is never lit.
        if (before == default)
            return;
        // At a turn from up to right, the right corners count as passed last, the upper left half
        // a block earlier and the lower left a whole one.
        var (from, to) =
            before == way ? (Main(way), Main(way))
            : before.Y != 0 ? (new(0, before.Y), new Vector2(way.X < 0 ? -1 : 1, 0))
            : (before, new(0, way.Y < 0 ? -1 : 1));
        for (int c = 0; c < corners; c++)
        {
            float passed =
                Vector2.Dot(Side(c), to) > 0 ? 0
                : Vector2.Dot(Side(c), from) > 0 ? .5f
                : 1;
            // With a Delta of .02 and two blocks, the fade step is .05: the first block gets .95,
            // the second .95 at its back and .975 at its front.
            light[block * corners + c] = 1 - Clock.Delta * lineFadeSpeed * (1 - Math.Clamp((place - passed) / count, 0, 1));
        }
        static Vector2 Main(Vector2 way) => way.Y != 0 ? new(0, way.Y) : way;
    }

    void ShowLight()
    {
        if (line?.Mesh is not { } mesh)
            return;
        // The start of the way is paled here and not in light, so fading works on the plain
        // values.
        var tints = mesh.Tints;
        for (int i = 0; i < tints.Length; i++)
            tints[i] = lineColor.WithAlpha(light[i] * Strength(i / corners)).Packed;
    }
}
