using System.Numerics;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>A land outside that the player has come to in any of his games: as a picture, and as the map itself.</summary>
public sealed class LandChart(HabitatAsset row)
{
    const int cell = 16;

    public int Group => row.GroupId;
    public int MapId => row.MapId;
    public string PictureGroup => row.AssetGroupName;
    public string Picture => row.AssetName;

    /// <summary>Of the map, in its own units.</summary>
    public Vector2 Size { get; } =
        MasterManager.GetList<Data.Master.Gps>().FirstOrDefault(g => g.MapId == row.MapId) is { } map
            ? new Vector2(map.Width, map.Height) * cell
            : new(4096);

    /// <summary>One for each group: the last whose time has come.</summary>
    public static List<LandChart> Open() =>
        [
            .. MasterManager
                .GetList<HabitatAsset>()
                .Where(static h => h.ScenarioId == 0 || Lair.HasHappened(h.ScenarioId))
                .GroupBy(static h => h.GroupId)
                .Select(static g => new LandChart(g.Last())),
        ];
}
