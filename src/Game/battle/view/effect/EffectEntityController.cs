namespace Vorn.Battle;

/// <summary>Plays effects on those who fight.</summary>
public sealed partial class EffectEntityController;
