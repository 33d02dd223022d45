/*
 * Asks implementers for what a reaction depends on: the dice, traits of the current ability, and
 * the attacker.
 */
namespace Vorn.Battle.Effect;

partial interface ReactionActionInterface
{
    /// <summary>
    /// Null is allowed, so implementers must cope with having no dice.
    /// </summary>
    void SetDiceValue(IReadOnlyList<int>? dice);

    bool IsCurrentAbilityTransparentize();

    bool IsCurrentAbilityBaku();

    /// <summary>The member who acts; 0 for monsters.</summary>
    int GetAttackCharacterId();

    bool IsAttackerConfusion();
}
