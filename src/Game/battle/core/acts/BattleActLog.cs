using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>An act that was carried out, what it did to each unit, and what a member had in his hands for it.</summary>
public sealed record BattleActLogData(
    BattleActData BattleActData,
    OwnedItemData? RightItem,
    OwnedItemData? LeftItem,
    IReadOnlyDictionary<BattleUnitData, ICalcResult> CalcResult
);

/// <summary>All acts of the present battle, the first one first.</summary>
public static class BattleActLog
{
    static readonly Kept<List<BattleActLogData>> keptBattleActLogDataList = new(static () => [], endsWithGame: true);
    public static List<BattleActLogData> battleActLogDataList => keptBattleActLogDataList.Value;

    /// <summary>How many of them are over: the last one may still be seen.</summary>
    public static int Over
    {
        get
        {
            var log = battleActLogDataList;
            bool isSeen = log.Count > 0 && log[^1].BattleActData == BattlePlugManager.Instance.BattleActExection.inStagingBattleActData;
            return isSeen ? log.Count - 1 : log.Count;
        }
    }

    public static void AddLog(BattleActData act, IReadOnlyDictionary<BattleUnitData, ICalcResult> calcResult)
    {
        var hands = act.GetAttackData()?.GetOwnedCharacterData()?.EquipmentData;
        battleActLogDataList.Add(
            new(act, hands?.GetValueOrDefault(EquipSlotType.Slot1), hands?.GetValueOrDefault(EquipSlotType.Slot2), calcResult)
        );
    }

    public static void Clear() => battleActLogDataList.Clear();
}

/// <summary>What a won battle is worth to those who learn from it: its acts, how strong the monsters were, and its points.</summary>
public sealed record BattleSkillUpInformation(List<BattleActLogData> BattleActLogDataList, int MonsterAverageRank, int AP, int MagicPoint);
