/*
 * Pairs the label at each index with the battle unit at the same index, late in the frame. A label
 * whose unit is missing or has no sprite is switched off; the others are put above their unit and
 * list its conditions, one to a line.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Debugs;
using Vorn.UI;

namespace VornDebug;

/// <summary>Over each head in a fight: what its bearer suffers from, and how long that lasts.</summary>
public sealed partial class ConditionEffectTimeUiManager : Component
{
    readonly LiveList<Label> times = new();

    protected override void OnLateUpdate()
    {
        // Without an InstantiateManager the units aren't asked for; the empty list switches the
        // labels off.
        var units = BattlePlugManager.Instance.InstantiateManager is null ? [] : BattlePlugManager.Instance.GetUnits();
        for (int i = 0; i < times.Count; i++)
        {
            var unit = units.ElementAtOrDefault(i);
            times[i]?.Node.Active = unit?.BattleUnitDataInfo.BattleSpriteEntity is not null;
            if (times[i] is not { Node.Active: true } time)
                continue;
            BattleCursorUtility.PutAbove(time.Node, unit!);
            time.Text = string.Join(
                '\n',
                unit!.BattleUnitDataInfo.BattleConditionFunction.Select(static f =>
                    $"{RowNames.Of<Condition>(f.Condition.Id)} {f.DebugPrintEffectTimeText}"
                )
            );
        }
    }
}
