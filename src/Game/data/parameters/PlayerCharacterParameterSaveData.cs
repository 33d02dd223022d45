/*
 * Carries a member's lasting gains and its state at the time of saving. During play the gains are
 * changed right here through references, while current HP, MP, spell counts and conditions live
 * elsewhere and are written in by ToSaveData, on a clone.
 */
using Engine;

namespace Vorn.Data.User;

/// <summary>What of a party member's parameters is saved: the present state, and what the member has gained since the beginning.</summary>
[JsonRecord]
public sealed partial class PlayerCharacterParameterSaveData
{
    /// <summary>
    /// Loading leaves these two here until RestoreCurrentHpAndMp applies them; during play they can
    /// lag behind the real values.
    /// </summary>
    public int currentHP,
        currentMP;
    /// <summary>
    /// Maps from spell level to count, kept as text.
    /// </summary>
    public JsonText currentMpCountList,
        addtionalMaxMpCountList;
    /// <summary>
    /// HasGrownInto compares these from the level to addtionalDamageDirmeter, but not the five
    /// after it; a new field takes part only once it is added to Growth. Any difference counts, a
    /// loss too.
    /// </summary>
    public int addtionalLevel,
        addtionalMaxHp,
        addtionalMaxMp,
        addtionalPower,
        addtionalVitality,
        addtionalAgility,
        addionalWeight,
        addtionalIntelligence,
        addtionalSpirit,
        addtionalAttack,
        addtionalDefense,
        addtionalAbilityDefense,
        addtionalAbilityEvasionRate,
        addtionalMagic,
        addtionalLuck,
        addtionalAccuracyRate,
        addtionalEvasionRate,
        addtionalAbilityDisturbedRate,
        addtionalCriticalRate,
        addtionalDamageDirmeter,
        addtionalAbilityDefenseRate,
        addtionalAccuracyCount,
        addtionalEvasionCount,
        addtionalDefenseCount,
        addtionalMagicDefenseCount;
    /// <summary>
    /// Ids only; on loading, those without a master row are dropped.
    /// </summary>
    public JsonText currentConditionList;

    /// <summary>
    /// ToSaveData sets fields on the result, so the live record stays unchanged.
    /// </summary>
    public PlayerCharacterParameterSaveData Clone() => (PlayerCharacterParameterSaveData)MemberwiseClone();

    /// <summary>Whether a level-up, or anything like it, lies between the two.</summary>
    public bool HasGrownInto(PlayerCharacterParameterSaveData later) => Growth != later.Growth;

    (int, int, int, int, int, int, int, int, int, int, int, int, int, int, int, int, int, int, int, int) Growth =>
        (
            addtionalLevel,
            addtionalMaxHp,
            addtionalMaxMp,
            addtionalPower,
            addtionalVitality,
            addtionalAgility,
            addionalWeight,
            addtionalIntelligence,
            addtionalSpirit,
            addtionalAttack,
            addtionalDefense,
            addtionalAbilityDefense,
            addtionalAbilityEvasionRate,
            addtionalMagic,
            addtionalLuck,
            addtionalAccuracyRate,
            addtionalEvasionRate,
            addtionalAbilityDisturbedRate,
            addtionalCriticalRate,
            addtionalDamageDirmeter
        );
}
