/*
 * Changes the offset unit through SetVisuals, passing the present offsetUnits along unchanged.
 */
namespace Vorn.Entity.Field;

partial class FieldCharaEntity
{
    public void SetOffsetUnit(float offsetUnit) => SetVisuals(offsetUnits, offsetUnit);
}
