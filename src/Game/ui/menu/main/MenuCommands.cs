using Vorn.Defaine;

namespace Vorn.UI;

/// <summary>What the commands of the main menu open.</summary>
static class MenuCommands
{
    /// <summary>
    /// The name of a screen's template for each command; one that has none can't be chosen. A <see cref="MemberScreen"/> is opened for a member, whom the
    /// player chooses first.
    /// </summary>
    public static readonly IReadOnlyDictionary<MenuCommandId, string> Screens = new Dictionary<MenuCommandId, string>
    {
        [MenuCommandId.Equipment] = "equipment_info",
        [MenuCommandId.Item] = "item_info",
        [MenuCommandId.Magic] = "ability_info",
        [MenuCommandId.Config] = "config",
        [MenuCommandId.Job] = "jobchange_info",
        [MenuCommandId.Ability] = "ability_change_info",
        [MenuCommandId.Words] = "words_info",
        [MenuCommandId.Status] = "status_details",
        [MenuCommandId.Interruption] = "interruption_info",
        [MenuCommandId.Save] = "save_info",
        [MenuCommandId.Load] = "load_info",
    };
}
