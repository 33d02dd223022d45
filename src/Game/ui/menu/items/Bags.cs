using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>What the party carries, as lists show it: copies, in the player's own order.</summary>
static class Bags
{
    static readonly OwnedItemClient client = new();

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>Without what is worn to the last piece.</summary>
    public static List<OwnedItemData> Things() =>
        ItemUtility.GetSortedDataList(Data.GetOwnedItemsClone().FindAll(IsListed), Data.NormalOwnedItemSortIdList);

    /// <summary>With what is worn to the last piece.</summary>
    public static List<OwnedItemData> Everything() =>
        ItemUtility.GetSortedDataList(
            Data.GetOwnedItemsClone().FindAll(static i => !i.IsRemoveItem && i.Count != 0),
            Data.NormalOwnedItemSortIdList
        );

    /// <summary>The notebook is there as soon as a name stands in it.</summary>
    public static List<OwnedItemData> Important()
    {
        var things = Data.GetImportantOwnedItemsClone().FindAll(static i => !i.IsRemoveItem && i.Count != 0);
        if (
            Data.OwnedKeyWaordList.Count > 0
            && MasterManager.GetData<Content>(Rows.Content.notebook) is { } row
            && client.CreateOwnedItem(row, 1) is { } notebook
        )
            things.Add(notebook);
        return things;
    }

    static bool IsListed(OwnedItemData item) => !item.IsRemoveItem && item.Count != 0 && item.Count != item.EquipCount;

    public static void Sort(ItemOrganizeId order) => Keep(client.Sort(order).Where(IsListed));

    /// <summary>Puts each of the two in the other's place.</summary>
    public static void Swap(IEnumerable<OwnedItemData> things, OwnedItemData one, OwnedItemData other) =>
        Keep(
            things.Select(i =>
                i.ContentId == one.ContentId ? other
                : i.ContentId == other.ContentId ? one
                : i
            )
        );

    static void Keep(IEnumerable<OwnedItemData> order) => client.UpdateSortList(order.Select(static i => i.ContentId));
}
