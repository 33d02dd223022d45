/*
 * Reads a temporary parameter by its id; an id without an entry gives 0.
 */
namespace Vorn.Battle;

partial class BattleTempParameter
{
    public int GetParameterValue(int parameterId) => parameterGroupDic.GetValueOrDefault(parameterId);
}
