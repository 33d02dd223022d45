/*
 * Finds a character's weapons by hand, Slot1 being the right and Slot2 the left, and judges by
 * their categories whether both belong to archery. It also finds the function group for escaping
 * by way of the ability table.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;

namespace Vorn.Battle;

partial class BattleProvider
{
    public static Weapon? GetWeponRightByOwnedPlayerData(OwnedCharacterData owner) =>
        owner.EquipmentData.GetValueOrDefault(EquipSlotType.Slot1)?.Weapon;

    public static Weapon? GetWeponLeftByOwnedPlayerData(OwnedCharacterData owner) =>
        owner.EquipmentData.GetValueOrDefault(EquipSlotType.Slot2)?.Weapon;

    public static bool IsBowAndArrow(OwnedCharacterData owner) =>
        Shoots(GetWeponRightByOwnedPlayerData(owner)) && Shoots(GetWeponLeftByOwnedPlayerData(owner));

    /// <summary>
    /// A missing weapon stays null through the cast and matches neither category, so one empty hand
    /// makes IsBowAndArrow false.
    /// </summary>
    static bool Shoots(Weapon? weapon) => (WeaponCategory?)weapon?.CategoryType is WeaponCategory.Bow or WeaponCategory.Arrow;

    /// <summary>
    /// The first ability of type Escape decides; without one the result is null.
    /// </summary>
    public static FunctionGroup? GetEscapeFunctionGroup() =>
        MasterManager.GetList<Ability>().FirstOrDefault(a => a.TypeId == (int)AbilityType.Escape) is { } escape
            ? MasterManager.GetData<FunctionGroup>(escape.BattleFunctionGroupId)
            : null;
}
