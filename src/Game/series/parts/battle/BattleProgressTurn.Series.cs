/*
 * Lets a unit be next while nothing is being staged and it has not chosen yet, and reads out the
 * pre-emptive state.
 */
using State = Vorn.Battle.BattlePopPlug.PreeMptiveState;

namespace Vorn.Battle;

partial class BattleProgressTurn
{
    public State GetNowPreetive() => preeMptiveState;

    public override bool IsNextTurn(BattleUnitData unit) => !IsStaging && !HasChosen(unit);
}
