/*
 * Hides the icons in iconsList by switching their nodes off.
 */
namespace Vorn.UI.KeyInput;

partial class SpecialAbilityCommandImageController
{
    public void DisableIconsList()
    {
        foreach (var icon in iconsList)
            icon.Node.Active = false;
    }
}
