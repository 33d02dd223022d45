/*
 * Looks up the species an armour resists through the group tables; an owned item without armour
 * yields an empty list.
 */
using Vorn.Data.Master;
using Vorn.Data.User;

namespace Vorn.Systems;

/// <summary>The species that armour wards off.</summary>
public static class RaceUtility
{
    public static IReadOnlyList<int> GetRaceList(OwnedItemData data) => data.Armor is { } armor ? GetRace(armor) : [];

    public static IReadOnlyList<int> GetRace(Armor armor) => GroupMasterUtility.GetRaceList(armor.ResistanceSpecies);
}
