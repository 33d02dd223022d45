namespace Vorn.Battle;

partial class BattleProgress
{
    public abstract void CancelAct();

    /// <summary>Drops acts of monsters that would come one after the other for too long.</summary>
    public abstract void ActLimitEnemey();

    public abstract bool IsNextTurn(BattleUnitData unit);
}
