using Vorn.Battle;
using Vorn.Battle.Calc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;

namespace Vorn.Systems;

/// <summary>The calculation of this title: whatever harms or heals goes by a key, and everything else but conditions misses.</summary>
public sealed partial class CalcControllerProvider : ICalcControllerProvider
{
    /// <summary>What these do may be more than battles show.</summary>
    static readonly string[] damageOverflowProgs = ["SET_HP", "HEAL_ALL", "DEATH_CLOW", "TAIL_SCREW", "FUSION", "HUG", "MAGIC_HAMMER"];

    CharacterParameterBase? defaultParameter;
    CharacterParameterBase attack = null!,
        target = null!;
    Ability? ability;
    OwnedItemData? item;
    CalcInfo calcInfo;

    OwnedCharacterData? targetCharaData => (target as PlayerCharacterParameter)?.parent;

    public void SetStatus(
        CharacterParameterBase? attackParameter,
        CharacterParameterBase targetParameter,
        Ability? ability,
        OwnedItemData? item
    ) =>
        (attack, target, this.ability, this.item) = (
            attackParameter ?? defaultParameter ?? targetParameter,
            targetParameter,
            ability,
            item
        );

    public void SetCalcInfo(CalcInfo calcInfo) => this.calcInfo = calcInfo;

    public CalcInfo GetCalcInfo() => calcInfo;

    // Other titles of the series reckon these.
    public ICalcResult GetFightStatus() => Unexpected();

    public ICalcResult GetMagicStatus(int baseHitRate) => Unexpected();

    public ICalcResult GetFixedRecoveryStatus() => Unexpected();

    public ICalcResult GetFixedRecoveryStatus(int denominator) => Unexpected();

    public ICalcResult GetRecoveryStatus() => Unexpected();

    public ICalcResult GetRecoveryCondition(int conditionId) => Unexpected();

    public ICalcResult GetFixedBaseValueMagicStatus(int baseValue) => Unexpected();

    public ICalcResult GetFixedBaseValueRecoveryStatus(int baseValue) => Unexpected();

    public ICalcResult GetFixedResultValueRecoveryStatus(int baseValue) => Unexpected();

    public ICalcResult GetThrowStatus() => Unexpected();

    public ICalcResult GetStealStatus() => Unexpected();

    ICalcResult Unexpected()
    {
        Engine.Log.Info("This title doesn't reckon like that: the act misses");
        return GetFixedStatus(HitType.Miss);
    }

    /// <summary>Their unique steps do everything.</summary>
    static readonly string[] stagedProgs = ["WYVERN_GRASS", "UN_REVERSE", "DREVAN"];

    public ICalcResult GetUniqueStatus()
    {
        var result = new CalcResult();
        if (stagedProgs.Contains(ability?.ProcessProg))
        {
            result.SetStatus(0, HitType.Hit);
            result.SetSubStatus(0, HitType.Hit);
            return result;
        }
        var owner = (attack as PlayerCharacterParameter)?.parent;
        var main = new ClacExecuteQelt(attack, target, ability, item)
        {
            MainWeapon = BattleUtility.GetStrikingWeapon(owner, calcInfo.isDominantArm),
            WeakMonsterCate = GetWeakCategories(),
            TargetAll = calcInfo.targetSum > 1,
            UserCorpsId = calcInfo.userCorpsId,
            TargetCorpsId = calcInfo.targetCorpsId,
        };
        var outcome = main.MainExecution();
        result.SetSpCalcType((int)main.SpCalcTypeValue);
        result.SetIsSpecies(main.IsSpecies);
        result.SetIsProgCritical(main.IsProgCritical);
        result.SetIsDefend(main.IsDefend);
        result.SetIsNotReverseUndeadDamage(main.IsNotReverseUndeadDamage);
        outcome = AfterRules(outcome, owner != null && owner.Id == targetCharaData?.Id);
        result.SetStatus(outcome.Damage, outcome.HitType, 0, outcome.Conditions, damageOverflowProgs.Contains(outcome.Prog));
        result.SetSubStatus(outcome.SubValue, outcome.SubHitType);
        result.SetMissType(outcome.MissType);
        return result;
    }

