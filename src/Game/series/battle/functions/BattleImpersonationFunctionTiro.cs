/*
 * Repeats the latest suitable act in the log with this actor as its user. PrevCalc does all the
 * work: it searches from the end, builds a copy and hands it to BattleActExection, while HitCalc
 * and UpdateParameter do nothing. If the log holds no such act, an ordinary fight against one
 * random target takes its place.
 */
using Vorn.Data.Master;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle.Function;

/// <summary>Repeats the last act of anybody but a monster. Another title of the series.</summary>
public sealed class BattleImpersonationFunctionTiro : BattleBaseFunction
{
    /// <summary>
    /// An act under one of these commands is passed over, and the search goes on to the one before
    /// it.
    /// </summary>
    static readonly int[] ExcludeCommandIds =
    [
        Rows.Command.dither,
        Rows.Command.let_pass,
        Rows.Command.after_you,
        Rows.Command.shove,
        Rows.Command.run_up,
        Rows.Command.four_reeds,
        Rows.Command.anyone,
    ];

    public override void HitCalc() { }

    public override void UpdateParameter() { }

    public override void PrevCalc()
    {
        // The act needs an ability or an item to be repeated. One without a command counts as id 0
        // and is compared with the list like the others.
        var model = BattleActLog
            .battleActLogDataList.FindLast(l =>
                l.BattleActData is { AttackUnitData: not BattleEnemyData } act
                && (act.Ability != null || act.Item != null)
                && !ExcludeCommandIds.Contains(act.Command?.Id ?? 0)
            )
            ?.BattleActData;
        // The targets are those of the logged act and are not chosen anew. If it has both an
        // ability and items, the ability list is used.
        var copy =
            model is null ? CreateFightActData(Actor)
            : model.Ability != null ? new(Actor, model.TargetUnitDatas, model.Command, model.abilityList, ActType.NotDelete)
            : new(Actor, model.TargetUnitDatas, model.Command, model.itemList, ActType.NotDelete);
        copy.isCopiedAct = true;
        Battle.BattleActExection.SetBattleActData(copy);
    }

    static BattleActData CreateFightActData(BattleUnitData? unit)
    {
        var command = MasterManager.GetData<Command>(Rows.Command.fight);
        var candidates = TargetFunction.IsTargetUnits(unit is BattlePlayerData ? Battle.GetEnemyUnits() : Battle.GetPlayerUnits());
        // With no candidates the act is built with an empty target list, so no index is drawn from
        // an empty array.
        BattleUnitData[] target = candidates.Length == 0 ? [] : [candidates[CommonUtility.GetRand(candidates.Length)]];
        return new(
            unit,
            target,
            command,
            [MasterManager.GetData<Ability>(command?.AbilityId ?? Rows.Ability.fight)!],
            ActType.NotDelete,
            unit is BattlePlayerData ? TargetType.SingleEnemy : TargetType.SingleMember
        );
    }
}
