using Vorn.Data.Master;
using Vorn.Data.Parameters;
using Vorn.Data.User;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>In which order a member's abilities of one command are listed. A <see cref="SmallMenu"/> offers the ways.</summary>
public static class AbilityOrder
{
    static readonly OwnedCharacterClient client = new();

    /// <param name="chosen">By hand is for the caller to go on with; all others need only <see cref="Sort"/>.</param>
    public static List<CommandEntry> Ways(Action<OrderlyType> chosen)
    {
        List<CommandEntry> ways =
        [
            Way(OrderlyType.Self, MenuText.Of("MENU_ITEM_SORT_IN_SELF"), MenuText.Of("MENU_ABILITY_SORT_IN_SELF_DESC")),
            Way(
                OrderlyType.LearningOrder,
                MenuText.Of("MENU_ABILITY_SORT_LEARNING_ORDER"),
                MenuText.Of("MENU_ABILITY_SORT_LEARNING_ORDER_DESC")
            ),
            Way(
                OrderlyType.MpAscendingOrder,
                MenuText.Of("MENU_ABILITY_SORT_MP_ASCENDING_ORDER"),
                MenuText.Of("MENU_ABILITY_SORT_MP_ASCENDING_ORDER_DESC")
            ),
            Way(
                OrderlyType.MpDescendingOrder,
                MenuText.Of("MENU_ABILITY_SORT_MP_DESCENDING_ORDER"),
                MenuText.Of("MENU_ABILITY_SORT_MP_DESCENDING_ORDER_DESC")
            ),
        ];
        if (SystemConfig.Instance.Language == Language.Ja)
            ways.Add(Way(OrderlyType.Name, MenuText.Of("MENU_ITEM_SORT_NAME"), MenuText.Of("MENU_ABILITY_SORT_NAME_DESC")));
        return ways;

        CommandEntry Way(OrderlyType type, string text, string about) => new(text, () => chosen(type)) { About = about };
    }

    /// <param name="abilities">All places of the command, gaps included.</param>
    public static void Sort(int characterId, Command command, IEnumerable<OwnedAbility?> abilities, OrderlyType type) =>
        client.Sort(characterId, command, [.. abilities], type);

    /// <summary>Puts each of the two in the other's place; one of them may be a gap.</summary>
    public static void Swap(int characterId, Command command, IEnumerable<OwnedAbility?> abilities, int one, int other)
    {
        List<OwnedAbility?> order = [.. abilities];
        (order[one], order[other]) = (order[other], order[one]);
        Sort(characterId, command, order, OrderlyType.Self);
    }
}
