/*
 * Turns pairs of a command id and a message key into named menu entries, in the order given. The
 * names are looked up once, while the object is built, so texts that change later need a new
 * object.
 */
using Vorn.Defaine;
using Vorn.Management;

namespace Vorn.Data;

/// <summary>One command of the main menu, with its name in the player's language.</summary>
public sealed record CommandMenuContentData(MenuCommandId Id, string Name);

/// <summary>The main menu, from top to bottom.</summary>
public sealed class CommandMenuData(params ReadOnlySpan<(MenuCommandId Id, string Message)> commands)
{
    /// <summary>For titles without jobs.</summary>
    public CommandMenuData()
        : this(
            (MenuCommandId.Equipment, "MENU_COMMAND_EQUIPMENT"),
            (MenuCommandId.Item, "MENU_COMMAND_ITEM"),
            (MenuCommandId.Magic, "MENU_COMMAND_ABILITY"),
            (MenuCommandId.Status, "MENU_COMMAND_STATUS"),
            (MenuCommandId.Sort, "MENU_COMMAND_FORMATION"),
            (MenuCommandId.Config, "MENU_COMMAND_CONFIG"),
            (MenuCommandId.Interruption, "MENU_COMMAND_REST"),
            (MenuCommandId.Save, "MENU_COMMAND_SAVE"),
            (MenuCommandId.Back, "MENU_COMMAND_BACK")
        ) { }

    /// <summary>
    /// Filled during construction, because a span cannot be kept in a field and read later.
    /// </summary>
    public List<CommandMenuContentData> Contents { get; } = Name(commands);

    static List<CommandMenuContentData> Name(ReadOnlySpan<(MenuCommandId Id, string Message)> commands)
    {
        var named = new List<CommandMenuContentData>();
        // Without a message manager or a text the name is empty, but the entry stays, so order and
        // count still match the commands.
        foreach (var (id, message) in commands)
            named.Add(new(id, MessageManager.Instance?.GetMessageByMessageConclusion(message) ?? ""));
        return named;
    }
}
