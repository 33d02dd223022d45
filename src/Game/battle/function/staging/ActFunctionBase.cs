namespace Vorn.Battle;

// How acts are staged. Each class waits for whoever builds it: take it from here into a file of its own.

/// <summary>Stages one act: preparation, action, finish, each asked once a frame.</summary>
public abstract partial class ActFunctionBase
{
    public BattleActData? battleActData { get; protected set; }
    /// <summary>What the act does.</summary>
    public Function.FunctionGroupInfo? FunctionGroup { get; protected set; }
    public virtual void Init(BattleActData battleActData) => this.battleActData = battleActData;
}

/// <summary>The act fails, and a message tells it.</summary>
public partial class UnexplodedActFunction(string mesId = "BATTLE_NO_EFFECT", bool isUseMessageConclusion = true) : ActFunctionBase
{
    protected string MesId { get; } = mesId;
    protected bool IsUseMessageConclusion { get; } = isUseMessageConclusion;
}

public partial class DoEffectActFunction : ActFunctionBase;
public partial class DoEffectUnexplodedActFunction : DoEffectActFunction;
public partial class NonEffectActFunction : ActFunctionBase;
public partial class NonMesViewActFunction : NonEffectActFunction;
public partial class FightActFunctionQelt : DoEffectActFunction;
public partial class ChantingActFunction : DoEffectActFunction;
public partial class OnlyChantingActFunction : DoEffectActFunction;
public partial class EnemyAbilityFunction : DoEffectActFunction;
public partial class ItemActFunction : DoEffectActFunction;
public partial class SummonActFunction : DoEffectActFunction;
public partial class ExistStackEffectActFunction : DoEffectActFunction;
public partial class LastInStackEffectActFunction : DoEffectActFunction;
public partial class NoFrontActFunction : DoEffectActFunction;
public partial class OtherActFunction : DoEffectActFunction;
public partial class NoActFunction : ActFunctionBase;
public partial class JumpUpEffectActFunction : DoEffectActFunction;
public partial class JumpEffectActFunction : DoEffectActFunction;
public partial class KickEffectActFunction : DoEffectActFunction;
public partial class AimActFunction : DoEffectActFunction;
public partial class PatienceActFunction : DoEffectActFunction;
public partial class PairSkillActFunction : DoEffectActFunction;
public partial class LooseActFunction : DoEffectActFunction;
public partial class MeteorActFunction : DoEffectActFunction;
public partial class ThrowQeltActFunction : DoEffectActFunction;
public partial class DanceActFunctionQelt : DoEffectActFunction;
public partial class RouletteOfDeathFunction : DoEffectActFunction;
