using Engine;
namespace Vorn.Data.User;

/// <summary>A member as it is saved. The texts hold lists and maps.</summary>
[JsonRecord]
public sealed partial class OwnedCharacterSaveData
{
    public int Id { get; set; }
    public int CharacterStatusId { get; set; }
    public bool IsEnableCorps { get; set; }
    public int JobId { get; set; }
    public string Name { get; set; } = "";
    /// <summary>Experience gained since the beginning.</summary>
    [JsonKey("currentExp")] public int AdditionalExp { get; set; }
    public string Parameter { get; set; } = "";
    public string CommandList { get; set; } = "";
    public string AbilityList { get; set; } = "";
    public string AbilitySlotDataList { get; set; } = "";
    public string JobList { get; set; } = "";
    public string EquipmentList { get; set; } = "";
    public string AdditionOrderOwnedAbilityIds { get; set; } = "";
    public string SortOrderOwnedAbilityIds { get; set; } = "";
    public string AbilityDictionary { get; set; } = "";
    public string SkillLevelTargets { get; set; } = "";
    public string LearningAbilitys { get; set; } = "";
    public string EquipmentAbilitys { get; set; } = "";
    public int NumberOfButtles { get; set; }
    public int OwnedMonsterId { get; set; }
    public int MagicStoneId { get; set; }
    public int MagicLearningValue { get; set; }

    public OwnedCharacterSaveData Clone() => (OwnedCharacterSaveData)MemberwiseClone();
}
