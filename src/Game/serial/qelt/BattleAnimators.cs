using Vorn.Battle;

namespace Serial.Qelt.Management;

/// <summary>This title's members of the party move as the series does.</summary>
public sealed class BattlePlayerAnimator : BattlePlayerAnimatorBase
{
    public override int GetSerialType() => SerialType.Number;
}

/// <summary>So do its monsters.</summary>
public sealed class BattleEnemyAnimator : BattleEnemyAnimatorBase
{
    public override int GetSerialType() => SerialType.Number;
}
