/*
 * Holds the markers that stand in messages for values; a marker changed here alone would no longer
 * match the text of the messages.
 */
namespace Vorn.Defaine.Content;

/// <summary>Names inside messages that screens fill before they show them.</summary>
public static class ContentReplaceText
{
    /// <summary>
    /// None of these is part of another, so replacing one never cuts into a different marker.
    /// </summary>
    public const string ReplaceItemName = "ITEM_N",
        ReplaceMagicName = "MAGC_N",
        ReplaceCount = "NUM",
        ReplaceCurrentHpName = "FC_0",
        ReplaceConfirmedMaxHpName = "FC_9",
        ReplaceWeaponName = "W_TYPE",
        ReplaceCurrentMpName = "MC_0",
        ReplaceConfirmedMaxMpName = "MC_9",
        ReplaceLevel = "LV_V",
        ReplaceCharacterName = "CHA_N",
        ReplaceSkillLevel = "S_LV";
}
