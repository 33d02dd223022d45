using System.Numerics;
using Engine;

namespace Vorn.Map;

/// <summary>
/// All that stands on the land, upright in the view from above: thousands of trees and mountains, of which one mesh shows those in sight, the farthest
/// first. Nothing is made anew while one flies.
/// </summary>
public sealed partial class BirdViewLand : Component
{
    /// <summary>Where the view is, and how it looks.</summary>
    /// <param name="Centre">Of the picture, on the map.</param>
    /// <param name="Turn">Of the map, in degrees.</param>
    /// <param name="Tilt">Of the camera, in degrees; 90 looks straight down.</param>
    /// <param name="HasShadow">That of whoever flies lies in the middle.</param>
    /// <param name="CanLand">On the ground there.</param>
    public readonly record struct Sight(
        Vector2 Centre,
        float Turn,
        float Tilt,
        float Climb,
        BentGround Ground,
        Vector2 Picture,
        bool HasShadow,
        bool CanLand
    );

    /// <param name="Way">How far it steps out of its row and line while one climbs; towns stay where they are.</param>
    /// <param name="Growth">How much taller it is than its picture, seen from above.</param>
    readonly record struct Thing(int Part, float X, float Y, Vector2 Way, float Growth);

    const int queue = 2002,
        margin = 24,
        firstRoom = 2048,
        wild = 60, // as often stand only woods and mountains
        several = 8; // as often no town
    const float haze = .07f,
        low = 40,
        scatter = 9,
        lowest = .72f,
        highest = 1.35f;
    static readonly Prop mainTex = "_MainTex";

    Thing[] things = []; // by rows of the map
    int[] rows = []; // the first thing of each
    (Area Uv, Vector2 Size)[] parts = [];
    bool[] isTree = [], // and other wild things
        sways = [];
    Vector2 mapSize;
    bool loops;
    int[] seen = new int[firstRoom],
        bandOf = new int[firstRoom];
    readonly int[] bands = new int[2048];
    Vector2[] places = new Vector2[firstRoom];

    partial MeshView? view { get; set; }

    public Material Material { get; } = new(Shader.Named("Vorn/BirdViewThingShader")) { Queue = queue };

    /// <summary>Another map; one without such things shows none.</summary>
    public void Setup(MapModel map)
    {
        var range = map.AssetData.MapRange;
        mapSize = new Vector2(range.width, range.height) * MapConstants.DotPerCell;
        loops = map.GetIsLoop() is { Horizontal: true, Vertical: true };
        if (map.AssetData.Stands is not { } stands || map.StandsPicture is not { } picture)
        {
            (things, rows) = ([], []);
            return;
        }
        Material.Set(mainTex, picture);
        parts =
        [
            .. stands
                .parts.Chunk(4)
                .Select(p =>
                    (
                        new Area(
                            (float)p[0] / picture.Width,
                            1 - (float)(p[1] + p[3]) / picture.Height,
                            (float)p[2] / picture.Width,
                            (float)p[3] / picture.Height
                        ),
                        new Vector2(p[2], p[3])
                    )
                ),
        ];
        var amounts = stands.things.Chunk(3).CountBy(static t => t[0]).ToDictionary();
        // Lone trees stay on their shadows.
        bool IsWild(int part) => amounts[part] >= wild && parts[part].Size.X > MapConstants.DotPerCell;
        isTree = [.. parts.Select((p, part) => amounts[part] >= several || p.Size.X <= MapConstants.DotPerCell)];
        sways = [.. parts.Select((_, part) => stands.sways.Contains(part))];
        things = [.. stands.things.Chunk(3).Select(t => Grown(t, IsWild(t[0]))).OrderByDescending(t => t.Y)];
        rows = new int[range.height + 2];
        for (int row = 0, at = 0; row < rows.Length; row++)
        {
            while (at < things.Length && RowOf(things[at].Y) < row)
                at++;
            rows[row] = at;
        }
        view ??= Node.Add<MeshView>();
        (view.Mesh, view.Material) = (view.Mesh ?? new("land"), Material);
        MakeTriangles(view.Mesh);
    }

