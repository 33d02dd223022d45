using System.Numerics;
using Vorn.Data.Master;

namespace Vorn.Map;

/// <summary>So many steps lie between two meetings with monsters.</summary>
public readonly record struct RequiredStepsRange(int Min, int Max);

/// <summary>A kind of ground: how many steps one on it counts for, and where one fights there.</summary>
public readonly record struct FootInformation(int TypeId, int SubtrackStep, int BattleBgAssetId);

/// <summary>What can happen on a cell. An own place to fight above 0 counts before that of the ground.</summary>
public sealed record EncountInfo(FootInformation? FootInfo, EncountTable? Table, int OverwriteBattleBackgroundId);

/// <summary>The grounds of a map, and who is met on them.</summary>
public sealed class MapAttribute
{
    readonly Dictionary<int, FootInformation> footInfoList = [];
    readonly EncountTable? defaultEncountData;
    readonly FootInformation defaultFootInfo;

    public RequiredStepsRange StepsRange { get; }

    /// <summary>Null for a map without grounds of its own.</summary>
    public AttributeEncount? EncountData { get; }

    /// <summary>Monsters of the whole map count before those of its parts.</summary>
    public MapAttribute(Data.Master.Map map, MapAssetData data)
    {
        StepsRange = new(map.RequiredStepsMin, map.RequiredStepsMax);
        foreach (var row in MasterManager.GetList<Data.Master.FootInformation>())
            footInfoList[row.TypeId] = new(row.TypeId, row.SubtractSteps, row.BattleBackgroundAssetId);
        (defaultEncountData, defaultFootInfo) = (EncountTable.Create(map.MonsterSetId), new(0, map.SubtractSteps, 0));
        if (data.AttributeInfo?.CollisionMap.layers is [var grounds, ..])
            EncountData = new(data.MapRange, grounds, data.EncountGridData, data.EncountGridOthers);
    }

    /// <summary>The kind of ground; 0 for none.</summary>
    public int GetCellAttribute(Vector2 cell) => EncountData?.GetCellAttribute(cell) ?? 0;

    /// <summary>Null where nothing is ever met.</summary>
    public EncountInfo? GetCurrentCellEncountTable(Vector2 cell)
    {
        if (defaultEncountData != null)
            return new(defaultFootInfo, defaultEncountData, 0);
        if (EncountData is not { } grounds)
            return null;
        FootInformation? found = footInfoList.TryGetValue(grounds.GetCellAttribute(cell), out var foot) ? foot : null;
        if (foot.BattleBgAssetId == Rows.BattleBackgroundAsset.meadow && !grounds.IsSeaInSight(cell))
            found = foot with { BattleBgAssetId = Rows.BattleBackgroundAsset.fields };
        return new(found, grounds.GetCurrentEncountTable(cell), grounds.OverwriteBattleBackgroundId);
    }
}
