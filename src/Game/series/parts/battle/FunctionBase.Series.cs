namespace Vorn.Battle.Function;

partial class FunctionBase
{
    public int GetStandardValue() => ability?.StandardValue ?? (item is { Count: > 0 } ? item.Item?.StandardValue : null) ?? 0;
}
