/*
 * Decides whether a party member can use an ability in a fight or from the menu, finds the command
 * that casts it, and keeps the ability lists under the member's commands current. Two indexes over
 * master rows link command and ability: the command's AbilityGroupId leads to group rows, their
 * TypeId to a kind, and the kind's AbilityTypeId to the ability's TypeId. The battle and menu
 * checks are chains in which the first failure answers, with the cost last. SetTargetAbilityList
 * writes its result into the member's AbilityDictionary.
 */
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Management;

namespace Vorn.Systems;

/// <summary>Who can use which ability now, and by which command.</summary>
public static class AbilityUtility
{
    static readonly MasterIndex<AbilityGroup, int> groups = new(r => r.GroupId);
    static readonly MasterIndex<Chanting, int> kinds = new(r => r.AbilityTypeId);

    /// <summary>Whether a member has an ability that the command offers; with a limit, only fully learned ones count.</summary>
    public static bool CanUseCommand(Command command, OwnedCharacterData member, bool limit)
    {
        bool isByKind = SystemConfig.Instance.IsAbilityGroupCheck();
        // Without the check by kind, a command whose group has no rows offers nothing, even if an
        // owned ability carries the same group number.
        if (!isByKind && groups[command.AbilityGroupId].Length == 0)
            return false;
        // int.MinValue lets every skill level pass, so one loop serves both with and without the
        // limit.
        int least = limit ? ProviderManager.Instance.MagicStoneProvider.GetLearnigValueMax() : int.MinValue;
        foreach (var owned in member.OwnedAbilityList)
        {
            bool isOffered = isByKind ? OffersKind(command, owned.Ability) : owned.Ability.AbilityGroupId == command.AbilityGroupId;
            if (isOffered && owned.SkillLevel >= least)
                return true;
        }
        return false;
    }

    /// <summary>
    /// A group row whose kind is missing yields null, which equals no ability type, so the row is
    /// passed over.
    /// </summary>
    static bool OffersKind(Command command, Ability ability)
    {
        foreach (var group in groups[command.AbilityGroupId])
            if (MasterManager.GetData<Chanting>(group.TypeId)?.AbilityTypeId == ability.TypeId)
                return true;
        return false;
    }

    public static bool CanUseBattleAbility(OwnedCharacterData? member, Command command, OwnedAbility? owned, bool skipsCost)
    {
        const int runsScript = (int)FunctionType.ScriptExecution;
        // An ability with battle function group 0 ends here, and so does one without content,
        // whose id the next checks need.
        if (member is null || owned?.Content is not { } content || owned.Ability is not { BattleFunctionGroupId: not 0 } ability)
            return false;
        if (!ConditionUtility.IsSelectable(member.Parameter, ability, command))
            return false;
        // An invalid content is not refused outright, as it is in the menu: it fails if its first
        // function runs a script or if the filter provider also bars it in battle.
        if (UserDataManager.Instance.CurrentlyInvalidContentIds.Contains(content.Id))
        {
            bool isScript = MasterManager.GetData<FunctionGroup>(ability.BattleFunctionGroupId)?.Function1Id == runsScript;
            if (isScript || ProviderManager.Instance.AbilityFilterProvider.IsInvalidContentIdInBattle(content.Id))
                return false;
        }
        if (SystemConfig.Instance.IsAbilityGroupCheck() && !OffersKind(command, ability))
            return false;
        // skipsCost waives the payment alone; the checks above still hold.
        return skipsCost || IsConsumptionValue(member, ability);
    }

    /// <summary>Whether the member can pay for it.</summary>
    public static bool IsConsumptionValue(OwnedCharacterData? member, Ability ability) =>
        SystemConfig.Instance.AbilityConsumptionType switch
        {
            NumericalDisplayType.QuantitySystem => member != null
                && member.Parameter.CurrentMP >= PassiveContentManagement.Instance.GetMPDiameter(member, ability.UseValue),
            NumericalDisplayType.FrequencySystem => member?.Parameter.CurrentMpCountList.GetValueOrDefault(ability.AbilityLv)
                >= ability.UseValue,
            _ => true,
        };

