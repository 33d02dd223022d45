/*
 * Takes the standard value from the ability, else from an item whose Count is above 0, else 0; the
 * condition hook is empty.
 */
namespace Vorn.Battle.Function;

partial interface IBattleFunction
{
    void SetUniqueCondition();
}

partial class FunctionBase
{
    public void SetUniqueCondition() { }

    public int GetStandardValue() => ability?.StandardValue ?? (item is { Count: > 0 } ? item.Item?.StandardValue : null) ?? 0;
}
