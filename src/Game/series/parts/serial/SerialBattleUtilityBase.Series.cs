/*
 * Applies two overridable ability checks to the ability being staged; by default both answer
 * false.
 */
namespace Vorn.Battle;

partial class SerialBattleUtilityBase
{
    public virtual bool IsTransparentizeReactionAbility(int abilityId) => false;

    public virtual bool IsBakuAbility(int abilityId) => false;

    public bool IsCurrentAbilityTransparentize() => IsTransparentizeReactionAbility(StagedAbility);

    public bool IsCurrentAbilityBaku() => IsBakuAbility(StagedAbility);

    /// <summary>
    /// Gives 0 when no act or no ability is staged.
    /// </summary>
    static int StagedAbility => BattlePlugManager.Instance.BattleActExection.inStagingBattleActData?.Ability?.Id ?? 0;
}
