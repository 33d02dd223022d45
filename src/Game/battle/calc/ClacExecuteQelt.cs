using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Systems;
using static Vorn.Systems.AddStatusCalcType;

namespace Vorn.Battle.Calc;

/// <summary>
/// Reckons one act of this title on one target. The key of the ability, item or weapon gives the numbers and steps; then the special rules have their say, the dice fall,
/// and the damage is worked out. A new one is made for each target.
/// </summary>
public sealed partial class ClacExecuteQelt(
    CharacterParameterBase user,
    CharacterParameterBase target,
    Ability? ability,
    OwnedItemData? item
)
{
    /// <summary>What comes of it: the amount is damage, below 0 it heals.</summary>
    public readonly record struct Outcome(
        int Damage,
        HitType HitType,
        int HitCount,
        List<Condition> Conditions,
        string Prog,
        HitType SubHitType,
        int SubValue,
        CalcResult.MissType MissType
    );

    /// <summary>From here on an act never misses by chance.</summary>
    const int MustHitAccuracy = 128;
    const int bareHandType = 2;

    static readonly int[] HarpUnexplodedAbilityIds =
        [Rows.Ability.four_reeds, Rows.Ability.come_by, Rows.Ability.strike_home, Rows.Ability.sword_dance],
        oddHarps = [Rows.Weapon.tow_rope, Rows.Weapon.odd_harp],
        unseen = [Rows.Ability.unseen_act, Rows.Ability.unseen_act_of_a_monster];
    static readonly string[] unseenKeys = ["SET_HP", "DEATH_CLOW", "TAIL_SCREW", "FUSION", "HUG"];

    /// <summary>The weapon of the hand that acts.</summary>
    public Weapon? MainWeapon { get; init; }

    /// <summary>Against what a monster is weak.</summary>
    public int[] WeakMonsterCate { get; init; } = [];

    /// <summary>The act is meant for more than one.</summary>
    public bool TargetAll { get; init; }
    public CorpsId UserCorpsId { get; init; }
    public CorpsId TargetCorpsId { get; init; }

    public SpCalcType SpCalcTypeValue { get; private set; }
    public bool IsSpecies { get; private set; }
    public bool IsProgCritical { get; private set; }
    public bool IsDefend { get; private set; }
    public bool IsNotReverseUndeadDamage { get; private set; }

    readonly SerialBattleUtilityBase rules = BattleProviderManager.GetSerialBattleUtility();
    readonly OwnedCharacterData? characterData = (user as PlayerCharacterParameter)?.parent,
        targetCharaData = (target as PlayerCharacterParameter)?.parent;
    readonly List<Condition> conditions = [];

    Weapon weapon = null!;
    CalcData data;
    BattleExtraDesc.WeaponProgList weaponProg = new();
    bool isWeaponProg,
        isMustHit,
        needsRoll = true;
    int weakCate;

    int attack,
        defense,
        accuracy,
        avoidance,
        multiply,
        avoidance_shield;
    int damage,
        subValue;
    float damageMagnification = 1;
    HitType hitType = HitType.Hit,
        subHitType = HitType.Non;
    CalcResult.MissType missType;
    bool isConfirmed,
        isReversedForUndead,
        isReversedByResistance,
        isAbsorbed,
        fallsAsUndead;

    static bool InBattle => BattlePlugManager.Instance.isBattle;
    static BattleActData? StagedAct => BattlePlugManager.Instance.BattleActExection.inStagingBattleActData;

    static bool Has(CharacterParameterBase unit, ConditionType type) =>
        unit.ConfirmedConditionList().Exists(c => c.ConditionType == (int)type);

    bool HasNow(ConditionType type) => ConditionUtility.IsHavingCondition(target, type);

    void AddFirst(ConditionType type)
    {
        if (ConditionUtility.First(type) is { } condition)
            conditions.Add(condition);
    }

    void AddById(int id)
    {
        if (MasterManager.GetData<Condition>(id) is { } condition)
            conditions.Add(condition);
    }

    AbilitySystemType SystemType => (AbilitySystemType)(ability?.SystemId ?? 0);
    ForAiType AiType { get; } = (ForAiType)AbilityUtility.GetForAiType(ability);
    int AbilityId => ability?.Id ?? 0;
    int ItemContentId => item?.ContentId ?? 0;
    bool TargetIsUser => characterData != null && characterData.Id == targetCharaData?.Id;

    Outcome End(int damage, HitType hitType, CalcResult.MissType missType = CalcResult.MissType.Normal, int hitCount = 0) =>
        new(damage, hitType, hitCount, conditions, data.Prog ?? "", subHitType, subValue, missType);

    public Outcome MainExecution()
    {
        weapon = MainWeapon ?? MasterManager.GetList<Weapon>().First(w => w.TypeId == bareHandType);
        if (!ChooseKey())
            return End(0, HitType.Miss);
        if (ItemContentId == Rows.Content.odd_lamp)
            return End(0, HitType.Hit);
        if (IsSilencedHarp())
            return End(0, HitType.Miss);
        if (ItemContentId == Rows.Content.name_tag)
        {
            if (!InBattle && !Has(target, ConditionType.Zombie) && !CalcMaster.IsUnableFightRecovery(data.Prog))
                return End(0, HitType.Miss);
            IsNotReverseUndeadDamage =
                InBattle
                && target is PlayerCharacterParameter
                && target.IsUndead()
                && data.Prog == "HEAL_AND_CURE"
                && HasNow(ConditionType.Zombie);
        }
        if (data.Prog == "")
            return End(0, HitType.Hit);

        var prog = CalcMaster.GetProgList(data.Prog);
        var status = new CalcStatus(user, target, ability, weapon, TargetAll, data);
        attack = prog.Attack(status);
        IsProgCritical = status.isCritical;
        (defense, accuracy, avoidance, multiply) = (
            prog.Defense(status),
            prog.Accuracy(status),
            prog.Avoidance(status),
            prog.Multiply(status)
        );
        if (data.Prog is "HEALING_STAFF" or "NO_ACT" && target is PlayerCharacterParameter)
            (accuracy, isMustHit) = (MustHitAccuracy, true);
        avoidance_shield = Shields();
        if (accuracy == 0)
            accuracy = ability?.AccuracyRate ?? item?.Item?.AccuracyRate ?? 0;

        foreach (var step in prog.Steps)
        {
            if (Follow(step, status) is { } end)
                return end;
            if (needsNoMoreSteps)
                break;
        }
        if (fallsAsUndead)
            target.CurrentHP = 0;

        var special = SpCalc();
        if (React(special) is { } stopped)
            return stopped;
        if (Misses())
            return End(0, HitType.Miss, AbilityId == Rows.Ability.salvage ? CalcResult.MissType.NonView : missType, multiply);
        if (special == SpCalcType.Mineralization && target is EnemyCharacterParameter)
            target.CurrentHP = 0;
        if (hitType == HitType.Hit && data.Prog == "GUARD_OFF")
            LowerGuard();

        FinishDamage();
        if (!InBattle)
            SpareTheHealthy();
        if (data.Prog == "HEAL_ALL" ? target.IsUndead() && !TargetAll : hitType == HitType.Hit && unseenKeys.Contains(data.Prog))
            missType = CalcResult.MissType.NonView;
        return End(damage, hitType, missType, multiply);
    }

    /// <summary>The ability's own key counts, else that of the item, else that of the weapon.</summary>
    bool ChooseKey()
    {
        data = new("", 0, 0, 0);
        if (ability is { ProcessProg: not ("" or MasterManager.NoneData) })
        {
            data = new(
                ability.ProcessProg,
                BattleUtility.GetReplaceEquipmentPercent(characterData, ability, ability.ProcessProg, ability.DataA),
                ability.DataB,
                ability.DataC
            );
            weakCate = Array.FindLast(BattleExtraDesc.Current.ability_prog_list, e => e.ability_id == ability.Id)?.weak_category ?? 0;
            return true;
        }
        if (item != null)
        {
            if (CalcMaster.GetItemProg(item.Item?.Id ?? 0) is not { } thing)
                return false;
            data = new(thing.item_prog, thing.data_a, thing.data_b, thing.data_c);
            return true;
        }
        if (CalcMaster.GetWeaponProg(weapon.Id) is not { } held)
            return false;
        (weaponProg, isWeaponProg, weakCate) = (held, true, held.weak_category);
        data = new(held.weapon_prog, held.data_a, held.data_b, held.data_c, weapon.CriticalRate);
        return true;
    }

    /// <summary>Who can't be heard plays in vain, and some acts need another weapon.</summary>
    bool IsSilencedHarp() =>
        weapon.CategoryType is (int)WeaponCategory.Harp or 17
            && !oddHarps.Contains(weapon.Id)
            && Has(user, ConditionType.Mute)
            && rules.IsWeaponDependentAbility(ability)
        || weapon.CategoryType == (int)WeaponCategory.Harp && HarpUnexplodedAbilityIds.Contains(AbilityId);

    int Shields()
    {
        int sum = 0;
        if (targetCharaData != null)
            foreach (var hand in (ReadOnlySpan<EquipSlotType>)[EquipSlotType.Slot1, EquipSlotType.Slot2])
                if (targetCharaData.EquipmentData.GetValueOrDefault(hand)?.Armor is { } shield)
                    sum += AiType == ForAiType.Physical || AiType < 0 ? shield.EvasionRate : shield.AbilityEvasionRate;
        return sum;
    }

    bool needsNoMoreSteps;

    /// <summary>Runs one step of the key; an outcome when it has settled everything.</summary>
    Outcome? Follow(CalcMaster.Step step, CalcStatus status)
    {
        var result = step.Execute(status);
        switch (result.calcType)
        {
            case DamageConfirm:
                Confirm(hitType);
                if (step.Name == "Add_HealAll" && target.IsUndead() && !TargetAll)
                    needsRoll = false;
                break;
            case Hit or Silph:
                hitType = HitType.Hit;
                needsRoll &= result.calcType != Hit;
                break;
            case Miss or Invalid:
                return End(0, HitType.Miss);
            case Heal or Heal_DamageConfirm:
                (damage, hitType) = (result.Fixeddamage, HitType.Recovery);
                break;
            case HealMp:
                (hitType, needsRoll) = (HitType.MPRecovery, false);
                break;
            case MpHit:
                hitType = HitType.MPHit;
                break;
            case Undead:
                isReversedForUndead = true;
                break;
            case UndeadUnableFight:
                isReversedForUndead = fallsAsUndead = true;
                break;
            case UndeadHeal:
                Confirm(HitType.Recovery);
                break;
            case Return:
                return End(damage, hitType);
            case Heal_DamageConfirmHit:
                Confirm(HitType.Recovery);
                needsRoll = false;
                break;
            case HealMp_DamageConfirmHit:
                Confirm(HitType.MPRecovery);
                break;
            case RecoveryCondition or Zombie:
                Confirm(HitType.RecoveryCondition);
                needsRoll = false;
                break;
            case Level5DeathUndeadHeal:
                Confirm(HitType.Recovery);
                needsRoll = false;
                needsNoMoreSteps = true;
                break;
            case AllHitAndZeroDamage:
                Confirm(HitType.Hit);
                needsRoll = false;
                break;
        }
        if (result.conditions != null)
            conditions.AddRange(result.conditions);
        if (result.subCalcType == AddStatusSubCalcType.HealMp)
            (subValue, subHitType) = (result.subValue, HitType.MPRecovery);
        if (data.Prog == "FUSION")
            (damage, isConfirmed) = (result.Fixeddamage, true);
        if (step.Name is "Add_Breath" or "Add_Breath3")
            IsNotReverseUndeadDamage = true;
        return null;

        void Confirm(HitType type) => (damage, isConfirmed, hitType) = (result.Fixeddamage, true, type);
    }

    /// <summary>What the special rules have decided; an outcome when nothing else counts any more.</summary>
    Outcome? React(SpCalcType special)
    {
        switch (special)
        {
            case SpCalcType.ZeroDamage:
                GolemCalc();
                return End(0, HitType.Zero, missType);
            case SpCalcType.Critical:
                hitType = HitType.Critical;
                break;
            case SpCalcType.DamageReverse:
                isReversedByResistance = !Has(target, ConditionType.Zombie);
                break;
            case SpCalcType.Absorption or SpCalcType.AbsorptionMp:
                (isAbsorbed, isReversedForUndead, hitType) = (
                    true,
                    target.IsUndead(),
                    special == SpCalcType.Absorption ? HitType.Hit : HitType.MPHit
                );
                if (TargetIsUser)
                    (damage, subValue, isConfirmed) = (0, 0, true);
                isConfirmed |= special == SpCalcType.AbsorptionMp;
                break;
            case SpCalcType.Dead:
                AddById(Rows.Condition.spent);
                return End(0, hitType, missType);
            case SpCalcType.Poison:
                AddFirst(ConditionType.Poison);
                break;
            case SpCalcType.Silence:
                AddById(Rows.Condition.muffled_by_a_blade);
                break;
            case SpCalcType.Sleep:
                AddFirst(ConditionType.Sleep);
                break;
            case SpCalcType.Mineralization when target is EnemyCharacterParameter:
                AddById(Rows.Condition.monument_of_a_monster);
                break;
            case SpCalcType.Mineralization:
                AddFirst(ConditionType.Mineralization);
                break;
            case SpCalcType.Miss:
                return End(0, HitType.Miss, missType);
        }
        return null;
    }

    /// <summary>Up to three throws: for the user, the target, and the target's shields. Then conditions may still void the act.</summary>
    bool Misses()
    {
        if (
            accuracy < MustHitAccuracy
            && needsRoll
            && (
                CommonUtility.GetRandPlus(100) > accuracy
                || CommonUtility.GetRandPlus(100) < avoidance
                || CommonUtility.GetRandPlus(100) < avoidance_shield
            )
        )
            return true;
        if (
            BattleUtility.GetUnitData(target)?.BattleUnitDataInfo.BattleConditionFunction.FindAll(f => f.IsInvalidAbility(ability, true))
            is not { Count: > 0 } voiding
        )
            return false;
        if (voiding.TrueForAll(f => f is BlinkConditionFunction))
            StagedAct?.isHitBlink = true;
        return true;
    }

    /// <summary>Misquoted monsters are not what they were.</summary>
    void LowerGuard()
    {
        switch (data.DataB)
        {
            case 2:
                Change(ParameterType.Attack, -data.DataC);
                break;
            case 4:
                Suffer(ConditionType.AttackUp);
                Change(ParameterType.Attack, data.DataC);
                break;
            case 8:
                Suffer(ConditionType.LevelDown);
                Change(ParameterType.Level, -data.DataC);
                break;
            case 16:
                Suffer(ConditionType.LevelUp);
                Change(ParameterType.Level, data.DataC);
                break;
            case 32:
                if (
                    ConditionUtility.First(ConditionType.DefenseDown) != null
                    && ConditionUtility.First(ConditionType.MagicDefenceDown) != null
                )
                {
                    Suffer(ConditionType.DefenseDown);
                    Suffer(ConditionType.MagicDefenceDown);
                }
                Change(ParameterType.Defense, -(target.ConfirmedDefense() / 2));
                Change(ParameterType.AbilityDefense, -(target.ConfirmedAbilityDefense() / 2));
                break;
            case 64 or 128:
                Suffer(ConditionType.LevelDown);
                Change(ParameterType.Level, -(target.ConfirmedLevel() / 2));
                break;
        }
        void Change(ParameterType type, int value) => BattleUtility.ChangeParameterForBattle(target, type, value);
        void Suffer(ConditionType type)
        {
            if (ConditionUtility.First(type) is { } condition)
                target.CurrentConditionList.Add(condition);
        }
    }

    /// <summary>Outside battle nothing is healed that is whole.</summary>
    void SpareTheHealthy()
    {
        bool needsMp = target.CurrentMP < target.ConfirmedMaxMp(),
            needsHp = target.CurrentHP < target.ConfirmedMaxHp();
        bool isWasted = hitType switch
        {
            HitType.MPRecovery => !needsMp,
            HitType.Recovery => ItemContentId != Rows.Content.name_tag
                && (HasNow(ConditionType.Zombie) || !needsHp && !(subHitType == HitType.MPRecovery && needsMp)),
            _ => false,
        };
        if (isWasted)
            hitType = HitType.Miss;
    }
}
