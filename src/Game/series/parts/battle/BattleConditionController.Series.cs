/*
 * Answers whether a unit has one particular condition. Each question passes a single type to Has,
 * so the answers are independent and a zombie, for instance, is not reported as NonDead on that
 * account.
 */
using Vorn.Defaine;

namespace Vorn.Battle;

partial class BattleConditionController
{
    public bool IsZombieCondition(BattleUnitData? unit) => Has(unit, ConditionType.Zombie);

    public bool IsGhostCondition(BattleUnitData? unit) => Has(unit, ConditionType.Ghost);

    public bool IsNonDeadCondition(BattleUnitData? unit) => Has(unit, ConditionType.NonDead);

    public bool IsCombatIneffectiveCondition(BattleUnitData? unit) => Has(unit, ConditionType.CombatIneffective);
}
