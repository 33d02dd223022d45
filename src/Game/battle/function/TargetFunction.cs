/*
 * Turns the targets chosen for an act into those it will hit. ExtractTarget replaces removed
 * targets, works out which side is the attacker's own, and picks by CurrentTargetType. Then
 * ChangeForciblyTarget, CheckAndOverrideToReflectAct and ChangeForciblyMagicSealSword run in that
 * order, so a later step sees the targets left by the one before and can overrule them. The act is
 * changed in place and handed back, and the units of both sides come from the shared
 * BattlePlugManager instance.
 */
using Vorn.Battle.Calc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle.Function;

/// <summary>Settles whom an act hits, just before it is reckoned: between its choice and its turn targets fall, sides change, and some throw back what comes.</summary>
public static partial class TargetFunction
{
    const int male = 1,
        female = 2;

    static BattlePlugManager Battle => BattlePlugManager.Instance;

    static CharacterParameterBase Of(BattleUnitData unit) => unit.BattleUnitDataInfo.Parameter!;

    /// <summary>Conditions from equipment count as well.</summary>
    static bool Suffers(BattleUnitData? unit, ConditionType type) =>
        unit?.BattleUnitDataInfo.Parameter is { } parameter && parameter.ConfirmedConditionList().Exists(c => c.ConditionType == (int)type);

    static bool IsMember(BattleUnitData? unit) => unit is BattlePlayerData;

    static bool IsSameSide(BattleUnitData? a, BattleUnitData? b) => IsMember(a) == IsMember(b);

    static T[] One<T>(T[] units) => units.Length == 0 ? [] : [units[CommonUtility.GetRand(units.Length)]];

    /// <summary>By the rules of the running title.</summary>
    public static BattleActData CommonExtractTarget(BattleActData act) =>
        BattleProviderManager.GetSerialBattleUtility().CommonExtractTarget(act);

    /// <summary>By the rules that all titles share.</summary>
    public static BattleActData ExtractTarget(BattleActData act)
    {
        // One removed target without Circle is enough to replace the whole list by the default
        // targets.
        if (Array.Exists(act.TargetUnitDatas, t => t.IsRemove && !Suffers(t, ConditionType.Circle)))
            act.ChangeTargetUnits(ActUtility.GetDefaultTarget(act, false, false));

        var (attacker, ability) = (act.AttackUnitData, act.Ability);
        // Confusion turns round just the two whole-side cases below; random, other and single
        // targets don't look at it. An act without an ability is looked up as id 0.
        bool isReversed =
            Suffers(attacker, ConditionType.Confusion)
            && !BattleExtraDesc.Current.not_reverse_target_ability_ids_for_confusion.Contains(ability?.Id ?? 0);
        BattleUnitData[] members = Battle.GetPlayerUnits(),
            enemies = Battle.GetEnemyUnits();
        // Sides are seen from the attacker, but an enemy that is manipulated, or an act whose side
        // was picked, is treated as if the party acted: a picked AllEnemy then means the enemies
        // even when an enemy acts.
        bool seesAsParty = attacker is null or BattlePlayerData || attacker.IsManipulate || IsPickedSide(act);
        var (own, others) = seesAsParty ? (members, enemies) : (enemies, members);
        // Aimed at a member, such an act stays with the party: AllEnemy and a random draw now take
        // their units from the members.
        if (act.isChangeAbilityByWeapon && IsMember(attacker) && act.TargetUnitDatas is [BattlePlayerData, ..])
            others = members;

        switch (act.CurrentTargetType)
        {
            case TargetType.AllMember:
                var side = isReversed ? others : own;
                // Type Other takes the side unfiltered. Otherwise the check for stone is dropped
                // when the act cures it, or those it is meant for would be sorted out.
                act.ChangeTargetUnits(ability?.TypeId == (int)AbilityType.Other ? side : IsTargetUnits(side, !IsHealMineralization(act)));
                break;
            case TargetType.AllEnemy:
                act.ChangeTargetUnits(IsTargetUnits(isReversed ? own : others));
                break;
            case TargetType.All:
                act.ChangeTargetUnits(IsTargetUnits(Battle.GetUnits()));
                break;
            case TargetType.RandomEnemy:
                ChangeOrSkip(act, One(IsTargetUnits(others)));
                break;
            case TargetType.Other:
                ExtractOther(act, own, others);
                break;
            default:
                // An empty list has to be filled first, because the second call replaces a target
                // that can't be hit.
                SingleTargetRedoSelect(act, own, others);
                TargetAttackChangeByUnableFight(act);
                break;
        }
        ChangeForciblyTarget(act);
        CheckAndOverrideToReflectAct(act);
        return ChangeForciblyMagicSealSword(act);
    }

