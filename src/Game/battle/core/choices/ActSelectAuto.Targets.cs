/*
 * Aims a repeated act at somebody for whom it still makes sense, and tells whether the unit can do
 * it at all. Retarget builds the new act, with targets from HealingTargets for recovery and from
 * GetDefaultTarget for the rest. Gain rates an enemy as 1, 0 or -1, and Foe chooses by that;
 * FindsUse and IsDone find out acts that would be wasted. PrevTargetChange sets isDefaultTarget,
 * and the next GetDefaultTarget uses it up. Some methods change the act they are given, so a
 * caller's act may come back with other targets, abilities or target type.
 */
using Misc;
using Vorn.Battle.Calc;
using Vorn.Battle.Function;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle;

// Whom a repeated act is meant for now, and whether it is possible.
partial class ActSelectAuto
{
    /// <summary>Targets are chosen afresh, once.</summary>
    bool isDefaultTarget;

    /// <summary>
    /// The result is a new act, but the given one also gets the replaced ability list. The arm is
    /// set back to Non.
    /// </summary>
    BattleActData Retarget(BattleActData act)
    {
        var system =
            act.CurrentUseType == UseType.Item && act.Item is { } item ? item.SystemType : (AbilitySystemType)(act.Ability?.SystemId ?? 0);
        // Has to happen before the targets are chosen, since they are judged by the ability that
        // will really be used.
        if (act.Ability is { } ability && IsHaveMagic(ability))
            act.abilityList = [GetLevelUpAbility(ability)];
        BattleUnitData[] targets = system == AbilitySystemType.Recovery ? HealingTargets(act) : GetDefaultTarget(act);
        return new(
            BattleUnitData,
            targets,
            act.Command,
            act.abilityList,
            act.itemList,
            act.CurrentActType,
            act.CurrentTargetType,
            act.CurrentUseType,
            ArmType.Non,
            act.isFormulation,
            act.isChainAct
        );
    }

    /// <summary>
    /// Reads the flag and clears it in one step, so only the first call after PrevTargetChange asks
    /// for fresh targets.
    /// </summary>
    BattleUnitData[] GetDefaultTarget(BattleActData act)
    {
        (bool isFresh, isDefaultTarget) = (isDefaultTarget, false);
        var chosen = ActUtility.GetDefaultTarget(act, isFresh, isRandom: false);
        // Only a lone enemy is exchanged, when he fights for a member or the act gains nothing on
        // him. Groups and friends stay as chosen, and so does he if Foe finds nobody.
        return
            chosen is [BattleEnemyData one]
            && (one.IsManipulate || Gain(one, act.Ability, act.Item) <= 0)
            && Foe(act.Ability, act.Item) is { } other
            ? [other]
            : chosen;
    }

    static Ability Striking => MasterManager.GetData<Ability>(Rows.Ability.fight)!;

    /// <summary>
    /// The first on whom it is not wasted; while there is none, rather one whom it does nothing to than one whom it feeds. Monsters that fight for a member
    /// come last.
    /// </summary>
    BattleEnemyData? Foe(Ability? ability, OwnedItemData? item = null)
    {
        var enemies = BattleStatusControlInfo.BattleEnemyDatas;
        // The second call runs only when the first finds nobody, so a free monster that feeds on
        // the act is still taken before a manipulated one whom it would harm.
        return First([.. enemies.Where(static e => !e.IsManipulate)]) ?? First(enemies);

        BattleEnemyData? First(BattleEnemyData[] among) =>
            BattleUtility.RandomEnemyTarget(among.Where(e => Gain(e, ability, item) > 0))
            ?? BattleUtility.RandomEnemyTarget(among.Where(e => Gain(e, ability, item) == 0))
            ?? BattleUtility.RandomEnemyTarget(among);
    }

    /// <summary>
    /// The same settings serve for each enemy, so that their ratings can be compared.
    /// </summary>
    static readonly CalcInfo trial = new()
    {
        isDominantArm = true,
        targetSum = 1,
        isHitTypeOnly = true,
    };

