/*
 * Narrows owned items by importance, content type, taught ability or command. The methods that
 * return IEnumerable are lazy: they read the source only when enumerated, and again each time,
 * while those that return a List run at once. The magic filters start from the normal items, so an
 * important item never appears in them.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;

namespace Vorn.Management;

partial class ItemFilters
{
    public static IEnumerable<OwnedItemData> GetNormalItems(IEnumerable<OwnedItemData> source) => source.Where(i => !i.IsImportant);

    public static IEnumerable<OwnedItemData> GetImportantItems(IEnumerable<OwnedItemData> source) => source.Where(i => i.IsImportant);

    public static IEnumerable<OwnedItemData> GetItems(IEnumerable<OwnedItemData> source, ContentType type) =>
        source.Where(i => i.TypeId == (int)type);

    public static IEnumerable<OwnedItemData> GetWeponItems(IEnumerable<OwnedItemData> source) => GetItems(source, ContentType.Weapon);

    public static IEnumerable<OwnedItemData> GetArmorItems(IEnumerable<OwnedItemData> source) => GetItems(source, ContentType.Armor);

    /// <summary>How many stacks there are of it.</summary>
    public static int GetItemCount(IEnumerable<OwnedItemData> source, uint itemId) => source.Count(i => i.ItemId == itemId);

    /// <summary>What teaches an ability.</summary>
    public static List<OwnedItemData> GetMagicItems(IEnumerable<OwnedItemData> source) =>
        [.. GetNormalItems(source).Where(i => Teaches(i) != null)];

    /// <summary>
    /// Compares ability ids only, so an ability the character owns at any skill level keeps its
    /// item out.
    /// </summary>
    public static List<OwnedItemData> GetMagicItemsExcludeCharaLearnedMagic(IEnumerable<OwnedItemData> source, OwnedCharacterData target) =>
        [.. GetNormalItems(source).Where(i => Teaches(i) is { } ability && !target.OwnedAbilityList.Exists(a => a.Ability.Id == ability))];

    /// <summary>
    /// Looks at the group's First function alone: when its FunctionId is LearningAbility, Value2 is
    /// the id of the ability. A missing group or another function gives null, which the magic
    /// filters read as teaching nothing.
    /// </summary>
    static int? Teaches(OwnedItemData item) =>
        MasterManager.GetData<FunctionGroup>(item.MenuFunctionGroupId)?.First
            is { FunctionId: (int)FunctionType.LearningAbility, Value2: var ability }
            ? ability
            : null;

    public static IEnumerable<OwnedItemData> GetCommandItems(Command command, IEnumerable<OwnedItemData> source) =>
        source.Where(i => IsCommandItem(command, i));
}
