using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;

namespace Vorn.Management;

// The order in which menus show things. New things follow the listed ones.
partial class OwnedItemClient
{
    /// <summary>From this row on the names table lists weapons and armour in their fixed order.</summary>
    const int firstWeapon = 1001;

    static readonly MasterCache<Dictionary<int, int>> fixedOrder = new(() =>
        MasterManager
            .GetList<NameSort>()
            .Where(n => n.Id >= firstWeapon)
            .Select((n, place) => (n.ContentId, place))
            .DistinctBy(n => n.ContentId)
            .ToDictionary()
    );

    public void UpdateSortList(IEnumerable<int> target)
    {
        int[] order = [.. target];
        Data.NormalOwnedItemSortIdList.Clear();
        Data.NormalOwnedItemSortIdList.AddRange(order);
    }

    /// <summary>The things that the party carries in the order asked for; the menus' own order stays.</summary>
    public List<OwnedItemData> Sort(ItemOrganizeId itemOrganizeId)
    {
        var items = Data.NormalOwnedItems;
        if (itemOrganizeId == ItemOrganizeId.Name)
            return
            [
                .. MasterManager
                    .GetList<NameSort>()
                    .Select(n => items.GetValueOrDefault(n.ContentId))
                    .OfType<OwnedItemData>()
                    .Concat(items)
                    .Distinct(),
            ];
        ContentType[] first = itemOrganizeId switch
        {
            ItemOrganizeId.Wepon => [ContentType.Weapon, ContentType.Armor, ContentType.Item],
            ItemOrganizeId.Armor => [ContentType.Armor, ContentType.Weapon, ContentType.Item],
            _ => [ContentType.Item, ContentType.Weapon, ContentType.Armor],
        };
        return
        [
            .. items
                .GroupBy(i => i.Item is { TypeId: not 1 } ? first.Length : Array.IndexOf(first, (ContentType)i.TypeId))
                .OrderBy(g => g.Key)
                .SelectMany(SortKind),
        ];
    }

    /// <summary>By sort number; those with a place in the fixed order share their places by that order.</summary>
    static IEnumerable<OwnedItemData> SortKind(IEnumerable<OwnedItemData> items)
    {
        var order = fixedOrder.Value;
        var named = new Queue<OwnedItemData>(items.Where(i => order.ContainsKey(i.ContentId)).OrderBy(i => order[i.ContentId]));
        return items.OrderBy(i => i.SortId).Select(i => order.ContainsKey(i.ContentId) ? named.Dequeue() : i);
    }
}
