/*
 * Turns owned items into entries for the item lists. Both list methods end in
 * CreateItemListContentData, so a value that the lists are to show is copied there.
 */
using Vorn.Data.User;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Management;

partial class ListItemFormatter
{
    /// <summary>
    /// The count is given apart from the data, so a caller may show another number than data.Count.
    /// Category, IsFocus and IsFlash are not set and keep their defaults.
    /// </summary>
    public static ItemListContentData CreateItemListContentData(OwnedItemData data, int count) =>
        new()
        {
            contentId = data.ContentId,
            ItemId = data.ItemId,
            ItemType = data.TypeId,
            Count = count,
            SortId = data.SortId,
            Name = data.Name,
            Description = data.Deiscription,
            ParameterMessage = data.ParameterMessage,
            IsImportant = data.IsImportant,
            ListType = data.ListTypeId,
            EquipCount = data.EquipCount,
            FormulationSelectedCount = data.FormulationSelectedCount,
        };

    public static List<ItemListContentData> GetContentDataList(IEnumerable<OwnedItemData> sourceList) =>
        [.. sourceList.Select(i => CreateItemListContentData(i, i.Count))];

    /// <summary>In the order of these contents; the others follow.</summary>
    public static List<ItemListContentData> GetContentDataList(IReadOnlyCollection<OwnedItemData> sourceList, IEnumerable<int> ids) =>
        GetContentDataList(ItemUtility.GetSortedDataList(sourceList, ids));
}
