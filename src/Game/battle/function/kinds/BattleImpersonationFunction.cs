/*
 * Queues a copy of the party's latest fitting act for the one who imitates. PrevCalc drives it
 * all: it takes the model from BattleActLog, lets GetTargetActDatas go back to the start of a
 * chain where needed, and gives each act to Copy. Copy has CheckChangeAbility replace what can't
 * be repeated, then builds the new act through CopyAbility or CopyItem. Null from Copy means that
 * the act can't be imitated, and ends the attempt.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle.Function;

/// <summary>Repeats what the party did last. What can't simply be repeated becomes something like it.</summary>
public sealed class BattleImpersonationFunction : BattleBaseFunction
{
    const int animalAbilityGroupId = 7;
    /// <summary>
    /// Acts with these abilities are passed over in the search for a model.
    /// </summary>
    static readonly int[] ExcludeAbilityIds = [Rows.Ability.items];
    static readonly MasterIndex<AbilityRandomGroup, int> groups = new(r => r.GroupId);

    /// <summary>
    /// An act without an ability counts as type 0.
    /// </summary>
    static AbilityType TypeOf(BattleActData act) => (AbilityType)(act.Ability?.TypeId ?? 0);

    /// <summary>The last act of the party that fits.</summary>
    static BattleActData? Newest(Predicate<BattleActData> fits) =>
        BattleActLog
            .battleActLogDataList.FindLast(l => l.BattleActData.AttackUnitData is BattlePlayerData && fits(l.BattleActData))
            ?.BattleActData;

    /// <summary>
    /// Leaves out the act itself and keeps to its attacker, so the chain of another member isn't
    /// mixed in.
    /// </summary>
    static BattleActData? Newest(BattleActData act, Predicate<BattleActData> fits) =>
        Newest(a => a != act && a.AttackUnitData == act.AttackUnitData && fits(a));

    /// <summary>
    /// Alters the given act in place; an id without a row leaves it as it was.
    /// </summary>
    static void Change(BattleActData act, int abilityId)
    {
        if (MasterManager.GetData<Ability>(abilityId) is { } ability)
            act.SetChangeAbility(ability, true);
    }

    public override void HitCalc() { }

    public override void UpdateParameter() { }

    public override void PrevCalc()
    {
        battleActData.isCopiedBaseAct = true;
        // Acts added by a weapon are no model either. If nothing fits, the method ends without
        // queuing and without setting isNotCopiedAct.
        if (
            Actor is not BattlePlayerData actor
            || Newest(a => !a.isAddAbilityByWeapon && !ExcludeAbilityIds.Contains(a.Ability?.Id ?? 0)) is not { } model
        )
            return;
        var models = GetTargetActDatas(model);
        // On auto, an act that is left to the player gives way to a plain fight against the first
        // target; with no target the models stay.
        bool isUnasked = battleActData.isAuto && models.Exists(static a => ActSelectAuto.IsLeftToPlayer(a.Ability));
        if (isUnasked && battleActData.TargetUnitDatas is [var target, ..])
            models = [BattleProvider.CreateFightActData(actor, target, ActType.NotDelete)];
        foreach (var act in models)
        {
            // One failure stops the loop, but a copy queued before it stays in the queue.
            if (Copy(act, actor) is not { } copy)
            {
                battleActData.isNotCopiedAct = true;
                return;
            }
            Battle.BattleActExection.SetBattleActData(copy);
        }
    }

    /// <summary>A chain of blows is repeated from its beginning.</summary>
    static List<BattleActData> GetTargetActDatas(BattleActData act)
    {
        // Beginning before end, because PrevCalc queues them in this order. If the log has no
        // beginning, the last act is repeated alone.
        if (act is { isChainAct: true, ContinuousFight: ContinuousFightStatus.Last })
            return Newest(act, a => a is { isChainAct: true, ContinuousFight: ContinuousFightStatus.First }) is { } beginning
                ? [beginning, act]
                : [act];
        // For these two abilities the first act stands for the whole series: if the model is the
        // fourth shot, the first is copied in its place.
        if (
            act.ContinuousFight != ContinuousFightStatus.Non
            && Newest(act, a => a.ContinuousFight == ContinuousFightStatus.First) is { } first
            && (TypeOf(first) == AbilityType.DisorderlyShoot || first.Ability?.Id == Rows.Ability.bump_into)
        )
            return [first];
        return [act];
    }

    /// <summary>The same act by the one who imitates; nothing if that can't be.</summary>
    BattleActData? Copy(BattleActData act, BattlePlayerData actor)
    {
        // The imitator must own a monster to release. CheckChangeAbility relies on this test when
        // it reads ownedCharacterData.
        if (act.isRelease)
        {
            if (actor.ownedCharacterData is not { OwnedMonsterId: not 0 })
                return null;
            Change(act, Rows.Ability.let_out);
        }
        // Summon has no case in the switch of CheckChangeAbility: unless one of the earlier
        // branches there applies, such an act comes back unchanged.
        if (
            act.isRandomAct
            || TypeOf(act) is AbilityType.JumpDown or AbilityType.Accumulate or AbilityType.MagicFight or AbilityType.Summon
            || act.Ability?.AbilityGroupId == animalAbilityGroupId
        )
            act = CheckChangeAbility(act, actor);

        // The ability goes first, so an act with both is copied by CopyAbility; one with neither
        // gives null.
        var copy =
            act.Ability != null ? CopyAbility(act, actor)
            : act.Item != null ? CopyItem(act, actor)
            : null;
        if (copy is null)
            return null;
        (copy.isCopiedAct, copy.isQuick) = (true, battleActData.isQuick);
        // A copy of a copy keeps pointing to the first model: if B imitates A and C then imitates
        // B's copy, the base is still A's act.
        copy.SetImpersonationBaseActData(act.ImpersonationBaseActData ?? act);
        return copy;
    }

    /// <summary>Before somebody threw it back.</summary>
    static BattleUnitData[] MeantTargets(BattleActData act) =>
        act.ReflectUnitDatas is { Length: > 0 } && act.BeforeTargetUnitDatas.Length > 0 ? act.BeforeTargetUnitDatas : act.TargetUnitDatas;

    BattleActData? CopyAbility(BattleActData act, BattlePlayerData actor)
    {
        var (ability, targets) = (act.Ability!, MeantTargets(act));
        if (ability.Id == Rows.Ability.likewise || TypeOf(act) == AbilityType.Hide)
            return null;
        // Refused only when the imitator is the user of Quick and none of the targets can be
        // targeted any more; an empty target list passes that last test too.
        if (
            ability.Id == Rows.Ability.herd
            && BattleUtility.CheckEnableFieldCondition(FieldConditionType.Quick)
            && Battle.BattleFieldConditionController.IsUser(FieldConditionType.Quick, actor)
            && Array.TrueForAll(act.TargetUnitDatas, BattleUtility.IsNotTargeting)
        )
            return null;
        // Goes back to the ability from before the weapon's change and to the targets first
        // chosen, since the present ones came with the changed ability.
        if (act.isChangeAbilityByWeapon && act.changeBeforeAbilityList is [var before, ..])
        {
            act.SetChangeAbility(before, true);
            act.ChangeTargetUnits(act.FirstSelectedTargetUnitDatas);
            targets = act.TargetUnitDatas;
        }
        if (ability.RengeId == (int)AbilityRangeType.Self)
        {
            // The imitator takes the first place and further targets stay: [A, B] becomes [actor,
            // B].
            targets = [actor, .. targets.Skip(1)];
            if (ability.TypeId == (int)AbilityType.Defend)
                actor.GetAnimStateController()?.SetAttackAnimState(AttackState.Defend);
        }
        // FastMagic is kept; other act types become NotDelete.
        var copy = new BattleActData(
            actor,
            targets,
            act.Command,
            act.abilityList,
            act.CurrentActType == ActType.FastMagic ? ActType.FastMagic : ActType.NotDelete
        )
        {
            itemList = act.itemList,
            isChainAct = act.isChainAct,
        };
        copy.SetFirstSelectedTargetUnitDatas(act.FirstSelectedTargetUnitDatas);
        return copy;
    }

    static BattleActData CopyItem(BattleActData act, BattlePlayerData actor)
    {
        var copy = new BattleActData(actor, MeantTargets(act), act.Command, act.itemList, ActType.NotDelete);
        // Copy comes here only when the act has no ability, so kind and reach are read from the
        // ability of its command.
        var used = MasterManager.GetData<Ability>(act.Command?.AbilityId ?? 0);
        if (used?.TypeId == (int)AbilityType.Drinking)
            copy.RemoveAbility();
        if (used?.RengeId == (int)AbilityRangeType.Self)
            copy.ChangeTargetUnits(actor);
        return copy;
    }

    static BattleActData CheckChangeAbility(BattleActData act, BattlePlayerData actor)
    {
        // Tested before isRandomAct, because a release that was also drawn would otherwise return
        // the draw and skip the steps for the monster.
        if (act.isRelease)
        {
            var monster = MasterManager.GetData<Monster>(actor.ownedCharacterData!.OwnedMonsterId);
            // Without a monster row the draw is made from group 1.
            Change(act, GetRandomAbilityId(monster?.ReleaseAbilityRandomGroupId ?? 1));
            act.ChangeTargetUnits(ActUtility.GetDefaultTarget(act, true, true));
            // The release uses up the imitator's own Catch condition.
            if (ConditionUtility.First(ConditionType.Catch) is { } caught)
                actor.BattleUnitDataInfo.Parameter!.CurrentConditionList.Remove(caught);
        }
        else if (act.isCallSummon)
            Change(act, Rows.Ability.anyone);
        else if (act is { isRandomAct: true, baseActData: { } draw })
            return draw;
        else if (act.Ability?.AbilityGroupId == animalAbilityGroupId)
            Change(act, Rows.Ability.marsh_call);
        else
            switch (TypeOf(act))
            {
                case AbilityType.MagicFight:
                    Change(act, Rows.Ability.fight);
                    break;
                case AbilityType.Accumulate:
                    // The later part of an act is led back to its start: a JumpDown gives the
                    // newest JumpUp of the same attacker. If the log has none, the act itself is
                    // repeated.
                    return Newest(act, a => TypeOf(a) == AbilityType.Accumulate && a.Ability!.Id == Rows.Ability.run_up) ?? act;
                case AbilityType.JumpDown:
                    return Newest(act, a => TypeOf(a) == AbilityType.JumpUp) ?? act;
            }
        return act;
    }

    /// <summary>
    /// An empty group falls back to fight, so the weighted draw gets at least one row.
    /// </summary>
    static int GetRandomAbilityId(int groupId) =>
        groups[groupId] is { Length: > 0 } rows
            ? rows[CommonUtility.GetRandWeight(Array.ConvertAll(rows, r => r.InvocationRate))].AbilityId
            : Rows.Ability.fight;
}
