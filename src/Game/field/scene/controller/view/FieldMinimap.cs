using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Management;
using Vorn.Map.Renderer;
using Vorn.UI;
using static Vorn.Map.FieldGround;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>The map once more, with those things that it marks and without people: around the player for the small map, and as a picture of all of it.</summary>
public sealed partial class FieldMinimap(FieldGround ground, FieldView view, FieldPlacement placement, MapManager mapManager)
{
    /// <summary>How far from the middle the round frame shows the party whole.</summary>
    const float kReach = 192;

    public partial MinimapViewMapRenderer? Renderer { get; private set; }
    MapModel? mapOfMinimap,
        mapOfPicture;

    /// <summary>
    /// The round frame shows it so small that fewer pictures are enough: each takes a third of a town's drawing where no card helps.
    /// </summary>
    const int kFramesMoving = 2,
        kFramesStanding = 8;
    Vector2 drawnCentre;
    int drawnFrame = -kFramesStanding;

    static SceneCamera MinimapCamera => CommonCamera.Instance!.CameraFieldMinimapRT;

    /// <summary>Nothing is done for it while its camera is off. The world has another one.</summary>
    public void Update()
    {
        bool isSeen = MinimapCamera.Node.Active && ground is { Map: not null, IsWorld: false };
        if (mapOfPicture != ground.Map)
        {
            mapOfPicture = ground.Map;
            MinimapCamera.Target?.Clear(MinimapCamera.Background); // after a scene nobody shall see the place before
        }
        if (isSeen && mapOfMinimap != ground.Map)
        {
            mapOfMinimap = ground.Map;
            drawnFrame = -kFramesStanding;
            var renderer = Renderer ??= FieldView.AddRenderer<MinimapViewMapRenderer>(view.Renderer!.Node.Parent!, MinimapSize);
            renderer.Node.Active = true;
            renderer.Setup(ground.Map!, mapManager.FactoryMapBackground, new());
            renderer.Reset();
            EntityManager.Instance.RegisterEntity(renderer);
        }
        Renderer?.Node.Active = isSeen;
        if (!isSeen || view.Player is not { } player)
            return;
        var party = Flat(player.Node.WorldPlace);
        var centre = FindCentre(party, placement.GetSight());
        MapUIManager.Instance.DialCentre = centre;
        Renderer!.UpdateMapScrollIfNeed(new(centre, 0), default, true);
        PlaceMarkers(centre);
        DrawNowAndThen(centre);
    }

    void DrawNowAndThen(Vector2 centre)
    {
        int pause = centre == drawnCentre ? kFramesStanding : kFramesMoving;
        bool isDue = Clock.Frame - drawnFrame >= pause;
        MinimapCamera.Enabled = isDue;
        if (isDue)
            (drawnCentre, drawnFrame) = (centre, Clock.Frame);
    }

    /// <summary>Where the land ends its picture stands still and the party goes on, but never under the rim.</summary>
    static Vector2 FindCentre(Vector2 party, in FieldPlacement.Sight sight)
    {
        var room = Vector2.Max(sight.MapSize - MinimapSize * MapUIManager.Instance.PartOnDial, default) / 2;
        var held = Vector2.Clamp(party, -room, room);
        var centre = new Vector2(sight.LoopsAcross ? party.X : held.X, sight.LoopsDown ? party.Y : held.Y);
        var way = party - centre;
        float beyond = way.Length() - kReach * MapUIManager.Instance.PartOnDial;
        return beyond <= 0 ? centre : Vector2.Round(centre + Vector2.Normalize(way) * beyond);
    }

    /// <summary>Around what the picture shows in its middle.</summary>
    public void PlaceMarkers(Vector2 centre)
    {
        var (sight, camera) = (placement.GetSight(), Flat(MinimapCamera.Node.WorldPlace));
        sight = sight with
        {
            Centre = centre,
            Half = MinimapSize + new Vector2(FieldPlacement.kSightMargin),
            LoopsAcross = true,
            LoopsDown = true,
        };
        foreach (var entity in placement.Seen)
        {
            if (entity.MinimapEntity is not { Node.Active: true, VisualParent: { } marker })
                continue;
            var place = entity.Node.WorldPlace;
            var seen = camera - centre + Flat(place) + sight.WayAround(Flat(place));
            marker.WorldPlace = new(seen, place.Z);
            float foot = seen.Y - camera.Y - DotPerCell + FieldPlacement.FootOf(entity);
            marker.Place = marker.Place with { Z = FieldPlacement.DepthOf(foot) };
        }
    }

    /// <summary>A picture of the whole map, a pixel for a pixel; kept until the next one is taken.</summary>
    public Texture TakeWholeMap()
    {
        var size = new Vector2(ground.Range.width, ground.Range.height) * DotPerCell;
        float height = 2 * CommonCamera.Instance!.CameraFieldMain.HalfHeight,
            width = height * Math.Min(FrontRenderTarget.GetAspectRatio(), AspectLimit),
            scale = Math.Max(size.X / width, size.Y / height);
        int left = ((int)MathF.Ceiling(width * scale) - (int)size.X) / 2,
            bottom = ((int)MathF.Ceiling(height * scale) - (int)size.Y) / 2;
        const int seen =
            1 << (int)Layer.MinimapRender | 1 << (int)Layer.TileMap | 1 << (int)Layer.UpperTransparent | 1 << (int)Layer.CeilTransparent;
        // The tiles of the small map lie elsewhere, and shadows would lie there alone.
        var hidden = new LiveList<Node>();
        MinimapCamera.Enabled = false; // keeps its picture while its tiles are away
        Hide(Renderer?.Node);
        foreach (var entity in placement.Seen)
            Hide(entity.VisualParent);
        try
        {
            MapScreenShotProcedure.Instance.RunScreenShot(new(left, bottom, size.X, size.Y), scale, seen, (int)LoopType.None, true);
        }
        finally
        {
            foreach (var node in hidden)
                node.Active = true;
        }
        return MapScreenShotProcedure.Instance.ScreenShotTexture!;

        void Hide(Node? node)
        {
            if (node is not { Active: true })
                return;
            node.Active = false;
            hidden.Add(node);
        }
    }

    public void Destroy() => Renderer?.Node.Destroy();
}
