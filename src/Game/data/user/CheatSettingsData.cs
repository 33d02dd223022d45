using Engine;

namespace Vorn.Data;

/// <summary>Help that players may switch on: no monsters on the way, and more or less of what battles give.</summary>
[JsonRecord]
public sealed partial class CheatSettingsData
{
    public bool IsEnableEncount { get; set; } = true;
    public float ExpRate { get; set; } = 1;
    public float GilRate { get; set; } = 1;
    public float LearningProficiencyRate { get; set; } = 1;
    public bool IsHpIncreaseByFightCount { get; set; } = true;
    public float AbpRate { get; set; } = 1;
    public float MagicProficiencyRate { get; set; } = 1;
    public float ParameterUpRate { get; set; } = 1;
    public float MagicLearningProficiencyRate { get; set; } = 1;
}
