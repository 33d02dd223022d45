/*
 * Takes equipment from a character: one method finds the owned item before lowering its equip
 * count, the other removes one of each item worn in the slot.
 */
using Vorn.Defaine;

namespace Vorn.Management;

partial class OwnedItemClient
{
    public void RemoveEquipCount(int contentid, int targetCharacterId, EquipSlotType slotType) =>
        RemoveEquipCount(Data.SearchOwnedItem(contentid), contentid, targetCharacterId, slotType);

    public void RemoveEquipmentItem(int characterId, EquipSlotType equipSlotType)
    {
        foreach (int contentId in GetWorn(characterId, "RemoveEquipmentsItems", equipSlotType))
            RemoveOwnedItem(contentId, 1);
    }
}
