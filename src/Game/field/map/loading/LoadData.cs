using System.Numerics;
using Vorn.Data.Master;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>How the field is seen: from near, or from high above.</summary>
public enum ViewType
{
    Normal,
    Bird,
}

/// <summary>Which map comes next, and where and how one arrives there.</summary>
public sealed class LoadData
{
    /// <summary>Somebody stands here: the cell with the depth of the floor, and the sides that he faces.</summary>
    public readonly record struct EntityInfo(Vector3 Position, int Direction);

    /// <summary>An arrival at an exact place, from a saved game or by a script.</summary>
    public sealed record MapInfo(
        EntityInfo Player,
        EntityInfo Companion,
        int MoveCount,
        int SubtractSteps,
        SaveGpsData GpsData,
        string TelepoCacheData
    );

    public int MapId { get; set; }

    /// <summary>Runs on arrival.</summary>
    public string? ScriptName { get; set; }

    /// <summary>Those who must be there for it.</summary>
    public string[] SceneGroups { get; private set; } = [];
    public AreaType AreaType { get; private set; }

    /// <summary>Group and name of the map's files; empty when the tables have no such map.</summary>
    public string AssetGroupName { get; private set; } = "";
    public string AssetName { get; private set; } = "";

    /// <summary>Where one arrives; -1 for an exact place.</summary>
    public int Point { get; set; } = -1;
    public int TransportationId { get; set; }
    public MapInfo? InfoData { get; private set; }
    public int MonsterSetId { get; private set; }
    public int BgmId { get; private set; }
    public ViewType Type { get; set; }

    /// <summary>The music goes on.</summary>
    public bool SkipFadeoutBgm { get; set; }

    public bool IsRestoreData() => InfoData != null;

    /// <summary>The story of the saved game is over.</summary>
    public bool IsClearSave { get; private set; }

    /// <summary>Whether another request leads to the same place.</summary>
    public bool IsSameAs(LoadData other) =>
        (MapId, Point, InfoData, Type, ScriptName) == (other.MapId, other.Point, other.InfoData, other.Type, other.ScriptName);

    /// <summary>Back to where the game was saved.</summary>
    public void RestoreSaveData()
    {
        var (manager, saved) = (SaveMapManager.Instance, SaveMapManager.Instance.SaveData);
        SetMap(saved.MapId);
        (Point, TransportationId) = (saved.PointIn, saved.TransportationId);
        var player = new EntityInfo(manager.PlayerEntity.Position, manager.PlayerEntity.Direction);
        var companion = manager.CompanionEntity is { } c ? new(c.Position, c.Direction) : player;
        InfoData =
            Point == -1 ? new(player, companion, saved.MoveCount, saved.SubtractSteps, manager.GpsData, saved.TelepoCacheData) : null;
        IsClearSave = UserDataManager.Instance.GetCompleteFlag();
        ScriptName = MasterManager.GetData<Script>(saved.ScriptId)?.ScriptName ?? saved.Scene;
        SceneGroups = saved.SceneGroups;
        bool flies =
            MasterManager.GetData<Transportation>(TransportationId) is { } vehicle
            && PlaneTable.Contains((TransportationType)vehicle.TypeId);
        Type = flies ? ViewType.Bird : (ViewType)saved.ViewType;
    }

    /// <summary>Through a way out of the present map.</summary>
    public void NextMapData(PropertyGotoMap property, ViewType type) => NextMapData(property.MapId, property.PointId, type);

    public void NextMapData(int mapId, int point, ViewType type)
    {
        SetMap(mapId);
        (Point, Type, TransportationId) = (point, type, (int)TransportationType.Player);
    }

    /// <summary>To an exact place.</summary>
    public void NextMapData(int mapId, Vector3 cellPos, int transportationId, int direction, ViewType type)
    {
        SetMap(mapId);
        (TransportationId, Type) = (transportationId, type);
        var (here, saved) = (new EntityInfo(cellPos, direction), SaveMapManager.Instance.SaveData);
        InfoData = new(here, here, saved.MoveCount, saved.SubtractSteps, SaveMapManager.Instance.GpsData, saved.TelepoCacheData);
    }

    void SetMap(int mapId)
    {
        MapId = mapId;
        var map = MasterManager.GetData<Data.Master.Map>(mapId);
        AssetGroupName = map?.AssetName ?? "";
        AssetName = map?.MapName ?? "";
        MonsterSetId = map?.MonsterSetId ?? 0;
        BgmId = map?.BgmId ?? 0;
        AreaType = (AreaType)(MasterManager.GetData<Area>(map?.AreaId ?? 0)?.MapType ?? (int)AreaType.None);
    }
}
