namespace Vorn.Battle;

/// <summary>Numbers of abilities that work by themselves.</summary>
public static class BattlePassiveConstants
{
    public const int BackAttackDiameter = 0,
        PreeMptiveDiameter = 2,
        AttackCounterPercentage = 50,
        BlackBeltCounterPercentage = 75;
}
