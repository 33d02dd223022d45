/*
 * Joins the flat map renderer, the camera's follower and the scroll offset into the normal view of
 * the field. Create comes first and once, since it makes the renderers and finds the follower;
 * Setup then prepares them for each map. ChangeCameraTarget chooses whom the camera follows, and
 * the offset is added when UpdateCamera hands it to the follower. A timed scroll moves on only
 * through calls of UpdateMapScrollOffset, which doesn't move the camera itself.
 */
using System.Numerics;
using Common;
using Engine;
using Misc;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map.Custom;
using Vorn.Map.Renderer;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>What draws the map, what the camera follows, and how far beside that it looks.</summary>
public sealed partial class FieldView(FieldGround ground, MapManager mapManager)
{
    /// <summary>
    /// The index is the floor number given to GetTransparentRTCamera, so the order must fit
    /// Above(0) and Above(1) in AttachTransparentTexture.
    /// </summary>
    static readonly string[] floorsAbove = [UpperBgLayerName, CeilBgLayerName];

    Vector2 startMapScrollOffset,
        destMapScrollOffset;
    /// <summary>
    /// Above 0 while a timed scroll is under way; UpdateMapScrollOffset sets it to 0 at the end.
    /// </summary>
    float takeMapScrollSec,
        mapScrollElapsedSec;
    Easing.Fuction mapScrollEasingFunc = Easing.Linear;

    public partial MainViewMapRenderer? Renderer { get; private set; }
    public partial CameraFollowing? Following { get; private set; }
    public partial FieldPlayer? Player { get; private set; }

    /// <summary>Followed when a scene moves the view by itself.</summary>
    public partial FieldScrollDummyEntity? ScrollDummy { get; private set; }

    /// <summary>
    /// A new object for each map, so a reference kept from the last map no longer reaches what is
    /// drawn.
    /// </summary>
    public MapCustomProperties CustomProperties { get; private set; } = new();
    public Vector2 MapScrollOffset { get; private set; }
    public ViewType MapViewType { get; private set; }

    /// <summary>As wide as the window, up to a limit.</summary>
    static Vector2 Size
    {
        get
        {
            // With a height of 360 and an aspect of 2 the view is 720 wide, unless AspectLimit is
            // lower and takes the place of the 2.
            float height = FrontRenderTarget.GetSize(FrontRenderTarget.Type.kField).Y;
            return new(height * Math.Min(FrontRenderTarget.GetAspectRatio(), AspectLimit), height);
        }
    }

    /// <summary>Once, for all maps.</summary>
    public void Create(Node renderers, FieldPlayer player)
    {
        var cameras = CommonCamera.Instance!;
        // The tile camera gives the measure; the main, effect and floor cameras must match it for
        // their pictures to lie over each other.
        cameras.CameraFieldMain.HalfHeight = cameras.CameraFieldTileMap.HalfHeight;
        cameras.ScreenEffectRT.HalfHeight = cameras.CameraFieldMain.HalfHeight;
        for (int floor = 0; floor < floorsAbove.Length; floor++)
            cameras.GetTransparentRTCamera(floor, 0).HalfHeight = cameras.CameraFieldTileMap.HalfHeight;
        Following = cameras.CameraFieldMain.Node.Get<CameraFollowing>();
        (Player, ScrollDummy) = (player, mapManager.CreateScrollDummtEntity());
        Renderer = AddRenderer<MainViewMapRenderer>(renderers, Size);
        BirdRenderer = AddRenderer<BirdViewMapRenderer>(renderers, birdSize = BirdSize);
    }

    public static T AddRenderer<T>(Node parent, Vector2 viewSize)
        where T : BaseMapRenderer, new()
    {
        var renderer = new Node(typeof(T).Name, parent).Add<T>();
        renderer.CreateInstance(viewSize);
        return renderer;
    }

    public void Setup(MapModel map)
    {
        SetupRenderers(map);
        if (Following is not { } following || Renderer is not { } renderer)
            return;
        // The follower needs the size and loops of the new map before it is clamped to them.
        following.SetMapSize(map.AssetData.TileInfo!.TileMap, map.AssetData.MapRange);
        var (across, down) = map.GetIsLoop();
        following.SetIsMapLoop(across, down);
        following.SetMapClamp(true); // the camera is everybody's: the guide's land may have let it go
        following.Ground = renderer;
    }

    void SetupRenderers(MapModel map)
    {
        EntityManager.Instance.SetRegisteredCallback(null, null);
        // Made before Setup, which gets this same object, so that changes made through
        // CustomProperties later reach the renderer.
        CustomProperties = new();
        Renderer?.Setup(map, mapManager.FactoryMapBackground, CustomProperties);
        Renderer?.Reset();
        if (Renderer is { } view)
            EntityManager.Instance.RegisterEntity(view);
        SetupBirdRenderer(map);

        // Heads are seen through the tiles of the floors above them; their pictures are made only where there are some.
        for (int floor = 0; floor < floorsAbove.Length; floor++)
        {
            var camera = CommonCamera.Instance!.GetTransparentRTCamera(floor, 0);
            bool exists = Array.Exists(map.AssetData.TileInfo!.MapTileGroupData.MapTileGroupLayerDatas, l =>
                l.LayerName == floorsAbove[floor]
            );
            // A camera that is switched off draws no more, so its last picture is wiped once, on
            // the change from a map with this floor to one without.
            if (!exists && camera.Node.Active)
                camera.Target?.Clear(Color.Clear);
            camera.Node.Active = exists;
        }
    }

