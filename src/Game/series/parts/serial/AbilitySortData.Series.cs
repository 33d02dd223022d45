/*
 * Keeps the given order by default and returns the same list, not a copy.
 */
using Vorn.Data.User;

namespace Serial.Template.Management;

partial class AbilitySortData
{
    public virtual List<OwnedAbility> SortAbilityList(List<OwnedAbility> baseAbilityList) => baseAbilityList;
}
