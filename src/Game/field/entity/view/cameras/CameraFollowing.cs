using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Map.Renderer;
using Vorn.Systems.Camera;
using VornDebug;

namespace Vorn.Map;

/// <summary>Keeps the followed figure in the middle of the field's camera, but for the edges of the map, and slides the ground along below it.</summary>
public sealed partial class CameraFollowing : CameraController
{
    /// <summary>What may be missing at each edge of a room: the outer half of its walls, which is as dark as all around.</summary>
    const float kRim = MapConstants.DotPerCell / 2f;

    /// <summary>How far a scene may move a small room up or down, out of the way of the window in which people speak.</summary>
    const float kLean = 1.5f * MapConstants.DotPerCell;
    const float kLeanSpeed = 4 * MapConstants.DotPerCell;

    /// <summary>How far it is moved now.</summary>
    float leant;
    Vector3 lastPlace;

    Vector2 mapSize,
        roomSize,
        roomCentre;
    bool isLoopHorizontal,
        isLoopVertical,
        isRoom,
        isClamp = true;

    /// <summary>How far the view can go to the lower left and the upper right.</summary>
    Vector2 lowest,
        highest;

    /// <summary>What draws the map that is seen. It slides along below the camera.</summary>
    public partial MainViewMapRenderer? Ground { get; set; }
    public partial FieldEntity? TargetEntity { get; set; }

    /// <summary>How far the edge of the map holds the view back, up or down, within the row of cells that it cuts.</summary>
    public float ClampTileSubY { get; set; }

    /// <summary>The whole place is on the screen, whoever is followed.</summary>
    public bool IsAllSeen { get; private set; }

    public void SetMapSize(TileMapData tileMapData, MapRange mapRange)
    {
        var room = tileMapData.FindRoom();
        roomSize = new Vector2(room.width, room.height) * MapConstants.DotPerCell;
        isRoom = (room.width, room.height) != (tileMapData.width, tileMapData.height);
        if (isRoom)
            roomSize -= new Vector2(2 * kRim);
        roomCentre =
            new Vector2(2 * room.x + room.width - tileMapData.width, tileMapData.height - 2 * room.y - room.height)
            * (MapConstants.DotPerCell / 2f);
        bool hasRange = mapRange.width != 0 && mapRange.height != 0;
        mapSize =
            new Vector2(hasRange ? mapRange.width : tileMapData.width, hasRange ? mapRange.height : tileMapData.height)
            * new Vector2(tileMapData.tilewidth, tileMapData.tileheight);
        position = offsetPosition = cameraPosition = default;
    }

    public void SetIsMapLoop(bool isLoopHorizontal, bool isLoopVertical) =>
        (this.isLoopHorizontal, this.isLoopVertical) = (isLoopHorizontal, isLoopVertical);

    /// <summary>Without, the view may leave the map.</summary>
    public void SetMapClamp(bool isClamp) => this.isClamp = isClamp;

    public void SetupMoveCallbackEntity(FieldEntity entity) => TargetEntity = entity;

    public void ClearSetup() => (Ground, TargetEntity) = (null, null);

