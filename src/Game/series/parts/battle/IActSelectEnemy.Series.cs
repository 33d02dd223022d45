/*
 * Obliges each implementer to report a counter count as an int.
 */
namespace Vorn.Battle;

partial interface IActSelectEnemy
{
    int GetCounterCount();
}
