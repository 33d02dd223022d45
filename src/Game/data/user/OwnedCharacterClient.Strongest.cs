/*
 * Chooses the best equipment from the party's items, for all slots or for a single one.
 * GetStrongest ranks what may go into a slot: GetDominantArmItems first drops what clashes with
 * the other hand, ItemFilters narrows the rest, and GetWorth decides among weapons that suit the
 * commands equally. Since one hand limits the other, each pick is put on before the next slot is
 * ranked. SetStrongestEquip adds rules for bows, for weapons that need both hands and for the
 * weapon held before. SwapBowAndArrows comes last, when both hands are settled.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Management;

// The strongest equipment.
partial class OwnedCharacterClient
{
    /// <summary>Takes everything off and puts the best on: accessories first, then the main hand, the other hand and the rest.</summary>
    public void SetStrongestEquip(int id)
    {
        if (Find(id, "SetStrongestEquip Error : id not found") is not { } character)
            return;
        var mainHand = character.GetDominantArm() == EquipSlotType.Slot1 ? EquipSlotType.Slot1 : EquipSlotType.Slot2;
        // Has to be read before RemoveAllEquip empties the hand; it is compared again when the
        // main hand is filled. 0 means that the hand was empty.
        int held = character.EquipmentData.GetValueOrDefault(mainHand)?.ContentId ?? 0;
        RemoveAllEquip(id);
        EquipSlotType[] order = [EquipSlotType.Slot5, EquipSlotType.Slot6, mainHand, OtherHand(mainHand)];
        // These carry over from slot to slot: isFirstHand holds until a hand has been dealt with,
        // hasBow from the moment a bow is on, isFull once a pick takes both hands.
        bool isFirstHand = true,
            hasBow = false,
            isFull = false;
        // Slots that the character does not have are dropped. ToArray makes a copy, because the
        // loop changes EquipmentData while it runs.
        foreach (var slot in order.Concat(character.EquipmentData.Keys.Except(order)).Where(character.EquipmentData.ContainsKey).ToArray())
        {
            bool holdsWithBoth = false;
            var candidates = GetStrongest(character, slot);
            // After a bow, the second hand takes nothing but arrows. After anything else, whatever
            // IsShot accepts is struck out.
            if (IsHand(slot) && hasBow)
                candidates.RemoveAll(i => !i.IsArrow);
            else if (!isFirstHand)
                candidates.RemoveAll(IsShot);
            var pick = candidates.FirstOrDefault();
            // The former weapon must still be among the candidates for this hand. With 50 attack
            // against a pick of 45 it is kept, provided its Magic is not lower.
            if (slot == mainHand && candidates.Find(i => i.ContentId == held) is { } own && IsStronger(own.Weapon, pick?.Weapon))
                pick = own;
            if (IsHand(slot) && isFirstHand && pick?.Weapon != null && Title.EquipmentAbilityProvider.IsHaveBothHandsAbility(character))
                pick = ChooseForBothHands(candidates, out holdsWithBoth);
            // Cleared even if the hand stays empty, so the next hand already follows the rules for
            // the second.
            isFirstHand &= !IsHand(slot);
            // Once a pick has taken both hands, the other hand is emptied, whatever its candidates
            // are.
            if (pick is null || IsHand(slot) && isFull)
            {
                Empty(character, Items, slot);
                continue;
            }
            SetEquip(character, Items, slot, pick, false);
            isFull |= pick.IsTwoHanded || holdsWithBoth;
            hasBow |= pick.IsBow;
        }
        SwapBowAndArrows(character);
    }

    /// <summary>The order leaves some weapons to others who can hold nothing else; but nobody changes his own for a weaker one.</summary>
    static bool IsStronger(Weapon? own, Weapon? other) =>
        own is not null && other is not null && own.ConfirmAttack() > other.ConfirmAttack() && own.Magic >= other.Magic;

    /// <summary>What comes last in its order counts as the strongest. Whoever lives by craft holds what adds to it.</summary>
    public static int GetWorth(OwnedItemData item, int job)
    {
        const int craft = 100; // as much as ten points of attack
        // Equal values and an unknown job do not count as living by craft.
        bool livesByCraft = MasterManager.GetData<Job>(job) is { } trade && trade.Magic > trade.Strength;
        bool isForCraft = livesByCraft && item.Weapon is { } held && !Title.WeaponProvider.HealsByBlow(held);
        // For a job that lives by craft, a weapon with SortId 30 and Magic 2 is worth 230, unless
        // it heals by its blow; for other jobs it is worth 30.
        return item.SortId + (isForCraft ? craft * item.Weapon!.Magic : 0);
    }

    /// <summary>A weapon held with both hands counts double.</summary>
    static OwnedItemData ChooseForBothHands(List<OwnedItemData> candidates, out bool holdsWithBoth)
    {
        // Needs at least one candidate; the caller makes sure of that by having a pick already.
        var pick = candidates[0];
        holdsWithBoth = false;
        foreach (var item in candidates)
        {
            if (item.Weapon is not { } weapon)
                continue;
            bool fitsBoth = Title.EquipmentAbilityProvider.IsBothHandsWeaponByWeaponId(weapon.Id);
            // Against a pick with 40 attack, a weapon of 25 that fits both hands counts as 50 and
            // wins, while one of 20 only equals it and is passed over.
            if (pick.Weapon!.ConfirmAttack() >= weapon.ConfirmAttack() * (fitsBoth ? 2 : 1))
                continue;
            pick = item;
            // Assigns and tests in one step. The search ends with the first such weapon that wins,
            // so later ones are not compared, even if they are stronger.
            if (holdsWithBoth = fitsBoth)
                break;
        }
        return pick;
    }

    public void SetStrongestEquipOfTargetSlot(int id, EquipSlotType slot)
    {
        if (Find(id) is not { } character)
            return;
        // The old piece is off before the ranking, so the slot stays empty if nothing fits.
        Empty(character, Items, slot);
        if (GetStrongest(character, slot) is [var best, ..])
            SetEquip(character, Items, slot, best, false);
        SwapBowAndArrows(character);
    }

    public void SetStrongestEquipNonAccessories(OwnedCharacterData character)
    {
        // Loops over a copy of the keys, because each pass changes the equipment.
        foreach (var slot in character.EquipmentData.Keys.ToArray())
            if (!IsAccessory(slot))
                SetStrongestEquipOfTargetSlot(character.Id, slot);
    }

    /// <summary>
    /// True comes before false in descending order, so a weapon that suits the commands beats one
    /// that does not, whatever their worth. Pieces that are no weapons count as suiting. Equal ones
    /// keep the order in which ItemFilters gave them.
    /// </summary>
    static List<OwnedItemData> GetStrongest(OwnedCharacterData character, EquipSlotType slot) =>
        [
            .. ItemFilters
                .GetEquipItems(GetDominantArmItems(character, slot, Items), slot, character)
                .OrderByDescending(i => i.Weapon is null || CommandUtility.SuitsCommands(character, i.Weapon))
                .ThenByDescending(i => GetWorth(i, character.JobId)),
        ];

    /// <summary>Leaves out what does not go with the other hand: a second bow, or a weapon in the off hand.</summary>
    public static IEnumerable<OwnedItemData> GetDominantArmItems(
        OwnedCharacterData character,
        EquipSlotType slot,
        IEnumerable<OwnedItemData> items
    )
    {
        if (!IsHand(slot))
            return items;
        var other = character.EquipmentData.GetValueOrDefault(OtherHand(slot));
        // A bow or arrows in the other hand decide the matter here, before the question of a
        // second weapon is asked.
        if (other?.IsBow == true)
            return items.Where(i => !i.IsBow);
        if (other?.IsArrow == true)
            return items.Where(i => !i.IsArrow);
        // Without the two-sword style, the off hand is left with pieces that have an Armor.
        bool mayHoldWeapon = character.HasTwoSwordStyle || slot == character.GetDominantArm();
        return mayHoldWeapon ? items : items.Where(i => i.Armor != null);
    }

    /// <summary>The bow ends in the hand that was chosen second, if it fits there.</summary>
    void SwapBowAndArrows(OwnedCharacterData character)
    {
        if (
            character.EquipmentData.GetValueOrDefault(EquipSlotType.Slot1) is not { } right
            || character.EquipmentData.GetValueOrDefault(EquipSlotType.Slot2) is not { } left
            || !IsShot(right)
            || !IsShot(left)
        )
            return;
        // Each piece must fit the other hand before either is moved.
        if (!Fits(character, EquipSlotType.Slot1, left) || !Fits(character, EquipSlotType.Slot2, right))
            return;
        // Both pieces were read above, so the right one is still known after Slot1 has been
        // overwritten.
        if (Data.SearchOwnedItem(left.ContentId) is { } first)
            SetEquip(character, Items, EquipSlotType.Slot1, first, false);
        if (Data.SearchOwnedItem(right.ContentId) is { } second)
            SetEquip(character, Items, EquipSlotType.Slot2, second, false);
    }
}
