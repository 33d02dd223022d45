using System.Numerics;
using Vorn.Data.Master;

namespace Vorn.Map;

/// <summary>For each cell the kind of ground, and who is met there: that depends on the part of the map and on the ground. Scripts change the parts.</summary>
public sealed class AttributeEncount(
    MapRange range,
    TileMapLayerData grounds,
    EncountGridData? grid,
    IReadOnlyDictionary<string, EncountGridData> others
)
{
    /// <summary>From so many cells away one sees the sea.</summary>
    const int sight = 5;
    static readonly MasterIndex<EncountArea, int> areas = new(r => r.EncountAreaGridNumber);

    readonly Dictionary<(int Area, int Ground), EncountTable?> tables = [];
    readonly EncountGridData? usual = grid;
    EncountGridData? current = grid;

    /// <summary>Where one fights, whatever the ground; 0 leaves it to the ground.</summary>
    public int OverwriteBattleBackgroundId { get; private set; }

    public void SetOverwriteBattleBackgroundId(int id) => OverwriteBattleBackgroundId = id;

    /// <summary>Other monsters for the same map; a name that it does not know leads back to the usual ones.</summary>
    public void ChangeEncountData(string? name) =>
        (OverwriteBattleBackgroundId, current) = (0, others.GetValueOrDefault(name ?? "") ?? usual);

    public int GetCellAttribute(Vector2 cell) => At(grounds.data, grounds.width, cell);

    public bool IsSeaInSight(Vector2 cell)
    {
        for (int y = -sight; y <= sight; y++)
        for (int x = -sight; x <= sight; x++)
            if (GetCellAttribute(cell + new Vector2(x, y)) is Rows.FootInformation.sea or Rows.FootInformation.deep_sea)
                return true;
        return false;
    }

    public EncountTable? GetCurrentEncountTable(Vector2 cell)
    {
        if (current is not { } parts || areas.First(At(parts.cells, parts.width, cell)) is not { } area)
            return null;
        var key = (area.Id, GetCellAttribute(cell));
        if (!tables.TryGetValue(key, out var table))
            tables[key] = table = Monsters(area, key.Item2);
        return table;
    }

    static EncountTable? Monsters(EncountArea area, int ground) =>
        EncountTable.Create(
            Array.Find(Serial.ProviderManager.Instance.FootAttribute.CreateEncountAreaTable(area), a => a.AttributeId == ground).MonsterSet
        );

    int At(int[] cells, int width, Vector2 cell)
    {
        int x = (int)cell.X,
            y = (int)cell.Y,
            at = x + range.x + (y + range.y) * width;
        return range.Contains(x, y) && at < cells.Length ? cells[at] : 0;
    }
}
