using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;

namespace Vorn.UI;

/// <summary>Arrows where ways lead out over the edge of a place, while the party is near: the edge itself looks the same everywhere.</summary>
public sealed partial class WaysOut : Component
{
    const int kNear = 7;
    const float kSwing = 8,
        kSwingsPerSecond = 1.2f,
        kQuarter = 90;

    /// <summary>Towards the edge from within: right, up, left, down; so many quarter turns from the first.</summary>
    static readonly Vector2[] sides = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];

    readonly LiveList<Picture> arrows = new();

    /// <summary>The cells of a way that lie beside each other have one arrow, in their middle.</summary>
    readonly List<(int Side, Vector2 From, Vector2 To)> ways = [];

    /// <summary>Once a frame while the player walks.</summary>
    public void Show(IMapAccessor map, FieldEntity? walker)
    {
        ways.Clear();
        if (walker != null && !map.CheckCurrentWorldMap())
            Find(map, FieldGround.Flat(walker.Node.WorldPlace));
        for (int i = 0; i < arrows.Count; i++)
            if (arrows[i] is { } arrow)
            {
                arrow.Node.Active = i < ways.Count;
                if (i < ways.Count)
                    Place(arrow, ways[i].Side, (ways[i].From + ways[i].To) / 2);
            }
    }

    void Find(IMapAccessor map, Vector2 walker)
    {
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
        {
            if (entity is not EventTriggerEntity { Node: { Active: true, WorldPlace: var at }, Property: PropertyGotoMap })
                continue;
            var place = FieldGround.Flat(at);
            if (Vector2.Distance(place, walker) < kNear * MapConstants.DotPerCell && SideOf(map, at) is >= 0 and var side)
                Join(side, place);
        }
    }

    static int SideOf(IMapAccessor map, Vector3 place)
    {
        var cell = map.ConvertWorldPositionToCellPosition(place);
        return cell.X >= map.GetCollisionLayerWidth() - 1 ? 0
            : cell.Y <= 0 ? 1
            : cell.X <= 0 ? 2
            : cell.Y >= map.GetCollisionLayerHeight() - 1 ? 3
            : -1;
    }

    void Join(int side, Vector2 place)
    {
        const float beside = MapConstants.DotPerCell * 1.5f;
        for (int i = 0; i < ways.Count; i++)
        {
            var (other, from, to) = ways[i];
            if (other != side || Vector2.Distance(place, Vector2.Clamp(place, from, to)) > beside)
                continue;
            ways[i] = (side, Vector2.Min(from, place), Vector2.Max(to, place));
            return;
        }
        ways.Add((side, place, place));
    }

    static void Place(Picture arrow, int side, Vector2 place)
    {
        var pixel = CommonCamera.Instance!.CameraFieldMain.ToScreen(new(place, 0));
        var window = FrontRenderTarget.ConvertMainGamePosToScreenPos(new(pixel.X, pixel.Y), FrontRenderTarget.Type.kField);
        float swing = kSwing * (float)Math.Sin(Clock.Time * kSwingsPerSecond * Math.Tau);
        arrow.Box.Offset = Canvas.FromWindow(window) + sides[side] * swing;
        arrow.Node.Turn = new(0, 0, (side - 1) * kQuarter); // its picture points upwards
    }
}
