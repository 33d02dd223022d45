/*
 * Reads yes-or-no answers off an item's row, where a function group id of 0 counts as none.
 */
namespace Vorn.Data.Master;

partial class Item
{
    public bool IsImportant() => TypeId == 2;

    public bool IsMenu() => MenuFunctionGroupId != 0;

    public bool IsBattle() => BattleFunctionGroupId != 0;
}
