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

    /// <summary>Whether none of his commands asks for another weapon than this one.</summary>
    public static bool SuitsCommands(OwnedCharacterData member, Weapon weapon) =>
        member.CommandList.TrueForAll(c =>
            c.ReleaseType != (int)CommandReleaseType.Equipment
            || c.ReleaseValue1 == 0
            || c.ReleaseValue1 == weaponGroups.First(weapon.Id)?.GroupId
        );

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

    public static bool IsAvailable(
        OwnedCharacterData member,
        Command command,
        IReadOnlyCollection<OwnedCharacterData> members,
        IReadOnlyList<OwnedItemData> items
    ) => Obstacle(member, command, members, items) is null;

    /// <summary>The text that tells why the command can't be used now; null if it can. The menus of fights ask it in each frame.</summary>
    public static string? Obstacle(
        OwnedCharacterData member,
        Command command,
        IReadOnlyCollection<OwnedCharacterData> members,
        IReadOnlyList<OwnedItemData> items
    )
    {
        const string notNow = "MENU_ABILITY_UNUSABLE";
        if (Blocking(member.Parameter, command) is { } trouble)
            return trouble.MesIdName is null or "" or MasterManager.NoneData ? notNow : trouble.MesIdName;
        var release = (CommandReleaseType)command.ReleaseType;
        if (release == CommandReleaseType.Equipment && !HaveTargetEquipment(member, command))
            return "BATTLE_OTHER_WEAPON";
        bool isOpen = release switch
        {
            CommandReleaseType.PartnerSurvival => IsSurvivalMember(command, members),
            CommandReleaseType.Equipment => true,
            _ => ContentUtitlity.GetContentOfTypeValue(ContentType.Command, command.Id) is not { } content
                || !UserDataManager.Instance.CurrentlyInvalidContentIds.Contains(content.Id),
        };
        if (!isOpen || !ProviderManager.Instance.CommandAvailableProvider.IsAvailable(member, command, members, items))
            return notNow;

        var ability = MasterManager.GetData<Ability>(command.AbilityId);
        if (command.ExecutionType != (int)ExecutionType.ToList)
            return ability?.RengeId == (int)AbilityRangeType.AllOtherSelf && members.Count == 1 ? notNow : null;
        if (command.ListType == (int)CommandListType.Item)
            return ItemFilters.HasBattleUseItem(member, command, items) || ability is null && IsChangeEquip(member, items)
                ? null
                : "BATTLE_NOTHING_TO_USE";
        bool listsSummons = SystemConfig.Instance.IsDisplayPhantomBeastInBattleMagic();
        return listsSummons && command.Id == MagicCommandIdInTiro || AbilityUtility.CanUseCommand(command, member, listsSummons)
            ? null
            : "BATTLE_NOTHING_LEARNT";
    }

    /// <summary>Whether no condition of the unit blocks the command; all that matters for enemies.</summary>
    public static bool IsAvailable(CharacterParameterBase unit, Command command) => Blocking(unit, command) is null;

    static Condition? Blocking(CharacterParameterBase unit, Command command)
    {
        var blocking = GroupMasterUtility.GetConditions(command.ConditionGroupId);
        foreach (var condition in unit.CurrentConditionList)
            if (blocking.Contains(condition.Id))
                return condition;
        return null;
    }

    /// <summary>The commands that the member has, in the order of its job.</summary>
    public static List<Command> GetReleaseCommand(OwnedCharacterData? member, List<Command> list)
    {
        var sorted = ProviderManager.Instance.CommandSortProvider.SortBattleCommand(member?.JobId ?? 0, list);
        return sorted.FindAll(c => member is null || IsRelease(member, c));
    }
}
