/*
 * Reads, sets and resets to 0 the index held in Current, which is stored as given.
 */
namespace Vorn.Battle;

partial class BattleWonderWandPlug
{
    public void ResetCurrent() => Current = 0;

    public int GetCurrentIndex() => Current;

    public void SetCurrentIndex(int index) => Current = index;
}
