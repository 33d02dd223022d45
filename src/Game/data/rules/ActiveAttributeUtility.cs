/*
 * Turns a weapon's group numbers into lists through GroupMasterUtility: EffectiveSpecies into
 * species, WeakAttribute into elements.
 */
using Vorn.Data.Master;
using Vorn.Data.User;

namespace Vorn.Systems;

/// <summary>The elements that weapons attack with, and the species they are good against.</summary>
public static class ActiveAttributeUtility
{
    public enum ActiveType
    {
        Attribute,
        Race,
    }

    /// <summary>
    /// An item that is no weapon gives an empty list, so callers can loop over the result without a
    /// null test.
    /// </summary>
    public static IReadOnlyList<int> GetActiveAttribute(OwnedItemData data, ActiveType activeType) =>
        data.Weapon is { } weapon ? GetActiveAttribute(weapon, activeType) : [];

    public static IReadOnlyList<int> GetActiveAttribute(Weapon weapon, ActiveType activeType) =>
        activeType == ActiveType.Race
            ? GroupMasterUtility.GetRaceList(weapon.EffectiveSpecies)
            : GroupMasterUtility.GetActiveAttributeList(weapon.WeakAttribute);
}