    /// <summary>Two for each thing that has room; which thing that is changes with every frame, these don't.</summary>
    void MakeTriangles(Mesh mesh)
    {
        mesh.Resize(seen.Length * 4, seen.Length * 2);
        var triangles = mesh.Triangles;
        for (int n = 0; n < seen.Length; n++)
        {
            int at = n * 4;
            ReadOnlySpan<int> corners = [at, at + 1, at + 2, at + 2, at + 1, at + 3];
            corners.CopyTo(triangles[(n * 6)..]);
        }
    }

    /// <summary>On the map one stands in each cell. From above that would be seen as a grid.</summary>
    Thing Grown(int[] thing, bool isWild)
    {
        var (part, x, y) = (thing[0], thing[1], thing[2]);
        var place = new Vector2(x - mapSize.X / 2, mapSize.Y / 2 - y);
        if (!isWild)
            return new(part, place.X, place.Y, default, 1);
        var chance = new Chance(x * 7919 + y);
        var way = new Vector2(chance.Float(-scatter, scatter), chance.Float(-scatter, scatter));
        return new(part, place.X, place.Y, way, chance.Float(lowest, highest));
    }

    int RowOf(float y) => (int)((mapSize.Y / 2 - y) / MapConstants.DotPerCell);

    public void Show(in Sight sight)
    {
        if (view is not { Mesh: { } mesh } || things.Length == 0)
            return;
        int count = Gather(sight);
        Sort(count, sight.Picture.Y + 2 * margin);
        if (mesh.Count < count * 4)
            MakeTriangles(mesh);
        Fill(mesh, sight, count);
        view.Part = (0, count * 2);
    }

    /// <summary>Those whose foot is on the picture, with their places on it.</summary>
    int Gather(in Sight sight)
    {
        int count = 0;
        var half = sight.Picture / 2 + new Vector2(margin);
        float reach = half.Length();
        var centre = loops ? sight.Centre - mapSize * Vector2.Round(sight.Centre / mapSize) : sight.Centre;
        var (sin, cos) = MathF.SinCos(Angles.ToRadians(-sight.Turn));
        int first = RowOf(sight.Centre.Y + reach),
            last = RowOf(sight.Centre.Y - reach),
            all = rows.Length - 2;
        for (int r = first; r <= last; r++)
        {
            if (!loops && (r < 0 || r >= all))
                continue;
            int row = (r % all + all) % all;
            for (int i = rows[row]; i < rows[row + 1]; i++)
            {
                ref readonly var thing = ref things[i];
                float x = Near(thing.X - centre.X, mapSize.X);
                if (Math.Abs(x) > reach + scatter)
                    continue; // most of a row
                float y = Near(thing.Y - centre.Y, mapSize.Y) + thing.Way.Y * sight.Climb;
                x += thing.Way.X * sight.Climb;
                var place = new Vector2(x * cos - y * sin, x * sin + y * cos);
                if (Math.Abs(place.X) > half.X || Math.Abs(place.Y) > half.Y)
                    continue;
                if (count == seen.Length)
                    MakeRoom();
                places[count] = place;
                growths[count] = float.Lerp(1, thing.Growth, sight.Climb);
                partOf[count++] = thing.Part;
            }
        }
        return count;
    }

    /// <summary>From far to near by bands of a pixel or less; in one band they stay as they came.</summary>
    void Sort(int count, float height)
    {
        Array.Clear(bands);
        for (int n = 0; n < count; n++)
        {
            float depth = .5f - places[n].Y / height;
            bandOf[n] = Math.Clamp((int)(depth * bands.Length), 0, bands.Length - 1);
            bands[bandOf[n]]++;
        }
        int next = 0;
        foreach (ref int band in bands.AsSpan())
            (band, next) = (next, next + band);
        for (int n = 0; n < count; n++)
            seen[bands[bandOf[n]]++] = n;
    }

    int[] partOf = new int[firstRoom];
    float[] growths = new float[firstRoom];

    void MakeRoom()
    {
        int room = seen.Length * 2;
        Array.Resize(ref bandOf, room);
        Array.Resize(ref seen, room);
        Array.Resize(ref places, room);
        Array.Resize(ref partOf, room);
        Array.Resize(ref growths, room);
    }

