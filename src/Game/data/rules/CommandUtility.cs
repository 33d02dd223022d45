using Serial;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Management;

namespace Vorn.Systems;

/// <summary>Which commands a member has, and which it can use now.</summary>
public static class CommandUtility
{
    /// <summary>The command that lists summons among its magic.</summary>
    const int MagicCommandIdInTiro = 7;

    static readonly MasterIndex<WeaponGroup, int> weaponGroups = new(r => r.WeaponId);

    public static bool IsRelease(OwnedCharacterData member, Command command) =>
        (CommandReleaseType)command.ReleaseType switch
        {
            CommandReleaseType.HaveConditionType => HaveTargetCondition(member, command),
            CommandReleaseType.NotHaveConditionType => !HaveTargetCondition(member, command),
            _ => true,
        };

    public static bool HaveTargetCondition(OwnedCharacterData member, Command command) =>
        ProviderManager.Instance.CommandProvider.HasCommand(member, command)
        && member.Parameter.CurrentConditionList.Exists(c => c.Id == command.ReleaseValue1 || c.Id == command.ReleaseValue2);

    /// <summary>Whether the member holds weapons of the groups that the command asks for.</summary>
    public static bool HaveTargetEquipment(OwnedCharacterData member, Command command)
    {
        var held = member
            .EquipmentData.Values.Select(i => i.Weapon is { } weapon ? weaponGroups.First(weapon.Id)?.GroupId ?? 0 : 0)
            .ToHashSet();
        return Holds(command.ReleaseValue1) && Holds(command.ReleaseValue2);
        bool Holds(int group) => group == 0 || held.Contains(group);
    }

    /// <summary>Whether both partners of the command are there and standing.</summary>
    public static bool IsSurvivalMember(Command command, IReadOnlyCollection<OwnedCharacterData> members)
    {
        return Stands(command.ReleaseValue1) && Stands(command.ReleaseValue2);
        bool Stands(int status) =>
            members.FirstOrDefault(m => m.characterStatusId == status) is { } partner
            && !ConditionUtility.IsGameOverByUnit(partner.Parameter);
    }

    /// <summary>Whether there is anything to take off or put on in battle.</summary>
    public static bool IsChangeEquip(OwnedCharacterData member, IReadOnlyList<OwnedItemData> items) =>
        SystemConfig
            .Instance.GetBattleChanegSlot()
            .Exists(slot =>
                slot != EquipSlotType.Non
                && (
                    member.EquipmentData.GetValueOrDefault(slot)?.IsRemoveItem != true
                    || ItemFilters.GetEquipItems(items, slot, member).Count > 0
                )
            );

    /// <summary>The menus of fights ask it in each frame.</summary>
    public static bool IsAvailable(
        OwnedCharacterData member,
        Command command,
        IReadOnlyCollection<OwnedCharacterData> members,
        IReadOnlyList<OwnedItemData> items
    )
    {
        if (!IsAvailable(member.Parameter, command))
            return false;
        bool released = (CommandReleaseType)command.ReleaseType switch
        {
            CommandReleaseType.PartnerSurvival => IsSurvivalMember(command, members),
            CommandReleaseType.Equipment => HaveTargetEquipment(member, command),
            _ => ContentUtitlity.GetContentOfTypeValue(ContentType.Command, command.Id) is not { } content
                || !UserDataManager.Instance.CurrentlyInvalidContentIds.Contains(content.Id),
        };
        if (!released || !ProviderManager.Instance.CommandAvailableProvider.IsAvailable(member, command, members, items))
            return false;

        var ability = MasterManager.GetData<Ability>(command.AbilityId);
        if (command.ExecutionType != (int)ExecutionType.ToList)
            return ability?.RengeId != (int)AbilityRangeType.AllOtherSelf || members.Count != 1;
        if (command.ListType == (int)CommandListType.Item)
            return ItemFilters.HasBattleUseItem(member, command, items) || ability is null && IsChangeEquip(member, items);
        bool listsSummons = SystemConfig.Instance.IsDisplayPhantomBeastInBattleMagic();
        return listsSummons && command.Id == MagicCommandIdInTiro || AbilityUtility.CanUseCommand(command, member, listsSummons);
    }

    /// <summary>Whether no condition of the unit blocks the command; all that matters for enemies.</summary>
    public static bool IsAvailable(CharacterParameterBase unit, Command command)
    {
        var blocking = GroupMasterUtility.GetConditions(command.ConditionGroupId);
        foreach (var condition in unit.CurrentConditionList)
            if (blocking.Contains(condition.Id))
                return false;
        return true;
    }

    /// <summary>The commands that the member has, in the order of its job.</summary>
    public static List<Command> GetReleaseCommand(OwnedCharacterData? member, List<Command> list)
    {
        var sorted = ProviderManager.Instance.CommandSortProvider.SortBattleCommand(member?.JobId ?? 0, list);
        return sorted.FindAll(c => member is null || IsRelease(member, c));
    }
}
