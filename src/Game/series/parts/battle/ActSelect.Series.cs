namespace Vorn.Battle;

partial class ActSelect
{
    /// <summary>The battle begins.</summary>
    public virtual void ActSelectFirstAttack() { }

    /// <summary>A plain blow in place of the act, at its target if that is an opponent.</summary>
    public virtual BattleActData GetDefaultAttack(BattleActData actData)
    {
        if (BattleUtility.IsDontOverrideActionType(actData))
            return actData;
        var attacker = actData.GetAttackData();
        var target =
            actData.TargetUnitDatas is [{ } only] && only is BattlePlayerData != attacker is BattlePlayerData
                ? only
                : DrawTarget(isMember: attacker is not BattlePlayerData);
        return target is null ? actData : BattleProvider.CreateFightActData(attacker, target, BattleActData.ActType.Normal);
    }
}
