/*
 * Answers the battle engine's questions where this title has its own rules: which row monsters
 * stand in, which weapon a hand holds, when a second stroke follows, what passes through images,
 * and how results count and look. Most methods only judge an act, ability or unit by its type and
 * by the id lists at the top. GetSerialCalcResultDic is different, as it changes the results it is
 * given. Several rules read the act now being staged, so they depend on when they are asked. The
 * harrowsteel methods at the end also supply ParameterProvider and WeaponData.
 */
using System.Text.RegularExpressions;
using Vorn.Battle;
using Vorn.Battle.Calc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Systems;

namespace Serial.Qelt.Management;

/// <summary>Where this title bends the rules of battles. Numbers are abilities unless something else is said.</summary>
public sealed partial class SerialBattleUtility : SerialBattleUtilityBase, IQeltProvider
{
    /// <summary>So many good deeds make up for an escape.</summary>
    const int harrowsteelRemediesValueDenominator = 5;
    /// <summary>
    /// The first two are compared with a weapon's TypeId, the third with its SortId.
    /// </summary>
    const int weapon = 1,
        emptyHand = 2,
        pairedFists = 101;

    /// <summary>Monsters that a certain thing fells, and the thing.</summary>
    static readonly int[] mineMonseterIds =
    [
        Rows.Monster.mine_22,
        Rows.Monster.mine_27,
        Rows.Monster.mine_60,
        Rows.Monster.mine_69,
        Rows.Monster.mine_127,
        Rows.Monster.mine_148,
        Rows.Monster.mine_170,
        Rows.Monster.mine_242,
        Rows.Monster.mine_377,
    ];

    /// <summary>Conditions that don't reach behind the guard.</summary>
    static readonly int[] golemInvalidConditionId =
    [
        Rows.Condition.knotted,
        Rows.Condition.fogged,
        Rows.Condition.queasy,
        Rows.Condition.turned_round,
        Rows.Condition.becalmed,
        Rows.Condition.leaking,
    ];
    /// <summary>
    /// These depend on the weapon in hand whatever their type; Fight and MagicFight do so without
    /// being listed.
    /// </summary>
    static readonly int[] withWeapon =
    [
        Rows.Ability.bump_into,
        Rows.Ability.stay_there,
        Rows.Ability.take_aim,
        Rows.Ability.four_reeds,
        Rows.Ability.bare_blow,
        Rows.Ability.sword_dance,
        Rows.Ability.come_by,
        Rows.Ability.strike_home,
        Rows.Ability.counted_blow,
        Rows.Ability.old_hands_18,
    ];
    static readonly int[] fusions = [Rows.Ability.page_torn, Rows.Ability.page_torn_by_a_monster, Rows.Ability.page_torn_again];
    /// <summary>
    /// Both dance, but only sword_dance passes the test for a second stroke when the type is
    /// DanceQelt.
    /// </summary>
    static readonly int[] swordDances = [Rows.Ability.sword_dance, Rows.Ability.old_hands_18];
    /// <summary>
    /// GetUniqueReactionDamage answers MoveDejong for these, and that state in turn hides the
    /// effects of conditions.
    /// </summary>
    static readonly int[] moves =
    [
        Rows.Ability.cast_off,
        Rows.Ability.silent_act,
        Rows.Ability.fading_act,
        Rows.Ability.fading_act_of_a_monster,
        Rows.Ability.moving_act,
    ];

    /// <summary>Weapons that images never stop.</summary>
    static readonly int[] unerring = [Rows.Weapon.almanac_pen, Rows.Weapon.sure_rod];

    /// <summary>
    /// Without an act or an ability this is type 0, so callers can compare without testing for
    /// null.
    /// </summary>
    static AbilityType TypeOf(BattleActData? act) => (AbilityType)(act?.Ability?.TypeId ?? 0);

    /// <summary>
    /// The act being staged at this moment, or null; it isn't always the act a caller has in hand.
    /// </summary>
    static BattleActData? StagedAct => BattlePlugManager.Instance.BattleActExection.inStagingBattleActData;

    /// <summary>Monsters never tire.</summary>
    public override bool IsUsableAbility(BattleUnitData unit, Ability ability) =>
        unit is not BattlePlayerData { ownedCharacterData: { } owner }
        || unit.BattleUnitDataInfo.Parameter!.CurrentMP >= PassiveContentManagement.Instance.GetMPDiameter(owner, ability.UseValue);

