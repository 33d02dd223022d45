using Vorn.Data.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>What a monster has announced and not yet done.</summary>
static class Warning
{
    /// <summary>Place of its announcement among all acts; -1 when it has acted since, but for answers to blows.</summary>
    public static int Of(BattleUnitData monster)
    {
        var log = BattleActLog.battleActLogDataList;
        for (int i = log.Count - 1; i >= 0; i--)
            if (log[i].BattleActData is var act && act.AttackUnitData == monster && act.CurrentActType != BattleActData.ActType.Interrupt)
                return act.Ability?.BattleFunctionGroupId == Rows.FunctionGroup.announce ? i : -1;
        return -1;
    }

    /// <summary>Somebody could still brace and has had no turn to do so.</summary>
    public static bool IsNews(int announced)
    {
        var battle = BattlePlugManager.Instance;
        foreach (var member in battle.GetPlayerUnits())
            if (
                member.IsActable()
                && member.BattleUnitDataInfo.Parameter is { } parameter
                && !ConditionUtility.IsGameOverByUnit(parameter)
                && !HasActed(member, announced)
            )
                return true;
        return false;
    }

    static bool HasActed(BattleUnitData member, int since)
    {
        var log = BattleActLog.battleActLogDataList;
        for (int i = since + 1; i < log.Count; i++)
            if (log[i].BattleActData.AttackUnitData == member)
                return true;
        return false;
    }
}
