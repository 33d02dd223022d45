using Vorn.Management;

namespace Vorn.Battle;

partial class SerialBattleUtilityBase
{
    /// <summary>Who may act when.</summary>
    public virtual BattleProgress GetProgress() =>
        SystemConfig.Instance.BattleType switch
        {
            BattleType.ATB => new BattleProgressATBZuno(),
            _ => new BattleProgressTurn(),
        };
}
