using Vorn.Data.User;

namespace Vorn.Systems;

public static class ItemUtility
{
    /// <summary>
    /// The items in the order of these contents; those not among them follow as they came. Of several items of one content the first is
    /// taken.
    /// </summary>
    public static List<OwnedItemData> GetSortedDataList(IReadOnlyCollection<OwnedItemData> sourceList, IEnumerable<int> ids)
    {
        var first = sourceList.DistinctBy(i => i.ContentId).ToDictionary(i => i.ContentId);
        var result = ids.Where(first.ContainsKey).Select(id => first[id]).ToList();
        var taken = result.Select(i => i.ContentId).ToHashSet();
        result.AddRange(first.Values.Where(i => !taken.Contains(i.ContentId)));
        return result;
    }
}