    /// <summary>1 when the act does what it is meant for, 0 when nothing comes of it, as of blows on a shell, and -1 when the enemy feeds on it.</summary>
    int Gain(BattleEnemyData enemy, Ability? ability, OwnedItemData? item)
    {
        // Stands before the reflection check: an enemy who is both invincible and reflecting rates
        // 0, not -1.
        if (IsBeyondHarm(enemy))
            return 0;
        if (ThrowsBack(enemy, ability))
            return -1;
        // Stealing is rated by what is left to take, not by harm.
        if (ability is { TypeId: (int)AbilityType.Steal, SystemId: (int)AbilitySystemType.Intercept })
            return BattleFunction52Qelt.HasNothingLeft(enemy) ? 0 : 1;
        if (ability?.Traits.Catches == true)
            return CalcMaster.CanCatch(Of(BattleUnitData), Of(enemy)) && !StaysForGood(enemy) ? 1 : 0;
        // An item's kind goes before the ability's. What is no attack is not reckoned and rates 1,
        // also when there is neither item nor ability.
        if ((item?.SystemType ?? (AbilitySystemType?)ability?.SystemId) != AbilitySystemType.Attack)
            return 1;
        BattleActExection.EnableConditionsByFlag(ability, BattleUnitData); // what is in the blade goes with some acts only
        var result = ClacExecuteQelt.Reckon(Of(BattleUnitData), Of(enemy), ability, item, trial);
        // Negative harm is healing, so -120 rates -1. Only the hit type Zero rates 0; anything
        // else, a miss included, rates 1.
        return result.GetValue(true) < 0 ? -1
            : result.GetHitType() == HitType.Zero ? 0
            : 1;
    }

    static bool IsBeyondHarm(BattleEnemyData enemy) => enemy.HasCondition(ConditionType.Invincible);

    /// <summary>The spell would hit whoever casts it, and so would the blow of a pen or a harp.</summary>
    bool ThrowsBack(BattleUnitData enemy, Ability? ability) =>
        enemy.HasCondition(ConditionType.Reflex)
        && (
            ability?.InvalidReflection == 0
            || ActUtility.IsFight(ability)
                && Owner.EquipmentData.Values.Any(static i =>
                    i.Weapon?.CategoryType is (int)WeaponCategory.Cane or (int)WeaponCategory.Harp
                )
        );

    /// <summary>
    /// Whoever resists being cast off cannot be caught, and Gain rates the attempt 0.
    /// </summary>
    static bool StaysForGood(BattleUnitData enemy) =>
        Of(enemy).ConfirmedResistanceCondtionList().GetValueOrDefault(Rows.Condition.cast_off) == (int)ResistanceConditionType.Resist;

    /// <summary>Whoever needs it most.</summary>
    BattleUnitData[] HealingTargets(BattleActData act)
    {
        // Goes to one member, whatever target type the act carries.
        if (act.Ability?.Id == Rows.Ability.page_torn)
            return [GetRecoveryTarget(act)];
        if (act.CurrentTargetType == TargetType.AllMember)
            return BattlePlugManager.Instance.GetPlayerUnits();
        // Need decides only for a single member, by HP or MP according to what the act gives back.
        // Anything else, such as a cure, takes the default way, and only that way uses up
        // isDefaultTarget.
        return act.CurrentTargetType != TargetType.SingleMember
            ? GetDefaultTarget(act)
            : Needs.HitOf(act) switch
            {
                HitType.Recovery => [GetRecoveryTarget(act)],
                HitType.MPRecovery => [GetMpRecoveryTarget(act)],
                _ => GetDefaultTarget(act),
            };
    }

    /// <summary>No thing and no healing craft is spent on a friend who has no need of it: it goes to one who has, or is saved.</summary>
    bool FindsUse(BattleActData act)
    {
        // Acts that are neither things nor recovery are not judged here and pass.
        if (act.CurrentUseType != UseType.Item && !Needs.IsRecovery(act))
            return true;
        // One target in need is enough to let an act on the whole party pass. An act without any
        // member among its targets passes as well.
        if (!Array.Exists(act.TargetUnitDatas, t => t is BattlePlayerData) || Array.Exists(act.TargetUnitDatas, t => Helps(act, t)))
            return true;
        // Only an act on a single member can be turned to another; one that reaches the user
        // alone, or the whole party, is given up.
        if (
            act.CurrentTargetType != TargetType.SingleMember
            || act.Ability?.RengeId == (int)AbilityRangeType.Self
            || Array.Find(BattleStatusControlInfo.BattlePlayerDatas, m => Helps(act, m)) is not { } other
        )
            return false;
        // Changes the given act, so the caller must go on with its targets as they are now.
        act.TargetUnitDatas = [other];
        return true;
    }

