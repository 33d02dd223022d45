/*
 * Lists the types of a unit's current conditions in their order, repeats included; without a
 * parameter the list is empty.
 */
using Vorn.Defaine;

namespace Vorn.Battle;

partial class BattleUnitDataInfo
{
    public List<ConditionType> GetConditionType() =>
        Parameter is null ? [] : Parameter.CurrentConditionList.ConvertAll(c => (ConditionType)c.ConditionType);
}
