/*
 * Exposes battle state to callers as queries: act counter, animation, staging and previous result.
 */
using ResultType = Vorn.Battle.BattleEndJugment.ResultType;

namespace Vorn.Battle;

partial interface IBattleAccessor
{
    int GetActCounter(BattleUnitData attackUnitData);

    bool IsEndInBattleAnimation();

    bool IsStagingTurn();

    ResultType GetPrevBattleEndType();
}
