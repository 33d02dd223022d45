/*
 * Never changes an item's name colour unless a subclass overrides this.
 */
namespace Serial.Template.Management;

partial class BattleItemData
{
    public virtual bool IsChangeNameColor(int commandId, int contentId) => false;
}