    /// <summary>Once a frame, after the figures have moved.</summary>
    public void UpdateController(Vector3 mapScrollOffset)
    {
        if (TargetEntity is not { } target || camera is null)
            return;
        var followed = mapScrollOffset + target.Node.WorldPlace;
        float height = 2 * camera.HalfHeight,
            width = Math.Min(FrontRenderTarget.GetAspectRatio(), MapConstants.AspectLimit) * height;
        bool isClamp = this.isClamp && FieldFlag.MapClamp;
        bool isHeld = isRoom && isClamp && !isLoopHorizontal && !isLoopVertical;
        IsAllSeen = isHeld && roomSize.X <= width + 2 * kRim && roomSize.Y <= height + 2 * kRim;
        if (isHeld)
        {
            float down = followed.Y - roomCentre.Y,
                free = Hold(down, (roomSize.Y - height) / 2);
            Lean(target, Hold(down, kLean) - Hold(free, kLean));
            (followed.X, followed.Y) = (
                roomCentre.X + Hold(followed.X - roomCentre.X, (roomSize.X - width) / 2),
                roomCentre.Y + free + MathF.Round(leant)
            );
        }
        else
            leant = 0;
        FindEnds(new(width, height), isClamp, isHeld);
        float x = followed.X,
            y = followed.Y;
        ClampTileSubY = 0;
        if (!isLoopHorizontal && isClamp)
            x = Hold(x, (mapSize.X - width) / 2);
        if (!isLoopVertical && isClamp)
        {
            float room = (mapSize.Y - height) / 2 + MathF.Abs(MathF.Round(leant)),
                edge = Math.Abs(room),
                row = 16 * MathF.Ceiling((edge + 8) / 16) - 8;
            int side = y >= 0 ? 1 : -1;
            ClampTileSubY = side * Math.Max(0, Math.Min(side * y, row) - edge);
            y = Hold(y, room);
            if (isHeld && y != target.Node.WorldPlace.Y + mapScrollOffset.Y) // held anywhere within a row
                ClampTileSubY = WithinRow(y);
        }
        position = new(x, y, Node.WorldPlace.Z);
        Place();
        CommonCamera.Instance!.CameraFieldTileMap.Eye = cameraPosition;

        bool mayLeaveMap = !isClamp || leant != 0;
        Ground?.FitWindow(followed, mayLeaveMap);
        Ground?.UpdateMapScrollIfNeed(followed, offsetPosition, mayLeaveMap);
        var seen = target.GetEntityPosition();
        var point = mapScrollOffset + offsetPosition + new Vector3(seen, 0);
        Ground?.OnMoveTarget(point);
        FrontRenderTarget.UpdateMainGameArea(point.X);
    }

    /// <summary>At once where a scene cuts, otherwise gently.</summary>
    void Lean(FieldEntity target, float wanted)
    {
        var place = target.Node.WorldPlace;
        if (target is not FieldScrollDummyEntity { IsAway: true })
            wanted = 0;
        else if (Vector3.Distance(place, lastPlace) > MapConstants.DotPerCell / 2f)
            leant = wanted;
        lastPlace = place;
        float step = kLeanSpeed * Clock.Delta;
        leant += Math.Clamp(wanted - leant, -step, step);
    }

    void FindEnds(Vector2 seen, bool isClamp, bool isHeld)
    {
        const float endless = 1e9f;
        var room = Vector2.Max((mapSize - seen) / 2, default);
        room = new(isLoopHorizontal || !isClamp ? endless : room.X, isLoopVertical || !isClamp ? endless : room.Y);
        (lowest, highest) = (-room, room);
        if (!isHeld)
            return;
        var inRoom = Vector2.Max((roomSize - seen) / 2, default);
        (lowest, highest) = (Vector2.Clamp(roomCentre - inRoom, -room, room), Vector2.Clamp(roomCentre + inRoom, -room, room));
    }

    /// <summary>The place ends there, across or down: what lies in the corner of the view does not come to its middle.</summary>
    public bool IsAtEnd(Vector2 way) => IsAtEnd(way.X, position.X, lowest.X, highest.X) || IsAtEnd(way.Y, position.Y, lowest.Y, highest.Y);

    static bool IsAtEnd(float way, float here, float from, float to) => way < 0 ? here <= from + 1 : here >= to - 1;

    /// <summary>How far above the middle of a row of cells.</summary>
    float WithinRow(float y)
    {
        const float cell = MapConstants.DotPerCell;
        float above = (mapSize.Y / cell - 1) / 2;
        return y - (above - MathF.Ceiling(above - y / cell)) * cell;
    }

    static float Hold(float v, float room) => Math.Clamp(v, -Math.Max(room, 0), Math.Max(room, 0));

    protected override void OnUpdate() { }
}
