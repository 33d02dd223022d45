/*
 * Leaves it to each concrete kind of progress to decide whether a unit's turn is next.
 */
namespace Vorn.Battle;

partial class BattleProgress
{
    public abstract bool IsNextTurn(BattleUnitData unit);
}
