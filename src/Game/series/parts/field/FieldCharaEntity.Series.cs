using System.Numerics;
using Engine;
using Serial;
using Vorn.Map;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Entity.Field;

partial class FieldCharaEntity
{
    public void SetOffsetUnit(float offsetUnit) => SetVisuals(offsetUnits, offsetUnit);
}
