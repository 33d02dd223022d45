/*
 * Passes requests for an act's functions on to FunctionGroupInfo, and keeps the values of
 * successive blows in lists by unit and kind. Callers record a blow with SetStatusValues, then ask
 * GetIsAttackd or GetTotalStatusValue about it.
 */
using Vorn.Battle.Function;

namespace Vorn.Battle;

/// <summary>The functions of an act with those that equipment adds, and what several blows of one act sum up.</summary>
public static class FunctionUtility
{
    const int blows = 2,
        most = 2;

    static readonly Kept<Dictionary<int, Dictionary<int, List<int>>>> keptStatusValuesDic = new(static () => [], endsWithGame: true);
    static Dictionary<int, Dictionary<int, List<int>>> statusValuesDic => keptStatusValuesDic.Value;
    static readonly Kept<int> keptReservationUnitId = new(static () => 0, endsWithGame: true);
    static ref int reservationUnitId => ref keptReservationUnitId.Value;

    public static List<BattleBaseFunction> GetAbilityFunction(BattleActData act) => FunctionGroupInfo.OfAbility(act);

    public static List<BattleBaseFunction> GetItemFunction(BattleActData act) => FunctionGroupInfo.OfItem(act);

    /// <summary>Remembers what a blow of this kind did; after two it begins anew.</summary>
    public static void SetStatusValues(int unitId, int kind, int value)
    {
        reservationUnitId = unitId;
        if (!statusValuesDic.TryGetValue(unitId, out var kinds))
            statusValuesDic[unitId] = kinds = [];
        if (!kinds.TryGetValue(kind, out var values))
            kinds[kind] = values = [];
        // Clears before a third value goes in: 10, 20 and 30 leave only 30, so a total never spans
        // more than two blows.
        if (values.Count >= most)
            values.Clear();
        values.Add(value);
    }

    /// <summary>
    /// Drops every kind kept for the unit that was recorded last; other units keep theirs.
    /// </summary>
    public static void RemovLastStatusValues() => statusValuesDic.Remove(reservationUnitId);

    /// <summary>
    /// Holds only for kind 2 with exactly count values. A unit without records gives null, which
    /// equals no count, not even 0.
    /// </summary>
    public static bool GetIsAttackd(int unitId, int kind, int count) => kind == blows && Values(unitId, kind)?.Count == count;

    public static int GetTotalStatusValue(int unitId, int kind) => Values(unitId, kind)?.Sum() ?? 0;

    static List<int>? Values(int unitId, int kind) => statusValuesDic.GetValueOrDefault(unitId)?.GetValueOrDefault(kind);
}
