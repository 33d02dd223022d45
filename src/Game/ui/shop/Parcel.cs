using System.Globalization;
using Engine;
using Serial;
using Vorn.Data.User;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>A thing that lies on one side and may go to the other one.</summary>
public sealed record Parcel(OwnedItemData Thing, int Here, int There, int Most)
{
    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>What the party carries and nobody wears.</summary>
    public static List<Parcel> InBags() => [.. Bags.Things().Select(static i => Of(i, Stored(i.ContentId), Stored(i.ContentId)))];

    public static List<Parcel> OnShelf() =>
        [
            .. Data.GetWarehouseItemsClone()
                .Where(static i => !i.IsRemoveItem && i.Count != 0)
                .Select(static i =>
                    Data.SearchOwnedItem(i.ContentId) is { } owned ? Of(i, owned.Count - owned.EquipCount, owned.Count) : Of(i, 0, 0)
                ),
        ];

    static int Stored(int contentId) => Data.WarehouseItemList.Find(i => i.ContentId == contentId)?.Count ?? 0;

    /// <param name="taken">Places there that are not free: what is worn needs one, too.</param>
    static Parcel Of(OwnedItemData thing, int there, int taken)
    {
        int here = thing.Count - thing.EquipCount,
            room = SystemConfig.Instance.GetItemMaxCount() - taken;
        bool isAllowed = ProviderManager.Instance.WarehouseProvider.IsWarehouseTarget(thing.ContentId);
        return new(thing, here, there, isAllowed ? Math.Clamp(room, 0, here) : 0);
    }
}

/// <summary>How many are here, and how many there.</summary>
public sealed partial class ParcelRow : ChoiceRow<Parcel>
{
    partial IconTextView iconTextView { get; set; }
    partial Label hereText { get; set; }
    partial Label thereText { get; set; }

    protected override void Show(Parcel entry)
    {
        iconTextView.SetIconText(entry.Thing.Name);
        hereText.Text = entry.Here.ToString(CultureInfo.InvariantCulture);
        thereText.Text = entry.There == 0 ? "-" : entry.There.ToString(CultureInfo.InvariantCulture);
    }

    protected override void SetTextColor(Color color) => iconTextView.SetTextColor(color);
}
