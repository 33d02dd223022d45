/*
 * Works out a party member's values in two steps. The Natural methods start from the status row
 * and add lasting gains and job bonuses, or ask ParameterProvider where the value depends on the
 * whole member. The Confirmed methods then add Temporary values and equipment, and in a few cases
 * passive abilities, and mostly apply the limit again. Rates pass through Rate or Share, which
 * return either points or a percentage. These sums are computed at each call, so a changed layer
 * shows at once.
 */
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;

namespace Vorn.Data;

/// <summary>
/// The parameters of a party member. "Natural" values leave out what battles and equipment change; rates count as a percentage of their limit
/// unless the natural rate is asked for.
/// </summary>
public sealed partial class PlayerCharacterParameter : CharacterParameterBase
{
    /// <summary>
    /// These four count spell uses by spell level, apart from the single MP number. The lists
    /// cannot be replaced, only filled, which is why copying and loading go through Set.
    /// </summary>
    public SpellCounts CurrentMpCountList { get; } = [];
    public SpellCounts BaseMaxMpCountList { get; } = [];
    public SpellCounts AddtionalMaxMpCountList { get; } = [];
    public SpellCounts TemporaryMaxMpCountList { get; } = [];

    /// <summary>
    /// The providers work from this member, so a copy must be given its own owner; with the old
    /// one, its attack or evasion would follow the source's member.
    /// </summary>
    public OwnedCharacterData parent { get; set; }

    /// <summary>
    /// Holds Equipment, PassiveAbility and Correction only. Asking for another Type, such as
    /// Temporary, throws.
    /// </summary>
    public Dictionary<ParameterBase.Type, ParameterBase> Parameters { get; }

    /// <summary>
    /// FromJson replaces this object, so read it through the field each time instead of holding on
    /// to it.
    /// </summary>
    PlayerCharacterParameterSaveData saveData = new();

    /// <summary>The gains as they are saved.</summary>
    public PlayerCharacterParameterSaveData SaveData => saveData;

    /// <summary>
    /// Fetched at each use, so nothing here keeps an old manager.
    /// </summary>
    static ProviderManager Title => ProviderManager.Instance;

    /// <summary>A member at the beginning, with empty HP and MP.</summary>
    public PlayerCharacterParameter(OwnedCharacterData parent, CharacterStatus status)
    {
        this.parent = parent;
        // The layers start at zero and add nothing until job, equipment and abilities fill them.
        Parameters = new()
        {
            [ParameterBase.Type.Equipment] = new(),
            [ParameterBase.Type.PassiveAbility] = new(),
            [ParameterBase.Type.Correction] = new(),
        };
        (BaseLevel, BaseMaxHp, BaseMaxMp) = (status.Lv, status.Hp, status.Mp);
        (BasePower, BaseVitality, BaseAgility) = (status.Strength, status.Vitality, status.Agility);
        (BaseIntelligence, BaseSpirit, BaseMagic, BaseLuck) = (status.Intelligence, status.Spirit, status.Magic, status.Luck);
        (BaseAttack, BaseDefense, BaseAbilityDefense) = (status.Attack, status.Defense, status.AbilityDefense);
        BaseAccuracyRate = status.AccuracyRate;
        BaseEvasionRate = status.EvasionRate;
        BaseAbilityEvasionRate = status.MagicEvasionRate;
        BaseEvasionCount = status.DodgeTimes;
        BaseAttackSpeed = Limit("BATTLE_ATTACK_SPEED_BASIC_VALUE");
        // Spell levels run from 1 to 8; there is no level 0.
        for (int level = 1; level <= 8; level++)
            BaseMaxMpCountList[level] = status.MagicalTimesAt(level);
    }

    /// <summary>A copy without what the battle changed for a time. HP and MP are the caller's, since their limits depend on the whole member.</summary>
    public PlayerCharacterParameter(PlayerCharacterParameter source, OwnedCharacterData parent)
        : base(source)
    {
        this.parent = parent;
        // Each layer is cloned so that new equipment on the copy does not change the source's
        // numbers.
        Parameters = source.Parameters.ToDictionary(p => p.Key, p => p.Value.Clone());
        // Must be a separate record: the Addtional properties write straight into it, and a shared
        // one would let both members grow together.
        saveData = source.saveData.Clone();
        CurrentConditionList.AddRange(source.CurrentConditionList);
        CurrentMpCountList.Set(source.CurrentMpCountList);
        BaseMaxMpCountList.Set(source.BaseMaxMpCountList);
        AddtionalMaxMpCountList.Set(source.AddtionalMaxMpCountList);
        TemporaryMaxMpCountList.Set(source.TemporaryMaxMpCountList);
        // Has to come last. The maximum adds up base, gained, temporary and equipment counts, and
        // with one of them still missing it would be too low and take away uses. With 6 left and a
        // maximum of 4 + 1, 5 remain.
        CurrentMpCountList.LowerTo(ConfirmedMaxMpCount);
    }

