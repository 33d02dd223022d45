using Vorn.Data.User;

namespace Vorn.Management;

// What the party leaves behind. Stacks stay there when nothing is left of them.
partial class OwnedItemClient
{
    /// <summary>False when not so many are free, or there is no room.</summary>
    public bool EntrustByWarehouse(int contentId, int count)
    {
        if (count < 0 || Data.SearchOwnedItem(contentId) is not { } owned || owned.Count - owned.EquipCount < count)
            return false;
        var stored = FindStored(contentId);
        if ((stored?.Count ?? 0) + count > SystemConfig.Instance.GetItemMaxCount())
            return false;
        if (stored is null)
        {
            Data.WarehouseItemList.Add(stored = new(owned) { Count = 0 });
            stored.EquipInfolist.Clear();
        }
        stored.Count += count;
        RemoveOwnedItem(contentId, count);
        return true;
    }

    /// <summary>False when there are not so many, or the party cannot carry them.</summary>
    public bool WithdrawByWarehouse(int contentId, int count)
    {
        if (count < 0 || FindStored(contentId) is not { } stored || stored.Count < count)
            return false;
        if ((Data.SearchOwnedItem(contentId)?.Count ?? 0) + count > SystemConfig.Instance.GetItemMaxCount())
            return false;
        if (count > 0)
            AddOwnedItem(contentId, count);
        stored.Count -= count;
        return true;
    }

    static OwnedItemData? FindStored(int contentId) => Data.WarehouseItemList.Find(i => i.ContentId == contentId);
}
