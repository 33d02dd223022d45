namespace Vorn.Defaine;

/// <summary>The hand that holds the weapon.</summary>
public enum EquipDominantType
{
    Non,
    RightHanded,
    LeftHanded,
    Ambidextrous,
}
