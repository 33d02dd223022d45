/*
 * Numbers eight kinds of weapon from 0 to 7, then two kinds of avoidance and the two arms, without
 * a gap.
 */
namespace Vorn.Defaine;

/// <summary>What skill grows in.</summary>
public enum SkillLevelTarget
{
    WeaponSword = 0,
    WeaponKnife = 1,
    WeaponSpear = 2,
    WeaponAxe = 3,
    WeaponCane = 4,
    WeaponBow = 5,
    WeaponShield = 6,
    WeaponWrestle = 7,
    PhysicalAvoidance = 8,
    AbilityAvoidance = 9,
    RightArm = 10,
    LeftArm = 11,
}
