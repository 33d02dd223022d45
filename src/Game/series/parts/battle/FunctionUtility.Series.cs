/*
 * Keeps up to two values per unit and kind in the static statusValuesDic, which the queries then
 * count or sum.
 */
namespace Vorn.Battle;

partial class FunctionUtility
{
    const int blows = 2,
        most = 2;

    /// <summary>Remembers what a blow of this kind did; after two it begins anew.</summary>
    public static void SetStatusValues(int unitId, int kind, int value)
    {
        reservationUnitId = unitId;
        if (!statusValuesDic.TryGetValue(unitId, out var kinds))
            statusValuesDic[unitId] = kinds = [];
        if (!kinds.TryGetValue(kind, out var values))
            kinds[kind] = values = [];
        // Clears before adding, so 5, 7 and then 3 leaves only 3, and the total is 3 rather than
        // 15.
        if (values.Count >= most)
            values.Clear();
        values.Add(value);
    }

    /// <summary>
    /// Only kind 2 can give true; with nothing recorded even a count of 0 gives false, since null
    /// equals no number.
    /// </summary>
    public static bool GetIsAttackd(int unitId, int kind, int count) => kind == blows && Values(unitId, kind)?.Count == count;

    public static int GetTotalStatusValue(int unitId, int kind) => Values(unitId, kind)?.Sum() ?? 0;

    static List<int>? Values(int unitId, int kind) => statusValuesDic.GetValueOrDefault(unitId)?.GetValueOrDefault(kind);
}
