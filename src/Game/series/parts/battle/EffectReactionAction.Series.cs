/*
 * Tells an effect about the act it belongs to: the dice, the attacker and how the ability shows.
 * The answers about the attacker cope with a missing act.
 */
using Vorn.Defaine;

namespace Vorn.Battle;

partial class EffectReactionAction
{
    public void SetDiceValue(IReadOnlyList<int>? dice)
    {
        // Clearing first drops the dice of an earlier use, and null leaves the list empty.
        diceValue.Clear();
        diceValue.AddRange(dice ?? []);
    }

    public bool IsCurrentAbilityTransparentize() => BattleProviderManager.GetSerialBattleUtility().IsCurrentAbilityTransparentize();

    public bool IsCurrentAbilityBaku() => BattleProviderManager.GetSerialBattleUtility().IsCurrentAbilityBaku();

    /// <summary>
    /// 0 when there is no act, the attacker is not a party member, or it has no character data.
    /// </summary>
    public int GetAttackCharacterId() => (Act?.AttackUnitData as BattlePlayerData)?.ownedCharacterData?.characterStatusId ?? 0;

    public bool IsAttackerConfusion()
    {
        if (Act?.AttackUnitData is not { } attacker)
            return false;
        // With IsConfusion true, the attacker counts unless it has all of ConfusinConditions.
        // Otherwise exactly one of Confusion and Temptation must be present; both or neither give
        // false.
        return attacker.IsConfusion()
            ? !attacker.IsDenialConfusionTarget()
            : attacker.HasCondition(ConditionType.Confusion) != attacker.HasCondition(ConditionType.Temptation);
    }
}
