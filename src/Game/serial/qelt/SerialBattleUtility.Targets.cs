/*
 * Chooses the targets of random attacks, judges which hits show as critical, and counts the acts
 * of a unit under Quick. CommonExtractTarget draws one target for both hands, changes the act in
 * place and also changes the second hand's act, which it finds in the interrupt stack. Other kinds
 * of acts go to the base class, apart from a few that are settled first. CheckExecutedCountAct
 * keeps its count on the unit itself and hands the turn on when the count is full.
 */
using Vorn.Battle;
using Vorn.Battle.Calc;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Serial.Qelt.Management;

// Whom wild blows hit, and how a hit counts.
partial class SerialBattleUtility
{
    /// <summary>
    /// Compared with a weapon's CategoryType, while pairedFists is compared with its SortId.
    /// </summary>
    const int fists = 43;

    /// <summary>
    /// Takes one side's units and keeps those that IsTargetUnits lets through; the result may be
    /// empty.
    /// </summary>
    static BattleUnitData[] Reachable(bool isMembers) =>
        [
            .. BattleActData.IsTargetUnits(
                isMembers ? BattlePlugManager.Instance.GetPlayerUnits() : BattlePlugManager.Instance.GetEnemyUnits()
            ),
        ];

    /// <summary>
    /// Null means that nobody is left to hit. GetRand must stay below the length, as its result is
    /// used as the index.
    /// </summary>
    static BattleUnitData? Draw(BattleUnitData[] units) => units.Length == 0 ? null : units[CommonUtility.GetRand(units.Length)];

    /// <summary>Random attacks find their targets now. Weapons that strike like spells may be thrown back, and the second hand follows the first.</summary>
    public override BattleActData CommonExtractTarget(BattleActData act)
    {
        // Returns before any drawing, so this ability keeps the targets it came with.
        if (act.Ability?.Id == Rows.Ability.untouched_act)
            return act;
        // The check also narrows the targets, so it must run before the base class sees the act.
        // If none of the targets can be reached, the act is skipped.
        if (act.Ability?.Id == Rows.Ability.herd && !ReachesAnybody(act))
        {
            BattlePlugManager.Instance.BattleActExection.SkipBattleAct();
            return act;
        }
        bool isRandom =
            act.UseActAbilityType is BattleActData.ActAbilityType.RandamAttack or BattleActData.ActAbilityType.RandamAttackEnd
            || TypeOf(act) == AbilityType.DisorderlyShoot;
        if (!isRandom)
            return base.CommonExtractTarget(act);
        // The second hand was given its target together with the first; drawing again would send
        // the two hands to different units.
        if (act.CurrentActType == BattleActData.ActType.Two || act.AttackUnitData is not { } attacker)
            return act;

        // The side of the first target decides. Without targets, monsters strike at the party and
        // characters at monsters.
        bool isAtMembers = act.TargetUnitDatas is [var meant, ..] ? meant is BattlePlayerData : attacker is BattleEnemyData;
        if (Draw(Reachable(isAtMembers)) is not { } drawn)
            return act;
        var owner = attacker.GetOwnedCharacterData();
        Weapon? better = BattleUtility.GetStrikingWeapon(owner, isDominantArm: true),
            other = BattleUtility.GetStrikingWeapon(owner, isDominantArm: false);
        // An empty hand asks with id 0. IsMagicAttackWeapon takes a missing row, too.
        bool isBetterMagic = IsMagicAttackWeapon(CalcMaster.GetWeaponProg(better?.Id ?? 0)),
            isOtherMagic = IsMagicAttackWeapon(CalcMaster.GetWeaponProg(other?.Id ?? 0));
        // Null when no second stroke is waiting; then only the first act gets a target.
        var second = BattlePlugManager.Instance.BattleActExection.battleActDataStackInterrupt.Find(a =>
            a.CurrentActType == BattleActData.ActType.Two
        );

        bool isReflected = (isBetterMagic || isOtherMagic) && drawn.HasCondition(ConditionType.Reflex);
        // A new target is drawn from the side opposite the attacker, or the old one stays if
        // nobody is there. Clearing isReflected afterwards makes both hands strike that unit
        // directly, so the blow isn't thrown back a second time.
        if (isReflected && attacker is BattlePlayerData == drawn is BattlePlayerData) // what friends throw at each other bounces to the other side
        {
            act.SetBeforeTargetUnitDatas();
            drawn = Draw(Reachable(attacker is not BattlePlayerData)) ?? drawn;
            act.SetReflectTargetUnitDatas([drawn]);
            (isReflected, isBetterMagic) = (false, false);
        }
        // And binds tighter than or: the first blow returns if its own weapon strikes like a
        // spell, or if it is a fist beside such a weapon.
        if (isReflected && (isBetterMagic || better?.CategoryType == fists && isOtherMagic))
            ThrowBack(act);
        else
            act.ChangeTargetUnits(drawn);
        if (second is null)
            return act;
        // The second hand is judged by its own weapon alone. With a spell-like first and a plain
        // second weapon, the first blow hits the attacker and the second the drawn unit.
        if (isReflected && isOtherMagic)
            ThrowBack(second);
        else
            second.ChangeTargetUnits(drawn);
        return act;

        // Makes the attacker the target and notes the drawn unit as the one that reflected.
        // SetBeforeTargetUnitDatas comes first, while the act still has its old targets.
        void ThrowBack(BattleActData thrown)
        {
            thrown.SetBeforeTargetUnitDatas();
            thrown.SetReflectTargetUnitDatas([attacker]);
            thrown.ChangeTargetUnits(attacker);
            thrown.SetReflectUnitDatas([drawn]);
        }
    }

