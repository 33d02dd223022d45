using Vorn.Data;

namespace Vorn.Systems;

partial interface ICalcControllerProvider
{
    /// <summary>Who acts when nobody is named.</summary>
    void SetDefaultParameter(CharacterParameterBase? parameter);

    void SetCorrectionValue(float correctionValue);
}
