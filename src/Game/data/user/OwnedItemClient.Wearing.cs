/*
 * Notes in the EquipInfolist of each stack who wears a piece of it and in which slots; EquipCount
 * adds these up, so Count minus EquipCount is what is free. FiexedEquipCount wipes the notes and
 * builds them again from the characters' EquipmentData, for the party's bag or for a list that is
 * passed in. AddEquipmentsItems and RemoveEquipmentsItems change the stock but not the notes, so a
 * new count has to follow them.
 */
using Engine;
using Vorn.Data.User;
using Vorn.Defaine;

namespace Vorn.Management;

// Worn pieces stay in their stacks; each stack knows who wears it where.
partial class OwnedItemClient
{
    /// <summary>Counts anew what everybody who can be in the party wears.</summary>
    public void FiexedEquipCount()
    {
        // The second step only adds, so without this clearing a piece that was taken off would
        // still count as worn.
        foreach (var item in Data.NormalOwnedItems)
            if (item.Weapon != null || item.Armor != null)
                item.EquipInfolist.Clear();
        foreach (var character in Data.OwnedCharacterList.Where(c => c.IsEnableCorps))
        foreach (var (slot, item) in character.EquipmentData)
            AddEquipCount(item.ContentId, character.Id, slot);
    }

    /// <summary>The same for a list of its own, as a battle keeps one.</summary>
    public void FiexedEquipCount(IReadOnlyCollection<OwnedItemData> list, IEnumerable<OwnedCharacterData> targets)
    {
        foreach (var item in list)
            item.EquipInfolist.Clear();
        foreach (var character in targets)
        foreach (var (slot, item) in character.EquipmentData)
            AddEquipCount(list, item.ContentId, character.Id, slot);
    }

    public void AddEquipCount(int contentid, int targetCharacterId, EquipSlotType slotType) =>
        AddEquipCount(Data.SearchOwnedItem(contentid), targetCharacterId, slotType);

    public void AddEquipCount(IEnumerable<OwnedItemData> sourceList, int contentid, int targetCharacterId, EquipSlotType slotType) =>
        AddEquipCount(sourceList.FirstOrDefault(i => i.ContentId == contentid), targetCharacterId, slotType);

    public void AddEquipCount(OwnedItemData? targetItem, int targetCharacterId, EquipSlotType slotType)
    {
        // A worn content without a stack in the list has nowhere to be noted and is passed over
        // without a log entry.
        if (targetItem is null)
            return;
        // AddOnce keeps one slot from counting twice, while the same content in two slots of one
        // character makes an EquipCount of 2.
        if (targetItem.EquipInfolist.TryGetValue(targetCharacterId, out var slots))
            slots.AddOnce(slotType);
        else
            targetItem.EquipInfolist[targetCharacterId] = [slotType];
    }

    public void RemoveEquipCount(IEnumerable<OwnedItemData> sourceList, int contentid, int targetCharacterId, EquipSlotType slotType) =>
        RemoveEquipCount(sourceList.FirstOrDefault(i => i.ContentId == contentid), contentid, targetCharacterId, slotType);

    static void RemoveEquipCount(OwnedItemData? item, int contentid, int targetCharacterId, EquipSlotType slotType)
    {
        // When the last slot goes, an empty list stays under the character; it adds 0 to
        // EquipCount.
        if (item is null)
            Log.Error($"OwnedItemClient : RemoveOwnedItem target not found contentid : {contentid}");
        else
            item.EquipInfolist.GetValueOrDefault(targetCharacterId)?.Remove(slotType);
    }

    /// <summary>What a member wears joins the stock, or leaves it; the caller counts anew what is worn.</summary>
    public void AddEquipmentsItems(int characterId)
    {
        foreach (int contentId in GetWorn(characterId, "AddEquipmentsItems"))
            AddOwnedItem(contentId, 1);
    }

    public void RemoveEquipmentsItems(int characterId)
    {
        foreach (int contentId in GetWorn(characterId, "RemoveEquipmentsItems"))
            RemoveOwnedItem(contentId, 1);
    }

    static List<int> GetWorn(int characterId, string operation, EquipSlotType? only = null)
    {
        var character = Data.OwnedCharacterList.Find(c => c.Id == characterId)
            ?? throw new KeyNotFoundException($"{operation} target not found id : {characterId}");
        // Remove entries stand for empty slots and are left out. A content worn in two slots is
        // listed twice, so callers that move one piece per entry move two.
        var worn = character.EquipmentData.Where(e => !e.Value.IsRemoveItem && (only is null || e.Key == only));
        return [.. worn.Select(e => e.Value.ContentId)];
    }
}
