/*
 * Chooses the entity that the camera follows and keeps an offset by which the view looks past it.
 * SetMapScrollOffset either sets the offset at once or notes a start, a goal and a time;
 * UpdateMapScrollOffset, which needs one call a frame, then moves the offset between them.
 * UpdateCamera hands the present offset to the camera's controller, and setting an offset does not
 * call it.
 */
using System.Numerics;
using Common;
using Engine;
using Misc;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// What the camera follows, and how far beside it the view is.
partial class FieldController
{
    Vector2 startMapScrollOffset,
        destMapScrollOffset;
    /// <summary>
    /// A timed scroll runs only while takeMapScrollSec is above 0.
    /// </summary>
    float takeMapScrollSec,
        mapScrollElapsedSec;
    Easing.Fuction mapScrollEasingFunc = Easing.Linear;

    public Vector2 MapScrollOffset { get; private set; }
    public ViewType MapViewType { get; private set; }

    public bool EqualViewType(ViewType viewType) => viewType == MapViewType;

    public void ChangeCameraTarget(int? entityId = null)
    {
        var target = entityId is { } id ? GetFieldEntity(id) : player;
        // Read before the target changes, because the dummy below starts from whoever was followed
        // until now.
        var before = cameraFollowing?.TargetEntity ?? player;
        if (target is null)
        {
            Log.Warn($"The camera cannot follow {entityId}: nobody has this number");
            return;
        }
        cameraFollowing?.SetupMoveCallbackEntity(target);
        if (target == scrollDummy && before is { } old)
        {
            scrollDummy.SetEntityOffset(old);
            var place = old.Node.WorldPlace - new Vector3(old.GetEntityOffset(), 0);
            scrollDummy.Init(
                place with
                {
                    Z = MapUtility.GetOnLayerZOrderByLayer(old.Node.Layer),
                },
                old.Node.Layer,
                MapUtility.TransformDirectionToInt(old.GetNormalizedDirectionVector())
            );
        }
        target.MoveCallback?.Invoke(target);
        UpdateCamera();
    }

    public void UpdateCamera() => cameraFollowing?.UpdateController(new(MapScrollOffset, 0));

    public void SetCameraOffset(float x, float y) => cameraFollowing?.SetOffsetPosition(x, y);

    public void SetMapScrollOffset(Vector2 offset, float takeScrollSec, Easing.Fuction? easing = null)
    {
        // Corrects the goal to the map's area; UpdateMapScrollOffset does the same for the points
        // on the way.
        offset = MapUtility.CorrectionMapAreaRangePos(GetMapArea(), offset);
        if (takeScrollSec <= 0)
        {
            MapScrollOffset = offset;
            return;
        }
        (startMapScrollOffset, destMapScrollOffset) = (MapScrollOffset, offset);
        (takeMapScrollSec, mapScrollElapsedSec, mapScrollEasingFunc) = (takeScrollSec, 0, easing ?? Easing.Linear);
    }

    public void AddMapScrollOffset(Vector2 offset, float takeScrollSec, Easing.Fuction? easing = null) =>
        SetMapScrollOffset(MapScrollOffset + offset, takeScrollSec, easing);

    public void ClearMapScrollOffset() => MapScrollOffset = default;

    /// <summary>Some figures are so large that one looks beside them.</summary>
    void SetMapScrollOffsetByCharacter(int fieldCharacterAssetId)
    {
        var row = Array.Find(MiscAssetDescAccessor.Desc?.character_viewpoint_offset_list ?? [], r => r.asset_id == fieldCharacterAssetId);
        // A figure without a row gets offset zero, so that of the figure before does not stay.
        SetMapScrollOffset(row is null ? default : new(row.viewpoint_offsetx, row.viewpoint_offsety), 0);
    }

    void UpdateMapScrollOffset()
    {
        if (takeMapScrollSec <= 0)
            return;
        mapScrollElapsedSec += Clock.Delta;
        // After 0.5 of 2 seconds the linear easing gives 0.25, so a scroll from 0 to 40 stands at
        // 10. The clamp below keeps an easing that overshoots between start and goal.
        float part = mapScrollEasingFunc(mapScrollElapsedSec / takeMapScrollSec);
        MapScrollOffset = MapUtility.CorrectionMapAreaRangePos(
            GetMapArea(),
            Vector2.Lerp(startMapScrollOffset, destMapScrollOffset, Math.Clamp(part, 0, 1))
        );
        // The eased part, not the time, ends the scroll; the clamp has just put the offset on its
        // goal.
        if (part >= 1)
            takeMapScrollSec = 0;
    }
}
