/*
 * Works out the place, floor and direction at which the player starts on a map, and which names
 * are shown and remembered for it. Enter has two ways: a negative point takes the position of a
 * saved game, which WithWay moves if it is shut in, and any other point is looked up among the
 * entries of the map. Enter also fills the two title fields that TitleToShow reads, so the title
 * belongs to the latest arrival. The ground, and for a saved place the walls, must be ready before
 * Enter is called.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Where one arrives on a map, and under which names.</summary>
public sealed class FieldArrival(FieldGround ground, FieldEntities entities, FieldView view, TelepoCache telepoCache)
{
    /// <summary>
    /// LostPlace brings this inside the map: on a range of 20 by 15 cells it becomes (19, 14).
    /// </summary>
    static readonly Vector2 lostCell = new(32, 42);
    /// <summary>
    /// WithWay tries these in order: the cell itself first, so that nobody is moved without need,
    /// then below, left, right and above.
    /// </summary>
    static readonly Vector2[] besides = [new(0, 0), new(0, 1), new(-1, 0), new(1, 0), new(0, -1)];

    string mapTitleMessageId = "";
    MapTitleType mapTitleType;

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>Message keys of area and map, one of them empty for some places; null where one arrives without a word.</summary>
    public (string Area, string Map)? TitleToShow
    {
        get
        {
            // The silent title types end here too: SetPlaceNames stores their names, but nothing
            // is shown.
            if (
                ground.Map is not { } map
                || mapTitleType is not (MapTitleType.AreaAndMapName or MapTitleType.AreaOnly or MapTitleType.MapOnly)
            )
                return null;
            // The entry's own title goes before that of the map, which is used only when the entry
            // has none.
            return (
                mapTitleType == MapTitleType.MapOnly ? "" : map.GetAreaNameId(),
                mapTitleType == MapTitleType.AreaOnly ? ""
                : mapTitleMessageId is { Length: > 0 } own ? own
                : map.GetTitleId()
            );
        }
    }

    /// <summary>Where the player stands: at the place of the request, or where the game was saved.</summary>
    public (Vector3 Place, Layer Floor, int Direction) Enter(
        IMapAccessor map,
        LoadData? request,
        LiveList<FieldEntity> things,
        (string Area, string Location) before
    )
    {
        (mapTitleType, mapTitleMessageId) = (MapTitleType.None, "");
        // Without a request the entry is 1, so a negative point proves that there is a request.
        int point = request?.Point ?? 1;
        if (point < 0)
        {
            var saved = request!.InfoData ?? throw new InvalidOperationException("Error! NextMapData Exception.");
            // An empty pair holds no names to put back, and the present ones stay.
            if (before != ("", ""))
                (Data.CurrentArea, Data.CurrentLocation) = before;
            RestoreTimer();
            telepoCache.Restore(saved.TelepoCacheData);
            var (cell, floor) = WithWay(saved.Player.Position, SaveMapManager.ParseEntityLayer(saved.Player.Position));
            var place = SaveMapManager.ParseEntityPosition(map, cell);
            // The height follows the floor that WithWay chose, which may differ from the saved
            // one.
            return (place with { Z = MapUtility.GetOnLayerZOrderByLayer(floor) }, floor, saved.Player.Direction);
        }

        // Here one arrives by an entry, yet countdown and cache still come from the save.
        if (request is { IsClearSave: true })
        {
            RestoreTimer();
            telepoCache.Restore(SaveMapManager.Instance.SaveData.TelepoCacheData);
        }
        view.Renderer?.ReflectUvDatas();
        // The title type is still None from the reset above, so an unknown entry shows no title
        // and leaves the stored names alone.
        if (MapManager.SearchPointInEntity(things, point) is not { Property: PropertyPointIn entry } entity)
            return (LostPlace, Layer.BottomLayer, DirectionBitDown);
        (mapTitleMessageId, mapTitleType) = (entry.TitleId, entry.TitleType);
        SetPlaceNames(entry);
        if (entry.LinkObjectId > 0)
            entities.ShowOpen(entry.LinkObjectId);
        var layer = MapManager.GetEntityLayer(entity);
        return (entry.Pos with { Z = MapUtility.GetOnLayerZOrderByLayer(layer) }, layer, entry.Direction);
    }

    /// <summary>A page may be older than a wall or a bridge of the map. Nobody shall be shut in where he has saved.</summary>
    (Vector3 Cell, Layer Floor) WithWay(Vector3 cell, Layer floor)
    {
        if (ground.IsWorld || ground.Map is not { AssetData.CollisionMappingData: var floors })
            return (cell, floor);
        // All floors of one cell are tried before the next cell, the saved floor first. If (10, 5)
        // is shut on each, (10, 6) follows, then (9, 5).
        foreach (var beside in besides)
        foreach (var other in (Layer[])[floor, Layer.GroundLayer, Layer.UpperLayer, Layer.BottomLayer])
        {
            var (x, y) = ((int)(cell.X + beside.X), (int)(cell.Y + beside.Y));
            // The list starts with BottomLayer at 0. A floor that the map lacks gives null and
            // counts as shut, as does a cell outside or one with no direction to leave by.
            int[,]? ways = floors.ElementAtOrDefault(other - Layer.BottomLayer);
            bool isOpen = ways != null && x >= 0 && y >= 0 && x < ways.GetLength(0) && y < ways.GetLength(1) && ways[x, y] != 0;
            if (isOpen && !IsWalled(new(x, y), other))
                return (new(x, y, cell.Z), other);
        }
        // Nothing is open within one step, so the saved place stays.
        return (cell, floor);
    }

    /// <summary>
    /// Walls are entities and are asked for apart from the collision data; one blocks only its own
    /// floor.
    /// </summary>
    bool IsWalled(Vector2 cell, Layer floor)
    {
        foreach (var wall in entities.Walls)
            if (wall.Node.Layer == floor && FieldGround.Flat(ground.CellOf(wall)) == cell)
                return true;
        return false;
    }

    /// <summary>For a request that names no place of the map.</summary>
    Vector3 LostPlace =>
        new(
            ground.Range.ToWorld(Vector2.Min(lostCell, new(ground.Range.width - 1, ground.Range.height - 1))),
            MapUtility.GetOnLayerZOrderByLayer(Layer.BottomLayer)
        );

    /// <summary>Menus and saved games name the place as its entry does.</summary>
    static void SetPlaceNames(PropertyPointIn entry)
    {
        if (entry.TitleType == MapTitleType.None)
            return;
        // An entry without a title of its own leaves the stored location as it was, unless it
        // names only the area.
        if (entry.TitleType is MapTitleType.AreaOnly or MapTitleType.SilenceAreaOnly)
            Data.CurrentLocation = "";
        else if (entry.TitleId != "")
            Data.CurrentLocation = entry.TitleId;
        if (entry.TitleType is MapTitleType.MapOnly or MapTitleType.SilenceMapOnly)
            Data.CurrentArea = "";
    }

    static void RestoreTimer()
    {
        // The running countdown is reset even if none was saved. The elapsed seconds go in last,
        // once the countdown they belong to is set.
        var timers = TimerInstanceManager.Instance;
        timers.InGameLoadResetTimer();
        if (SaveMapManager.Instance.TimerData is not { } saved)
            return;
        timers.SetGrobalTimer(saved.RequiredSeconds, saved.GetConvertUpdateStateList(), saved.ScriptNameList, saved.IsDisplayUI);
        timers.SetGrobalTimerElapsedSeconds(saved.ElapsedSeconds);
    }
}
