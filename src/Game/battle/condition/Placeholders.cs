using Vorn.Data.Master;
namespace Vorn.Battle;

/// <summary>A condition that gives the bearer's acts another effect.</summary>
public interface ChangeEffect { int GetId(); }

/// <summary>Images of the bearer that blows hit in his place.</summary>
public sealed partial class BlinkConditionFunction : BattleConditionFunction { public bool IsInvalidAttack(BattleActData act) => RemainingNumber > 0; }

/// <summary>Somebody else decides what the bearer does.</summary>
public sealed partial class EnemyManipulateConditionFunction : BattleConditionFunction;
public sealed partial class ManipulateConditionFunction : BattleConditionFunction;

/// <summary>A sword that drinks spells.</summary>
public sealed partial class MagicSealSwordConditionFunction : BattleConditionFunction { public void SetRecoveryValue(int value) { } }

/// <summary>A spell that lies on the bearer's weapon.</summary>
public sealed partial class MagicSwordConditionFunction : BattleConditionFunction
{
    public Ability? MsAbility { get; set; }
    /// <summary>The present blow carries it.</summary>
    public bool IsHit { get; set; }
}
