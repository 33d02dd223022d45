using Engine;
using Vorn.Battle;
using Vorn.Debugs;

namespace VornDebug;

/// <summary>Tells in the log what happens in a fight: each act, and what it did to whom.</summary>
public sealed partial class FightWatch : Component
{
    int told;

    partial DebugLogController view { get; set; }

    protected override void OnShown() => told = BattleActLog.battleActLogDataList.Count;

    protected override void OnUpdate()
    {
        var acts = BattleActLog.battleActLogDataList;
        told = Math.Min(told, acts.Count); // another fight begins
        for (; told < acts.Count; told++)
            view.Log(Tell(acts[told]));
    }

    static string Tell(BattleActLogData act) =>
        $"{Who(act.BattleActData.AttackUnitData)}: {RowNames.Ability(act.BattleActData.Ability?.Id ?? 0)} > "
        + string.Join(", ", act.CalcResult.Select(static r => $"{Who(r.Key)} {r.Value.GetHitType()} {r.Value.GetValue(true)}"));

    static string Who(BattleUnitData? unit) =>
        unit?.GetMonster() is { } monster ? RowNames.Monster(monster) : unit?.GetOwnedCharacterData()?.Name ?? "nobody";
}
