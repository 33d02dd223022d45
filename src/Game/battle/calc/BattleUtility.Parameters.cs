/*
 * Reads and changes the parameters of a unit in battle. Callers name a parameter by the id of its
 * master row or by its type; Kind leads from the first to the second. Set methods replace what the
 * battle adds, Change methods mostly add to it, and both reach the field through the table of
 * temporaries. ChangeParameterForBattle also records the change in the unit's BattleTempParameter,
 * whose UpdateParameter later works out the temporaries anew and writes them through
 * SetTemporaryParameter.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

// Reading and changing what a unit can do.
partial class BattleUtility
{
    /// <summary>
    /// Returns the field itself and not its value, so that one table entry serves both for
    /// replacing and for adding.
    /// </summary>
    delegate ref int Place(CharacterParameterBase parameter);

    /// <summary>Where battles keep what they add for a time.</summary>
    static readonly Dictionary<ParameterType, Place> temporaries = new()
    {
        [ParameterType.Level] = p => ref p.TemporaryLevel,
        [ParameterType.HP] = p => ref p.TemporaryMaxHp,
        [ParameterType.MP] = p => ref p.TemporaryMaxMp,
        [ParameterType.Power] = p => ref p.TemporaryPower,
        [ParameterType.Vitality] = p => ref p.TemporaryVitality,
        [ParameterType.Agility] = p => ref p.TemporaryAgility,
        [ParameterType.Weight] = p => ref p.TemporaryWeight,
        [ParameterType.Intelligence] = p => ref p.TemporaryIntelligence,
        [ParameterType.Spirit] = p => ref p.TemporarySpirit,
        [ParameterType.Attack] = p => ref p.TemporaryAttack,
        [ParameterType.Defense] = p => ref p.TemporaryDefense,
        [ParameterType.AbilityDefense] = p => ref p.TemporaryAbilityDefense,
        [ParameterType.AbilityEvasionRate] = p => ref p.TemporaryAbilityEvasionRate,
        [ParameterType.Magic] = p => ref p.TemporaryMagic,
        [ParameterType.Luck] = p => ref p.TemporaryLuck,
        [ParameterType.AccuracyRate] = p => ref p.TemporaryAccuracyRate,
        [ParameterType.EvasionRate] = p => ref p.TemporaryEvasionRate,
        [ParameterType.AbilityDisturbedRate] = p => ref p.TemporaryAbilityDisturbedRate,
        [ParameterType.CriticalRate] = p => ref p.TemporaryCriticalRate,
        [ParameterType.DamageDiemeter] = p => ref p.TemporaryDamageDiameter,
        [ParameterType.DefenseCount] = p => ref p.TemporaryDefenseCount,
        [ParameterType.MagicDefenseCount] = p => ref p.TemporaryMagicDefenseCount,
        [ParameterType.AccuracyCount] = p => ref p.TemporaryAccuracyCount,
        [ParameterType.AbilityDefenseRate] = p => ref p.TemporaryAbilityDefenseRate,
        [ParameterType.EvasionCount] = p => ref p.TemporaryEvasionCount,
    };

    /// <summary>
    /// Row ids and types are separate numbers and must not be mixed. An id without a row gives type
    /// 0.
    /// </summary>
    static ParameterType Kind(int parameterId) => (ParameterType)(MasterManager.GetData<Parameter>(parameterId)?.ParameterTypeId ?? 0);

    public static int GetParameterValue(CharacterParameterBase parameter, int parameterId) =>
        GetParameterValue(parameter, Kind(parameterId));

    /// <summary>What the unit has now.</summary>
    public static int GetParameterValue(CharacterParameterBase parameter, ParameterType parameterType) =>
        parameterType switch
        {
            ParameterType.HP => parameter.CurrentHP,
            ParameterType.MP => parameter.CurrentMP,
            _ => GetMaxHpMpParameterValue(parameter, parameterType),
        };

    /// <summary>What the unit can have.</summary>
    public static int GetMaxHpMpParameterValue(CharacterParameterBase parameter, ParameterType parameterType) =>
        ParameterUtility.GetMaxValue(parameter, parameterType);

    /// <summary>
    /// Only logs: the caller goes on and the parameter stays unchanged.
    /// </summary>
    static void LogUnknownParameter() =>
        Engine.Log.Error(
            "パラメータ操作　から定義されているパラメータが存在しませんでした。プログラムの処理を確認。 / This parameter cannot be changed"
        );

    /// <summary>Replaces what the battle adds to a parameter.</summary>
    public static void SetTemporaryParameter(CharacterParameterBase parameter, ParameterType parameterType, int value)
    {
        // AttackSpeed has no entry in the table, so it needs a branch of its own, here and in
        // ChangeTemporaryParameter. A type that fits no branch is passed over silently, since
        // UpdateParameter comes here with every master row. For MagicCount this sets what is added
        // to the maximum of each level, whereas ChangeTemporaryParameter changes the spells left.
        if (parameterType == ParameterType.AttackSpeed)
            parameter.TemporaryAttackSpeed = value;
        else if (temporaries.TryGetValue(parameterType, out var place))
            place(parameter) = value;
        else if (parameterType == ParameterType.MagicCount && parameter is PlayerCharacterParameter player)
            foreach (var level in Enum.GetValues<AbilityLevelType>())
                player.TemporaryMaxMpCountList[(int)level] = value;
    }

    public static void ChangeTemporaryParameter(CharacterParameterBase parameter, int parameterId, int value) =>
        ChangeTemporaryParameter(parameter, Kind(parameterId), value);

    /// <summary>The same, and it lasts until the battle ends, whatever conditions come and go.</summary>
    public static void ChangeParameterForBattle(CharacterParameterBase parameter, int parameterId, int value)
    {
        // Takes effect at once; the record below only matters when UpdateParameter next replaces
        // the temporaries, which would otherwise wipe the change out.
        ChangeTemporaryParameter(parameter, parameterId, value);
        // These three change what is left, not a temporary. If recorded, a gain of 50 HP would
        // come back from UpdateParameter as 50 more maximum HP, because the table leads HP to
        // TemporaryMaxHp. Without unit data nothing is recorded.
        if (Kind(parameterId) is not (ParameterType.HP or ParameterType.MP or ParameterType.MagicCount))
            GetUnitData(parameter)?.BattleUnitDataInfo.BattleTempParameter.SetTempParameter(parameterId, value);
    }

    public static void ChangeParameterForBattle(CharacterParameterBase parameter, ParameterType parameterType, int value)
    {
        // The record is kept by row id, so the first row of this type supplies one. A type without
        // a row is still changed, but not recorded.
        if (MasterManager.GetList<Parameter>().FirstOrDefault(p => p.ParameterTypeId == (int)parameterType) is { } row)
            ChangeParameterForBattle(parameter, row.Id, value);
        else
            ChangeTemporaryParameter(parameter, parameterType, value);
    }

    /// <summary>Adds to what the battle adds; HP, MP and spells left change themselves, within their limits.</summary>
    public static void ChangeTemporaryParameter(CharacterParameterBase parameter, ParameterType parameterType, int value)
    {
        // Three kinds of change meet here: HP, MP and MagicCount alter the current amount, the two
        // defense counts are replaced, and the rest is added to the temporary.
        switch (parameterType)
        {
            // Does nothing on purpose; in the default branch it would be logged as unknown if the
            // table lacks it.
            case ParameterType.Non:
                break;
            case ParameterType.HP:
                parameter.CurrentHP += value;
                break;
            case ParameterType.MP:
                parameter.CurrentMP += value;
                break;
            case ParameterType.MagicCount:
                if (parameter is not PlayerCharacterParameter player)
                    break;
                // Each level has its own limit: with 3 left of 5, a value of 4 gives 5 and not 7.
                // Units that are no players have no such counts and are left alone.
                foreach (int level in Enum.GetValues<AbilityLevelType>().Select(l => (int)l))
                    player.CurrentMpCountList[level] = Math.Min(
                        player.CurrentMpCountList[level] + value,
                        player.ConfirmedMaxMpCount(level)
                    );
                break;
            case ParameterType.AttackSpeed:
                parameter.TemporaryAttackSpeed += value;
                break;
            // A new value takes the place of the old one: 2 after 3 leaves 2, not 5.
            case ParameterType.DefenseCount or ParameterType.MagicDefenseCount:
                temporaries[parameterType](parameter) = value;
                break;
            default:
                // Here values pile up: 3 after 5 makes 8.
                if (temporaries.TryGetValue(parameterType, out var place))
                    place(parameter) += value;
                else
                    LogUnknownParameter();
                break;
        }
    }

    /// <summary>
    /// The level follows from the proficiency of the current job; 0 means that there is no owner or
    /// no job.
    /// </summary>
    public static int GetJobLevel(OwnedCharacterData? owner) =>
        owner?.OwnedJob is { } job ? ExpUtility.GetExpLevel(job.Id, job.CurrentProficiency, ExpTableType.JobExp) : 0;

    /// <summary>A unit with little HP left is dying; a fallen one keeps its conditions.</summary>
    public static void IfNeededDying(CharacterParameterBase parameter) => ConditionUtility.UpdateDying(parameter);

    /// <summary>The damage that leaves 1 to 9 HP; who has no more than 1 is missed.</summary>
    public static AddStatusCalcResultData GetOneDigitDamageResult(CharacterParameterBase target, Engine.Chance dice) =>
        target.CurrentHP switch
        {
            >= 10 => new(AddStatusCalcType.DamageConfirm, target.CurrentHP - (dice.Int(1, 10))),
            >= 2 => new(AddStatusCalcType.DamageConfirm, target.CurrentHP - 1),
            _ => new(AddStatusCalcType.Miss),
        };

    /// <summary>Adds the second map to the first; of two values the larger one stays.</summary>
    public static IDictionary<int, int> UpdateDicResistance(IDictionary<int, int> target, IReadOnlyDictionary<int, int> source)
    {
        // Changes target in place, and UpdateParameter relies on that, as it ignores the result.
        // {1: 50} with {1: 30, 3: -20} becomes {1: 50, 3: -20}: a key that target lacks is taken
        // over as it is, even below zero.
        foreach (var (key, value) in source)
            target[key] = target.TryGetValue(key, out int old) ? Math.Max(old, value) : value;
        return target;
    }

    /// <summary>What the beaten monsters were worth on average.</summary>
    public static int CalcAverageMonsterRank(IReadOnlyCollection<Monster> monsters) =>
        monsters.Count == 0 ? 0 : monsters.Sum(m => m.Exp) / monsters.Count;
}