    /// <summary>On a map without end the shorter way round; both ends lie on the map.</summary>
    float Near(float way, float size)
    {
        if (!loops || Math.Abs(way) <= size / 2)
            return way;
        return way > 0 ? way - size : way + size;
    }

    void Fill(Mesh mesh, in Sight sight, int count)
    {
        var (sin, cos) = MathF.SinCos(Angles.ToRadians(sight.Tilt));
        var up = new Vector3(0, cos, sin);
        float horizon = Horizon(sight, sin, cos);
        Span<Vector3> points = mesh.Points;
        Span<Vector2> uv = mesh.Uv,
            fog = mesh.Uv2;
        var tints = mesh.Tints;
        for (int n = 0; n < count; n++)
        {
            int thing = seen[n],
                at = n * 4;
            var (place, (part, whole)) = (places[thing], parts[partOf[thing]]);
            var size = whole * growths[thing];
            float v = .5f + place.Y / sight.Picture.Y,
                growth = Math.Clamp((.5f + (v - .5f) * .9f - BirdViewController.BuildingStartScaleRatio) / .55f, 0, 1),
                high = float.Lerp(
                    MapConstants.BirdViewScale,
                    float.Lerp(MapConstants.BirdViewScale, BirdViewController.BuildingScaleMinLimit, growth),
                    sight.Climb
                );
            var (z, y) = sight.Ground.At(v);
            var foot = new Vector3(place.X * MapConstants.BirdViewScale, y + .5f, z);
            var (side, top) = (new Vector3(size.X, 0, 0), up * (size.Y * high));
            if (sways[partOf[thing]])
                top.X = MathF.Sin((float)Clock.Time * 1.1f + partOf[thing] * 1.7f) * size.Y * .2f * sight.Climb;
            (points[at], points[at + 1], points[at + 2], points[at + 3]) = (foot - side, foot + side, foot - side + top, foot + side + top);
            uv[at] = new(part.X, part.Y);
            uv[at + 1] = new(part.Right, part.Y);
            uv[at + 2] = new(part.X, part.Top);
            uv[at + 3] = new(part.Right, part.Top);
            // They come out of the haze; low ones behind the horizon would hang above it like clouds.
            float clear = Math.Clamp((1 - v) / haze, 0, 1) * (size.Y > low ? 1 : Math.Clamp((horizon - v) / .03f + 1, 0, 1));
            if (sight.HasShadow && isTree[partOf[thing]])
                clear *= BesideShadow(place, size, sight.CanLand);
            float alpha = float.Lerp(1, clear, sight.Climb);
            tints.Slice(at, 4).Fill((uint)(255 * alpha) << 24 | 0xffffff);
            fog.Slice(at, 4).Fill(new(.5f, Math.Clamp(v, 0, 1)));
        }
    }

    /// <summary>The shadow tells where one can land: whatever grows before it is nearly clear, most of all before the cross that says no. Towns stay.</summary>
    static float BesideShadow(Vector2 place, Vector2 size, bool canLand)
    {
        float faint = canLand ? .6f : .2f, // what grows there still covers its dark ground
            shadow = canLand ? 15 : 9,
            edge = canLand ? 8 : 4,
            before = size.Y * .8f, // so much of the land behind it a thing hides
            across = Math.Abs(place.X) - shadow - size.X / 2,
            along = place.Y > 0 ? place.Y - edge : -place.Y - shadow - before;
        return float.Lerp(faint, 1, Math.Clamp(Math.Max(across, along) / edge, 0, 1));
    }

    /// <summary>The row of the picture that the camera sees highest.</summary>
    static float Horizon(in Sight sight, float sin, float cos)
    {
        const float distance = 311.8f;
        float highest = float.MinValue,
            found = 1;
        for (float v = .5f; v <= 1; v += .01f)
        {
            var (z, y) = sight.Ground.At(v);
            float seen = (y - distance * sin) / (z + distance * cos);
            if (seen <= highest)
                continue;
            (highest, found) = (seen, v);
        }
        return found;
    }

    protected override void OnTeardown() => view?.Mesh?.Destroy();
}
