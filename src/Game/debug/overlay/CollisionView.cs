using System.Numerics;
using Engine;
using Vorn.Interpreter;
using Vorn.Map;
using static Vorn.Map.MapConstants;

namespace VornDebug;

/// <summary>Shows in red where one can't walk on a floor of the present map: whole cells, and single sides of others.</summary>
public sealed partial class CollisionView : Component
{
    const float line = 2,
        half = DotPerCell / 2f;
    static readonly uint color = new Color(1, .1f, .1f, .45f).Packed;
    static readonly (int Way, Vector2 Side)[] sides =
    [
        (CollisionBitUp, Vector2.UnitY),
        (CollisionBitLeft, -Vector2.UnitX),
        (CollisionBitRight, Vector2.UnitX),
        (CollisionBitDown, -Vector2.UnitY),
    ];

    readonly List<(Vector2 Center, Vector2 Half)> marks = [];
    int[,]? shown;

    partial MeshView view { get; set; }

    protected override void OnLateUpdate()
    {
        var field = Integrator.Instance?.mapAccessor as FieldController;
        var ways =
            FieldFlag.VisibleCollisionMode > 0
                ? field?.GetCurrentMappingData().ElementAtOrDefault(FieldFlag.VisibleCollisionMode - 1)
                : null;
        if (ways != shown)
            Draw(field, shown = ways);
        if (ways is not null && field?.Party.Player is { VisualParent: { } seen } player)
            Node.WorldPlace = (seen.WorldPlace - player.Node.WorldPlace) with { Z = 0 }; // the view stands still, the map moves
    }

    void Draw(FieldController? field, int[,]? ways)
    {
        marks.Clear();
        for (int x = 0; x < ways?.GetLength(0); x++)
        for (int y = 0; y < ways.GetLength(1); y++)
        {
            var place = field!.ConvertCellPositionToWorldPosition(new(x, y, 0));
            var middle = new Vector2(place.X, place.Y);
            if ((ways[x, y] & AcceptActionAniwhare) == 0)
                marks.Add((middle, new(half)));
            else
                foreach (var (way, side) in sides)
                    if ((ways[x, y] & way) == 0)
                        marks.Add((middle + side * (half - line / 2), side.X != 0 ? new(line / 2, half) : new(half, line / 2)));
        }
        var mesh = view.Mesh ??= new("walls");
        mesh.Resize(marks.Count * 4, marks.Count * 2);
        mesh.Tints.Fill(color);
        Span<Vector3> points = mesh.Points;
        Span<int> triangles = mesh.Triangles;
        for (int i = 0; i < marks.Count; i++)
        {
            for (int c = 0; c < 4; c++)
                points[i * 4 + c] = new(marks[i].Center + marks[i].Half * new Vector2(c % 2 * 2 - 1, c < 2 ? 1 : -1), 0);
            ((ReadOnlySpan<int>)[i * 4, i * 4 + 1, i * 4 + 2, i * 4 + 1, i * 4 + 3, i * 4 + 2]).CopyTo(triangles[(i * 6)..]);
        }
    }
}
