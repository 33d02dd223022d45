namespace Vorn.Battle;

// Shown like other spells until they have their own staging.
public sealed class SummonActFunction : ChantingActFunction;
public sealed class LooseActFunction : ChantingActFunction;
