using Vorn.Data.Master;
using Vorn.Data.User;

namespace Vorn.Systems;

partial class EquipUtility
{
    /// <summary>Whether the right one is better.</summary>
    public static bool IsExcellent(Weapon left, Weapon right) => IsExcellent(left.ConfirmAttack(), right.ConfirmAttack());

    public static bool IsExcellent(Armor left, Armor right) => IsExcellent(left.Defense, right.Defense);

    public static bool IsExcellent(int left, int right) => left < right;

    public static bool IsEqulet(Weapon left, Weapon right) => left.ConfirmAttack() == right.ConfirmAttack();

    public static bool IsEqulet(Armor left, Armor right) => left.Defense == right.Defense;

    public static bool IsEqulet(int left, int right) => left == right;

    /// <summary>No ability lets a character wear what its job does not.</summary>
    public static bool CanEquippedByAbility(OwnedCharacterData? character, int contentId) => false;
}
