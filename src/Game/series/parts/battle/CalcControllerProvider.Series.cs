/*
 * Supplies a fallback attacker and the results that the calculation asks for. GetUniqueStatus
 * works its result out through ClacExecuteQelt from the attack, target, ability, item and calcInfo
 * held at that moment, so these must be set first; the other status methods here answer with
 * Unexpected.
 */
using Vorn.Battle.Calc;
using Vorn.Data;

namespace Vorn.Systems;

partial class CalcControllerProvider
{
    CharacterParameterBase? defaultParameter;

    /// <summary>
    /// An attacker already found is kept; the default fills in for null, and the result stays null
    /// if no default was set.
    /// </summary>
    partial void FindAttacker(ref CharacterParameterBase? attacker) => attacker ??= defaultParameter;

    public void SetDefaultParameter(CharacterParameterBase? parameter) => defaultParameter = parameter;

    public void SetCorrectionValue(float correctionValue) { }

    public ICalcResult GetMagicStatus(int baseHitRate) => Unexpected();

    public ICalcResult GetFixedRecoveryStatus() => Unexpected();

    public ICalcResult GetRecoveryStatus() => Unexpected();

    public ICalcResult GetFixedBaseValueRecoveryStatus(int baseValue) => Unexpected();

    public ICalcResult GetThrowStatus() => Unexpected();

    public ICalcResult GetUniqueStatus() => ClacExecuteQelt.Reckon(attack, target, ability, item, calcInfo);
}