    /// <summary>A whole side that was picked for an act which could be for one as well: its type tells which side it is, whoever acts.</summary>
    internal static bool IsPickedSide(BattleActData act) =>
        act is { CurrentTargetType: TargetType.AllMember or TargetType.AllEnemy, TargetUnitDatas.Length: > 1 }
        && (AbilityRangeType?)act.Ability?.RengeId is not (AbilityRangeType.AllMember or AbilityRangeType.AllEnemy);

    /// <summary>Who can be hit. Stone doesn't always keep acts away.</summary>
    public static BattleUnitData[] IsTargetUnits(BattleUnitData[] units, bool isCheckMineralization = true) =>
        Array.FindAll(units, u => !BattleUtility.IsNotTargeting(u.BattleUnitDataInfo.Parameter, isCheckMineralization));

    /// <summary>An act for which nobody is left does not take place.</summary>
    static void ChangeOrSkip(BattleActData act, BattleUnitData[] units)
    {
        // With nobody left the old targets stay on the act, and the act is skipped instead.
        if (units.Length > 0)
            act.ChangeTargetUnits(units);
        else
            Battle.BattleActExection.SkipBattleAct();
    }

    static void ExtractOther(BattleActData act, BattleUnitData[] own, BattleUnitData[] others)
    {
        // As long as one chosen target can still be hit, nobody new is drawn; those who can't be
        // hit are dropped.
        if (IsTargetUnits(act.TargetUnitDatas) is { Length: > 0 } still)
        {
            act.ChangeTargetUnits(still);
            return;
        }
        switch ((AbilityRangeType)(act.Ability?.RengeId ?? 0))
        {
            case AbilityRangeType.TargetFemaleOnly:
                ChangeOrSkip(act, One(OfGender(female)));
                break;
            case AbilityRangeType.TargetMaleOnly:
                ChangeOrSkip(act, One(OfGender(male)));
                break;
            case AbilityRangeType.AllOtherSelf:
                ChangeOrSkip(act, One(Fellows()));
                break;
            case AbilityRangeType.AllTargetOtherSelf:
                ChangeOrSkip(act, Fellows());
                break;
        }
        // Units without owned character data, or without a status row for it, match neither gender
        // and are left out.
        BattleUnitData[] OfGender(int gender) =>
            Array.FindAll(IsTargetUnits(others), u =>
                u.GetOwnedCharacterData() is { } owner && MasterManager.GetData<CharacterStatus>(owner.characterStatusId)?.Gender == gender
            );
        BattleUnitData[] Fellows() => Array.FindAll(IsTargetUnits(own), u => u != act.AttackUnitData);
    }

    /// <summary>An act for one that has none gets anybody.</summary>
    public static BattleActData SingleTargetRedoSelect(BattleActData act, BattleUnitData[] own, BattleUnitData[] others)
    {
        // Chosen targets stay untouched. A drawn one is not checked for being fallen here; in
        // ExtractTarget the following call does that. If the side is empty, the list stays empty.
        if (act.TargetUnitDatas.Length > 0)
            return act;
        if (act.CurrentTargetType == TargetType.SingleEnemy)
            act.ChangeTargetUnits(One(others));
        else if (act.CurrentTargetType == TargetType.SingleMember)
            act.ChangeTargetUnits(One(own));
        return act;
    }