    /// <summary>
    /// Includes equipment and passive abilities, so it moves when those change.
    /// </summary>
    protected override int MpLimit => ConfirmedMaxMp();

    /// <summary>
    /// Comes from the gained level alone: BaseLevel is set from the status row but not added, here
    /// or in ConfirmedLevel.
    /// </summary>
    public int NaturalLevel() => Cut(AddtionalLevel, "MAX_LV");

    public int NaturalMaxHp() => Cut(BaseMaxHp + AddtionalMaxHp, "MAX_HP");

    public int NaturalMaxMp() => Cut(BaseMaxMp + AddtionalMaxMp, "MAX_MP");

    public int NaturalMaxMpCount(int level) => Cut(BaseMaxMpCountList[level] + AddtionalMaxMpCountList[level], "MAX_MAGICAL_TIMES");

    /// <summary>
    /// Job bonuses count as natural, equipment does not. With base 20, gain 5 and job 10 this gives
    /// 35; ConfirmedPower then adds, say, 8 from equipment and -3 from battle and gives 40, if the
    /// limit allows.
    /// </summary>
    public int NaturalPower() => Cut(BasePower + AddtionalPower + CorrectionParameter.Strength, "MAX_STRNGTH");

    public int NaturalVitality() => Cut(BaseVitality + AddtionalVitality + CorrectionParameter.Vitality, "MAX_VITALITY");

    public int NaturalAgility() => Cut(BaseAgility + AddtionalAgility + CorrectionParameter.Agility, "MAX_AGILITY");

    public int NaturalWeight() => BaseWeight + AddionalWeight;

    public int NaturalIntelligence() => Cut(BaseIntelligence + AddtionalIntelligence, "MAX_INTELIGENCE");

    public int NaturalSpirit() => Cut(BaseSpirit + AddtionalSpirit, "MAX_SPRIT");

    public int NaturalLuck() => Cut(BaseLuck + AddtionalLuck, "MAX_LUCK");

    public int NaturalMagic() => Cut(BaseMagic + AddtionalMagic + CorrectionParameter.MagicPower, "MAX_MAGIC");

    /// <summary>
    /// The provider works this out from the member; the weapon's part is added later, in
    /// ConfirmedAttackNoUpperLimit.
    /// </summary>
    public int NaturalAttack() => Cut(Title.ParameterProvider.GetOffensivePower(parent), "MAX_ATTACK");

    public int NaturalDefense() => Cut(Title.ParameterProvider.GetDefensePower(parent), "MAX_DEFENSE");

    public int NaturalAbilityDefense() => Cut(Title.ParameterProvider.GetMagicDefense(parent), "MAX_ABILITY_DEFENSE");

    public int NaturalAbilityEvasionRate(bool isNatunalValue) =>
        Rate(Title.ParameterProvider.GetMagicEvasionRate(parent), "MAX_ABILITY_EVASION_RATE", isNatunalValue);

    public int NaturalAccuracyRate(bool isNatunalValue) =>
        Rate(Title.ParameterProvider.GetAccuracyRate(parent), "MAX_ACCURACY_RATE", isNatunalValue);

    /// <summary>
    /// Limits only the top before taking the share, so a negative rate stays negative.
    /// </summary>
    public int NaturalEvasionRate(bool isNatunalValue) =>
        Share(Math.Min(Title.ParameterProvider.GetEvasionRate(parent), Limit("MAX_EVASION_RATE")), "MAX_EVASION_RATE", isNatunalValue);

    public int NaturalCriticalRate() => Rate(Title.ParameterProvider.GetCriticalRate(parent), "MAX_CRITICAL_RATE", false);

    public int NaturalDamageDiemeter() => Title.ParameterProvider.GetDamageDiemeter(parent, SkillLevelTarget.RightArm);

    public int NaturalAbilityDisturbedRate(bool isNatunalValue) =>
        Rate(BaseAbilityDisturbedRate + AddtionalAbilityDisturbedRate, "MAX_ABILITY_DISTURBED_RATE", isNatunalValue);

    /// <summary>
    /// The limit is a fixed 100 here, not one looked up by name.
    /// </summary>
    public int NaturaltAbilityDefenseRate() => Math.Min(BaseAbilityDefenseRate + AddtionalAbilityDefenseRate, 100);

