namespace Vorn.Defaine;

/// <summary>The make of a weapon.</summary>
public enum WeaponCategory
{
    Sword = 1,
    KnightSword = 3,
    Blade = 4,
    Knife = 5,
    Spear = 6,
    Axe = 8,
    Cane = 10,
    Bow = 12,
    Arrow = 13,
    Harp = 16,
    Wrestle = 43,
}
