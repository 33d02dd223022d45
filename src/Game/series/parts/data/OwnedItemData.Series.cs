/*
 * Gives the id of the item's ability, or 0 without one.
 */
namespace Vorn.Data.User;

partial class OwnedItemData
{
    public int ItemAbilityId => Ability?.Id ?? 0;
}
