/*
 * Decides which slots a kind of equipment fits, which jobs may wear it, and what a character
 * already has on. Slot questions end in IsEquipSlot, which GetCanEquipSlots asks slot by slot. Job
 * questions end in the CanEquipped that takes a JobGroup; the other overload and
 * CanEquippedOneInAllJob first look that group up. The class keeps no state.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;

namespace Vorn.Systems;

/// <summary>What fits where, and who may wear it.</summary>
public static partial class EquipUtility
{
    /// <summary>
    /// The highest job id that CanEquippedOneInAllJob tries, counting from 1; a job numbered 23
    /// would not be asked.
    /// </summary>
    const int jobs = 22;

    /// <summary>Weapons go into the dominant hand, shields into the other; the two-sword style lets weapons into both.</summary>
    public static bool IsEquipSlot(PartsGroup? partsGroup, EquipSlotType slot, EquipSlotType dominantSlot, bool hsTwoSwordStyle) =>
        partsGroup != null
        && slot switch
        {
            EquipSlotType.Slot1 or EquipSlotType.Slot2 => slot == dominantSlot
                ? partsGroup.IsEquip1()
                : partsGroup.IsEquip2() || hsTwoSwordStyle && partsGroup.IsEquip1(),
            EquipSlotType.Slot3 => partsGroup.IsEquip3(),
            EquipSlotType.Slot4 => partsGroup.IsEquip4(),
            EquipSlotType.Slot5 => partsGroup.IsEquip5(),
            EquipSlotType.Slot6 => partsGroup.IsEquip6(),
            _ => false,
        };

    /// <summary>
    /// The slots come in the order of the enum's values; without a parts group the list is empty.
    /// </summary>
    public static List<EquipSlotType> GetCanEquipSlots(PartsGroup? partsGroup, EquipSlotType dominantSlot, bool hsTwoSwordStyle) =>
        [.. Enum.GetValues<EquipSlotType>().Where(slot => IsEquipSlot(partsGroup, slot, dominantSlot, hsTwoSwordStyle))];

    /// <summary>
    /// The label goes by slot number alone, so Slot1 reads as the weapon even when Slot2 is the
    /// dominant hand.
    /// </summary>
    public static string GetSlotMessageId(EquipSlotType slot) =>
        !MessageManager.IsAvailable
            ? ""
            : slot switch
            {
                EquipSlotType.Slot1 => "MENU_EQUIPMENT_WEAPON",
                EquipSlotType.Slot2 => "MENU_EQUIPMENT_SHIELD",
                EquipSlotType.Slot3 => "MENU_EQUIPMENT_ARMOR",
                EquipSlotType.Slot4 => "MENU_EQUIPMENT_HENMET",
                EquipSlotType.Slot5 => "MENU_EQUIPMENT_GAUNTLET",
                EquipSlotType.Slot6 => "MENU_EQUIPMENT_ACCESSORY",
                _ => "",
            };

    /// <summary>
    /// An item that is neither weapon nor armor has no job group and fits nobody.
    /// </summary>
    public static bool CanEquipped(OwnedItemData item, int jobId) =>
        (item.Weapon?.EquipJobGroupId ?? item.Armor?.EquipJobGroupId) is { } group
        && CanEquipped(MasterManager.GetData<JobGroup>(group), jobId);

    /// <summary>
    /// Only an accept value of exactly 1 lets the job wear it.
    /// </summary>
    public static bool CanEquipped(JobGroup? jobGroup, int jobId) => JobGroup.GetJobAccept(jobGroup, jobId) == 1;

    public static bool CanEquippedOneInAllJob(Weapon weapon) =>
        MasterManager.GetData<JobGroup>(weapon.EquipJobGroupId) is { } group
        && Enumerable.Range(1, jobs).Any(job => CanEquipped(group, job));

    public static bool IsEquipped(OwnedCharacterData? character, int contentId) =>
        character?.EquipmentData.Values.Any(i => i.ContentId == contentId) == true;

    /// <summary>
    /// Looks at the weapon's value first and at the armor's only when there is none; 1 marks a
    /// target.
    /// </summary>
    public static bool IsMagneticForceTargetEquiped(OwnedCharacterData? character) =>
        character?.EquipmentData.Values.Any(i => (i.Weapon?.MagneticForce ?? i.Armor?.MagneticForce) == 1) == true;
}