    /// <summary>Another one takes the place of a single target that has fallen.</summary>
    public static BattleActData TargetAttackChangeByUnableFight(BattleActData act)
    {
        bool isCheckMineralization = !IsHealMineralization(act);
        // Acts meant for the fallen keep their targets unfiltered, since the filter would take
        // away the very ones they are for.
        var remaining = IsExtraTargeting(act) ? act.TargetUnitDatas : IsTargetUnits(act.TargetUnitDatas, isCheckMineralization);
        if (remaining.Length == 1)
        {
            act.ChangeTargetUnits(remaining);
            return act;
        }

        var (attacker, first) = (act.AttackUnitData, act.TargetUnitDatas.FirstOrDefault());
        BattleUnitData? next;
        // A member is replaced by a member, drawn through RandomPlayerTarget if an enemy acts. For
        // an enemy target, an empty list or a blow that should wake a friend, the enemy with the
        // lowest UniqueId that can be hit is taken.
        if (IsMember(first) && !StrikesAwake(act))
        {
            var members = IsTargetUnits(Battle.GetPlayerUnits());
            next =
                members.Length == 0
                    ? null
                    : members[
                        IsMember(attacker) ? CommonUtility.GetRand(members.Length) : BattleUtility.RandomPlayerTarget(members.Length)
                    ];
        }
        else
            next = IsTargetUnits(Battle.GetEnemyUnits()).MinBy(u => ((BattleEnemyData)u).UniqueId);
        // With nobody left, an act within one side falls back on the attacker. A missing target
        // counts as no member, so an enemy without a target falls back on itself, while a member's
        // act against enemies ends with an empty list.
        if (next is null && IsSameSide(attacker, first))
            next = attacker;
        if (next is null)
            act.ChangeTargetUnits([]);
        else
            act.ChangeTargetUnits(next);
        return act;
    }

    /// <summary>A member does to a friend what is meant for monsters, to bring him round. No other friend takes his place.</summary>
    static bool StrikesAwake(BattleActData act) =>
        act is { AttackUnitData: BattlePlayerData user, Ability.RengeId: (int)AbilityRangeType.SingleEnemy }
        && !user.IsConfusion()
        && !user.HasCondition(ConditionType.Zombie)
        && !BattleUtility.HealsByBlow(user.ownedCharacterData);

    /// <summary>The act is meant for the fallen.</summary>
    public static bool IsExtraTargeting(BattleActData? act)
    {
        if (act?.Ability is not { } ability)
            return false;
        // hat_wheel counts whatever its targets are; the other abilities count while the first
        // target has UnableFight.
        return ability.Id == Rows.Ability.hat_wheel
            || (ability.Id == Rows.Ability.rude_awakening || ability.Traits.RaisesZombies)
                && act.TargetUnitDatas is [var first, ..]
                && first.HasCondition(ConditionType.UnableFight);
    }

    /// <summary>The act turns somebody back from stone.</summary>
    public static bool IsHealMineralization(BattleActData act)
    {
        const int cure = (int)FunctionType.RecoveryCondition,
            cureSeveral = (int)FunctionType.RecoveryConditionMulti;
        // Outside battle the answer is yes, so that callers leave out the check for stone.
        if (!Battle.isBattle)
            return true;
        if (!Array.Exists(act.TargetUnitDatas, t => t.HasCondition(ConditionType.Mineralization)))
            return false;
        int group =
            act.abilityList.Exists(a => a.SystemId == (int)AbilitySystemType.Recovery) ? act.Ability!.BattleFunctionGroupId
            : act.itemList.Exists(i => i.SystemType == AbilitySystemType.Recovery) ? act.Item!.BattleFunctionGroupId
            : 0;
        // The second function of the group tells what is cured. Its Value1 is the condition itself
        // for a single cure, but the id of a group to be searched for a cure of several.
        return MasterManager.GetData<FunctionGroup>(group)?.Second switch
        {
            { FunctionId: cure, Value1: var condition } => condition == Rows.Condition.monument,
            { FunctionId: cureSeveral, Value1: var conditions } => GroupMasterUtility
                .GetConditions(conditions)
                .Contains(Rows.Condition.monument),
            _ => false,
        };
    }

    /// <summary>Conditions of the attacker decide whom he hits.</summary>
    public static BattleActData ChangeForciblyTarget(BattleActData act)
    {
        foreach (var function in act.AttackUnitData?.BattleUnitDataInfo.BattleConditionFunction ?? [])
            if (function.ForciblyTarget(act.Ability, act.CurrentTargetType) is { } forced)
            {
                // The first function that gives an answer decides. If none of its units can be
                // hit, the targets stay as they are and later functions are not asked.
                if (Array.FindAll(forced, u => !BattleUtility.IsNotTargeting(u)) is { Length: > 0 } units)
                    act.ChangeTargetUnits(units);
                break;
            }
        return act;
    }