    public int NaturaltEvasionCount() => Title.ParameterProvider.GetEvasionCount(parent);

    public int NaturaltDefenseCount() => Title.ParameterProvider.GetDefenseCount(parent);

    public int NaturaltMagicDefenseCount() => Title.ParameterProvider.GetMagicDefenseCount(parent);

    public override int ConfirmedLevel() => Math.Min(AddtionalLevel + TemporaryLevel, Limit("MAX_LV"));

    /// <summary>
    /// The natural part is limited before the rest is added, so a gain beyond the limit cannot make
    /// up for a later loss. With a limit of 9999, a natural sum of 10500 counts as 9999, and -500
    /// from battle leaves 9499.
    /// </summary>
    public override int ConfirmedMaxHp() =>
        Math.Min(NaturalMaxHp() + TemporaryMaxHp + Equipment.MaxHp + Passive(ParameterType.HP), Limit("MAX_HP"));

    public override int ConfirmedMaxMp() =>
        Math.Min(NaturalMaxMp() + TemporaryMaxMp + Equipment.MaxMp + Passive(ParameterType.MP), Limit("MAX_MP"));

    /// <summary>
    /// Only the natural part is held to MAX_MAGICAL_TIMES; battle and equipment can lift the count
    /// above it.
    /// </summary>
    public int ConfirmedMaxMpCount(int level) =>
        NaturalMaxMpCount(level) + TemporaryMaxMpCountList[level] + Equipment.MaxMpCountList[level];

    public override int ConfirmedPower() => Cut(NaturalPower() + TemporaryPower + Equipment.Strength, "MAX_STRNGTH");

    public override int ConfirmedVitality() => Cut(NaturalVitality() + TemporaryVitality + Equipment.Vitality, "MAX_VITALITY");

    public override int ConfirmedAgility() => Cut(NaturalAgility() + TemporaryAgility + Equipment.Agility, "MAX_AGILITY");

    public override int ConfirmedWeight() => NaturalWeight() + TemporaryWeight + Equipment.Weight;

    public override int ConfirmedIntelligence() =>
        Cut(NaturalIntelligence() + TemporaryIntelligence + Equipment.Intelligence, "MAX_INTELIGENCE");

    public override int ConfirmedSpirit() => Cut(NaturalSpirit() + TemporarySpirit + Equipment.Spirit, "MAX_SPRIT");

    /// <summary>
    /// Needs only the upper limit, since the method below already stops at 0.
    /// </summary>
    public override int ConfirmedAttack() => Math.Min(ConfirmedAttackNoUpperLimit(), Limit("MAX_ATTACK"));

    public override int ConfirmedAttackNoUpperLimit()
    {
        // Only the total is without a limit: NaturalAttack has already been held to MAX_ATTACK.
        int attack = NaturalAttack() + TemporaryAttack + Title.ParameterProvider.GetWeaponOffensivePower(Parameters, parent);
        // The factor applies to the whole sum, not just to the weapon: 40 + 5 + 20 with a factor
        // of 2 gives 130. A sum below 0 becomes 0.
        return Math.Max(parent.HasTwohand ? attack * Title.EquipmentAbilityProvider.GetTwoHandedMagnification() : attack, 0);
    }

    public override int ConfirmedDefense() =>
        Cut(NaturalDefense() + TemporaryDefense + Title.ParameterProvider.GetArmorDefence(Parameters, parent), "MAX_DEFENSE");

    public override int ConfirmedAbilityDefense() =>
        Cut(NaturalAbilityDefense() + TemporaryAbilityDefense + Equipment.MagicDefense, "MAX_ABILITY_DEFENSE");

    public override int ConfirmedAbilityEvasionRate(bool isNatunalValue) =>
        Rate(
            NaturalAbilityEvasionRate(isNatunalValue)
                + TemporaryAbilityEvasionRate
                + Equipment.MagicEvasionRate
                + Passive(ParameterType.AbilityEvasionRate),
            "MAX_ABILITY_EVASION_RATE",
            isNatunalValue
        );

    public override int ConfirmedMagic() => Cut(NaturalMagic() + TemporaryMagic + Equipment.MagicPower, "MAX_MAGIC");

    public override int ConfirmedLuck() => Cut(NaturalLuck() + TemporaryLuck + Equipment.Luck, "MAX_LUCK");