    /// <summary>Looking twice shows nothing new, and whoever has something gets no more of it.</summary>
    static bool IsDone(BattleActData act)
    {
        // An act without an ability, such as a thing used, is never done in this sense.
        if (act.Ability is not { } ability || MasterManager.GetData<FunctionGroup>(ability.BattleFunctionGroupId) is not { } group)
            return false;
        // Counts as done whoever the target is, so this only makes sense for an act that is being
        // repeated.
        if (group.First.FunctionId == (int)FunctionType.Scan)
            return true;
        bool onlyGives =
            ability is { SystemId: not (int)AbilitySystemType.Attack, Traits.Heals: false }
            && group.Second.FunctionId == (int)FunctionType.AddCondition;
        // One target without the condition keeps the act worthwhile, and so does a condition that
        // can be laid on again. An empty target list counts as done.
        return onlyGives
            && Array.TrueForAll(act.TargetUnitDatas, t =>
                Of(t).CurrentConditionList.Exists(c => c.Id == group.Second.Value1 && !c.IsOverlaped())
            );
    }

    /// <summary>Whoever mends by trade begins earlier than one who has to open a bottle for it.</summary>
    const double worn = .75;

    /// <summary>
    /// A thing is held back only when the same thing is already on its way to the member, a craft
    /// when any recovery is. The two also pass different thresholds, hurt and worn.
    /// </summary>
    static bool Helps(BattleActData act, BattleUnitData member) =>
        act.CurrentUseType == UseType.Item
            ? Needs.Helps(act, member, hurt) && !Needs.IsHelpComing(member, a => a.Item is { } other && other.Id == act.Item?.Id)
            : Needs.Helps(act, member, worn) && !Needs.IsHelpComing(member, Needs.IsRecovery);

    /// <summary>
    /// Leaves out whoever is out of the battle, and the user himself when the range is
    /// AllOtherSelf. The result may be empty.
    /// </summary>
    BattlePlayerData[] GetFightPlayerDatas(BattleActData act)
    {
        var range =
            act.CurrentUseType == UseType.Item && act.Item is { } item
                ? item.BattleRengeId
                : (AbilityRangeType)(act.Ability?.BattleRengeId ?? 0);
        return
        [
            .. BattleStatusControlInfo.BattlePlayerDatas.Where(u =>
                !ConditionUtility.IsBattleEndByUnit(Of(u)) && (range != AbilityRangeType.AllOtherSelf || u != BattleUnitData)
            ),
        ];
    }

    static CharacterParameterBase Of(BattleUnitData unit) => unit.BattleUnitDataInfo.Parameter!;

    /// <summary>
    /// Goes by the HP left, not by their share: a member with 200 of 250 comes before one with 300
    /// of 3000.
    /// </summary>
    BattleUnitData GetRecoveryTarget(BattleActData act) =>
        Neediest(act, u => Of(u).CurrentHP < Of(u).ConfirmedMaxHp(), u => Of(u).CurrentHP);

    /// <summary>
    /// Where MP are counted by spell level, a member lacks some as soon as one level is below its
    /// most, and the sum over the levels decides: 3, 2 and 0 left make 5. Units without such counts
    /// lack nothing.
    /// </summary>
    BattleUnitData GetMpRecoveryTarget(BattleActData act) =>
        SystemConfig.Instance.AbilityConsumptionType switch
        {
            NumericalDisplayType.QuantitySystem => Neediest(act, u => Of(u).CurrentMP < Of(u).ConfirmedMaxMp(), u => Of(u).CurrentMP),
            _ => Neediest(
                act,
                u => Of(u) is PlayerCharacterParameter p && p.CurrentMpCountList.Any(l => l.Value < p.ConfirmedMaxMpCount(l.Key)),
                u => Of(u) is PlayerCharacterParameter p ? p.CurrentMpCountList.Sum(l => l.Value) : 0
            ),
        };

    /// <summary>Whoever has least; anybody when nobody lacks any.</summary>
    BattleUnitData Neediest(BattleActData act, Func<BattleUnitData, bool> lacks, Func<BattleUnitData, int> has)
    {
        var members = GetFightPlayerDatas(act);
        // MinBy gives null when nobody lacks any, and then chance decides. With no member to
        // choose from, the unit itself is the target.
        return members.Where(lacks).MinBy(has) ?? (members.Length > 0 ? members[CommonUtility.GetRand(members.Length)] : BattleUnitData);
    }

    /// <summary>One or all, on the side that the act is for.</summary>
    void PrevTargetChange(BattleActData act)
    {
        // Set before the early return, so targets are chosen afresh even when the target type
        // stays as it is.
        isDefaultTarget = true;
        // Relies on the four types for one or all, members or enemies, lying side by side in the
        // enum; others are left alone.
        if (act.CurrentTargetType is < TargetType.SingleMember or > TargetType.AllEnemy)
            return;
        bool isOne = act.CurrentTargetType is TargetType.SingleMember or TargetType.SingleEnemy;
        bool helps = CheckSupportAbilitySystemType(
            act.CurrentUseType == UseType.Item && act.Item is { } item ? item.SystemType : (AbilitySystemType)(act.Ability?.SystemId ?? 0)
        );
        // The number is kept and only the side changes: a healing act set to AllEnemy becomes one
        // for AllMember.
        if (helps)
            act.SetTargetType(isOne ? TargetType.SingleMember : TargetType.AllMember);
        else
            act.SetTargetType(isOne ? TargetType.SingleEnemy : TargetType.AllEnemy);
    }

