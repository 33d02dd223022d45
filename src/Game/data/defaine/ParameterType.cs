/*
 * Keys for a single value of a unit each, with fixed numbers that run from -1 to 24 and then jump
 * to 202. CharacterParameterBase.Confirmed switches on them and answers null where it has no case,
 * as for JobLevel or AttackSpeed.
 */
namespace Vorn.Defaine;

/// <summary>The parameters of a unit, by the numbers that tables use.</summary>
public enum ParameterType
{
    JobLevel = -1, Non = 0, Level = 1, HP = 2, MP = 3, Power = 4, Vitality = 5, Agility = 6, Weight = 7, Intelligence = 8, Spirit = 9, Attack = 10,
    Defense = 11, AbilityDefense = 12, AbilityEvasionRate = 13, Magic = 14, Luck = 15, AccuracyRate = 16, EvasionRate = 17, AbilityDisturbedRate = 18,
    CriticalRate = 19, MagicCount = 20, DamageDiemeter = 21, AttackSpeed = 22, DefenseCount = 23, MagicDefenseCount = 24, AccuracyCount = 202,
    AbilityDefenseRate = 203, EvasionCount = 204,
}
