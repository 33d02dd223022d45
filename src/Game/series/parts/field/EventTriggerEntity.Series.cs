/*
 * Counts the trigger as enabled only while TriggerPower and TriggerOverlap both hold.
 */
namespace Vorn.Entity.Field;

partial class EventTriggerEntity
{
    public bool IsTriggerEnable() => TriggerPower && TriggerOverlap;
}