    /// <summary>The first row is that of the first monster that still stands.</summary>
    public override CorpsId GetCorpsIdEnemy(int uniqueId)
    {
        // With rows of four, if 6 is the lowest id still standing, the limit is 4 * (5 / 4 + 1) =
        // 8, and ids from 9 on are in the back. The limit moves on once a whole row has fallen.
        int first = int.MaxValue,
            rowSize = SystemConfig.Instance.BattleCorpsRawValue();
        foreach (var enemy in BattlePlugManager.Instance.GetEnemyUnits())
            if (!BattleUtility.IsNotTargeting(enemy))
                first = Math.Min(first, enemy.UniqueId);
        // If nobody stands, first keeps int.MaxValue; the test for it gives Front and keeps the
        // sum from being used.
        return first < int.MaxValue && uniqueId > rowSize * ((first - 1) / rowSize + 1) ? CorpsId.Back : CorpsId.Front;
    }

    /// <summary>One weapon leaves the other hand empty; without any, both are fists.</summary>
    public override int GetWeaponId(OwnedCharacterData owner, bool isRight)
    {
        Weapon? right = Held(EquipSlotType.Slot1),
            left = Held(EquipSlotType.Slot2),
            mine = isRight ? right : left,
            other = isRight ? left : right;
        // Zero stands for a hand that takes no part, and IsTwinSwordStyleAttack relies on it. A
        // knife on the right and nothing on the left give the knife's id and 0; two empty hands
        // both give the id of the bare hand.
        return mine?.TypeId == emptyHand && other?.TypeId == weapon ? 0 : mine?.Id ?? 0;
        // A slot without a weapon counts as the bare hand, so both hands normally have a type to
        // compare.
        Weapon? Held(EquipSlotType hand) => owner.EquipmentData.GetValueOrDefault(hand)?.Weapon ?? BareHand;
    }

    /// <summary>
    /// The first weapon row of type 2. If there is none, empty hands get id 0.
    /// </summary>
    static Weapon? BareHand => MasterManager.GetList<Weapon>().FirstOrDefault(w => w.TypeId == emptyHand);

    /// <summary>Only age and death leave a character the clothes of his trade.</summary>
    public override string GetFormChangeGroupNameBase(int characterStatusId, int jobId, ConditionType conditionType)
    {
        string name = base.GetFormChangeGroupNameBase(characterStatusId, jobId, conditionType);
        // Cuts out each "_j" with the digits after it, so "walk_j12" becomes "walk". Aging and
        // Zombie keep the name whole.
        return conditionType is ConditionType.Aging or ConditionType.Zombie ? name : Trade().Replace(name, "");
    }

    [GeneratedRegex("_j[0-9]+")]
    private static partial Regex Trade();

    // How acts go.
    public override bool IsReadyAnimAbility(AbilityType type) => type == AbilityType.Iainuki;

    public override bool IsUpdateTargetedUnitDatas(BattleActData act) => act.AttackUnitData != null && act.Ability?.Id == Rows.Ability.coop;

    public override bool IsSwordDanceAbility(Ability? ability) => ability != null && swordDances.Contains(ability.Id);

    /// <summary>Whoever could not say sorry waits, unless he has something else to do.</summary>
    public override bool IsWaitAnimCalcResult(ICalcResult? result, BattleActData? act) =>
        act?.Ability?.Id == Rows.Ability.sorry
        && result?.GetHitType() == HitType.Miss
        && !BattlePlugManager.Instance.BattleActExection.IsStackActInterruptByUnit(act.AttackUnitData);

    /// <summary>What keeps a monster from answering keeps it from a last blow, too.</summary>
    public override ConditionType[] GetSerialNotFinalAttackCondition(BattleUnitData unit) =>
        (unit.BattleUnitDataInfo.ActSelectController as ActSelectEnemyController)?.GetNotCounterConditionTypes() ?? [];

    public override bool isPlayEffectSeOnlyOnce(BattleActData? act) => TypeOf(act) == AbilityType.Other;

    /// <summary>
    /// Either sign is enough: a registered confusion function, or the condition itself.
    /// </summary>
    public override bool CheckConfusionEscape(BattleUnitData unit) =>
        unit.BattleUnitDataInfo.BattleConditionFunction.Exists(f => f.ConditionType == ConditionType.Confusion)
        || unit.HasCondition(ConditionType.Confusion);

    /// <summary>
    /// Types in the first group pass with any ability. Accumulate and DanceQelt pass only with the
    /// one ability named, so other dances get no second stroke.
    /// </summary>
    public override bool IsTwinAttackAct(Ability? ability) =>
        ability != null
        && ((AbilityType)ability.TypeId, ability.Id)
            is
                (
                    AbilityType.Fight
                        or AbilityType.MagicFight
                        or AbilityType.DisorderlyShoot
                        or AbilityType.Mineuchi
                        or AbilityType.AimQelt
                        or AbilityType.JumpDown,
                    _
                )
                or
                (AbilityType.Accumulate, Rows.Ability.strike_home)
                or
                (AbilityType.DanceQelt, Rows.Ability.sword_dance);

