/*
 * Switches whether a label takes clicks; a null label is passed over.
 */
using Engine;

partial class GUIClickController
{
    public static void SetEnableClick(Label? label, bool isEnable) => label?.TakesHits = isEnable;
}
