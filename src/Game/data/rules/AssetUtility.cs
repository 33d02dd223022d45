/*
 * Picks the sprite group or face name for a character's condition: some conditions replace the
 * whole name, others append a suffix, and the rest leave it unchanged.
 */
using Vorn.Defaine;

namespace Vorn.Systems.Utility;

/// <summary>
/// A disguise changes only the body, so its face name comes back as given. Frog turns "x" into
/// "x_t" for sprite and face alike.
/// </summary>
public static class AssetUtility
{
    /// <summary>The sprite group, or the face, of a character whose condition changes its looks.</summary>
    public static string GetCharacterGroupNameFromCondition(string originGroupName, ConditionType conditionType, bool isFace) =>
        conditionType switch
        {
            ConditionType.DisguiseMerchant => isFace ? originGroupName : "bc_tiro_p025",
            ConditionType.DisguiseSoldier => isFace ? originGroupName : "bc_tiro_p021_c01",
            ConditionType.Kappa => isFace ? "fa_tiro_p016" : "bc_tiro_p016",
            ConditionType.Child => originGroupName + "_m",
            ConditionType.Frog => originGroupName + "_t",
            ConditionType.Pig => originGroupName + "_p",
            ConditionType.Trance => originGroupName + "_tr",
            ConditionType.Aging => originGroupName + "_o",
            ConditionType.Zombie => originGroupName + "_z",
            _ => originGroupName,
        };
}