    /// <summary>Whoever can strikes a second time with the other hand; two fists always do.</summary>
    public override bool IsTwinSwordStyleAttack(BattleActData? act, int abilityType)
    {
        // The second stroke must not call for another one, or the chain would not end.
        if (act?.Ability is not { } ability || act.CurrentActType == BattleActData.ActType.Two)
            return false;
        // An abilityType of 0 means the ability's own type. A dance passes only as sword_dance
        // itself, and not when the weapon has changed the ability.
        if (
            (abilityType == 0 ? ability.TypeId : abilityType) == (int)AbilityType.DanceQelt
            && (ability.Id != Rows.Ability.sword_dance || act.isChangeAbilityByWeapon)
        )
            return false;
        // Monsters have no owner data and stop here, as does a character whose main attack doesn't
        // come from the dominant hand.
        if (
            act.AttackUnitData?.GetOwnedCharacterData() is not { } owner
            || BattleUtility.GetDominationAttack(act.AttackUnitData, BattleUtility.WeaponType.Main)
                != (int)BattleUtility.GetHand(owner, isDominantArm: true)
        )
            return false;
        // Both slots must really hold a weapon row; the bare hand that GetWeaponId puts in doesn't
        // count here.
        if (
            owner.EquipmentData.GetValueOrDefault(EquipSlotType.Slot1)?.Weapon is not { } right
            || owner.EquipmentData.GetValueOrDefault(EquipSlotType.Slot2)?.Weapon is not { } left
        )
            return false;
        bool isPaired = right.SortId == pairedFists && left.SortId == pairedFists;
        // Style or paired fists alone don't suffice: a weapon beside a row of type 2 gives that
        // hand id 0 and so a single stroke.
        return (isPaired || owner.HasTwoSwordStyle)
            && GetWeaponId(owner, true) != 0
            && GetWeaponId(owner, false) != 0
            && IsTwinAttackAct(ability);
    }

    /// <summary>
    /// JumpDown is left out here although IsTwinAttackAct allows it, so a landing counts as
    /// continuous only when it is marked Last.
    /// </summary>
    public override bool IsContinuousFightActData(BattleActData? act) =>
        TypeOf(act) == AbilityType.DisorderlyShoot
        || act?.ContinuousFight == BattleActData.ContinuousFightStatus.Last
        || TypeOf(act) != AbilityType.JumpDown && IsTwinSwordStyleAttack(act, (int)TypeOf(act));

    /// <summary>
    /// Strokes of a chain end early, except the last one.
    /// </summary>
    public override bool IsFastEndActData(BattleActData? act) =>
        act?.ContinuousFight != BattleActData.ContinuousFightStatus.Last && IsContinuousFightActData(act);

    /// <summary>Images don't stop aimed blows of weapons that strike like spells.</summary>
    public override bool CantInvalidBlinkAct(BattleActData? act)
    {
        if (act?.AttackUnitData is not BattlePlayerData { ownedCharacterData: { } owner })
            return false;
        // Looks at the arm that strikes in this act, so the two strokes of one command can get
        // different answers.
        int held = BattleUtility.GetStrikingWeapon(owner, ActFunctionProvider.IsDominantArm(act))?.Id ?? 0;
        if (unerring.Contains(held))
            return true;
        // Both halves are needed: the kind of act and a weapon that strikes like a spell. The
        // weapons listed in unerring have passed already, whatever the act.
        return (
                TypeOf(act) is AbilityType.DisorderlyShoot or AbilityType.Aim or AbilityType.AimQelt or AbilityType.Mineuchi
                || act.Ability?.Id == Rows.Ability.bump_into
            ) && IsMagicAttackWeapon(CalcMaster.GetWeaponProg(held));
    }

    // How they are reckoned.
    public override bool IsMagicAttackWeapon(BattleExtraDesc.WeaponProgList? weapon) => new KeyTraits(weapon?.weapon_prog).StrikesLikeSpell;

    public override bool IsWeaponDependentAbility(Ability? ability) =>
        ability != null && ((AbilityType)ability.TypeId is AbilityType.Fight or AbilityType.MagicFight || withWeapon.Contains(ability.Id));

    public override bool IsFusionAbility(Ability? ability) => ability != null && fusions.Contains(ability.Id);

    /// <summary>
    /// Applies only while the staged act has hit the guard; outside battle the answer is false
    /// before any act is looked at.
    /// </summary>
    public override bool IsInvalidGolemCondition(int conditionId) =>
        BattlePlugManager.Instance.isBattle && StagedAct?.isGolemHit == true && golemInvalidConditionId.Contains(conditionId);

    public override List<FieldConditionType> GetEndRecoveryFieldConditions() => [FieldConditionType.Golem, FieldConditionType.Quick];

    /// <summary>
    /// One patient among the targets is enough, and treatment may be any of the act's abilities.
    /// </summary>
    public override bool IsSpecialMonsterTreatment() =>
        StagedAct is { } act
        && act.abilityList.Exists(a => a.Id == Rows.Ability.treatment)
        && Array.Exists(act.TargetUnitDatas, t => t.GetMonster()?.Id == Rows.Monster.patient);

