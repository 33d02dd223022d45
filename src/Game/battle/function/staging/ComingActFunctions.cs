namespace Vorn.Battle;

// Shown like other spells until they have their own staging.
public sealed class SummonActFunction : ChantingActFunction;
public sealed class PairSkillActFunction : DoEffectActFunction;
public sealed class LooseActFunction : ChantingActFunction;
public sealed class MeteorActFunction : DoEffectActFunction;
public sealed class ThrowQeltActFunction : ItemActFunction;
public sealed class DanceActFunctionQelt : FightActFunctionQelt;
public sealed class RouletteOfDeathFunction : DoEffectActFunction;
