/*
 * Lets callers set the defaultParameter that FindAttacker falls back on, or clear it with null.
 */
using Vorn.Data;

namespace Vorn.Systems;

partial class CalcControllerProvider
{
    public void SetDefaultParameter(CharacterParameterBase? parameter) => defaultParameter = parameter;

    public void SetCorrectionValue(float correctionValue) { }
}