    /// <summary>
    /// Asks for the natural rate in points whatever the caller wants, because the other two parts
    /// are points as well; the percentage is taken once, at the end. With a limit of 255, 100 + 10
    /// + 17 = 127 points become 49 percent. ConfirmedEvasionRate works the same way.
    /// </summary>
    public override int ConfirmedAccuracyRate(bool isNatunalValue) =>
        Rate(NaturalAccuracyRate(true) + TemporaryAccuracyRate + Equipment.AccuracyRate, "MAX_ACCURACY_RATE", isNatunalValue);

    public override int ConfirmedEvasionRate(bool isNatunalValue) =>
        Rate(NaturalEvasionRate(true) + TemporaryEvasionRate + Equipment.EvasionRate, "MAX_EVASION_RATE", isNatunalValue);

    public override int ConfirmedCriticalRate() =>
        Rate(NaturalCriticalRate() + TemporaryCriticalRate + Equipment.CriticalRate, "MAX_CRITICAL_RATE", false);

    public override int ConfirmedDamageDiemeter() => NaturalDamageDiemeter() + TemporaryDamageDiameter + Equipment.DamageDirmeter;

    /// <summary>Its limit as a percentage has a name with two M.</summary>
    public override int ConfirmedAbilityDisturbedRate(bool isNatunalValue) =>
        Rate(
            NaturalAbilityDisturbedRate(isNatunalValue) + TemporaryAbilityDisturbedRate + Equipment.AbilityDisturbedRate,
            "MAX_ABILITY_DISTURBED_RATE",
            isNatunalValue,
            "MMAX_ABILITY_DISTURBED_RATE_PERCENTAGE"
        );

    public override int ConfirmedDefenseCount() => NaturaltDefenseCount() + AddtionalDefenseCount + TemporaryDefenseCount;

    /// <summary>
    /// Unlike the plain defense count above, this one has an upper limit, which Times skips when it
    /// is set to 0.
    /// </summary>
    public override int ConfirmedMagicDefenseCount() =>
        Times(NaturaltMagicDefenseCount() + AddtionalMagicDefenseCount + TemporaryMagicDefenseCount, "MAX_ABILITY_DEFENSE_TIMES");

    public override int ConfirmedAbilityDefenseRate() =>
        NaturaltAbilityDefenseRate() + TemporaryAbilityDefenseRate + Equipment.MagicDefenseRate;

    public override int ConfirmedEvasionCount() =>
        Times(NaturaltEvasionCount() + TemporaryEvasionCount + Equipment.EvasionCount, "MAX_EVASION_TIMES");

    /// <summary>
    /// Decided by the provider from the member as it is now, whereas an enemy has it fixed by a
    /// flag in its row.
    /// </summary>
    public override bool IsUndead() => Title.ParameterProvider.IsUndead(parent);

    public override int ConfirmedProgLevel() => Math.Min(AddtionalLevel + TemporaryLevel, Limit("MAX_LV_PROG"));

    /// <summary>
    /// Asked here for HP, MP and ability evasion rate; another value that abilities should raise
    /// needs its own call in its Confirmed method.
    /// </summary>
    int Passive(ParameterType kind) => Title.PassiveAbilityProvider.GetValue(parent, kind);

    /// <summary>The value as a share of the maximum, at most 100.</summary>
    public static int GetPercentage(int value, int max)
    {
        // Avoids dividing by zero: any positive value then counts as full, and 0 or less as
        // nothing.
        if (max == 0)
            return value > 0 ? 100 : 0;
        // The cast drops the fraction: 45 of 99 is 45.45 and gives 45, while 150 of 99 stops at
        // 100. Dividing as float matters, since whole numbers would give 0 for anything below the
        // maximum.
        return (int)Math.Min((float)value / max * 100, 100);
    }

    /// <summary>
    /// Applies the limit in points first and then leaves the choice of unit to Share.
    /// </summary>
    static int Rate(int rate, string key, bool isNatunalValue, string? percentageKey = null) =>
        Share(Cut(rate, key), key, isNatunalValue, percentageKey);

    /// <summary>
    /// Points are returned untouched. A percentage has a second limit, found under the key with
    /// _PERCENTAGE added unless another name is given: 128 of 255 is 50, but with a percentage
    /// limit of 40 it gives 40.
    /// </summary>
    static int Share(int rate, string key, bool isNatunalValue, string? percentageKey = null) =>
        isNatunalValue ? rate : Math.Min(GetPercentage(rate, Limit(key)), Limit(percentageKey ?? key + "_PERCENTAGE"));

    /// <summary>A limit of 0 is none.</summary>
    static int Times(int count, string key) => Limit(key) is not 0 and var limit ? Math.Min(count, limit) : count;
}
