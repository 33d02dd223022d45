using Vorn.Data;

namespace Vorn.Systems;

partial interface ICalcControllerProvider
{
    /// <summary>Who acts when nobody is named.</summary>
    void SetDefaultParameter(CharacterParameterBase? parameter);

    void SetCorrectionValue(float correctionValue);
    ICalcResult GetMagicStatus(int baseHitRate);
    ICalcResult GetFixedRecoveryStatus();
    ICalcResult GetRecoveryStatus();
    ICalcResult GetFixedBaseValueRecoveryStatus(int baseValue);
    ICalcResult GetThrowStatus();

    /// <summary>What the key of the ability, item or weapon says.</summary>
    ICalcResult GetUniqueStatus();
}
