/*
 * Puts the recovery value and the targeted flag back together, so neither outlasts the other.
 */
namespace Vorn.Battle;

partial class MagicSealSwordConditionFunction
{
    public void ResetTargeted() => (recoveryValue, isTargeted) = (0, false);
}
