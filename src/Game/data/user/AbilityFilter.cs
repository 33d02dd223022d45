/*
 * Picks abilities by the group rows that a command or a group id points to. Both public methods
 * walk these rows and gather matching abilities from the list given; the command's result also
 * passes through AbilityFilterProvider, which has the last word.
 */
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;

namespace Vorn.Management;

/// <summary>Which of a member's abilities a command lists.</summary>
public static class AbilityFilter
{
    static readonly MasterIndex<AbilityGroup, int> groups = new(r => r.GroupId);

    public static List<OwnedAbility> GetAbilityList(Command? command, IReadOnlyCollection<OwnedAbility> abilityList, bool isTypeCheck)
    {
        if (command is null)
            return [];
        var offered = groups[command.AbilityGroupId];
        // With the group check on, the kind decides alone, and isTypeCheck and the command's level
        // play no part. Otherwise the level limits the list, and the type only if asked for.
        var listed = SystemConfig.Instance.IsAbilityGroupCheck()
            ? offered.SelectMany(group => OfKind(group, abilityList))
            : offered.SelectMany(group =>
                abilityList.Where(a => (!isTypeCheck || a.Ability.TypeId == group.TypeId) && a.Ability.AbilityLv <= command.CommandLv)
            );
        return [.. ProviderManager.Instance.AbilityFilterProvider.GetAbilityList(listed)];
    }

    /// <summary>The abilities of one group; those without any group are in none.</summary>
    public static List<OwnedAbility> GetAbilityListFromAbilityGroupId(int abilityGroupId, IReadOnlyCollection<OwnedAbility> abilityList) =>
        [.. groups[abilityGroupId].SelectMany(group => OfKind(group, abilityList)).Where(a => a.Ability.AbilityGroupId != 0)];

    /// <summary>
    /// The group's TypeId is a key into Chanting, whose AbilityTypeId is what abilities carry;
    /// without that row nothing matches.
    /// </summary>
    static IEnumerable<OwnedAbility> OfKind(AbilityGroup group, IReadOnlyCollection<OwnedAbility> abilities) =>
        MasterManager.GetData<Chanting>(group.TypeId) is { } kind ? abilities.Where(a => a.Ability.TypeId == kind.AbilityTypeId) : [];
}
