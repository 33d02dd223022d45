/*
 * Ties together the bestiary's tables when it is created: land charts, sightings of monsters, and
 * the lairs where they dwell. The constructor reads the sightings first, then follows each one's
 * habitat group to its points, and Settle links sighting and lair both ways. Later changes to the
 * saved game don't rebuild these lists.
 */
using System.Numerics;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>Everything that the bestiary knows, as it is when the player opens it.</summary>
public sealed class Bestiary
{
    public IReadOnlyList<LandChart> Charts { get; } = LandChart.All();
    public IReadOnlyList<Sighting> Sightings { get; }
    public List<Lair> Lairs { get; } = [];

    /// <summary>Pictures that several screens show.</summary>
    public AssetSet Files { get; } = new();

    public Bestiary()
    {
        // Groups for which no sighting could be created give null, and OfType drops them.
        Sightings = [.. MasterManager.GetList<PictureBookGroup>().GroupBy(static g => g.Group).Select(Read).OfType<Sighting>()];
        var groups = MasterManager.GetList<HabitatPointGroup>().ToLookup(static g => g.GroupId);
        // A group names its points by first id and count: 100 and 3 mean 100, 101 and 102. Points
        // without a row, and groups without a chart, are passed over.
        foreach (var sighting in Sightings)
        foreach (var group in groups[sighting.HabitatGroup])
            if (Charts.FirstOrDefault(c => c.Group == group.AssetGroupId) is { } chart)
                foreach (int point in Enumerable.Range(group.BaseId, group.PointMax))
                    if (MasterManager.GetData<HabitatPoint>(point) is { } row)
                        Settle(sighting, chart, row);
    }

    Sighting? Read(IGrouping<int, PictureBookGroup> group)
    {
        var first = Sighting.Create(Files, group.Key, MasterManager.GetData<PictureBook>(group.First().PictureBookId));
        // Further entries of this type are created with the first sighting handed over, and only
        // the first is returned.
        if (first != null)
            foreach (var other in group.Skip(1).Where(static g => g.GroupType == (int)PictureBookUtility.GroupType.defalutGroup))
                Sighting.Create(Files, group.Key, MasterManager.GetData<PictureBook>(other.PictureBookId), first);
        return first;
    }

    /// <summary>All ways into a place are one.</summary>
    void Settle(Sighting sighting, LandChart chart, HabitatPoint row)
    {
        var area = MasterManager.GetData<Area>(row.AreaId);
        Vector2 place = new(row.PosX, row.PosY);
        // Inside, chart and area are enough, so a second entrance at another place finds the same
        // lair, which keeps its first place. Outside, the place must match too.
        var lair = Lairs.Find(l => l.Chart == chart && l.AreaId == row.AreaId && (l.IsInside || l.Place == place));
        if (lair is null)
            Lairs.Add(lair = new(chart, place, area));
        // Several points can lead to the same pair, so both lists are checked before adding.
        if (!lair.Dwellers.Contains(sighting))
            lair.Dwellers.Add(sighting);
        if (!sighting.Lairs.Contains(lair))
            sighting.Lairs.Add(lair);
    }
}