    /// <summary>Heads are seen through the floors above, where the map has any.</summary>
    public static void AttachTransparentTexture(FieldEntity e)
    {
        (e as FieldCharaEntity)?.AttachTransparentTexture(Above(0), Above(1));
        // Null while the floor's camera is off. SetupRenderers decides that, so textures are
        // attached after it has run for the map.
        static Texture? Above(int floor) =>
            CommonCamera.Instance!.GetTransparentRTCamera(floor, 0) is { Node.Active: true } camera ? camera.Target : null;
    }

    public void ApplyMainViewCustomPropertiesToEntity(FieldEntity e)
    {
        if (e is FieldCharaEntity)
            WaterLayer.ApplyCustomPropertiesToCharacterEntity(e, CustomProperties);
    }

    public void ChangeCameraTarget(FieldEntity target)
    {
        // Read before the follower gets its new target, since the dummy has to start from whoever
        // was followed until now.
        var before = Following?.TargetEntity ?? Player;
        Following?.SetupMoveCallbackEntity(target);
        if (target == ScrollDummy && before is { } old)
        {
            ScrollDummy.SetEntityOffset(old);
            // The dummy has been given the old figure's offset, so the place goes in without it: a
            // figure at (100, 58) with an offset of (0, 8) gives (100, 50).
            var place = old.Node.WorldPlace - new Vector3(old.GetEntityOffset(), 0);
            ScrollDummy.Init(
                place with
                {
                    Z = MapUtility.GetOnLayerZOrderByLayer(old.Node.Layer),
                },
                old.Node.Layer,
                MapUtility.TransformDirectionToInt(old.GetNormalizedDirectionVector())
            );
            ScrollDummy.Settle();
        }
        // Called once by hand, so the camera comes to the target now and not only at its next
        // step.
        target.MoveCallback?.Invoke(target);
        UpdateCamera();
    }

    public void UpdateCamera() => Following?.UpdateController(new(MapScrollOffset, 0));

    /// <summary>
    /// Zero seconds or less sets the offset at once. Otherwise the scroll starts from the present
    /// offset, even in the middle of another scroll. Either way the offset is first corrected to
    /// the map's area.
    /// </summary>
    public void SetMapScrollOffset(Vector2 offset, float takeScrollSec, Easing.Fuction? easing = null)
    {
        offset = MapUtility.CorrectionMapAreaRangePos(ground.GetMapArea(), offset);
        if (takeScrollSec <= 0)
        {
            MapScrollOffset = offset;
            return;
        }
        (startMapScrollOffset, destMapScrollOffset) = (MapScrollOffset, offset);
        (takeMapScrollSec, mapScrollElapsedSec, mapScrollEasingFunc) = (takeScrollSec, 0, easing ?? Easing.Linear);
    }

    /// <summary>Some figures are so large that one looks beside them.</summary>
    public void SetMapScrollOffsetByCharacter(int fieldCharacterAssetId)
    {
        // Without a list or a row for this figure the offset goes back to zero.
        var row = Array.Find(MiscAssetDescAccessor.Desc?.character_viewpoint_offset_list ?? [], r => r.asset_id == fieldCharacterAssetId);
        SetMapScrollOffset(row is null ? default : new(row.viewpoint_offsetx, row.viewpoint_offsety), 0);
    }

    public void UpdateMapScrollOffset()
    {
        if (takeMapScrollSec <= 0)
            return;
        mapScrollElapsedSec += Clock.Delta;
        // Half a second into a linear scroll of 2 seconds from (0, 0) to (80, 0) gives a part of
        // 0.25 and an offset of (20, 0), before the correction to the map's area.
        float part = mapScrollEasingFunc(mapScrollElapsedSec / takeMapScrollSec);
        MapScrollOffset = MapUtility.CorrectionMapAreaRangePos(
            ground.GetMapArea(),
            Vector2.Lerp(startMapScrollOffset, destMapScrollOffset, Math.Clamp(part, 0, 1))
        );
        // The eased part decides the end, not the time: a curve that reaches 1 early ends the
        // scroll there.
        if (part >= 1)
            takeMapScrollSec = 0;
    }

    /// <summary>The field's picture shows more or less of the map from now on.</summary>
    public void OnChangeRTScale(RenderTarget texture, float scale)
    {
        if (MapViewType != ViewType.Normal || Player is null)
            return;
        // The share of the texture's height that is used: 360 at scale 1.5 in a texture 720 high
        // is 0.75. The rest is halved to 0.125 on each side, which keeps the picture in the
        // middle.
        float part = Size.Y * scale / texture.Height;
        Renderer?.ChangeMapViewSize(Size * scale, Player, false);
        FrontRenderTarget.SetFieldTarget(false, true);
        FrontRenderTarget.SetMainRenderTexScale(new(part), new((1 - part) / 2));
    }

    public static Vector3 GetTouchedPlace(Vector2 screenPos) =>
        CommonCamera.Instance!.CameraFieldMain.ToWorld(
            FrontRenderTarget.ConvertScreenPosToMainGamePos(screenPos, FrontRenderTarget.Type.kField)
        );

    /// <summary>
    /// Cells are compared, not the figure's picture, so what counts is the cell under the finger.
    /// </summary>
    public bool IsTouchPlayerEntity(Vector2 screenPos) =>
        Player is not null && ground.ConvertWorldPositionToCellPosition(GetTouchedPlace(screenPos)).IsNear(ground.CellOf(Player));

    /// <summary>
    /// Only the renderers are made here, so only they are destroyed; the cameras are shared.
    /// </summary>
    public void Destroy()
    {
        Renderer?.Node.Destroy();
        BirdRenderer?.Node.Destroy();
    }
}
