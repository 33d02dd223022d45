/*
 * Holds one enemy's numbers for one battle. The constructor fills the Base fields from a Monster
 * row and the groups it points to, and starts HP and MP at the row's figures. Battle effects go
 * into the inherited Temporary fields, and the Confirmed methods add the two together when asked,
 * so a change shows at the next call. Many sums are held to a named limit through Cut or Math.Min,
 * while others, such as HP, MP and weight, are returned as they come. Unlike a party member, an
 * enemy has no equipment or job layer in these sums.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Data;

/// <summary>The parameters of one enemy in one battle: its row, and what the battle changes.</summary>
public sealed partial class EnemyCharacterParameter : CharacterParameterBase
{
    /// <summary>
    /// The two Base fields come from AttackPlus and AttackPlusGroup of the row. The temporary one
    /// starts at 0, and the Confirmed methods below do not add it in, so whoever uses it has to
    /// combine it with the base value.
    /// </summary>
    public int BaseAdditionalAttack,
        TemporaryAdditionalAttack,
        BaseAdditionalAttackGroup;

    /// <summary>What the enemy's script keeps for it.</summary>
    public int CurrentMode;
    /// <summary>
    /// Ten slots, 0 to 9, that start at 0 and belong to this enemy alone; any other index throws.
    /// </summary>
    public int[] CurrentVariableArray = new int[10];
    public bool IsUnableMP;

    /// <summary>
    /// Needs the master data loaded, since limits, attribute groups, flags and the first condition
    /// are looked up here and not on first use.
    /// </summary>
    public EnemyCharacterParameter(Monster monster)
    {
        (BaseLevel, BaseMaxHp, BaseMaxMp) = (monster.Lv, monster.Hp, monster.Mp);
        (CurrentHP, CurrentMP) = (monster.Hp, monster.Mp);
        (BasePower, BaseVitality, BaseAgility, BaseWeight) = (monster.Strength, monster.Vitality, monster.Agility, monster.Weight);
        (BaseIntelligence, BaseSpirit, BaseMagic, BaseLuck) = (monster.Intelligence, monster.Spirit, monster.Magic, monster.Luck);
        BaseAttack = monster.Attack;
        BaseDefense = monster.Defense;
        BaseAbilityDefense = monster.AbilityDefense;
        BaseMagicDefenseCount = monster.AbilityDefense;
        (BaseAbilityEvasionRate, BaseAccuracyRate, BaseEvasionRate) = (monster.MagicEvasionRate, monster.AccuracyRate, monster.EvasionRate);
        BaseAbilityDisturbedRate = monster.AbilityDisturbedRate;
        BaseCriticalRate = monster.CriticalRate;
        BaseAbilityDefenseRate = monster.AbilityDefenseRate;
        (BaseDamageDiameter, BaseEvasionCount) = (monster.AttackCount, monster.DodgeTimes);
        (BaseAdditionalAttack, BaseAdditionalAttackGroup) = (monster.AttackPlus, monster.AttackPlusGroup);
        // Not taken from the row: enemies and party members start from the same common value.
        BaseAttackSpeed = Limit("BATTLE_ATTACK_SPEED_BASIC_VALUE");
        BaseActiveAttributeList = GroupMasterUtility.GetActiveAttributeList(monster.AttackAttribute);
        // The group lookup's dictionary goes into a new map instead of being kept itself; the same
        // is done for the condition resistances.
        BaseResistanceAttributeList = new(GroupMasterUtility.GetResistanceAttributeDic(monster.ResistanceAttribute));
        BaseResistanceCondtionList = new(GroupMasterUtility.GetResistanceConditionDic(monster.ResistanceCondition));
        BaseRaceList = GroupMasterUtility.GetSpeciesList(monster.Species);
        // One lookup serves the three tests below. The list holds plain numbers, hence the casts
        // of the enum values.
        var flags = GroupMasterUtility.GetMonsterFlagList(monster.MonsterFlagGroupId);
        undead = flags.Contains((int)MonsterFragType.Undead);
        IsUnableMP = flags.Contains((int)MonsterFragType.UnableMP);
        isAnzen = flags.Contains((int)MonsterFragType.SafeQelt);
        // When no row is found for the id, the pattern fails and the enemy starts without a
        // condition.
        if (MasterManager.GetData<Condition>(monster.InitialCondition) is { } condition)
            CurrentConditionList.Add(condition);
    }

    /// <summary>
    /// Only the top is limited: with a limit of 99, 95 + 10 gives 99, but a negative TemporaryLevel
    /// is not stopped at any lowest level.
    /// </summary>
    public override int ConfirmedLevel() => Math.Min(BaseLevel + TemporaryLevel, Limit("MAX_LV"));

    /// <summary>
    /// MAX_HP is not applied, unlike for a party member, so a row with more HP than a member may
    /// have keeps its full figure. MP below is treated the same way.
    /// </summary>
    public override int ConfirmedMaxHp() => BaseMaxHp + TemporaryMaxHp;

    public override int ConfirmedMaxMp() => BaseMaxMp + TemporaryMaxMp;

    /// <summary>
    /// The key must match the name under which the limit is stored, spelling included; the party
    /// member's methods use the same key.
    /// </summary>
    public override int ConfirmedPower() => Cut(BasePower + TemporaryPower, "MAX_STRNGTH");

    public override int ConfirmedVitality() => Cut(BaseVitality + TemporaryVitality, "MAX_VITALITY");

    public override int ConfirmedAgility() => Cut(BaseAgility + TemporaryAgility, "MAX_AGILITY");

    public override int ConfirmedWeight() => BaseWeight + TemporaryWeight;

    public override int ConfirmedIntelligence() => Cut(BaseIntelligence + TemporaryIntelligence, "MAX_INTELIGENCE");

    public override int ConfirmedSpirit() => Cut(BaseSpirit + TemporarySpirit, "MAX_SPRIT");

    public override int ConfirmedAttack() => Cut(BaseAttack + TemporaryAttack, "MAX_ATTACK");

    /// <summary>
    /// The same sum as ConfirmedAttack before the limit, for callers that need the part above it.
    /// </summary>
    public override int ConfirmedAttackNoUpperLimit() => BaseAttack + TemporaryAttack;

    public override int ConfirmedDefense() => Cut(BaseDefense + TemporaryDefense, "MAX_DEFENSE");

    public override int ConfirmedAbilityDefense() => Cut(BaseAbilityDefense + TemporaryAbilityDefense, "MAX_ABILITY_DEFENSE");

    /// <summary>
    /// The flag changes nothing for an enemy: here and in the three other methods that take it, the
    /// rate comes back in points and is not turned into a percentage.
    /// </summary>
    public override int ConfirmedAbilityEvasionRate(bool isNatunalValue) =>
        Cut(BaseAbilityEvasionRate + TemporaryAbilityEvasionRate, "MAX_ABILITY_EVASION_RATE");

    /// <summary>
    /// Shares its sum with ConfirmedProgMagic but is held to another limit, so the two can differ
    /// once the sum passes the lower one.
    /// </summary>
    public override int ConfirmedMagic() => Cut(BaseMagic + TemporaryMagic, "MAX_ABILITY_ATTACK");

    public override int ConfirmedLuck() => Cut(BaseLuck + TemporaryLuck, "MAX_LUCK");

    public override int ConfirmedAccuracyRate(bool isNatunalValue) => Cut(BaseAccuracyRate + TemporaryAccuracyRate, "MAX_ACCURACY_RATE");

    public override int ConfirmedEvasionRate(bool isNatunalValue) => Cut(BaseEvasionRate + TemporaryEvasionRate, "MAX_EVASION_RATE");

    public override int ConfirmedCriticalRate() => Cut(BaseCriticalRate + TemporaryCriticalRate, "MAX_CRITICAL_RATE");

    public override int ConfirmedDamageDiemeter() => BaseDamageDiameter + TemporaryDamageDiameter;

    public override int ConfirmedAbilityDisturbedRate(bool isNatunalValue) => BaseAbilityDisturbedRate + TemporaryAbilityDisturbedRate;

    public override int ConfirmedDefenseCount() => BaseDefenseCount + TemporaryDefenseCount;

    public override int ConfirmedMagicDefenseCount() => BaseMagicDefenseCount + TemporaryMagicDefenseCount;

    public override int ConfirmedAbilityDefenseRate() => BaseAbilityDefenseRate + TemporaryAbilityDefenseRate;

    public override int ConfirmedEvasionCount() => BaseEvasionCount + TemporaryEvasionCount;

    /// <summary>
    /// The sum of ConfirmedLevel under a limit of its own; changing how levels add up means
    /// changing both.
    /// </summary>
    public override int ConfirmedProgLevel() => Math.Min(BaseLevel + TemporaryLevel, Limit("MAX_LV_PROG"));

    public override int ConfirmedProgMagic() => Cut(BaseMagic + TemporaryMagic, "MAX_MAGIC");

    /// <summary>The live list.</summary>
    public override List<Condition> ConfirmedConditionList() => CurrentConditionList;

    /// <summary>
    /// A new list at each call, so changing it does not touch the enemy. A species in both parts
    /// appears twice.
    /// </summary>
    public override List<int> ConfirmedRaceList() => [.. BaseRaceList, .. TemporaryRaceList];

    public override List<int> ConfirmedActiveRaceList() => [.. BaseActiveRaceList, .. TemporaryActiveRaceList];

    public override OrderedMap<int, int> ConfirmedResistanceAttributeList() =>
        ResistanceUtility.MargedResistanceAttribute(BaseResistanceAttributeList, TemporaryResistanceAttributeList);

    public override OrderedMap<int, int> ConfirmedResistanceCondtionList()
    {
        // Temporary values go in first because TryAdd leaves a key alone that is already there.
        // With temporary {3: 0} and base {3: 50, 7: 100} the result is {3: 0, 7: 100}: the
        // battle's value wins for 3, and the base fills in 7.
        var result = new OrderedMap<int, int>(TemporaryResistanceCondtionList);
        foreach (var (condition, resistance) in BaseResistanceCondtionList)
            result.TryAdd(condition, resistance);
        return result;
    }
}
