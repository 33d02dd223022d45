/*
 * Gives true when each slot holds null, and also when there are no slots.
 */
namespace Vorn.Data.User;

partial class OwnedAbilitySlotData
{
    public bool IsAllEmpty() => SlotInfo.Values.All(a => a is null);
}
