using Vorn.Data.Master;
using Vorn.Systems;

namespace Vorn.Data;

/// <summary>One layer of a party member's parameters: what the equipment adds, or the job, or passive abilities.</summary>
public sealed class ParameterBase
{
    public enum Type
    {
        Base,
        Addtional,
        Temporary,
        PassiveAbility,
        Equipment,
        Correction,
    }

    public int Level,
        MaxHp,
        MaxMp,
        Strength,
        Vitality,
        Agility,
        Weight,
        Intelligence,
        Spirit,
        Attack,
        Defense,
        MagicDefense,
        MagicEvasionRate,
        MagicPower,
        Luck,
        AccuracyRate,
        EvasionRate,
        AbilityDisturbedRate,
        CriticalRate,
        DamageDirmeter,
        MagicDefenseRate,
        EvasionCount;

    public SpellCounts MaxMpCountList { get; init; } = [];
    public IReadOnlyList<Condition> ConditionList { get; set; } = [];

    /// <summary>The elements it attacks with.</summary>
    public IReadOnlyList<int> ActiveAttributeList { get; set; } = [];

    /// <summary>The species it wards off, then those it is good against.</summary>
    public IReadOnlyList<int> RaceList { get; set; } = [];
    public IReadOnlyList<int> ActiveRaceList { get; set; } = [];

    /// <summary>From element or condition to how it is taken.</summary>
    public IReadOnlyDictionary<int, int> ResistanceAttributeList { get; set; } = GroupMasterUtility.EmptyResistance;
    public IReadOnlyDictionary<int, int> ResistanceCondtionList { get; set; } = GroupMasterUtility.EmptyResistance;

    /// <summary>Numbers of its own; the lists stay shared.</summary>
    public ParameterBase Clone() => (ParameterBase)MemberwiseClone();
}
