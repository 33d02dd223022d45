/*
 * Gives the neutral answers for a member's battle parameters, to be overridden by titles whose
 * jobs or abilities change them. The rates, powers and counts that take only the member are 0, and
 * so is the damage value. Weapon attack and armor defence are instead read from the equipment
 * entry of the parameters that the caller passes in.
 */
using Vorn.Data;
using Vorn.Data.User;
using Vorn.Defaine;

namespace Serial.Template.Management;

/// <summary>What a member's job and abilities make of its parameters.</summary>
public class ParameterProviderBase
{
    public virtual int GetOffensivePower(OwnedCharacterData data) => 0;

    public virtual int GetDefensePower(OwnedCharacterData data) => 0;

    public virtual int GetAccuracyRate(OwnedCharacterData data) => 0;

    public virtual int GetEvasionRate(OwnedCharacterData data) => 0;

    public virtual int GetMagicDefense(OwnedCharacterData data) => 0;

    public virtual int GetMagicEvasionRate(OwnedCharacterData data) => 0;

    public virtual int GetCriticalRate(OwnedCharacterData data) => 0;

    public virtual int GetDamageDiemeter(OwnedCharacterData data, SkillLevelTarget skillLevelTarget) => 0;

    public virtual int GetDefenseCount(OwnedCharacterData data) => 0;

    public virtual int GetMagicDefenseCount(OwnedCharacterData data) => 0;

    public virtual int GetEvasionCount(OwnedCharacterData data) => 0;

    /// <summary>
    /// The dictionary must hold an Equipment entry, or the lookup throws. If that entry has
    /// Strength 12, the result is 12, with nothing added for the member.
    /// </summary>
    public virtual int GetWeaponOffensivePower(
        IReadOnlyDictionary<ParameterBase.Type, ParameterBase> parameters,
        OwnedCharacterData data
    ) => parameters[ParameterBase.Type.Equipment].Strength;

    /// <summary>
    /// The same entry is needed here, but its Defense is what counts.
    /// </summary>
    public virtual int GetArmorDefence(IReadOnlyDictionary<ParameterBase.Type, ParameterBase> parameters, OwnedCharacterData data) =>
        parameters[ParameterBase.Type.Equipment].Defense;

    /// <summary>These tell their parameters even if all are 0.</summary>
    public virtual bool IsDisplayAllZeroParameterWeaponContent(int contentId) => false;

    public virtual bool IsDisplayAllZeroParameterArmorContent(int contentId) => false;

    public virtual bool IsUndead(OwnedCharacterData data) => false;
}