    /// <summary>What a few keys do at once to others than the target.</summary>
    ClacExecuteQelt.Outcome AfterRules(ClacExecuteQelt.Outcome outcome, bool targetMine)
    {
        switch (outcome.Prog)
        {
            case "DRAIN" or "SUCKER" or "ASPIL":
                if (targetMine)
                    outcome = outcome with { Damage = 0, SubValue = 0 }; // nobody gains by drinking from himself
                if (outcome.Prog == "ASPIL")
                    return outcome.HitType == HitType.MPHit
                        ? outcome with
                        {
                            SubHitType = HitType.MpAbs,
                            SubValue = outcome.Damage,
                        }
                        : outcome;
                return outcome.HitType == HitType.Hit
                    ? outcome with
                    {
                        SubHitType = HitType.HpAbs,
                        SubValue = outcome.Damage,
                        HitType = outcome.Damage == 0 ? HitType.Zero : HitType.Hit,
                    }
                    : outcome;
            case "SPEED":
                (BattlePlugManager.Instance.ATBSpeed, BattlePlugManager.Instance.isSpeed) = (0.5f, true);
                break;
            case "BREATH1" or "BREATH2" or "BREATH3":
                var resistances = target.ConfirmedResistanceAttributeList();
                if (
                    attack
                        .BaseActiveAttributeList.Concat(attack.TemporaryActiveAttributeList)
                        .Any(a => resistances.GetValueOrDefault(a) == (int)ResistanceAttributeType.Absorption)
                )
                    BattleUtility.ChangeTemporaryParameter(attack, ParameterType.HP, outcome.Damage);
                break;
            case "SILPH" when outcome.HitType == HitType.Hit:
                foreach (var unit in BattlePlugManager.Instance.GetPlayerUnits())
                    if (unit.BattleUnitDataInfo.Parameter is { } member && !member.CurrentConditionList.Exists(c => c.RecoveryInvalid == 1))
                        BattleUtility.ChangeTemporaryParameter(member, ParameterType.HP, outcome.Damage / 4);
                break;
            case "ELEMENT" when outcome.HitType == HitType.Recovery:
                if (targetCharaData?.EquipmentData.Values.Any(i => i.ContentId == Rows.Content.dead_letters) == true)
                    return outcome with { Damage = 0, HitType = HitType.Miss };
                target.CurrentConditionList.RemoveAll(c => c.ConditionType == (int)ConditionType.UnableFight);
                break;
        }
        return outcome;
    }

    int[] GetWeakCategories() =>
        target is EnemyCharacterParameter && BattleUtility.GetUnitData(target)?.GetMonster() is { } monster
            ? Array.FindLast(BattleExtraDesc.Current.monster_prog_list, e => e.monster_id == monster.Id)?.weak_category ?? []
            : [];

    public ICalcResult GetFixedStatus(HitType hitType) => Result(0, hitType);

    static CalcResult Result(int value, HitType hitType, IEnumerable<Condition?>? conditions = null, bool isValueOverFlow = false)
    {
        var result = new CalcResult();
        result.SetStatus(value, hitType, 0, conditions, isValueOverFlow);
        return result;
    }

    /// <summary>Without a condition: whether the target can be changed at all.</summary>
    public ICalcResult GetAddConditionStatus(int conditionId) =>
        conditionId == 0
            ? GetFixedStatus(ConditionUtility.IsHavingCondition(target, ConditionType.UnableFight) ? HitType.Miss : HitType.Hit)
        : MasterManager.GetData<Condition>(conditionId) is { } condition && Takes(condition) ? Result(0, HitType.Hit, [condition])
        : Result(0, HitType.Miss);

    public ICalcResult GetAddConditionStatus(IReadOnlyList<int> conditionIds)
    {
        List<Condition> taken = [.. conditionIds.Select(MasterManager.GetData<Condition>).OfType<Condition>().Where(Takes)];
        return taken.Count > 0 ? Result(0, HitType.Hit, taken) : Result(0, HitType.Miss);
    }

    bool Takes(Condition condition)
    {
        if (ConditionUtility.IsHavingCondition(target, ConditionType.UnableFight))
            return false;
        if (target.CurrentConditionList.Contains(condition) && !ConditionUtility.IsRepeatable(condition))
            return false;
        var resistances =
            !BattlePlugManager.Instance.isBattle && target is PlayerCharacterParameter member
                ? member.MenuResistanceCondtionList()
                : target.ConfirmedResistanceCondtionList();
        if (resistances.GetValueOrDefault(condition.Id) != (int)ResistanceConditionType.Resist)
            return true;
        // What a member suffers already despite of his armour befalls him again, too.
        return targetCharaData is { } owner
                && ConditionUtility.IsHavingCondition(target, (ConditionType)condition.ConditionType)
                && owner.EquipmentData.Values.Any(i =>
                    ResistanceUtility.GetResistance(i, ResistanceUtility.ResistanceType.Condition).ContainsKey(condition.Id)
                )
            || condition.Id == (int)ConditionType.UnableFight && BattleProviderManager.GetSerialBattleUtility().IsFusionAbility(ability);
    }
}
