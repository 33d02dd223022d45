/*
 * Lets callers alter an act that already exists: drop its attacker, note the arm used, or put one
 * item in place of the whole item list.
 */
using Vorn.Data.User;

namespace Vorn.Battle;

partial class BattleActData
{
    public ArmType UseAttackedTwinLancerArm { get; set; }

    public void RemoveAttack() => AttackUnitData = null;

    public void SetItem(OwnedItemData item) => itemList = [item];

    public void SetUseAttackedTwinLancerArm(ArmType type) => UseAttackedTwinLancerArm = type;
}
