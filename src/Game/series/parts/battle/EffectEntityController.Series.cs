/*
 * Passes the dice on to effectReactionAction and the parent check to EffectController; without a
 * controller the check gives true.
 */
namespace Vorn.Battle;

partial class EffectEntityController
{
    public bool CheckDamagedEffectParent() => EffectController?.CheckDamegedEffectParent() != false;

    public void SetDiceValue(IReadOnlyList<int>? dice) => effectReactionAction.SetDiceValue(dice);
}
