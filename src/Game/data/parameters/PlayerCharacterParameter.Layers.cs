/*
 * Gives named access to two stores behind a member's sums. The Addtional properties are references
 * into the save record, so adding to one changes directly what will be saved, with no step to copy
 * it over. The Equip properties read and replace the lists of the Equipment layer in Parameters,
 * which is not saved and has to be filled again after loading.
 */
using Vorn.Data.Master;

namespace Vorn.Data;

// What a member has gained for good, and what its equipment adds.
partial class PlayerCharacterParameter
{
    /// <summary>
    /// Returns a reference, so `AddtionalLevel += 1` writes to the record itself. Do not keep such
    /// a reference across FromJson: that puts a new record in place, and later writes would land in
    /// the old one.
    /// </summary>
    public ref int AddtionalLevel => ref saveData.addtionalLevel;
    public ref int AddtionalMaxHp => ref saveData.addtionalMaxHp;
    public ref int AddtionalMaxMp => ref saveData.addtionalMaxMp;
    public ref int AddtionalPower => ref saveData.addtionalPower;
    public ref int AddtionalVitality => ref saveData.addtionalVitality;
    public ref int AddtionalAgility => ref saveData.addtionalAgility;
    public ref int AddtionalIntelligence => ref saveData.addtionalIntelligence;
    public ref int AddtionalSpirit => ref saveData.addtionalSpirit;
    public ref int AddtionalAttack => ref saveData.addtionalAttack;
    public ref int AddtionalDefense => ref saveData.addtionalDefense;
    public ref int AddtionalAbilityDefense => ref saveData.addtionalAbilityDefense;
    public ref int AddtionalAbilityEvasionRate => ref saveData.addtionalAbilityEvasionRate;
    public ref int AddtionalMagic => ref saveData.addtionalMagic;
    public ref int AddtionalLuck => ref saveData.addtionalLuck;
    public ref int AddtionalAccuracyRate => ref saveData.addtionalAccuracyRate;
    public ref int AddtionalEvasionRate => ref saveData.addtionalEvasionRate;
    public ref int AddtionalAbilityDisturbedRate => ref saveData.addtionalAbilityDisturbedRate;
    public ref int AddtionalCriticalRate => ref saveData.addtionalCriticalRate;
    public ref int AddtionalDamageDirmeter => ref saveData.addtionalDamageDirmeter;
    public ref int AddtionalAbilityDefenseRate => ref saveData.addtionalAbilityDefenseRate;
    public ref int AddtionalEvasionCount => ref saveData.addtionalEvasionCount;
    public ref int AddtionalDefenseCount => ref saveData.addtionalDefenseCount;
    public ref int AddtionalMagicDefenseCount => ref saveData.addtionalMagicDefenseCount;
    /// <summary>
    /// This name and its field are spelled with one letter less than their neighbours; both
    /// spellings have to be kept apart when searching.
    /// </summary>
    public ref int AddionalWeight => ref saveData.addionalWeight;
    public ref int AddionalAccuracyCount => ref saveData.addtionalAccuracyCount;

    /// <summary>
    /// The constructors make sure that this layer exists; without it the lookup would throw.
    /// </summary>
    public ParameterBase Equipment => Parameters[ParameterBase.Type.Equipment];

    /// <summary>The bonuses of the job and its commands: strength, vitality, agility and magic.</summary>
    public ParameterBase CorrectionParameter => Parameters[ParameterBase.Type.Correction];

    /// <summary>
    /// Setting it replaces the whole list, as the list itself is read-only. A copied member has its
    /// own layer, so replacing the list there leaves the source as it was.
    /// </summary>
    public IReadOnlyList<Condition> EquipConditionList
    {
        get => Equipment.ConditionList;
        set => Equipment.ConditionList = value;
    }
    public IReadOnlyList<int> EquipActiveAttributeList
    {
        get => Equipment.ActiveAttributeList;
        set => Equipment.ActiveAttributeList = value;
    }
    public IReadOnlyList<int> EquipRaceList
    {
        get => Equipment.RaceList;
        set => Equipment.RaceList = value;
    }
    public IReadOnlyList<int> EquipActiveRaceList
    {
        get => Equipment.ActiveRaceList;
        set => Equipment.ActiveRaceList = value;
    }
    /// <summary>
    /// Until equipment sets it, this is the shared empty map, so readers need no null check.
    /// </summary>
    public IReadOnlyDictionary<int, int> EquipResistanceAttributeList
    {
        get => Equipment.ResistanceAttributeList;
        set => Equipment.ResistanceAttributeList = value;
    }
    public IReadOnlyDictionary<int, int> EquipResistanceCondtionList
    {
        get => Equipment.ResistanceCondtionList;
        set => Equipment.ResistanceCondtionList = value;
    }
}
