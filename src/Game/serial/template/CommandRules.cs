/*
 * Gives the default rules for commands, which titles override where they differ: a member has
 * every command, each can be chosen, none is blue magic, and the order stays as it is.
 */
using Vorn.Data.Master;
using Vorn.Data.User;

namespace Serial.Template.Management;

/// <summary>Who has a command.</summary>
public class CommandData
{
    public virtual bool HasCommand(OwnedCharacterData characterData, Command target) => true;

    public virtual bool IsBlueMagicCommand(Command? command) => false;
}

/// <summary>Whether a command can be chosen now.</summary>
public class CommandAvailableData
{
    public virtual bool IsAvailable(
        OwnedCharacterData targetData,
        Command command,
        IEnumerable<OwnedCharacterData> members,
        IEnumerable<OwnedItemData> items
    ) => true;
}

/// <summary>The order of commands.</summary>
public class CommandSortData
{
    public virtual void SortBattleCommand(OwnedCharacterData characterData) { }

    /// <summary>
    /// The caller gets its own list back and not a copy.
    /// </summary>
    public virtual List<Command> SortBattleCommand(int jobId, List<Command> commandList) => commandList;
}