    /// <summary>
    /// If none of the member's commands casts the ability, the null command makes the answer false.
    /// </summary>
    public static bool CanUseMenuAbility(OwnedCharacterData? member, OwnedAbility? owned) =>
        member != null && owned != null && CanUseMenuAbility(member, GetCommand(member, owned.Ability), owned.Ability, owned.ContentId);

    public static bool CanUseMenuAbility(OwnedCharacterData? member, Command? command, OwnedAbility? owned) =>
        owned != null && CanUseMenuAbility(member, command, owned.Ability, owned.ContentId);

    /// <summary>
    /// The null tests must stay in front, since the later checks read the member's parameter.
    /// </summary>
    public static bool CanUseMenuAbility(OwnedCharacterData? member, Command? command, Ability ability, int contentId) =>
        member != null
        && command != null
        && !ConditionUtility.IsGameOverByUnit(member.Parameter)
        && ConditionUtility.IsSelectable(member.Parameter, ability, command)
        && !UserDataManager.Instance.CurrentlyInvalidContentIds.Contains(contentId)
        && ability.MenuFunctionGroupId != 0
        && IsConsumptionValue(member, ability);

    /// <summary>The member's first command that casts the ability.</summary>
    public static Command? GetCommand(OwnedCharacterData member, Ability ability) => member.CommandList.Find(c => Casts(c, ability));

    /// <summary>
    /// Commands of level 0 or less are left out, so this can be null where GetCommand finds one. Of
    /// equal levels the first in the list wins.
    /// </summary>
    public static Command? GetHighestLevelCommand(OwnedCharacterData member, Ability ability) =>
        member.CommandList.Where(c => c.CommandLv > 0 && Casts(c, ability)).MaxBy(c => c.CommandLv);

    /// <summary>
    /// Takes the first kind row of the ability's type and looks for its Id among the command's
    /// group rows; a type without a kind row is cast by no command.
    /// </summary>
    static bool Casts(Command command, Ability ability) =>
        kinds.First(ability.TypeId) is { } kind && Array.Exists(groups[command.AbilityGroupId], g => g.TypeId == kind.Id);

    public static bool CanEquipped(JobGroup? jobGroup, int jobId) => EquipUtility.CanEquipped(jobGroup, jobId);

    public static bool IsEquipped(OwnedCharacterData? member, int contentId) =>
        member?.OwnedAbilityList.Exists(a => a.Content?.Id == contentId) == true;

    /// <summary>A <see cref="ForAiType"/>; -1 for a kind without one.</summary>
    public static int GetForAiType(Ability? ability) => ability is null ? -1 : kinds.First(ability.TypeId)?.ForAiTypeId ?? -1;

    /// <summary>Brings the lists under the member's commands up to date; what was listed keeps its place, new abilities follow.</summary>
    public static void SetTargetAbilityList(OwnedCharacterData member)
    {
        foreach (var command in member.CommandList)
        {
            var offered = AbilityFilter.GetAbilityList(command, member.OwnedAbilityList, false);
            offered.RemoveAll(a => a.Ability.AbilityGroupId == 0);
            // A list that the command already has stays as it is when nothing is offered now.
            if (offered.Count == 0)
                continue;
            if (!member.AbilityDictionary.TryGetValue(command, out var listed))
            {
                member.AbilityDictionary[command] = [.. offered];
                continue;
            }
            // Matching goes by Ability, so the current owned entry replaces an older one in its
            // place. With [A, null, B] listed and B, C, D offered, B is renewed, C fills the gap
            // and D is appended: [A, C, B, D]. Entries no longer offered are not removed.
            foreach (var ability in offered)
                if (listed.FindIndex(a => a?.Ability == ability.Ability) is >= 0 and var place)
                    listed[place] = ability;
                else if (listed.IndexOf(null) is >= 0 and var gap)
                    listed[gap] = ability;
                else
                    listed.Add(ability);
        }
    }
}
