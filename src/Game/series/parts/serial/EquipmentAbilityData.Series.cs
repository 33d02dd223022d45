/*
 * Treats all equipment as not two-handed until a subclass says otherwise.
 */
namespace Serial.Template.Management;

partial class EquipmentAbilityData
{
    public virtual bool IsTwoHanded(int contentId) => false;
}
