/*
 * Puts weapons and armor on characters and takes them off, keeping the worn counts, the abilities
 * from equipment and the pairing of the two hands in agreement. The SetEquip overloads lead to
 * FixedEquip, which changes one slot, and then empty the other hand if the two no longer go
 * together. A slot is emptied by equipping a remove entry, so taking off runs through FixedEquip
 * as well. Certain items make FixedEquip start a re-equipping of the whole character, and a shared
 * flag keeps that from starting again inside itself. Battle passes its own inventory, and the
 * counts then go there.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Systems;

namespace Vorn.Management;

// Putting on and taking off.
partial class OwnedCharacterClient
{
    static IReadOnlyCollection<OwnedItemData> Items => Data.NormalOwnedItems.Values;

    static bool IsHand(EquipSlotType slot) => slot is EquipSlotType.Slot1 or EquipSlotType.Slot2;

    static bool IsAccessory(EquipSlotType slot) => slot is EquipSlotType.Slot5 or EquipSlotType.Slot6;

    static EquipSlotType OtherHand(EquipSlotType slot) => slot == EquipSlotType.Slot1 ? EquipSlotType.Slot2 : EquipSlotType.Slot1;

    static bool Fits(OwnedCharacterData character, EquipSlotType slot, OwnedItemData item) =>
        EquipUtility.IsEquipSlot(item.PartsGroup, slot, character.GetDominantArm(), character.HasTwoSwordStyle);

    public void SetEquip(int id, EquipSlotType slot, OwnedItemData item)
    {
        if (Find(id, "SetEquip Error : id not found") is { } character)
            SetEquip(character, Items, slot, item, false);
    }

    /// <summary>Equips the party's stack of this content. Who is not in the party brings things along.</summary>
    public void SetEquip(OwnedCharacterData character, EquipSlotType slot, Content content, bool isTemporaryEquipment)
    {
        // Only a character outside the party gets a newly created item; for a party member,
        // content that is not owned ends in the log.
        var item = Data.SearchOwnedItem(content.Id) ?? (character.IsEnableCorps ? null : new OwnedItemClient().CreateOwnedItem(content, 1));
        if (item is null)
            Log.Error($"OwnedCharacterClient SetEquip Error : content {content.Id} not owned");
        else
            SetEquip(character, Items, slot, item, isTemporaryEquipment);
    }

    /// <summary>
    /// Puts the item on; hands that then do not go together are settled in favour of the one just chosen. A temporary change, for a look at
    /// a copy, counts nothing.
    /// </summary>
    public void SetEquip(
        OwnedCharacterData character,
        IReadOnlyCollection<OwnedItemData> items,
        EquipSlotType slot,
        OwnedItemData item,
        bool isTemporaryEquipment
    )
    {
        // Read before the change, because swapping equipment can add or remove the abilities that
        // the character's style may depend on.
        bool hadTwoSwords = character.HasTwoSwordStyle;
        if (!FixedEquip(character, slot, item, isTemporaryEquipment))
            return;
        // When the change costs the character the two-sword style, the hands are judged from
        // Slot1, whichever slot was changed. Slot1 then keeps its item and Slot2 is the one that
        // may be emptied.
        if (hadTwoSwords && !character.HasTwoSwordStyle)
            slot = EquipSlotType.Slot1;
        if (MustEmptyOtherHand(character, slot, item))
            Empty(character, items, OtherHand(slot), isTemporaryEquipment);
    }

    /// <summary>The same in battle, which has an inventory of its own. A spell on the blade is lost.</summary>
    public void SetEquip(
        OwnedCharacterData character,
        IReadOnlyCollection<OwnedItemData> battleItems,
        EquipSlotType slot,
        OwnedItemData item
    )
    {
        // The battle inventory is passed twice: once to find the remove entry, once as the place
        // where worn counts change.
        if (FixedEquip(character, slot, item, false, battleItems) && MustEmptyOtherHand(character, slot, item))
            Empty(character, battleItems, OtherHand(slot), false, battleItems);
    }

    /// <summary>
    /// Decides whether the other hand has to give way to the one in slot. It reads both hands from
    /// the equipment as it stands now, so it must run after FixedEquip. Putting in a remove entry
    /// never forces the other hand empty.
    /// </summary>
    static bool MustEmptyOtherHand(OwnedCharacterData character, EquipSlotType slot, OwnedItemData item)
    {
        if (
            item.IsRemoveItem
            || !IsHand(slot)
            || character.EquipmentData.GetValueOrDefault(slot) is not { } chosen
            || character.EquipmentData.GetValueOrDefault(OtherHand(slot)) is not { } other
        )
            return false;
        // Armor in both hands, neither hand being empty, stays only if the configuration allows
        // it.
        if (chosen.Armor != null && other.Armor != null && !other.IsRemoveItem && !SystemConfig.Instance.CanEquipTwoHandedShields())
            return true;
        if (chosen.IsTwoHanded || other.IsTwoHanded)
            return true;
        if (IsShot(chosen) || IsShot(other))
        {
            // A one-handed bow can stay beside armor. Another weapon gives way to it, or it to the
            // weapon, unless the character has the two-sword style.
            if (IsOneHandBow(chosen) || IsOneHandBow(other))
                return !character.HasTwoSwordStyle && chosen.Armor is null && other.Weapon != null;
            // Any other bow or arrow stays only as a pair of one bow and one arrow. Choosing a bow
            // beside a sword empties the sword's hand; choosing arrows beside that bow empties
            // nothing.
            return !(chosen.IsBow && other.IsArrow || chosen.IsArrow && other.IsBow);
        }
        // Two ordinary weapons need the two-sword style. Without it, a sword put into Slot2
        // empties Slot1. Remove entries do not count as weapons here.
        return !character.HasTwoSwordStyle && chosen.Weapon != null && other.Weapon != null && !chosen.IsRemoveItem && !other.IsRemoveItem;
    }

    static bool IsShot(OwnedItemData item) => item.IsBow || item.IsArrow;

    static bool IsOneHandBow(OwnedItemData item) => item.Weapon is { } weapon && Title.EquipmentItemProvider.IsOneHandEquipBow(weapon);

    /// <summary>Puts the remove entry into the slot.</summary>
    void Empty(
        OwnedCharacterData character,
        IReadOnlyCollection<OwnedItemData> items,
        EquipSlotType slot,
        bool isTemporaryEquipment = false,
        IReadOnlyCollection<OwnedItemData>? battleItems = null
    )
    {
        // The inventory must contain a fitting remove entry. Without one the slot keeps its item
        // and only the log tells.
        if (
            ItemFilters.GetNonEquipItem(
                items,
                slot,
                character.GetDominantArm(),
                character.GetEquipDominantArmType() == EquipDominantType.Ambidextrous
            ) is
            { } nothing
        )
            FixedEquip(character, slot, nothing, isTemporaryEquipment, battleItems);
        else
            Log.Error(
                $"Nothing stands for an empty {slot}: the party needs an entry of type {OwnedItemData.ListNoDisplayType} that fits it"
            );
    }

    /// <summary>The single step: this item into this slot. False when it does not go there.</summary>
    public bool FixedEquip(
        OwnedCharacterData character,
        EquipSlotType slot,
        OwnedItemData item,
        bool isTemporaryEquipment,
        IReadOnlyCollection<OwnedItemData>? battleItems = null
    )
    {
        // Both refusals come before any change, so false means that the slot, counts and abilities
        // are untouched.
        if (item.Weapon is null && item.Armor is null)
        {
            Log.Error("OwnedCharacterClient SetEquip Error : item not wepon or armor");
            return false;
        }
        if (!Fits(character, slot, item))
        {
            Log.Error("OwnedCharacterClient SetEquip Error : not equiped slot");
            return false;
        }
        // Kept because the slot is overwritten below, while the old item is still needed to decide
        // on re-equipping.
        var before = character.EquipmentData.GetValueOrDefault(slot);
        if (!isTemporaryEquipment)
        {
            var (inventory, stacks) = (new OwnedItemClient(), battleItems ?? Items);
            if (before != null)
            {
                // The old item may have no stack in this inventory, and then there is no count to
                // lower. The abilities it gave are taken away in either case.
                if (stacks.Any(i => i.ContentId == before.ContentId))
                    inventory.RemoveEquipCount(stacks, before.ContentId, character.Id, slot);
                Title.EquipmentAbilityProvider.RemoveAbility(character, before);
            }
            // The old item was released first, so putting the same content on again takes its
            // count from 1 to 0 and back to 1. Outside battle, a character who is not in the party
            // leaves the counts alone.
            if (character.IsEnableCorps || battleItems != null)
                inventory.AddEquipCount(stacks, item.ContentId, character.Id, slot);
        }
        // The slot holds a copy, not the inventory's stack.
        character.SetEquip(slot, new(item));
        if (battleItems != null && ConditionUtility.First(ConditionType.MagicSword) is { } spell)
            character.Parameter.CurrentConditionList.Remove(spell);
        if ((item.Weapon?.WearFunctionGroupId ?? item.Armor?.WearFunctionGroupId) is not 0)
            Title.EquipmentAbilityProvider.AddAbility(character, item);
        // Comes after the new item's abilities, so that command changes from accessories are
        // applied last and prevail.
        CorrectAccessoryChangeCommand(character);
        // Either the item put on or the one taken off can call for re-equipping. Temporary changes
        // never do, nor do changes made during a re-equipping.
        if (!isTemporaryEquipment && !isReequipping.Value && (ReequipsAfter(item) || before != null && ReequipsAfter(before)))
            Reequip(character);
        return true;
    }

    static bool ReequipsAfter(OwnedItemData item) => Title.EquipmentAbilityProvider.IsStrongestEquipAfterChangeEquip(item.ContentId);

    /// <summary>What is put on or taken off meanwhile doesn't begin it anew.</summary>
    static readonly Kept<bool> isReequipping = new(static () => false);

    void Reequip(OwnedCharacterData character)
    {
        // The calls below come back to FixedEquip for single slots. With the flag set they skip
        // this step, which could otherwise call itself over and over.
        isReequipping.Value = true;
        if (SystemConfig.Instance.ReequipMode == ReequipMode.MostPowerful)
            SetStrongestEquipNonAccessories(character);
        else
            SetRemoveEquipNonAccessories(character);
        isReequipping.Value = false;
    }

    /// <summary>What an accessory does to the commands holds against every other change.</summary>
    public void CorrectAccessoryChangeCommand(OwnedCharacterData character)
    {
        foreach (var (slot, item) in character.EquipmentData)
            if (IsAccessory(slot) && IsItemWearFunctionChangeCommand(item))
                Title.EquipmentAbilityProvider.AddAbility(character, item);
    }

    /// <summary>
    /// Only the first function of the wear group is examined. An item without a weapon or armor row
    /// looks up group 0.
    /// </summary>
    public bool IsItemWearFunctionChangeCommand(OwnedItemData item) =>
        MasterManager.GetData<FunctionGroup>(item.Weapon?.WearFunctionGroupId ?? item.Armor?.WearFunctionGroupId ?? 0) is { } group
        && MasterManager.GetData<Function>(group.Function1Id)?.TypeId == (int)FunctionType.CommandChange;

    public void RemoveAllEquip(int id)
    {
        // The keys are copied first, since Empty writes to the dictionary that would otherwise be
        // walked at the same time.
        if (Find(id, "RemoveAllEquip Error : id not found") is { } character)
            foreach (var slot in character.EquipmentData.Keys.ToArray())
                Empty(character, Items, slot);
    }

    /// <summary>
    /// Leaves Slot5 and Slot6 as they are and puts remove entries into the others. Used for
    /// re-equipping when the mode is not MostPowerful.
    /// </summary>
    public void SetRemoveEquipNonAccessories(OwnedCharacterData character)
    {
        foreach (var slot in character.EquipmentData.Keys.ToArray())
            if (!IsAccessory(slot))
                Empty(character, Items, slot);
    }
}