    public override HitType GetSubHitType(CharacterParameterBase? parameter, Ability? ability, OwnedItemData? item)
    {
        if (ability.Traits.SwallowsAll)
            return HitType.Hit;
        // Everything else is a Miss: the item works only on a monster whose id is listed, and
        // never on a character.
        return
            parameter is EnemyCharacterParameter
            && item?.Item?.Id == Rows.Item.felling
            && BattleUtility.GetUnitData(parameter)?.GetMonster() is { } monster
            && mineMonseterIds.Contains(monster.Id)
            ? HitType.Hit
            : HitType.Miss;
    }

    /// <summary>One summon heals the party by a quarter of what it does to each target; the healing is shown, too.</summary>
    public override Engine.OrderedMap<BattleUnitData, ICalcResult> GetSerialCalcResultDic(
        Engine.OrderedMap<BattleUnitData, ICalcResult> results,
        BattleActData act,
        string uniqueKey
    )
    {
        // The first target's result is needed below for its hit count, so without one the results
        // go back unchanged.
        if (
            !new KeyTraits(uniqueKey).HealsPartyByQuarter
            || act.TargetUnitDatas.Length == 0
            || !results.TryGetValue(act.TargetUnitDatas[0], out var first)
        )
            return results;
        // Each quarter loses its fraction before the sum: hits of 103 and 50 give 25 + 12 = 37,
        // not 38. Targets that were missed add nothing.
        int quarters = results.Values.Where(static r => r.GetHitType() == HitType.Hit).Sum(static r => r.GetValue(false) / 4);
        foreach (var unit in BattlePlugManager.Instance.GetPlayerUnits())
        {
            // Comparing with false also leaves out a member without parameters, for whom the
            // answer is null.
            if (unit.BattleUnitDataInfo.Parameter?.CurrentConditionList.Exists(c => c.RecoveryInvalid == 1) != false)
                continue;
            var healed = new CalcResult();
            healed.SetStatus(quarters, HitType.Recovery, first.GetHitCount());
            // Each member gets the whole sum, not a share. The entry goes into the caller's own
            // map and replaces a result that the member already had there.
            results[unit] = healed;
        }
        return results;
    }

    // How they look.
    public override ReactionDamageState GetUniqueReactionDamage(BattleActData act)
    {
        // Tested before the attacker is looked at, so these acts look the same from monsters and
        // characters.
        if (act.Ability is { } ability && moves.Contains(ability.Id))
            return ReactionDamageState.MoveDejong;
        if (
            act.AttackUnitData is not BattlePlayerData { ownedCharacterData: { } owner }
            || TypeOf(act) is not (AbilityType.Fight or AbilityType.MagicFight)
        )
            return ReactionDamageState.Non;
        // Asks only about the equipment left when the sub weapon is excluded, so a healing weapon
        // there doesn't change the look.
        return BattleUtility.GetExcludeSubWeaponEquipData(owner)?.Values.Any(static i => BattleUtility.HealsByBlow(i.Weapon)) == true
            ? ReactionDamageState.HealingStaff
            : ReactionDamageState.Non;
    }

    public override bool IsHideConditionEffectForReaction(ReactionDamageState state) => state == ReactionDamageState.MoveDejong;

    public override int GetBossFlashDisappearEffectId() => Rows.BattleEffectAsset.last_flash;

    // The sword that escapes weaken.
    public override int GetHarrowsteelRemediesValue() =>
        UserDataManager.Instance.HarrowsteelReliefCount / harrowsteelRemediesValueDenominator;

    /// <summary>
    /// The unweakened attack from the master row, which GetWeaponAttack uses as its upper limit. If
    /// the row is missing, it is 0 and so is the weapon's attack.
    /// </summary>
    public override int GetStandardHarrowsteelAttackValue() => MasterManager.GetData<Weapon>(Rows.Weapon.harrowsteel)?.Attack ?? 0;

    /// <summary>
    /// Fourteen good deeds give a value of 2, which makes up for two escapes but not for three.
    /// </summary>
    public override bool IsMaxHarrowsteelAttackValue() => GetHarrowsteelRemediesValue() >= UserDataManager.Instance.HarrowsteelEscapeCount;

    /// <summary>
    /// With a standard attack of 50 and remedies of 4, 53 escapes leave 1 and 54 leave nothing. The
    /// sum may go below zero, hence the comparison with 1.
    /// </summary>
    public override bool IsZeroHarrowsteelAttackValue() =>
        GetStandardHarrowsteelAttackValue() + GetHarrowsteelRemediesValue() - UserDataManager.Instance.HarrowsteelEscapeCount < 1;
}