    /// <summary>Some commands work another ability when nobody chooses.</summary>
    BattleActData AbilitySubstitutionConfirmation(BattleActData act)
    {
        // Herding stays as it is while its first target is not yet manipulated; after that the
        // command's other ability takes over.
        bool isKept =
            act.Ability?.Id == Rows.Ability.herd
            && act.TargetUnitDatas is [var first, ..]
            && !first.HasCondition(ConditionType.EnemyManipulate);
        if (isKept || MasterManager.GetData<Ability>(act.Command?.AutoExecutionAbilityId ?? 0) is not { } ability)
            return act;
        // The old targets go along for now; the call below marks them to be chosen afresh.
        var other = CreateActData(ability, act.TargetUnitDatas, ActType.Normal, act.Command);
        PrevTargetChange(other);
        return other;
    }

    /// <summary>
    /// An ability needs both a usable command and a spell that is known or can be replaced by a
    /// higher one. Things skip that check and go straight to IsPlayAct, which also looks at MP.
    /// </summary>
    bool IsUseAbility(BattleActData act)
    {
        if (act.CurrentUseType == UseType.Ability)
        {
            bool hasCommand = act.Command is { } command && ActUtility.IsUsableCommand(BattleUnitData, command);
            if (!hasCommand || !IsHaveMagic(act.Ability))
                return false;
        }
        return BattleUtility.IsPlayAct(act, isMp: true);
    }

    /// <summary>
    /// Both ends must hold: the member still manipulates, and the monster at the noted place is
    /// still manipulated and can be targeted. A place of 0 means that there is none.
    /// </summary>
    bool LeadsMonster()
    {
        int place = Owner.ManipulateMonsterPositionId;
        if (place == 0 || !BattleUnitData.HasCondition(ConditionType.Manipulate))
            return false;
        var monster = Array.Find(BattlePlugManager.Instance.GetEnemyUnits(), u => u.UniqueId == place);
        return monster != null && !BattleUtility.IsNotTargeting(monster) && monster.HasCondition(ConditionType.EnemyManipulate);
    }

    /// <summary>None of the member's conditions forbids its things.</summary>
    bool IsUsableItem(BattleActData act) =>
        !act.itemList.Exists(i =>
            i.Item is { } item
            && GroupMasterUtility.GetConditions(item.ConditionGroupId) is { Count: > 0 } forbidden
            && Of(BattleUnitData).CurrentConditionList.Exists(c => forbidden.Contains(c.Id))
        );

    // A forgotten spell is replaced by the next higher one of its kind that the member knows.
    bool Knows(int abilityId) => Owner.OwnedAbilityList.Exists(a => a.Ability.Id == abilityId);

    /// <summary>
    /// No ability at all counts as had, so acts without one are not refused here.
    /// </summary>
    bool IsHaveMagic(Ability? ability) =>
        ability is null || Owner.CommandList.Exists(c => c.AbilityId == ability.Id) || Knows(ability.Id) || GetNextAbility(ability.Id) > 0;

    /// <summary>
    /// Gives the ability back unchanged when the member knows it or when no higher one is found, so
    /// the result is never null.
    /// </summary>
    Ability GetLevelUpAbility(Ability ability) =>
        Knows(ability.Id) ? ability : MasterManager.GetData<Ability>(GetNextAbility(ability.Id)) ?? ability;

    /// <summary>
    /// Follows the table from row to row up to the first spell that the member knows. With rows 10
    /// to 11 and 11 to 12 and only 12 known, 10 gives 12. The answer is 0 when the line ends first.
    /// </summary>
    int GetNextAbility(int id)
    {
        var line = MiscAssetDescAccessor.Desc?.magic_level_acquisition_table ?? [];
        // One lookup more than there are rows is enough to reach the end of the longest line, and
        // it stops a table whose rows lead back to each other.
        for (int steps = 0; steps <= line.Length; steps++)
        {
            id = Array.Find(line, l => l.current_ability_id == id)?.next_ability_id ?? 0;
            if (id == 0 || Knows(id))
                return id;
        }
        return 0;
    }
}
