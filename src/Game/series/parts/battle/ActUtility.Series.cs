using Vorn.Data.User;

namespace Vorn.Battle;

partial class ActUtility
{
    /// <summary>The ability that a thing in the hand or on the body works when it is used.</summary>
    public static int GetUseItemAbility(OwnedItemData item) => item.Armor?.TriggerAbilityId ?? item.Weapon?.TriggerAbilityId ?? 0;
}
