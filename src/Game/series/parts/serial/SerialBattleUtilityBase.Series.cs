using Vorn.Data.Master;

namespace Vorn.Battle;

partial class SerialBattleUtilityBase
{
    /// <summary>The ability may strike with both hands.</summary>
    public virtual bool IsTwinAttackAct(Ability? ability) => false;

    public virtual bool IsTransparentizeReactionAbility(int abilityId) => false;

    public virtual bool IsBakuAbility(int abilityId) => false;

    public bool IsCurrentAbilityTransparentize() => IsTransparentizeReactionAbility(StagedAbility);

    public bool IsCurrentAbilityBaku() => IsBakuAbility(StagedAbility);

    static int StagedAbility => BattlePlugManager.Instance.BattleActExection.inStagingBattleActData?.Ability?.Id ?? 0;
}
