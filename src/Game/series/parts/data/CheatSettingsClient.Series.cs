/*
 * Stores rates in Data and applies them on request: each rate setter writes one field, and each
 * result getter hands the matching rate and the raw value to Scale. A changed rate therefore shows
 * in later results only, not in amounts already worked out.
 */
namespace Vorn.Management;

partial class CheatSettingsClient
{
    public void SetLearningProficiencyRate(float value) => Data.LearningProficiencyRate = value;

    public void SetMagicProficiencyRate(float value) => Data.MagicProficiencyRate = value;

    public void SetParameterUpRate(float value) => Data.ParameterUpRate = value;

    public void SetMagicLearningProficiencyRate(float value) => Data.MagicLearningProficiencyRate = value;

    /// <summary>
    /// Only stored here; none of the result getters in this class part reads it.
    /// </summary>
    public void SetIsHpIncreaseByFightCount(bool isEnable) => Data.IsHpIncreaseByFightCount = isEnable;

    public int GetResultLearningProficiency(int value) => Scale(Data.LearningProficiencyRate, value);

    public int GetResultMagicProficiency(int value) => Scale(Data.MagicProficiencyRate, value);

    public int GetResultParameterUpValue(int value) => Scale(Data.ParameterUpRate, value);

    public int GetResultMagicLearningProficiency(int value) => Scale(Data.MagicLearningProficiencyRate, value);
}
