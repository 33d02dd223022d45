/*
 * Supplies the character menu's defaults: nobody is hidden, and characters can be changed in the
 * ability window.
 */
using Vorn.Defaine;

namespace Serial.Template.Management;

partial class CharacterInfomationData
{
    /// <summary>Those whom this menu does not show.</summary>
    public virtual List<int> GetDisplayRestrictionCharaIdList(MenuCommandId commandId) => [];

    public virtual bool CanChangeCharacterInAbilityWindow(int commandId) => true;

    /// <summary>
    /// A title with another window size overrides this.
    /// </summary>
    public virtual int GetDisplayJobCountInEquipableWindow() => 12;
}
