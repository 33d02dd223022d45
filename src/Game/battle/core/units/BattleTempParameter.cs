namespace Vorn.Battle;

/// <summary>What a battle changes in somebody's strength, until it ends.</summary>
public sealed partial class BattleTempParameter;
