namespace Vorn.Defaine;

/// <summary>How a unit takes an element. In the list of a weapon, Active and Special mark what it attacks with.</summary>
public enum ResistanceAttributeType
{
    Normal = 0,
    Active = 0,
    Weak = 1,
    Half = 2,
    Invalid = 3,
    Absorption = 4,
    Special = 5,
    DoubleWeak = 401,
    DoubleHalf = 402,
    AbsorptionWeakPhysics = 403,
}
