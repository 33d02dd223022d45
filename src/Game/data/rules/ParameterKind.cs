/*
 * Describes each kind of parameter by one entry: the name of the constant that limits it, the
 * message of its label, and functions that find its value in a character's layers or on an item.
 * ParameterUtility looks the entry up by kind and runs the function it needs, so its methods hold
 * no switch over the stats. The entries keep no values; each function is given the character or
 * item, and one entry serves them all. A function left null says that the kind does not exist in
 * that place, which ParameterUtility turns into 0, null or a set without effect.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;

namespace Vorn.Systems;

/// <summary>All that differs from one kind of parameter to the next: its limit, its label, and where layers and items keep it.</summary>
sealed record ParameterKind(
    string Limit,
    string Label,
    Func<PlayerCharacterParameter, int> Natural,
    ParameterKind.Place? Equip = null,
    ParameterKind.Place? Addtional = null,
    Func<Weapon, int>? OfWeapon = null,
    Func<Armor, int>? OfArmor = null
)
{
    /// <summary>
    /// Returns a reference to the storage itself, so one function serves for reading and writing,
    /// which a Func could not do. SetAddValue with HP and 30 runs place(parameter) = value and
    /// leaves AddtionalMaxHp at 30, replacing the old number instead of adding to it; GetAddValue
    /// invokes the same place and just reads. The members named in these lambdas must therefore be
    /// something a ref can point to, such as fields. Turning one into an ordinary property with get
    /// and set stops the table from compiling.
    /// </summary>
    public delegate ref int Place(PlayerCharacterParameter parameter);

    /// <summary>
    /// A new kind needs its entry here; until then its values read as 0 and setting it does
    /// nothing. Mind the order of the arguments: limit and label are both strings, and Equip and
    /// Addtional have the same type, so a swap compiles and writes to the wrong layer. Defense
    /// passes null for weapons to reach the armor argument, while Attack stops after weapons. Level
    /// and the two defense counts have only a natural value, so neither setter touches them. Layers
    /// name some kinds differently: Power is Strength in Equipment. A kind entered twice raises no
    /// error; the later entry wins.
    /// </summary>
    public static readonly IReadOnlyDictionary<ParameterType, ParameterKind> All = new Dictionary<ParameterType, ParameterKind>
    {
        [ParameterType.Level] = new("MAX_LV", "MENU_PARAMETER_LV", p => p.NaturalLevel()),
        [ParameterType.HP] = new(
            "MAX_HP",
            "MENU_PARAMETER_HP",
            p => p.NaturalMaxHp(),
            p => ref p.Equipment.MaxHp,
            p => ref p.AddtionalMaxHp,
            w => w.MaxHpUp,
            a => a.MaxHpUp
        ),
        [ParameterType.MP] = new(
            "MAX_MP",
            "MENU_PARAMETER_MP",
            p => p.NaturalMaxMp(),
            p => ref p.Equipment.MaxMp,
            p => ref p.AddtionalMaxMp,
            w => w.MaxMpUp,
            a => a.MaxMpUp
        ),
        [ParameterType.Power] = new(
            "MAX_STRNGTH",
            "MENU_PARAMETER_STRENGTH",
            p => p.NaturalPower(),
            p => ref p.Equipment.Strength,
            p => ref p.AddtionalPower,
            w => w.Strength,
            a => a.Strength
        ),
        [ParameterType.Vitality] = new(
            "MAX_VITALITY",
            "MENU_PARAMETER_VITALITY",
            p => p.NaturalVitality(),
            p => ref p.Equipment.Vitality,
            p => ref p.AddtionalVitality,
            w => w.Vitality,
            a => a.Vitality
        ),
        [ParameterType.Agility] = new(
            "MAX_AGILITY",
            "MENU_PARAMETER_AGILITY",
            p => p.NaturalAgility(),
            p => ref p.Equipment.Agility,
            p => ref p.AddtionalAgility,
            w => w.Agility,
            a => a.Agility
        ),
        [ParameterType.Weight] = new(
            "",
            "MENU_EQUIPMENT_WEIGHT",
            p => p.NaturalWeight(),
            p => ref p.Equipment.Weight,
            p => ref p.AddionalWeight,
            w => w.Weight,
            a => a.Weight
        ),
        [ParameterType.Intelligence] = new(
            "MAX_INTELIGENCE",
            "MENU_PARAMETER_INTELLIGENCE",
            p => p.NaturalIntelligence(),
            p => ref p.Equipment.Intelligence,
            p => ref p.AddtionalIntelligence,
            w => w.Intelligence,
            a => a.Intelligence
        ),
        [ParameterType.Spirit] = new(
            "MAX_SPRIT",
            "MENU_PARAMETER_SPIRIT",
            p => p.NaturalSpirit(),
            p => ref p.Equipment.Spirit,
            p => ref p.AddtionalSpirit,
            w => w.Spirit,
            a => a.Spirit
        ),
        [ParameterType.Attack] = new(
            "MAX_ATTACK",
            "MENU_PARAMETER_ATTACK",
            p => p.NaturalAttack(),
            p => ref p.Equipment.Attack,
            p => ref p.AddtionalAttack,
            w => w.ConfirmAttack()
        ),
        [ParameterType.Defense] = new(
            "MAX_DEFENSE",
            "MENU_PARAMETER_DEFENSE",
            p => p.NaturalDefense(),
            p => ref p.Equipment.Defense,
            p => ref p.AddtionalDefense,
            null,
            a => a.Defense
        ),
        [ParameterType.AbilityDefense] = new(
            "MAX_ABILITY_DEFENSE",
            "MENU_PARAMETER_ABILITY_DEFENSE",
            p => p.NaturalAbilityDefense(),
            p => ref p.Equipment.MagicDefense,
            p => ref p.AddtionalAbilityDefense,
            null,
            a => a.AbilityDefense
        ),
        [ParameterType.AbilityEvasionRate] = new(
            "MAX_ABILITY_EVASION_RATE",
            "MENU_PARAMETER_ABILITY_EVASION_RATE",
            p => p.NaturalAbilityEvasionRate(false),
            p => ref p.Equipment.MagicEvasionRate,
            p => ref p.AddtionalAbilityEvasionRate,
            null,
            a => a.AbilityEvasionRate
        ),
        [ParameterType.Magic] = new(
            "MAX_MAGIC",
            "MENU_PARAMETER_MAGIC_POWER",
            p => p.NaturalMagic(),
            p => ref p.Equipment.MagicPower,
            p => ref p.AddtionalMagic,
            w => w.Magic,
            a => a.Magic
        ),
        [ParameterType.Luck] = new(
            "MAX_LUCK",
            "MENU_PARAMETER_LUCK",
            p => p.NaturalLuck(),
            p => ref p.Equipment.Luck,
            p => ref p.AddtionalLuck
        ),
        [ParameterType.AccuracyRate] = new(
            "MAX_ACCURACY_RATE",
            "MENU_PARAMETER_ACCURACY_RATE",
            p => p.NaturalAccuracyRate(false),
            p => ref p.Equipment.AccuracyRate,
            p => ref p.AddtionalAccuracyRate,
            w => w.AccuracyRate
        ),
        [ParameterType.EvasionRate] = new(
            "MAX_EVASION_RATE",
            "MENU_PARAMETER_EVASION_RATE",
            p => p.NaturalEvasionRate(false),
            p => ref p.Equipment.EvasionRate,
            p => ref p.AddtionalEvasionRate,
            w => w.EvasionRate,
            a => a.EvasionRate
        ),
        [ParameterType.AbilityDisturbedRate] = new(
            "MAX_ABILITY_DISTURBED_RATE",
            "",
            p => p.NaturalAbilityDisturbedRate(false),
            p => ref p.Equipment.AbilityDisturbedRate,
            p => ref p.AddtionalAbilityDisturbedRate,
            w => w.AbilityDisturbedRate,
            a => a.AbilityDisturbedRate
        ),
        [ParameterType.CriticalRate] = new(
            "MAX_CRITICAL_RATE",
            "",
            p => p.NaturalCriticalRate(),
            p => ref p.Equipment.CriticalRate,
            p => ref p.AddtionalCriticalRate,
            w => w.CriticalRate
        ),
        [ParameterType.DamageDiemeter] = new(
            "",
            "",
            p => p.NaturalDamageDiemeter(),
            p => ref p.Equipment.DamageDirmeter,
            p => ref p.AddtionalDamageDirmeter
        ),
        [ParameterType.DefenseCount] = new("", "", p => p.NaturaltDefenseCount()),
        [ParameterType.MagicDefenseCount] = new("", "", p => p.NaturaltMagicDefenseCount()),
        [ParameterType.AbilityDefenseRate] = new(
            "",
            "",
            p => p.NaturaltAbilityDefenseRate(),
            p => ref p.Equipment.MagicDefenseRate,
            p => ref p.AddtionalAbilityDefenseRate
        ),
        [ParameterType.EvasionCount] = new(
            "",
            "",
            p => p.NaturaltEvasionCount(),
            p => ref p.Equipment.EvasionCount,
            p => ref p.AddtionalEvasionCount
        ),
    };
}