    /// <summary>Leaves out those whom it cannot reach any more.</summary>
    static bool ReachesAnybody(BattleActData act)
    {
        // Of four targets with three in reach, the act keeps three. If none is in reach the list
        // stays as it was and the answer is false; an act that had no targets from the start
        // passes.
        int meant = act.TargetUnitDatas.Length;
        BattleUnitData[] reachable = [.. BattleActData.IsTargetUnits(act.TargetUnitDatas)];
        if (reachable.Length > 0 && reachable.Length < meant)
            act.ChangeTargetUnits(reachable);
        return reachable.Length > 0 || meant == 0;
    }

    /// <summary>Monsters also show when a weapon was meant for them.</summary>
    public override bool IsCriticalHit(FunctionGroupInfo? functions, BattleUnitData? unit)
    {
        // A miss ends it here, so the flags for monsters below can't turn a miss into a critical
        // hit.
        if (unit is null || functions?.GetICalcResult().GetValueOrDefault(unit) is not { } result || result.GetHitType() == HitType.Miss)
            return false;
        return result.GetHitType() == HitType.Critical
            || unit is BattleEnemyData
                && (
                    result.GetIsProgCritical()
                    || result.GetIsSpecies()
                    || result.GetSpCalcType() == (int)ClacExecuteQelt.SpCalcType.Critical
                );
    }

    /// <summary>
    /// Only the first target's result counts, and a critical hit doesn't pass.
    /// </summary>
    public override bool IsFastViewUpdate(BattleActData act, ActFunctionBase function) =>
        act.Ability?.Id == Rows.Ability.coop
        && act.TargetUnitDatas is [var first, ..]
        && function.FunctionGroup?.GetCalcResult(first)?.GetHitType() == HitType.Hit;

    /// <summary>While time stands still for the others two acts are free; then the unit's turn is over.</summary>
    public override void CheckExecutedCountAct(BattleActData act)
    {
        // Nothing is counted without Quick, nor for a unit that is jumping or gathering strength.
        if (
            !BattleUtility.CheckEnableFieldCondition(FieldConditionType.Quick)
            || act.AttackUnitData is not { } attacker
            || attacker.HasCondition(ConditionType.Jump)
            || attacker.HasCondition(ConditionType.Accumulate)
        )
            return;
        if (!act.isQuick || act is { isCopiedBaseAct: true, isNotCopiedAct: false })
            return;
        bool isLast = act.ContinuousFight == BattleActData.ContinuousFightStatus.Last,
            isAlone = act.ContinuousFight == BattleActData.ContinuousFightStatus.Non;
        // Several strokes of one command should count once. A copied act in the middle of a chain,
        // neither Last nor Non, isn't counted, while the last one is. FastMagic is stricter: an
        // act that isn't copied counts only as the last of its chain.
        bool counts = act.CurrentActType switch
        {
            BattleActData.ActType.FastMagic => isLast || act.isCopiedAct && isAlone,
            BattleActData.ActType.NotDelete => true,
            _ => isLast || isAlone || !act.isCopiedAct,
        };
        if (!counts)
            return;
        // The act is charged to the manipulated unit, if there is one, and not to the one who
        // manipulates.
        var unit = act.isManipulateAttack ? attacker.ManipulatedUnitData ?? attacker : attacker;
        unit.SetSelectedCount(unit.SelectedCount + 1);
        // From 0, the first act makes 1 and goes on; the second makes 2 and ends the turn.
        if (unit.SelectedCount > 1)
            BattlePlugManager.Instance.BattleProgress.SetNextTurn(unit);
    }
}
