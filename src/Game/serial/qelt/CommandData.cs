/*
 * Decides which commands a member has, in what order they stand in battle and whether one can be
 * chosen now. CommandData holds the ids by which the other rules ask, CommandSortData reorders
 * command lists in place, and CommandAvailableData weighs a single command against conditions and
 * MP. The order in battle is read from EquipmentAbilitys, so the free slots must be filled before
 * the sorting runs.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Systems;

namespace Serial.Qelt.Management;

/// <summary>Commands of which others depend.</summary>
public sealed class CommandData : Template.Management.CommandData, IQeltProvider
{
    public const int Fight = Rows.Command.fight,
        Item = Rows.Command.items,
        Brace = Rows.Command.brace,
        Impersonator = Rows.Command.likewise,
        ToraeruCommandId = Rows.Command.coop,
        HanatsuCommandId = Rows.Command.let_out,
        BlueMagicCommandId = Rows.Command.diary;

    /// <summary>Only who can catch can let go.</summary>
    public override bool HasCommand(OwnedCharacterData characterData, Command target) =>
        target.Id != HanatsuCommandId || characterData.CommandList.Exists(c => c.Id == ToraeruCommandId);

    public override bool IsBlueMagicCommand(Command? command) => command?.Id == BlueMagicCommandId;
}

/// <summary>To fight comes first, to brace right below it, and items last; what was put into free slots stands in the order of the slots.</summary>
public sealed class CommandSortData : Template.Management.CommandSortData, IQeltProvider
{
    const int brace = 1,
        firstSlot = 2,
        nowhere = 99;

    public override void SortBattleCommand(OwnedCharacterData characterData)
    {
        bool isImitator = characterData.JobId == (int)JobInfomationData.JobId.Impressionist,
            isFree = isImitator || ProviderManager.Instance.JobInfomationProvider.IsSuppinJob(characterData.JobId);
        // Whoever imitates has three free slots, at places 2 to 4, because neither fighting nor
        // items are fixed for him; without a job there are two, at 2 and 3, with items at 4.
        int free = isImitator ? 3 : 2;
        // What is no command stays in the list as 0, so that an index is still the number of the
        // slot.
        List<int> slots = isFree ? [.. characterData.EquipmentAbilitys.Take(free).Select(CommandOf)] : [];
        // Place uses up slots as it answers, so it is asked once per command, in list order,
        // before the sorting. Equal places keep their old order. The result must be an array
        // before the list is cleared, or there would be nothing left to read.
        Command[] sorted =
        [
            .. characterData
                .CommandList.Select(c => (Command: c, Place: Place(c.Id)))
                .ToArray()
                .OrderBy(c => c.Place)
                .Select(c => c.Command),
        ];
        characterData.CommandList.Clear();
        characterData.CommandList.AddRange(sorted);

        int Place(int id)
        {
            if (isImitator ? id == CommandData.Impersonator : id == CommandData.Fight)
                return 0;
            if (id == CommandData.Brace)
                return brace;
            // With a job: fight 0, brace 1, the job's own commands 2, items 3.
            if (!isImitator && id == CommandData.Item)
                return firstSlot + (isFree ? 2 : 1);
            if (!isFree)
                return firstSlot;
            // With slots [7, 7] the first command 7 gets place 2 and the second place 3. A command
            // in no slot goes to 99, behind even the items.
            int slot = slots.IndexOf(id);
            if (slot < 0)
                return nowhere;
            slots[slot] = 0; // the same command may stand in the next one, too
            return firstSlot + slot;
        }
    }

    /// <summary>0 for what is no command.</summary>
    static int CommandOf(int contentId) =>
        MasterManager.GetData<Content>(contentId) is { TypeId: (int)ContentType.Command } content ? content.TypeValue : 0;

    /// <summary>What undoes a command stands in its place.</summary>
    public override List<Command> SortBattleCommand(int jobId, List<Command> commandList)
    {
        PutBeside(commandList, CommandData.HanatsuCommandId, CommandData.ToraeruCommandId);
        PutBeside(commandList, Rows.Command.encore, Rows.Command.bow_out);
        return commandList;
    }

    static void PutBeside(List<Command> commands, int undoing, int undone)
    {
        // Both places are taken before anything moves. If the undoing command stood further down,
        // it lands right above the other; if it stood further up, the removal shifts the rest and
        // it lands right below.
        int from = commands.FindIndex(c => c.Id == undoing),
            to = commands.FindIndex(c => c.Id == undone);
        if (from < 0 || to < 0)
            return;
        var command = commands[from];
        commands.RemoveAt(from);
        commands.Insert(to, command);
    }
}

/// <summary>Whoever has left the stage does nothing but come back, and nobody takes a hand that isn't there.</summary>
public sealed class CommandAvailableData : Template.Management.CommandAvailableData, IQeltProvider
{
    public override bool IsAvailable(
        OwnedCharacterData targetData,
        Command command,
        IEnumerable<OwnedCharacterData> members,
        IEnumerable<OwnedItemData> items
    )
    {
        // Must be asked before the condition below, which refuses everything else to a hidden
        // member.
        if (command.Id == Rows.Command.encore)
            return true;
        if (ConditionUtility.IsHavingCondition(targetData.Parameter, ConditionType.Hide))
            return false;
        return command.Id != Rows.Command.together || CanPay(targetData) && HasPartner(targetData, members);
    }

    /// <summary>
    /// The partner must be somebody else, be in the Pair condition and have the MP as well; both
    /// sides are checked against the same price.
    /// </summary>
    static bool HasPartner(OwnedCharacterData member, IEnumerable<OwnedCharacterData> members)
    {
        foreach (var other in members)
            if (other.Id != member.Id && ConditionUtility.IsHavingCondition(other.Parameter, ConditionType.Pair) && CanPay(other))
                return true;
        return false;
    }

    /// <summary>
    /// Without a row for the ability the price is null, and the comparison is false: nobody can
    /// pay.
    /// </summary>
    static bool CanPay(OwnedCharacterData member) =>
        member.Parameter.CurrentMP >= MasterManager.GetData<Ability>(Rows.Ability.hand_in_hand)?.UseValue;
}
