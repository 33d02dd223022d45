/*
 * Gathers the functions that carry out an act: those of its ability or item first, then those that
 * each of them adds for worn equipment. An item that triggers an ability is treated as that
 * ability. The status values are kept by unit until the game ends, and reservationUnitId chooses
 * whose entry is dropped.
 */
using Vorn.Battle.Function;
using Vorn.Data.Master;

namespace Vorn.Battle;

/// <summary>The functions of an act with those that equipment adds, and what several blows of one act sum up.</summary>
public static partial class FunctionUtility
{
    static readonly Kept<Dictionary<int, Dictionary<int, List<int>>>> keptStatusValuesDic = new(static () => [], endsWithGame: true);
    static Dictionary<int, Dictionary<int, List<int>>> statusValuesDic => keptStatusValuesDic.Value;
    static readonly Kept<int> keptReservationUnitId = new(static () => 0, endsWithGame: true);
    /// <summary>
    /// Returned by reference, so assigning to it writes into the kept value.
    /// </summary>
    static ref int reservationUnitId => ref keptReservationUnitId.Value;

    public static List<BattleBaseFunction> GetAbilityFunction(BattleActData act)
    {
        var functions = act.Ability is { } ability ? ParameterActFunctionManagment.GetFunction(ability) : [];
        return [.. functions, .. functions.SelectMany(f => f.GetWearFunction(act))];
    }

    /// <summary>Weapons and armour do what their ability does.</summary>
    public static List<BattleBaseFunction> GetItemFunction(BattleActData act)
    {
        // The act must carry an item. A weapon's trigger goes before an armour's, and an id that
        // finds no ability falls back to the item's own functions.
        var item = act.Item!;
        if (
            (item.Weapon?.TriggerAbilityId ?? item.Armor?.TriggerAbilityId) is not { } triggered
            || MasterManager.GetData<Ability>(triggered) is not { } ability
        )
        {
            var own = ParameterActFunctionManagment.GetFunction(item);
            return [.. own, .. own.SelectMany(f => f.GetItemWearFunction(act))];
        }
        // The act itself is changed, and before GetItemWearFunction is handed it.
        act.abilityList = [ability];
        act.useItemMessageId = item.Content?.MesIdName ?? "";
        var functions = ParameterActFunctionManagment.GetFunction(ability);
        return [.. functions, .. functions.SelectMany(f => f.GetItemWearFunction(act))];
    }

    public static void RemovLastStatusValues() => statusValuesDic.Remove(reservationUnitId);
}
