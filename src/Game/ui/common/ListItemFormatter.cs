using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Management;

/// <summary>Turns things into the rows of item lists.</summary>
public static class ListItemFormatter
{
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

    public static ItemListContentData CreateItemListContentData(Content data, int count) =>
        new()
        {
            contentId = data.Id,
            ItemId = data.TypeValue,
            ItemType = data.TypeId,
            Count = count,
            Name = ContentUtitlity.NameWithIcon(data),
            Description = ContentUtitlity.Text(data.MesIdDescription),
        };

    public static List<ItemListContentData> GetContentDataList(IEnumerable<OwnedItemData> sourceList) =>
        [.. sourceList.Select(i => CreateItemListContentData(i, i.Count))];

    /// <summary>From content to count.</summary>
    public static List<ItemListContentData> GetContentDataList(IEnumerable<KeyValuePair<int, int>> sourceList) =>
        [
            .. sourceList
                .Select(c => MasterManager.GetData<Content>(c.Key) is { } content ? CreateItemListContentData(content, c.Value) : null)
                .OfType<ItemListContentData>(),
        ];

    /// <summary>In the order of these contents; the others follow.</summary>
    public static List<ItemListContentData> GetContentDataList(IReadOnlyCollection<OwnedItemData> sourceList, IEnumerable<int> ids) =>
        GetContentDataList(ItemUtility.GetSortedDataList(sourceList, ids));

    /// <summary>What a battle leaves.</summary>
    public static List<ItemListContentData> GetContentDataList(IEnumerable<DropItemData> sourceList) =>
        GetContentDataList(sourceList.Select(d => KeyValuePair.Create(d.ContentId, d.DropValue)));
}
