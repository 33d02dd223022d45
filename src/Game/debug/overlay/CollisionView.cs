/*
 * Draws coloured rectangles over the map's cells as a single mesh. OnLateUpdate compares collision
 * table, vehicle and map with what was last drawn, and calls Draw only when one differs; the table
 * counts as changed when it is another array. Draw empties marks, lets MarkWalls and MarkGround
 * fill it, and turns each mark into four points and two triangles. In the other frames the
 * finished mesh is only moved.
 */
using System.Numerics;
using Engine;
using Vorn.Interpreter;
using Vorn.Map;
using static Vorn.Map.MapConstants;

namespace VornDebug;

/// <summary>
/// Shows in red where one can't walk on a floor of the present map: whole cells, and single sides of others. For a vehicle it shows in blue where that goes, and with a
/// green dot where one gets off.
/// </summary>
public sealed partial class CollisionView : Component
{
    const float line = 2,
        half = DotPerCell / 2f;
    static readonly uint wallColor = new Color(1, .1f, .1f, .45f).Packed,
        wayColor = new Color(.1f, .4f, 1, .35f).Packed,
        landingColor = new Color(.3f, 1, .3f, .8f).Packed;
    /// <summary>
    /// Pairs the bit that allows a way with the direction of that side from the cell's middle; Y
    /// grows upwards.
    /// </summary>
    static readonly (int Way, Vector2 Side)[] sides =
    [
        (CollisionBitUp, Vector2.UnitY),
        (CollisionBitLeft, -Vector2.UnitX),
        (CollisionBitRight, Vector2.UnitX),
        (CollisionBitDown, -Vector2.UnitY),
    ];

    /// <summary>
    /// Half reaches from the centre to the edge, so a mark is twice as wide and high.
    /// </summary>
    readonly List<(Vector2 Center, Vector2 Half, uint Color)> marks = [];
    (int[,]? Ways, int Vehicle, int Map) shown;

    partial MeshView view { get; set; }

    protected override void OnLateUpdate()
    {
        var field = Integrator.Instance?.mapAccessor as FieldController;
        // The mode counts from 1: 0 shows no walls, 1 takes the first table, and a number past the
        // last table gives null, which also shows none.
        var ways =
            FieldFlag.VisibleCollisionMode > 0
                ? field?.GetCurrentMappingData().ElementAtOrDefault(FieldFlag.VisibleCollisionMode - 1)
                : null;
        var asked = (ways, FieldFlag.VisibleTransportationLanding, field?.Ground.MapId ?? 0);
        if (asked != shown)
            Draw(field, shown = asked);
        if (marks.Count > 0 && field?.Party.Player is { Node.WorldPlace: var place })
            Node.WorldPlace = (field.ConvertWorldToVisualPosition(place) - place) with { Z = 0 }; // the view stands still, the map moves
    }

    void Draw(FieldController? field, (int[,]? Ways, int Vehicle, int Map) asked)
    {
        marks.Clear();
        if (field is not null && asked.Ways is { } ways)
            MarkWalls(field, ways);
        if (field is not null && field.GetTransportation(asked.Vehicle) is { } vehicle)
            MarkGround(field, vehicle);
        // Resized even when there are no marks, to zero points, so that the former drawing goes
        // away.
        var mesh = view.Mesh ??= new("walls");
        mesh.Resize(marks.Count * 4, marks.Count * 2);
        Span<uint> tints = mesh.Tints;
        Span<Vector3> points = mesh.Points;
        Span<int> triangles = mesh.Triangles;
        for (int i = 0; i < marks.Count; i++)
        {
            tints.Slice(i * 4, 4).Fill(marks[i].Color);
            // Corners 0 to 3 are upper left, upper right, lower left and lower right: c = 2 gives
            // (-1, -1). The triangles 0-1-2 and 1-3-2 share the diagonal and turn the same way.
            for (int c = 0; c < 4; c++)
                points[i * 4 + c] = new(marks[i].Center + marks[i].Half * new Vector2(c % 2 * 2 - 1, c < 2 ? 1 : -1), 0);
            ((ReadOnlySpan<int>)[i * 4, i * 4 + 1, i * 4 + 2, i * 4 + 1, i * 4 + 3, i * 4 + 2]).CopyTo(triangles[(i * 6)..]);
        }
    }

    static Vector2 MiddleOf(FieldController field, int x, int y) =>
        FieldGround.Flat(field.ConvertCellPositionToWorldPosition(new(x, y, 0)));

    void MarkWalls(FieldController field, int[,] ways)
    {
        for (int x = 0; x < ways.GetLength(0); x++)
        for (int y = 0; y < ways.GetLength(1); y++)
        {
            var middle = MiddleOf(field, x, y);
            // With none of these bits the whole cell is filled. Otherwise each side whose bit is
            // missing gets a strip just inside the border: were half 16, its centre would lie 15
            // from the middle and it would cover 14 to 16.
            if ((ways[x, y] & AcceptActionAniwhare) == 0)
                marks.Add((middle, new(half), wallColor));
            else
                foreach (var (way, side) in sides)
                    if ((ways[x, y] & way) == 0)
                        marks.Add((middle + side * (half - line / 2), side.X != 0 ? new(line / 2, half) : new(half, line / 2), wallColor));
        }
    }

    void MarkGround(FieldController field, TransportationInfo vehicle)
    {
        var range = field.Ground.Range;
        for (int x = 0; x < range.width; x++)
        for (int y = 0; y < range.height; y++)
        {
            int ground = field.GetCellAttribute(new(x, y));
            if (vehicle.CheckOkList(ground))
                marks.Add((MiddleOf(field, x, y), new(half), wayColor));
            // Tested apart from the way, so a cell can get both marks; the dot is added later and
            // is 4 wide, as line is its half.
            if (vehicle.CheckLandingList(ground))
                marks.Add((MiddleOf(field, x, y), new(line), landingColor));
        }
    }
}
