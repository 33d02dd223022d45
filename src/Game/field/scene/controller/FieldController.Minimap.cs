using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Map.Renderer;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// The map once more, with those things that it marks and without people: around the player for the small map, and as a picture of all of it.
partial class FieldController
{
    partial MinimapViewMapRenderer? miniMapViewMapRenderer { get; set; }
    MapModel? mapOfMinimap;

    static SceneCamera MinimapCamera => CommonCamera.Instance!.CameraFieldMinimapRT;

    /// <summary>Nothing is done for it while its camera is off. The world has another one.</summary>
    void UpdateMinimap()
    {
        bool isSeen = MinimapCamera.Node.Active && Map is not null && !CheckCurrentWorldMap();
        if (isSeen && mapOfMinimap != Map)
        {
            mapOfMinimap = Map;
            var view = miniMapViewMapRenderer ??= AddRenderer<MinimapViewMapRenderer>(mainViewMapRenderer!.Node.Parent!, MinimapSize);
            view.Node.Active = true;
            view.Setup(Map!, mapManager.FactoryMapBackground, new());
            view.Reset();
            Register(view);
        }
        miniMapViewMapRenderer?.Node.Active = isSeen;
        if (!isSeen || player is null)
            return;
        miniMapViewMapRenderer!.UpdateMapScrollIfNeed(player.Node.WorldPlace, default, false);
        PlaceMarkers();
    }

    void PlaceMarkers()
    {
        var (sight, camera) = (GetSight(), Flat(MinimapCamera.Node.WorldPlace));
        var room = Vector2.Max(sight.MapSize - MinimapSize, default) / 2;
        var centre = new Vector2(
            sight.LoopsAcross ? sight.Centre.X : Math.Clamp(sight.Centre.X, -room.X, room.X),
            sight.LoopsDown ? sight.Centre.Y : Math.Clamp(sight.Centre.Y, -room.Y, room.Y)
        );
        sight = sight with { Centre = centre, Half = MinimapSize + new Vector2(kSightMargin), LoopsAcross = true, LoopsDown = true };
        foreach (var entity in locationUpdateTargetEntityList)
        {
            if (entity.MinimapEntity is not { Node.Active: true, VisualParent: { } marker })
                continue;
            var place = entity.Node.WorldPlace;
            var seen = camera - centre + Flat(place) + sight.WayAround(Flat(place));
            marker.WorldPlace = new(seen, place.Z);
            marker.Place = marker.Place with { Z = DepthOf(seen.Y - camera.Y - DotPerCell + FootOf(entity)) };
        }
    }

    /// <summary>A picture of the whole map, a pixel for a pixel; kept until the next one is taken.</summary>
    public Texture TakeWholeMap()
    {
        var size = new Vector2(Range.width, Range.height) * DotPerCell;
        float height = 2 * CommonCamera.Instance!.CameraFieldMain.HalfHeight,
            width = height * Math.Min(FrontRenderTarget.GetAspectRatio(), AspectLimit),
            scale = Math.Max(size.X / width, size.Y / height);
        int left = ((int)MathF.Ceiling(width * scale) - (int)size.X) / 2,
            bottom = ((int)MathF.Ceiling(height * scale) - (int)size.Y) / 2;
        const int seen =
            1 << (int)Layer.MinimapRender | 1 << (int)Layer.TileMap | 1 << (int)Layer.UpperTransparent | 1 << (int)Layer.CeilTransparent;
        // The tiles of the small map lie elsewhere, and shadows would lie there alone.
        var hidden = new LiveList<Node>();
        Hide(miniMapViewMapRenderer?.Node);
        foreach (var entity in locationUpdateTargetEntityList)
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
}
