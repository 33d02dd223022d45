/*
 * Builds item list rows from content ids and counts. Drops are first turned into pairs of id and
 * count and then take the same way as other sources: an id without master data gives no row, the
 * order is kept, and equal ids are not added up, so two drops of one content make two rows.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Management;

/// <summary>Turns things into the rows of item lists.</summary>
public static partial class ListItemFormatter
{
    /// <summary>
    /// The row carries both the content's own id and its number within its type, which must not be
    /// exchanged in lookups.
    /// </summary>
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

    /// <summary>From content to count.</summary>
    public static List<ItemListContentData> GetContentDataList(IEnumerable<KeyValuePair<int, int>> sourceList) =>
        [
            .. sourceList
                .Select(c => MasterManager.GetData<Content>(c.Key) is { } content ? CreateItemListContentData(content, c.Value) : null)
                .OfType<ItemListContentData>(),
        ];

    /// <summary>What a battle leaves.</summary>
    public static List<ItemListContentData> GetContentDataList(IEnumerable<DropItemData> sourceList) =>
        GetContentDataList(sourceList.Select(d => KeyValuePair.Create(d.ContentId, d.DropValue)));
}
