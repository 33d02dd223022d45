namespace Vorn.Battle;

/// <summary>How the two sides meet.</summary>
public sealed partial class BattlePopPlug
{
    public enum PreeMptiveState { Non = -1, Normal, PreeMptive, BackAttack, EnemyPreeMptive, EnemySideAttack, SideAttack }
}
