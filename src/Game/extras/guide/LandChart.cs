using System.Numerics;
using Vorn.Data.Master;

namespace Vorn.UI;

/// <summary>A land outside: as a picture, and as the map itself. It is a blank sheet until the player has come there in any of his games.</summary>
public sealed class LandChart(HabitatAsset row)
{
    const int cell = 16,
        first = 1;

    public int Group => row.GroupId;
    public bool IsOpen { get; } = HasCome(row);
    public int MapId => row.MapId;
    public string PictureGroup => row.AssetGroupName;
    public string Picture => row.AssetName;

    /// <summary>Of the map, in its own units.</summary>
    public Vector2 Size { get; } =
        MasterManager.GetList<Data.Master.Gps>().FirstOrDefault(g => g.MapId == row.MapId) is { } map
            ? new Vector2(map.Width, map.Height) * cell
            : new(4096);

    /// <summary>One for each group: the last whose time has come.</summary>
    public static List<LandChart> All() =>
        [
            .. MasterManager
                .GetList<HabitatAsset>()
                .GroupBy(static h => h.GroupId)
                .Select(static g => new LandChart(g.LastOrDefault(HasCome) ?? g.First())),
        ];

    /// <summary>Whoever has been in two places of the first land has crossed it, whatever his games remember.</summary>
    static bool HasCome(HabitatAsset row) =>
        row.ScenarioId == 0
        || Lair.HasHappened(row.ScenarioId)
        || row.GroupId == first && MasterManager.GetList<GpsPoint>().Count(static p => Lair.HasHappened(p.MapFlag)) > 1;
}
