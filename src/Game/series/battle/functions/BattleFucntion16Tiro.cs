/*
 * Escape is refused while enemies that pass the targeting filter stand on both sides at once, and
 * IsEscape is asked only when one side is free of them.
 */
namespace Vorn.Battle.Function;

/// <summary>Nobody flees from between two groups of monsters, and each flees alone. Another title of the series.</summary>
public sealed class BattleFucntion16Tiro : BattleFucntion16
{
    public override void FixedTarget() { }

    protected override bool IsLetGo()
    {
        var enemies = Array.FindAll(Battle.GetEnemyUnits(), e => !BattleUtility.IsNotTargeting(e.BattleUnitDataInfo.Parameter, true));
        return !(
                Array.Exists(enemies, e => e.currentUnitPositionType == BattleUnitData.UnitPositionType.Right)
                && Array.Exists(enemies, e => e.currentUnitPositionType == BattleUnitData.UnitPositionType.Left)
            ) && IsEscape();
    }

    protected override void ExecuteEscape()
    {
        if (isButtonEscape)
            PlayEscape();
        // A player as actor, or an actor facing an enemy, leaves himself; otherwise the first
        // target leaves, and nobody does if the chosen one is null.
        if ((Actor is BattlePlayerData || FirstTarget is BattleEnemyData ? Actor : FirstTarget) is { } unit)
            Leave(unit);
    }

    public override void EffectAfterProcess() { }
}