    /// <summary>Targets that throw back what comes: friends to the other side, others to the attacker.</summary>
    public static BattleActData CheckAndOverrideToReflectAct(BattleActData act)
    {
        List<BattleUnitData> reflecting = [];
        // The array is fetched once, at the start, so the loop goes through those targets although
        // OverrideToReflectAct gives the act new ones on the way.
        foreach (var target in act.TargetUnitDatas)
        {
            if (!CheckToReflectAct(act, target))
                continue;
            // Has to come before the first override, while the act still holds the targets it was
            // aimed at.
            if (reflecting.Count == 0)
                act.SetBeforeTargetUnitDatas();
            OverrideToReflectAct(act, target);
            reflecting.Add(target);
        }
        if (reflecting.Count > 0)
            act.SetReflectUnitDatas([.. reflecting]);
        return act;
    }

    /// <summary>
    /// InvalidReflection has to be 0 on the ability or on the item. An act with neither is not
    /// thrown back, because null does not equal 0.
    /// </summary>
    public static bool CheckToReflectAct(BattleActData act, BattleUnitData target) =>
        (act.Ability?.InvalidReflection == 0 || act.Item?.Item?.InvalidReflection == 0) && Suffers(target, ConditionType.Reflex);

    /// <summary>Back to the attacker; what comes from friends goes on to one of the other side.</summary>
    static BattleUnitData[] ReflectedTo(BattleUnitData? attacker, BattleUnitData target)
    {
        // The draw may come up empty if nobody opposite can be hit. A missing attacker counts as
        // no member: what he sends at an enemy goes to a member, what he sends at a member goes to
        // nobody.
        if (IsSameSide(attacker, target))
            return One(IsTargetUnits(IsMember(target) ? Battle.GetEnemyUnits() : Battle.GetPlayerUnits()));
        return attacker is null ? [] : [attacker];
    }

    public static BattleActData OverrideToReflectAct(BattleActData act, BattleUnitData target)
    {
        // Drawn once, before the loop, so a target that is listed twice sends both hits to the
        // same unit.
        var hit = ReflectedTo(act.AttackUnitData, target);
        List<BattleUnitData> targets = [],
            reflected = [];
        foreach (var unit in act.TargetUnitDatas)
            if (unit != target)
                targets.Add(unit);
            else
            {
                // The new unit takes the place of the old one in the order. If the second of three
                // targets throws the act back to the attacker, the list becomes first, attacker,
                // third; with nobody to hit, two are left.
                targets.AddRange(hit);
                reflected.AddRange(hit);
            }
        act.SetReflectTargetUnitDatas([.. reflected]);
        act.ChangeTargetUnits([.. targets]);
        return act;
    }

    /// <summary>Magic goes to whoever holds a sword that drinks it.</summary>
    public static BattleActData ChangeForciblyMagicSealSword(BattleActData act)
    {
        if (act.TargetUnitDatas.Length == 0)
            return act;
        var members = Battle.GetPlayerUnits();
        // Counts holders rather than functions, so a member with two of them counts once. The
        // number divides the value further down, and the return on zero keeps that division
        // possible.
        int swords = members.Count(m => m.BattleUnitDataInfo.BattleConditionFunction.Exists(f => f is MagicSealSwordConditionFunction));
        if (swords == 0)
            return act;
        List<BattleUnitData> drinkers = [];
        foreach (var member in members)
        foreach (var function in member.BattleUnitDataInfo.BattleConditionFunction)
            if (
                function is MagicSealSwordConditionFunction sword
                && sword.ForciblyTarget(act.Ability, act.CurrentTargetType) is [var drinker, ..]
            )
            {
                drinkers.Add(drinker);
                act.isMagicSealSword = true;
                // The holders share the value: a UseValue of 12 with 2 holders gives 6 to a sword.
                // A holder whose sword doesn't answer still counts in the divisor, and an act
                // without an ability gives 0.
                sword.SetRecoveryValue((act.Ability?.UseValue ?? 0) / swords);
            }
        // Drinkers who can't be hit are left out; if that leaves nobody, the targets stay.
        if (drinkers.FindAll(u => !BattleUtility.IsNotTargeting(u)) is { Count: > 0 } units)
            act.ChangeTargetUnits([.. units]);
        return act;
    }
}
