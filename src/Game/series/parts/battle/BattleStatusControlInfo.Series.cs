using Vorn.Systems;

namespace Vorn.Battle;

partial class BattleStatusControlInfo
{
    /// <summary>Those of the party who can be attacked.</summary>
    public BattlePlayerData[] GetFightPlayerDatas() =>
        [
            .. BattlePlayerDatasList.Where(p =>
                p.BattleUnitDataInfo.Parameter is { } parameter && ConditionUtility.IsAttackTargetByUnit(parameter)
            ),
        ];
}
