using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map.Filter;
using static Vorn.Map.FieldGround;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>
/// Where everybody is drawn. The picture of the map stays around the middle of the world; those who stand on the map are brought there, and lie in depth by rows of cells.
/// </summary>
public sealed partial class FieldPlacement(FieldGround ground, FieldView view)
{
    /// <summary>Two cells more than is seen, on each side.</summary>
    public const int kSightMargin = 32;
    const float kFootRoom = 48;

    /// <summary>Everybody on the map who is drawn.</summary>
    public LiveList<FieldEntity> Seen { get; } = new();

    /// <summary>The balloon that waits here, if there is one.</summary>
    partial FieldEntity? balloon { get; set; }

    /// <summary>What a view shows of a map, and how things beyond its edge come near on a map without end.</summary>
    public readonly record struct Sight(Vector2 Centre, Vector2 Half, Vector2 MapSize, bool LoopsAcross, bool LoopsDown, Vector2 Side)
    {
        public Vector2 WayAround(Vector2 place) =>
            new(
                LoopsAcross ? WayAround(place.X, Centre.X, Half.X, MapSize.X, Side.X) : 0,
                LoopsDown ? WayAround(place.Y, Centre.Y, Half.Y, MapSize.Y, Side.Y) : 0
            );

        static float WayAround(float place, float centre, float half, float size, float side) =>
            size > 2 * half && size < Math.Abs(side * half + centre - place) ? side * size : 0;
    }

    public Sight GetSight()
    {
        var (camera, (across, down)) = (CommonCamera.Instance!.CameraFieldMain, ground.Map?.GetIsLoop() ?? default);
        var here = view.Player?.Node.WorldPlace ?? default;
        return new(
            Flat(camera.Node.WorldPlace),
            new Vector2(camera.HalfHeight * FrontRenderTarget.GetAspectRatio(), camera.HalfHeight) + new Vector2(kSightMargin),
            new Vector2(ground.Range.width, ground.Range.height) * DotPerCell,
            across,
            down,
            new(here.X >= 0 ? 1 : -1, here.Y >= 0 ? 1 : -1)
        );
    }

    /// <summary>Two for each row of cells; nearer rows have less.</summary>
    public static float DepthOf(float height) => 2 * MathF.Floor(MathF.Round(height) / DotPerCell);

    /// <summary>Others are on the map than before.</summary>
    public void SetupUpdateLocationEntityList()
    {
        Seen.Clear();
        balloon = null;
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (entity is FieldEntity { VisualParent: not null } seen)
            {
                Seen.Add(seen);
                if (Basket.IsOf(seen))
                    balloon = seen;
            }
        UpdateVisualInstancePosition();
    }

    public void UpdateVisualInstancePosition()
    {
        var sight = GetSight();
        float held = view.Following?.ClampTileSubY ?? 0,
            bottom = DepthOf(-(sight.Half.Y + kFootRoom));
        foreach (var entity in Seen)
        {
            if (entity.VisualParent is not { } visual || !entity.Node.Active)
                continue;
            var place = entity.Node.WorldPlace;
            var seen = Flat(place) - sight.Centre + sight.WayAround(Flat(place));
            if (ground.IsWorld && view.MapViewType != ViewType.Bird && Berth.IsFor(entity))
                seen += Berth.Offset(ground, Flat(ground.OnMap(place)));
            else if (
                balloon is { Node.Active: true }
                && entity is FieldPlayer { moveState: FieldPlayerConstants.MoveState.Walk or FieldPlayerConstants.MoveState.Dush }
            )
                seen += Basket.Beside(ground, Flat(balloon.Node.WorldPlace), Flat(place));
            visual.WorldPlace = new(seen, place.Z);
            float foot = held + seen.Y - DotPerCell + FootOf(entity);
            visual.Place = visual.Place with
            {
                Z = entity switch
                {
                    FilterEntityBase or TouchMovementLineEntity => bottom,
                    FieldCharaEntity figure => DepthOf(foot + figure.SerialOffsetValue + FieldEntityConstants.BaseYOffset)
                        - figure.CharaZOffset,
                    _ => DepthOf(foot),
                },
            };
        }

        var target = view.Following?.TargetEntity;
        var middle =
            target?.VisualParent is { } shown ? Flat(shown.WorldPlace)
            : target is null ? default
            : Flat(target.Node.WorldPlace) - sight.Centre + sight.WayAround(Flat(target.Node.WorldPlace));
        foreach (var entity in Seen)
            entity.UpdateRelativePosition(middle);
        if (view.Player is { } player)
            player.Ghost?.Enabled = ground.CoversHead(player);
    }

    /// <summary>How far below its place a figure begins; a ship's wake reaches further down than the ship.</summary>
    public static float FootOf(FieldEntity entity)
    {
        if ((entity as FieldSpriteEntity)?.SpriteRenderer is not { } view)
            return 0;
        float wake = entity is FieldCharaEntity && view.Sprite is { } sprite ? sprite.Pivot.Y * sprite.Area.Height : 0;
        return Math.Min(view.Node.Place.Y, 0) - wake;
    }

    public Vector3 ConvertWorldToVisualPosition(Vector3 targetWorldPos)
    {
        var (sight, reference) = (GetSight(), CommonCamera.Instance!.CameraFieldTileMap.Node.WorldPlace);
        return targetWorldPos + new Vector3(Flat(reference) - sight.Centre + sight.WayAround(Flat(targetWorldPos)), 0);
    }
}
