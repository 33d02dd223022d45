/*
 * Gives out the order and empties it; clearing also resets isUsedReverseOrder, so the two do not
 * get out of step.
 */
namespace Vorn.Battle;

partial class BattleATBOrderUiStack
{
    public IReadOnlyList<BattlePlayerData> Order => orderUiStack;

    public void Clear()
    {
        orderUiStack.Clear();
        isUsedReverseOrder = false;
    }
}
