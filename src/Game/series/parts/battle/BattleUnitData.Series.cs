/*
 * Answers questions about a unit's conditions and passes the hit callback and target sprite on to
 * its animator. The animator is looked up at the moment of the call, so a setter used before there
 * is one has no effect and must be called again later.
 */
using Vorn.Data.Master;
using Vorn.Defaine;

namespace Vorn.Battle;

partial class BattleUnitData
{
    /// <summary>
    /// Null means no starting conditions, unless a subclass overrides this.
    /// </summary>
    public virtual IEnumerable<Condition>? GetStartConditions() => null;

    /// <summary>
    /// Adds to the ids already held instead of replacing them.
    /// </summary>
    public void SetNormalAttackAddConditions(int conditionId) => normalAttackAddConditions.Add(conditionId);

    public bool IsTemptation() => HasCondition(ConditionType.Temptation);

    /// <summary>
    /// All of ConfusinConditions must be present at once; a single missing one makes this false.
    /// </summary>
    public bool IsDenialConfusionTarget() => Array.TrueForAll(ConfusinConditions, HasCondition);

    /// <summary>Called in the frame in which its attack lands.</summary>
    public void SetHitEffectHandler(Action? action)
    {
        if (GetAnimStateController()?.GetAnimator() is { } animator)
            animator.HitEffectHandler = action;
    }

    public void SetTargetSpriteEntity(BattleSpriteEntity? entity)
    {
        if (GetAnimStateController()?.GetAnimator() is { } animator)
            animator.TargetSpriteEntity = entity;
    }
}
