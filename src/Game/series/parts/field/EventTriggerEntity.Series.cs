using System.Numerics;
using Engine;
using Vorn.Map;

namespace Vorn.Entity.Field;

partial class EventTriggerEntity
{
    public bool IsTriggerEnable() => TriggerPower && TriggerOverlap;
}
