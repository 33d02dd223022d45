namespace Vorn.Battle;

partial class BattleUtility
{
    /// <summary>The enemies came from behind: everything is seen the other way round.</summary>
    public static bool IsBackAttack() => BattlePlugManager.Instance.BattlePopPlug.GetResult() == BattlePopPlug.PreeMptiveState.BackAttack;
}
