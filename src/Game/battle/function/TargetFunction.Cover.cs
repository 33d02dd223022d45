/*
 * Finds somebody to step in for a single target of the other side. ProtectExtractTarget lets
 * CommonExtractTarget settle the targets first, then ProtectTarget searches the target's own party
 * in a fixed order: born protectors, a guard for a protected target, then helpers for the dying.
 * The first of these that applies is handed to the act through SetProtectData.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

// One steps in for another.
partial class TargetFunction
{
    static readonly MasterCache<HashSet<int>> bornProtectors = new(() =>
        [
            .. MasterManager
                .GetList<Job>()
                .Where(j =>
                    GroupMasterUtility.GetConditionMasters(j.InitialCondition).Any(c => c.ConditionType == (int)ConditionType.ProtectDying)
                )
                .Select(j => j.Id),
        ]
    );

    static bool CanCover(BattleUnitData unit) => !Of(unit).CurrentConditionList.Exists(c => c.StateCoverUnavailable == 1);

    static bool IsBornProtector(BattleUnitData unit) =>
        CanCover(unit) && unit.GetOwnedCharacterData() is { } owner && bornProtectors.Value.Contains(owner.JobId);

    /// <summary>Some trades cover the dying, and then nobody else does.</summary>
    public static bool IsInitialProtectDying(BattleUnitData[]? sameParty) => sameParty != null && Array.Exists(sameParty, IsBornProtector);

    /// <summary>The usual targets; a single one on the other side may have somebody who covers him.</summary>
    public static BattleActData ProtectExtractTarget(BattleActData act)
    {
        CommonExtractTarget(act);
        // Without an attacker the sides are not compared, so a lone target may still be covered.
        if (act.TargetUnitDatas is not [var target] || act.AttackUnitData is { } attacker && IsSameSide(attacker, target))
            return act;
        BattleUnitData[] party = IsMember(target) ? Battle.GetPlayerUnits() : Battle.GetEnemyUnits();
        return ProtectTarget(act, Array.FindAll(party, u => u != target), target);
    }

    static BattleActData ProtectTarget(BattleActData act, BattleUnitData[] others, BattleUnitData target)
    {
        bool isDying = target.HasCondition(ConditionType.Dying);
        // A born protector among the others settles the matter for a member: dying, he is covered
        // by the first one found; not dying, he gets nobody, not even a guard.
        if (IsMember(target) && IsInitialProtectDying(others))
            return isDying ? Cover([Array.Find(others, IsBornProtector)!]) : act;
        if (
            target.HasCondition(ConditionType.ProtectedTarget)
            && Array.Find(others, u => u.HasCondition(ConditionType.Protect) && CanCover(u)) is { } guard
        )
            return Cover([guard]);
        if (!isDying)
            return act;
        // The highest CurrentHP goes first. With 300, 200 and 100 HP, a ProtectDying helper of 300
        // covers alone, whereas in the TipsForKnights case the other two are handed over as well.
        var helpers = Strongest(u => u.HasCondition(ConditionType.ProtectDying));
        return helpers.Length > 0
            ? Cover([helpers[0]])
            : Cover(
                Strongest(u => u.BattleUnitDataInfo.BattleConditionFunction.Exists(f => f.ConditionType == ConditionType.TipsForKnights))
            );

        BattleUnitData[] Strongest(Func<BattleUnitData, bool> helps) =>
            [.. others.Where(u => helps(u) && CanCover(u)).OrderByDescending(u => Of(u).CurrentHP)];
        BattleActData Cover(BattleUnitData[] candidates)
        {
            if (candidates.Length > 0)
                act.SetProtectData(candidates[0], target, candidates.Length > 1 ? candidates[1..] : null);
            return act;
        }
    }
}
