/*
 * Ways for a monster to come on screen, numbered from 1, so that 0 names no member.
 */
namespace Vorn.Defaine.Master;

/// <summary>How a monster enters.</summary>
public enum MonsterInType
{
    None = 1,
    SideConcurrent = 2,
    SideSpread = 3,
    Up = 4,
    Dissolve = 5,
    DissolveBoss = 6,
    Under = 7,
    BossDissolveUnique = 8,
    Horizontal = 9,
}
