using Vorn.Battle.Function;
using Vorn.Data.Master;

namespace Vorn.Battle;

/// <summary>The functions of an act with those that equipment adds, and what several blows of one act sum up.</summary>
public static partial class FunctionUtility
{
    const int blows = 2,
        most = 2;

    static readonly Kept<Dictionary<int, Dictionary<int, List<int>>>> keptStatusValuesDic = new(static () => [], endsWithGame: true);
    static Dictionary<int, Dictionary<int, List<int>>> statusValuesDic => keptStatusValuesDic.Value;
    static readonly Kept<int> keptReservationUnitId = new(static () => 0, endsWithGame: true);
    static ref int reservationUnitId => ref keptReservationUnitId.Value;

    public static List<BattleBaseFunction> GetAbilityFunction(BattleActData act)
    {
        var functions = act.Ability is { } ability ? ParameterActFunctionManagment.GetFunction(ability) : [];
        return [.. functions, .. functions.SelectMany(f => f.GetWearFunction(act))];
    }

    /// <summary>Weapons and armour do what their ability does.</summary>
    public static List<BattleBaseFunction> GetItemFunction(BattleActData act)
    {
        var item = act.Item!;
        if (
            (item.Weapon?.TriggerAbilityId ?? item.Armor?.TriggerAbilityId) is not { } triggered
            || MasterManager.GetData<Ability>(triggered) is not { } ability
        )
        {
            var own = ParameterActFunctionManagment.GetFunction(item);
            return [.. own, .. own.SelectMany(f => f.GetItemWearFunction(act))];
        }
        act.abilityList = [ability];
        act.useItemMessageId = item.Content?.MesIdName ?? "";
        var functions = ParameterActFunctionManagment.GetFunction(ability);
        return [.. functions, .. functions.SelectMany(f => f.GetItemWearFunction(act))];
    }

    /// <summary>Remembers what a blow of this kind did; after two it begins anew.</summary>
    public static void SetStatusValues(int unitId, int kind, int value)
    {
        reservationUnitId = unitId;
        if (!statusValuesDic.TryGetValue(unitId, out var kinds))
            statusValuesDic[unitId] = kinds = [];
        if (!kinds.TryGetValue(kind, out var values))
            kinds[kind] = values = [];
        if (values.Count >= most)
            values.Clear();
        values.Add(value);
    }

    public static bool GetIsAttackd(int unitId, int kind, int count) => kind == blows && Values(unitId, kind)?.Count == count;

    public static int GetTotalStatusValue(int unitId, int kind) => Values(unitId, kind)?.Sum() ?? 0;

    public static void RemovLastStatusValues() => statusValuesDic.Remove(reservationUnitId);

    static List<int>? Values(int unitId, int kind) => statusValuesDic.GetValueOrDefault(unitId)?.GetValueOrDefault(kind);
}
