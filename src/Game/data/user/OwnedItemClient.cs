/*
 * Adds to and takes from the party's bags, money, spells and magic stones, all of which live in
 * UserDataManager.Instance; the client has no state of its own. AddOwnedItem looks up the content,
 * sends it by its type to AddAbility, AddMagicStone or AddGil, and puts anything else into the
 * normal or the important bag. RemoveOwnedItem goes the other way and drops a stack that has run
 * out, together with its place in the sort order.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;

namespace Vorn.Management;

/// <summary>Changes what the party owns.</summary>
public sealed partial class OwnedItemClient
{
    static UserDataManager Data => UserDataManager.Instance;

    public void Initialize()
    {
        // Empties both bags, the sort order and the money. Warehouse, spells and magic stones are
        // not touched here.
        Data.NormalOwnedItems.Clear();
        Data.ImportantOwendItems.Clear();
        Data.NormalOwnedItemSortIdList.Clear();
        Data.OwendGil = Data.TotalGil = 0;
    }

    public void AddOwnedItem(int contentId, int count)
    {
        if (MasterManager.GetData<Content>(contentId) is { } content)
            AddOwnedItem(content, count);
        else
            Log.Error($"There is no content {contentId}");
    }

    /// <summary>Abilities, magic stones and money go where they belong; of everything else there is one stack with as many as the game allows.</summary>
    public void AddOwnedItem(Content targetData, int count)
    {
        // These three types return before a stack is made; count matters only for money, as a
        // spell or stone is either known or not.
        switch ((ContentType)targetData.TypeId)
        {
            case ContentType.Ability:
                AddAbility(targetData.Id);
                return;
            case ContentType.MagicStone:
                AddMagicStone(targetData.Id);
                return;
            case ContentType.Gil:
                AddGil(count);
                return;
        }
        // The new stack is made even if the party has one already, because only the stack can tell
        // by IsImportant which bag it belongs in.
        if (CreateOwnedItem(targetData, count) is not { } added)
        {
            Log.Error($"Content {targetData.Id} cannot be owned");
            return;
        }
        int most = SystemConfig.Instance.GetItemMaxCount();
        var items = added.IsImportant ? Data.ImportantOwendItems : Data.NormalOwnedItems;
        // Count is capped before the sum as well, so that a huge count cannot overflow it. With a
        // limit of 99, 95 owned and 10 added make 99.
        if (items.TryGetValue(targetData.Id, out var owned))
            owned.Count = Math.Min(owned.Count + Math.Min(count, most), most);
        else
        {
            added.Count = Math.Min(count, most);
            items.Add(added);
        }
    }

    /// <summary>A stack that nobody owns yet; nothing for contents that are no things.</summary>
    public OwnedItemData? CreateOwnedItem(Content content, int count)
    {
        // The type tells in which master table TypeValue is a row. A missing row fails the "when"
        // and ends in null, just like a type that is no thing.
        OwnedItemData? item = (ContentType)content.TypeId switch
        {
            ContentType.Item when MasterManager.GetData<Item>(content.TypeValue) is { } thing => new(content, thing, count),
            ContentType.Weapon when MasterManager.GetData<Weapon>(content.TypeValue) is { } weapon => new(
                content,
                weapon,
                count,
                MasterManager.GetData<Ability>(weapon.TriggerAbilityId)
            ),
            ContentType.Armor when MasterManager.GetData<Armor>(content.TypeValue) is { } armor => new(
                content,
                armor,
                count,
                MasterManager.GetData<Ability>(armor.TriggerAbilityId)
            ),
            _ => null,
        };
        // Runs for null too, so it has to accept that.
        UpdateParameterText(item);
        return item;
    }

    public bool HasItem(int contentId) => Data.SearchOwnedItem(contentId) is { Count: > 0 };

    /// <summary>Whether a piece is there that nobody wears.</summary>
    public bool HasImportantItem(int contentId) => Data.SearchOwnedItem(contentId) is { } item && item.Count > item.EquipCount;

    public void AddMagicStone(int id) => Data.OwnedMagicStoneList.AddOnce(id);

    /// <summary>Every member learns the new magic.</summary>
    public void AddAbility(int id)
    {
        // AddOwnedMagic throws when the id is no content of type Ability, and then the members are
        // not updated either.
        new UserDataClient().AddOwnedMagic(id);
        new OwnedCharacterClient().UpdateOwnedMagicFromHisotry();
    }

    public void AddGil(int value)
    {
        // The sum is made in long, since two large int values could turn negative before the limit
        // is applied. TotalGil is held only by the range of int and does not fall in RemoveGil.
        Data.OwendGil = (int)Math.Min((long)Data.OwendGil + value, SystemConfig.Instance.GetGilMaxCount());
        Data.TotalGil = (int)Math.Min((long)Data.TotalGil + value, int.MaxValue);
        AchievementManager.Instance.SetProgress(AchievementManager.Type.OwnedGil, value, 0, true);
    }

    public void RemoveGil(int value)
    {
        // Paying 500 out of 300 is logged and still leaves 0.
        if (value > Data.OwendGil)
            Log.Error("RemoveGil Error : Lower limit error");
        Data.OwendGil = Math.Max(Data.OwendGil - value, 0);
    }

    public void RemoveOwnedItem(int contentId, int count)
    {
        if (MasterManager.GetData<Content>(contentId) is { } content)
            RemoveOwnedItem((ContentType)content.TypeId, content.TypeValue, count);
    }

    /// <summary>Takes from the stack of this item, weapon or armour; an empty stack goes.</summary>
    public void RemoveOwnedItem(ContentType itemType, int itemId, int count)
    {
        // Both type and id are compared, because ids come from separate tables: an item and a
        // weapon may both have the id 5.
        if (
            Data.NormalOwnedItems.Concat(Data.ImportantOwendItems).FirstOrDefault(i => i.TypeId == (int)itemType && i.ItemId == itemId)
            is not { } owned
        )
        {
            Log.Error($"OwnedItemClient : RemoveOwnedItem target not found item id : {itemId}");
            return;
        }
        // The count is lowered first and then tested: 3 less 2 keeps the stack with 1, 2 less 2
        // removes it.
        if ((owned.Count -= count) >= 1)
            return;
        if (owned.IsImportant)
            Data.ImportantOwendItems.Remove(owned.ContentId);
        else
        {
            // Only the normal bag has a sort order, so only here an id has to leave it.
            Data.NormalOwnedItems.Remove(owned.ContentId);
            Data.NormalOwnedItems.Compact();
            Data.NormalOwnedItemSortIdList.Remove(owned.ContentId);
        }
    }
}
