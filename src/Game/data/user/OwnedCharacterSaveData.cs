/*
 * Carries one character between the game and its save as plain values and JSON texts.
 * OwnedCharacterData.ToSaveData fills it, naming master rows by id and turning each list or map
 * into a JsonText of its own.
 */
using Engine;

namespace Vorn.Data.User;

/// <summary>A member as it is saved.</summary>
[JsonRecord]
public sealed partial class OwnedCharacterSaveData
{
    public int Id { get; set; }
    public int CharacterStatusId { get; set; }
    public bool IsEnableCorps { get; set; }
    public int JobId { get; set; }
    public string Name { get; set; } = "";

    /// <summary>Experience gained since the beginning.</summary>
    [JsonKey("currentExp")]
    public int AdditionalExp { get; set; }
    public JsonText Parameter { get; set; }
    public JsonText CommandList { get; set; }
    public JsonText AbilityList { get; set; }
    public JsonText AbilitySlotDataList { get; set; }
    public JsonText JobList { get; set; }
    /// <summary>
    /// Keyed by the slot's number, in the order in which the slots were first filled.
    /// </summary>
    public JsonText EquipmentList { get; set; }
    public JsonText AdditionOrderOwnedAbilityIds { get; set; }
    public JsonText SortOrderOwnedAbilityIds { get; set; }
    /// <summary>
    /// Keyed by command id. A gap in a menu is handed over as null, not skipped.
    /// </summary>
    public JsonText AbilityDictionary { get; set; }
    public JsonText SkillLevelTargets { get; set; }
    public JsonText LearningAbilitys { get; set; }
    public JsonText EquipmentAbilitys { get; set; }
    public int NumberOfButtles { get; set; }
    public int OwnedMonsterId { get; set; }
    public int MagicStoneId { get; set; }
    public int MagicLearningValue { get; set; }
}
