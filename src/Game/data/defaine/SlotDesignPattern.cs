namespace Vorn.Defaine;

/// <summary>The pictures on the reels of a slot machine.</summary>
public enum SlotDesignPattern
{
    Diamond,
    Kelpar,
    BAR,
    Airship,
    Summon,
    Seven,
}
