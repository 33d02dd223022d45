/*
 * Keeps the values of a fighter in two layers of fields, base and temporary, next to current HP
 * and MP, conditions, and lists of races, attributes and resistances. Subclasses supply the
 * Confirmed methods that join the layers; Confirmed picks one of them by ParameterType, while
 * Limit and Cut offer them bounds from the game's constants. HP, MP and temporary attack speed are
 * clamped when written and not when read, so whatever their bounds depend on has to be in place
 * before they are set.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Data;

/// <summary>
/// The parameters of anyone who fights. "Base" is what the unit was made with, "Temporary" what a battle changes;
/// "Confirmed" adds up everything and keeps it within the limits of the game.
/// </summary>
public abstract partial class CharacterParameterBase
{
    /// <summary>
    /// All start at 0 except BaseAttackSpeed, which starts at 1. A field added here must also be
    /// added to the copying constructor, or copies lose its value.
    /// </summary>
    public int BaseLevel,
        BaseMaxHp,
        BaseMaxMp,
        BasePower,
        BaseVitality,
        BaseAgility,
        BaseWeight,
        BaseIntelligence,
        BaseSpirit,
        BaseAttack,
        BaseDefense,
        BaseAbilityDefense,
        BaseAbilityEvasionRate,
        BaseMagic,
        BaseLuck,
        BaseAccuracyRate,
        BaseEvasionRate,
        BaseAbilityDisturbedRate,
        BaseCriticalRate,
        BaseDamageDiameter,
        BaseAttackSpeed = 1,
        BaseDefenseCount,
        BaseMagicDefenseCount,
        BaseFear,
        BaseAccuracyCount,
        BaseAbilityDefenseRate,
        BaseEvasionCount;

    /// <summary>
    /// Stored as given, without bounds, so they may be negative. Attack speed is not among them
    /// because it has a clamping property of its own, TemporaryAttackSpeed.
    /// </summary>
    public int TemporaryLevel,
        TemporaryMaxHp,
        TemporaryMaxMp,
        TemporaryPower,
        TemporaryVitality,
        TemporaryAgility,
        TemporaryWeight,
        TemporaryIntelligence,
        TemporarySpirit,
        TemporaryAttack,
        TemporaryDefense,
        TemporaryAbilityDefense,
        TemporaryAbilityEvasionRate,
        TemporaryMagic,
        TemporaryLuck,
        TemporaryAccuracyRate,
        TemporaryEvasionRate,
        TemporaryAbilityDisturbedRate,
        TemporaryCriticalRate,
        TemporaryDamageDiameter,
        TemporaryDefenseCount,
        TemporaryMagicDefenseCount,
        TemporaryFear,
        TemporaryAccuracyCount,
        TemporaryAbilityDefenseRate,
        TemporaryEvasionCount;

    /// <summary>
    /// Rules should ask IsUndead and IsAnzen instead: subclasses may override both, and IsAnzen
    /// also looks at the conditions.
    /// </summary>
    public bool undead,
        isAnzen;

    /// <summary>In the order in which they came; the same one may be there more than once.</summary>
    public List<Condition> CurrentConditionList { get; } = [];

    /// <summary>
    /// Copies share this list and the two race lists below with their source, so replace a list
    /// rather than changing its contents.
    /// </summary>
    public IReadOnlyList<int> BaseActiveAttributeList { get; set; } = [];
    public IReadOnlyList<int> BaseRaceList { get; set; } = [];
    public IReadOnlyList<int> BaseActiveRaceList { get; set; } = [];
    /// <summary>
    /// Unlike the lists above, this map and the next are made anew for each copy, so a change to
    /// one unit's map does not add or remove entries in the other's.
    /// </summary>
    public OrderedMap<int, int> BaseResistanceAttributeList { get; set; } = [];
    public OrderedMap<int, int> BaseResistanceCondtionList { get; set; } = [];
    /// <summary>
    /// This and the temporary lists and maps below are not taken over by the copying constructor; a
    /// copy begins with empty ones.
    /// </summary>
    public List<int> TemporaryActiveAttributeList { get; set; } = [];
    public List<int> TemporaryRaceList { get; set; } = [];
    public List<int> TemporaryActiveRaceList { get; set; } = [];
    public OrderedMap<int, int> TemporaryResistanceAttributeList { get; set; } = [];
    public OrderedMap<int, int> TemporaryResistanceCondtionList { get; set; } = [];

    protected CharacterParameterBase() { }

    /// <summary>The base values of another; nothing that changes.</summary>
    protected CharacterParameterBase(CharacterParameterBase s)
    {
        // Only base values are assigned from here on. CurrentHP and CurrentMP stay at 0, so
        // whoever makes a copy has to set them afterwards.
        BaseLevel = s.BaseLevel;
        BaseMaxHp = s.BaseMaxHp;
        BaseMaxMp = s.BaseMaxMp;
        BasePower = s.BasePower;
        BaseVitality = s.BaseVitality;
        BaseAgility = s.BaseAgility;
        BaseWeight = s.BaseWeight;
        BaseIntelligence = s.BaseIntelligence;
        BaseSpirit = s.BaseSpirit;
        BaseMagic = s.BaseMagic;
        BaseLuck = s.BaseLuck;
        BaseFear = s.BaseFear;
        BaseAttack = s.BaseAttack;
        BaseDefense = s.BaseDefense;
        BaseAbilityDefense = s.BaseAbilityDefense;
        BaseAttackSpeed = s.BaseAttackSpeed;
        BaseDamageDiameter = s.BaseDamageDiameter;
        (BaseAccuracyRate, BaseEvasionRate, BaseAbilityEvasionRate) = (s.BaseAccuracyRate, s.BaseEvasionRate, s.BaseAbilityEvasionRate);
        BaseAbilityDisturbedRate = s.BaseAbilityDisturbedRate;
        BaseCriticalRate = s.BaseCriticalRate;
        BaseAbilityDefenseRate = s.BaseAbilityDefenseRate;
        BaseAccuracyCount = s.BaseAccuracyCount;
        BaseEvasionCount = s.BaseEvasionCount;
        BaseDefenseCount = s.BaseDefenseCount;
        BaseMagicDefenseCount = s.BaseMagicDefenseCount;
        (BaseActiveAttributeList, BaseRaceList, BaseActiveRaceList) = (s.BaseActiveAttributeList, s.BaseRaceList, s.BaseActiveRaceList);
        (BaseResistanceAttributeList, BaseResistanceCondtionList) = (new(s.BaseResistanceAttributeList), new(s.BaseResistanceCondtionList));
    }

    public int CurrentHP
    {
        get;
        set
        {
            // With a maximum of 500, writing 620 stores 500 and writing -30 stores 0. If the
            // maximum drops later, the stored HP stays above it until the next write.
            field = Math.Min(Math.Max(value, 0), ConfirmedMaxHp());
            // Has to follow the assignment, because it is handed the unit and not the new value.
            // It runs on each write, even one that leaves HP as it was.
            ConditionUtility.UpdateDying(this);
        }
    }

    public int CurrentMP
    {
        get;
        // The upper bound is MpLimit and not ConfirmedMaxMp, so by default MP is held to a
        // constant of the game and not to the unit's own maximum. Subclasses change that by
        // overriding MpLimit.
        set => field = Math.Min(Math.Max(value, 0), MpLimit);
    }

    /// <summary>Up to which current MP may go.</summary>
    protected virtual int MpLimit => Limit("MAX_MP_ENEMY");

    public int TemporaryAttackSpeed
    {
        get;
        // Keeps base and temporary speed together between 0 and the limit. With a base of 3 and a
        // limit of 10, say, the value stays between -3 and 7, so writing 20 stores 7. The bounds
        // are worked out at the write, so a base changed later does not correct a value already
        // stored.
        set => field = Math.Min(Math.Max(value, -BaseAttackSpeed), Limit("MAX_ATTACK_SPEED") - BaseAttackSpeed);
    }

    public abstract int ConfirmedLevel();
    /// <summary>
    /// Called at each write of CurrentHP, so an implementation must not set CurrentHP itself, or
    /// the two would call each other without end.
    /// </summary>
    public abstract int ConfirmedMaxHp();
    public abstract int ConfirmedMaxMp();
    public abstract int ConfirmedPower();
    public abstract int ConfirmedVitality();
    public abstract int ConfirmedAgility();
    public abstract int ConfirmedWeight();
    public abstract int ConfirmedIntelligence();
    public abstract int ConfirmedSpirit();
    public abstract int ConfirmedAttack();
    /// <summary>
    /// Has no ParameterType of its own: Confirmed answers Attack with ConfirmedAttack, so this one
    /// has to be called directly.
    /// </summary>
    public abstract int ConfirmedAttackNoUpperLimit();
    public abstract int ConfirmedDefense();
    public abstract int ConfirmedAbilityDefense();

    /// <summary>Rates of party members come as a percentage of their limit unless the natural value is asked for.</summary>
    public abstract int ConfirmedAbilityEvasionRate(bool isNatunalValue);
    public abstract int ConfirmedMagic();
    public abstract int ConfirmedLuck();
    public abstract int ConfirmedAccuracyRate(bool isNatunalValue);
    public abstract int ConfirmedEvasionRate(bool isNatunalValue);
    public abstract int ConfirmedCriticalRate();
    public abstract int ConfirmedDamageDiemeter();
    public abstract int ConfirmedAbilityDisturbedRate(bool isNatunalValue);

    public abstract int ConfirmedDefenseCount();
    public abstract int ConfirmedMagicDefenseCount();

    /// <summary>
    /// A plain sum without limits, so a negative temporary value can take it below 0 unless a
    /// subclass overrides it.
    /// </summary>
    public virtual int ConfirmedFear() => BaseFear + TemporaryFear;

    public abstract int ConfirmedAbilityDefenseRate();
    public abstract int ConfirmedEvasionCount();
    public abstract List<Condition> ConfirmedConditionList();
    public abstract OrderedMap<int, int> ConfirmedResistanceAttributeList();
    public abstract OrderedMap<int, int> ConfirmedResistanceCondtionList();
    public abstract List<int> ConfirmedRaceList();
    public abstract List<int> ConfirmedActiveRaceList();

    public virtual bool IsUndead() => undead;

    /// <summary>
    /// The condition counts just while it is in the list and leaves the flag alone, so removing it
    /// ends its effect without any further step, unless the flag is set as well.
    /// </summary>
    public virtual bool IsAnzen() => isAnzen || CurrentConditionList.Exists(c => c.ConditionType == (int)ConditionType.DragonKiss);

    /// <summary>A second level and magic that some rules read, with limits of their own.</summary>
    public virtual int ConfirmedProgLevel() => 0;

    /// <summary>
    /// Without an override this is the ordinary magic with its ordinary limit, whereas the level
    /// above falls back to 0.
    /// </summary>
    public virtual int ConfirmedProgMagic() => ConfirmedMagic();

    /// <summary>The confirmed value of a kind; null for a kind without one.</summary>
    public int? Confirmed(ParameterType kind, bool isNatunalValue = false) =>
        kind switch
        {
            ParameterType.Level => ConfirmedLevel(),
            ParameterType.HP => ConfirmedMaxHp(),
            ParameterType.MP => ConfirmedMaxMp(),
            ParameterType.Power => ConfirmedPower(),
            ParameterType.Vitality => ConfirmedVitality(),
            ParameterType.Agility => ConfirmedAgility(),
            ParameterType.Weight => ConfirmedWeight(),
            ParameterType.Intelligence => ConfirmedIntelligence(),
            ParameterType.Spirit => ConfirmedSpirit(),
            ParameterType.Attack => ConfirmedAttack(),
            ParameterType.Defense => ConfirmedDefense(),
            ParameterType.AbilityDefense => ConfirmedAbilityDefense(),
            ParameterType.AbilityEvasionRate => ConfirmedAbilityEvasionRate(isNatunalValue),
            ParameterType.Magic => ConfirmedMagic(),
            ParameterType.Luck => ConfirmedLuck(),
            ParameterType.AccuracyRate => ConfirmedAccuracyRate(false),
            ParameterType.EvasionRate => ConfirmedEvasionRate(isNatunalValue),
            ParameterType.AbilityDisturbedRate => ConfirmedAbilityDisturbedRate(false),
            ParameterType.CriticalRate => ConfirmedCriticalRate(),
            ParameterType.DamageDiemeter => ConfirmedDamageDiemeter(),
            ParameterType.DefenseCount => ConfirmedDefenseCount(),
            ParameterType.MagicDefenseCount => ConfirmedMagicDefenseCount(),
            ParameterType.AbilityDefenseRate => ConfirmedAbilityDefenseRate(),
            ParameterType.EvasionCount => ConfirmedEvasionCount(),
            _ => null,
        };

    /// <summary>
    /// Asks for the constant at each call and keeps nothing here. The attribute covers keys written
    /// out in a call; a key passed on in a variable, as Cut does, is not in quotes at that place.
    /// </summary>
    protected static int Limit([KeyOf("game_constant_int")] string key) => GameConstantIntUtility.GetValue1ByKey(key);

    /// <summary>At least 0 and at most the limit; a limit below 0 wins.</summary>
    protected static int Cut(int value, string key) => Math.Min(Math.Max(value, 0), Limit(key));
}
