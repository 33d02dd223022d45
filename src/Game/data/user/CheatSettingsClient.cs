using Vorn.Data;
using Vorn.Map;

namespace Vorn.Management;

/// <summary>Sets the help that players may switch on, and applies it to what battles give.</summary>
public sealed class CheatSettingsClient
{
    static readonly Kept<CheatSettingsClient> own = new(static () => new());
    public static CheatSettingsClient Instance => own.Value;

    static CheatSettingsData Data => UserDataManager.Instance.CheatSettingsData;

    public void SetIsEnableEncount(bool isEnable)
    {
        SaveMapManager.Instance.SetEncountEnable(isEnable);
        Data.IsEnableEncount = isEnable;
    }

    public void SetExpRate(float value) => Data.ExpRate = value;

    public void SetGilRate(float value) => Data.GilRate = value;

    public void SetAbpRate(float value) => Data.AbpRate = value;

    public void SetLearningProficiencyRate(float value) => Data.LearningProficiencyRate = value;

    public void SetMagicProficiencyRate(float value) => Data.MagicProficiencyRate = value;

    public void SetParameterUpRate(float value) => Data.ParameterUpRate = value;

    public void SetMagicLearningProficiencyRate(float value) => Data.MagicLearningProficiencyRate = value;

    public void SetIsHpIncreaseByFightCount(bool isEnable) => Data.IsHpIncreaseByFightCount = isEnable;

    public int GetResultExp(int value) => Scale(Data.ExpRate, value);

    public int GetResultGil(int value) => Scale(Data.GilRate, value);

    public int GetResultAbp(int value) => Scale(Data.AbpRate, value);

    public int GetResultLearningProficiency(int value) => Scale(Data.LearningProficiencyRate, value);

    public int GetResultMagicProficiency(int value) => Scale(Data.MagicProficiencyRate, value);

    public int GetResultParameterUpValue(int value) => Scale(Data.ParameterUpRate, value);

    public int GetResultMagicLearningProficiency(int value) => Scale(Data.MagicLearningProficiencyRate, value);

    static int Scale(float rate, int value) => (int)MathF.Ceiling(rate * value);
}
