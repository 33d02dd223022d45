/*
 * Finds message ids and texts for abilities and items, and tells which contents are commands with
 * an ability list. The overloads that take an id load the master row and hand it to the overload
 * that takes the object. An ability description passes through its message id before Text turns it
 * into words.
 */
using Vorn.Data.Master;
using Vorn.Defaine.Content;

namespace Vorn.Systems;

partial class ContentUtitlity
{
    public static string GetAbilityDescription(Ability? ability) => Text(GetMesIdAbilityDescription(ability));

    public static string GetAbilityDescription(int id) => GetAbilityDescription(MasterManager.GetData<Ability>(id));

    /// <summary>
    /// A null ability, or one without content, gives an empty id rather than an error.
    /// </summary>
    public static string GetMesIdAbilityDescription(Ability? ability) => Of(ability)?.MesIdDescription ?? "";

    /// <summary>
    /// The id is that of an Ability row, not of a Content row.
    /// </summary>
    public static string GetMesIdBattle(int id) => GetMesIdBattle(MasterManager.GetData<Ability>(id));

    public static string GetMesIdItemName(int id) => GetMesIdItemName(MasterManager.GetData<Item>(id));

    public static string GetMesIdItemDescription(Item? item) => GetContentByItem(item)?.MesIdDescription ?? "";

    public static string GetMesIdItemDescription(int id) => GetMesIdItemDescription(MasterManager.GetData<Item>(id));

    /// <summary>Whether it is a command that offers a list of abilities.</summary>
    public static bool IsMagicCommandByContentId(int contentId) =>
        MasterManager.GetData<Content>(contentId) is { TypeId: (int)ContentType.Command } content
        && MasterManager.GetData<Command>(content.TypeValue) is { AbilityGroupId: not 0 };
}
