using System.Numerics;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>Where monsters live: one in the open, or all that share a place with a name.</summary>
/// <param name="place">On the map, counted from its upper left corner.</param>
/// <param name="area">The place with a name; none for the land outside.</param>
public sealed class Lair(LandChart chart, Vector2 place, Area? area)
{
    public LandChart Chart => chart;
    public Vector2 Place => place;
    public bool IsInside => area != null;
    public int AreaId => area?.Id ?? 0;
    public List<Sighting> Dwellers { get; } = [];

    /// <summary>The player has been there, or has met somebody who lives there.</summary>
    public bool IsKnown =>
        Dwellers.Exists(static d => d.IsKnown) || area != null && Points(area.Id).Any(static p => HasHappened(p.MapFlag));

    /// <summary>What it is called, or the nearest place that the player knows; the land itself without one.</summary>
    public string Name { get; } = MenuText.Named((area ?? Nearest(chart, place))?.AreaName);

    static Area? Nearest(LandChart chart, Vector2 place)
    {
        const float gpsSize = 800; // of the chart on which the places are noted
        var near = MasterManager
            .GetList<GpsPoint>()
            .Where(static p => HasHappened(p.MapFlag))
            .MinBy(p => Vector2.DistanceSquared(new Vector2(p.PosX, p.PosY) * chart.Size / gpsSize, place));
        return MasterManager.GetData<Area>(near?.AreaId ?? MasterManager.GetData<Data.Master.Map>(chart.MapId)?.AreaId ?? 0);
    }

    static IEnumerable<GpsPoint> Points(int areaId) => MasterManager.GetList<GpsPoint>().Where(p => p.AreaId == areaId);

    /// <summary>In any of the player's games.</summary>
    internal static bool HasHappened(int flag) => PictureBookSaveManager.Instance.ScenarioFlags.ElementAtOrDefault(flag);
}
