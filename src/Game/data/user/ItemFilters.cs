/*
 * Filters lists of owned items for the equipment screens and for battle commands, and tells which
 * jobs or members an item suits. The equipment side combines three questions: whether a piece is
 * free, whether its parts group goes into the slot, and whether the member's job may wear it. The
 * battle side first matches the item with the kind of ability behind the command and then, for
 * commands without an ability, asks about limits on the user. Nothing here changes an item; the
 * methods only read master data, user data and providers.
 */
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Management;

/// <summary>Which items fit a place, a member or a command.</summary>
public static partial class ItemFilters
{
    /// <summary>What the member may put into the slot: free pieces, the highest sort number first.</summary>
    public static List<OwnedItemData> GetEquipItems(IEnumerable<OwnedItemData> source, EquipSlotType slot, OwnedCharacterData target) =>
        [
            .. source
                .Where(i =>
                    IsFree(i)
                    && EquipUtility.IsEquipSlot(i.PartsGroup, slot, target.GetDominantArm(), target.HasTwoSwordStyle)
                    && CanWear(target, i)
                )
                .OrderByDescending(i => i.SortId),
        ];

    /// <summary>The trades that the party knows, in the title's order.</summary>
    public static List<Job> WhoCanWear(OwnedItemData item)
    {
        // Taken once as a list, because each released job is looked up in it by position. A job
        // that is missing there gets -1 and so comes first.
        var order = ProviderManager.Instance.JobInfomationProvider.GetSortJobList().ToList();
        return
        [
            .. UserDataManager
                .Instance.GetReleasedJobsClone()
                .Where(j =>
                    EquipUtility.CanEquipped(item, j.Id)
                    && ProviderManager.Instance.CharacterInfomationProvider.IsDisplayJobInEquipableWindow(j.Id)
                )
                .OrderBy(j => order.IndexOf(j.Id)),
        ];
    }

    /// <summary>Whether somebody who walks along has the trade for it now.</summary>
    public static bool SuitsSomebody(OwnedItemData item)
    {
        var data = UserDataManager.Instance;
        // Indexes without member data are skipped, and the first member who fits ends the search.
        foreach (int member in data.GetMemberIndexList())
            if (data.GetMemberData(member) is { } who && CanWear(who, item))
                return true;
        return false;
    }

    /// <summary>Not everything of it is worn.</summary>
    static bool IsFree(OwnedItemData item) => item.Count != 0 && item.Count != item.EquipCount && !item.IsRemoveItem;

    /// <summary>
    /// Two ways lead to yes: the item's job group contains the member's job, or the provider allows
    /// this content for the member. The second is asked only when the first fails, and neither
    /// without a job group.
    /// </summary>
    static bool CanWear(OwnedCharacterData member, OwnedItemData item)
    {
        // An item that is neither weapon nor armor has no group here, so nobody can wear it.
        int? jobs = item.Weapon?.EquipJobGroupId ?? item.Armor?.EquipJobGroupId;
        if (jobs is null || MasterManager.GetData<JobGroup>(jobs.Value) is not { } group)
            return false;
        return EquipUtility.CanEquipped(group, member.JobId)
            || ProviderManager.Instance.JobInfomationProvider.CanEquipped(member, item.ContentId);
    }

    /// <summary>A copy of the entry that leaves the slot empty.</summary>
    public static OwnedItemData? GetNonEquipItem(
        IEnumerable<OwnedItemData> source,
        EquipSlotType slot,
        EquipSlotType dominantArm,
        bool isTwoSwordStyle
    )
    {
        // Remove entries stand for an empty slot. If several fit, the lowest TypeId wins; if none
        // fits, MinBy gives null and so does the method.
        var entry = source
            .Where(i => i.IsRemoveItem && i.Count != 0 && EquipUtility.IsEquipSlot(i.PartsGroup, slot, dominantArm, isTwoSwordStyle))
            .MinBy(i => i.TypeId);
        return entry is null ? null : new(entry);
    }

    /// <summary>What a member can use by this command in battle.</summary>
    public static IEnumerable<OwnedItemData> GetBattleUseItems(
        OwnedCharacterData user,
        Command selectCommand,
        IEnumerable<OwnedItemData> source
    ) => source.Where(i => IsBattleUseItem(user, selectCommand, i));

    /// <summary>
    /// Applies the same test as GetBattleUseItems but stops at the first hit, so the two agree on
    /// whether there is anything to list.
    /// </summary>
    public static bool HasBattleUseItem(OwnedCharacterData user, Command command, IReadOnlyList<OwnedItemData> source)
    {
        for (int i = 0; i < source.Count; i++)
            if (IsBattleUseItem(user, command, source[i]))
                return true;
        return false;
    }

    /// <summary>
    /// The provider is asked only for commands without an ability, and its true lets the item
    /// through.
    /// </summary>
    static bool IsBattleUseItem(OwnedCharacterData user, Command command, OwnedItemData item) =>
        IsCommandItem(command, item)
        && (command.AbilityId != 0 || ProviderManager.Instance.ItemFilterProvider.IsCharacterUsageRestrictions(user, item));

    /// <summary>
    /// At least one piece must be unworn: with 3 owned and 3 worn, nothing is left to use. The
    /// ability's type then picks the rule, where null means that no ability was found for the
    /// command and the last arm takes the types not named.
    /// </summary>
    static bool IsCommandItem(Command command, OwnedItemData i) =>
        i.Count != 0
        && i.EquipCount < i.Count
        && !i.IsRemoveItem
        && (AbilityType?)MasterManager.GetData<Ability>(command.AbilityId)?.TypeId switch
        {
            null => !i.IsDrink && i.Item?.ThrowFlag != 1 && !i.IsMachine && i.BattleFunctionGroupId != 0,
            AbilityType.Throwing or AbilityType.Throw => i.IsThrowing,
            AbilityType.Drug or AbilityType.Drinking => i.IsDrink,
            AbilityType.Formulation => i.IsPreparation,
            AbilityType.Machine => i.IsMachine,
            _ => !i.IsDrink && i.BattleFunctionGroupId != 0,
        };
}
