/*
 * The nullable result obliges callers to handle an id without an enemy selector.
 */
namespace Vorn.Battle;

partial interface IBattleAIAccessor
{
    IActSelectEnemy? GetActSelectEnemy(int uniqueId);
}
