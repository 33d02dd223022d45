namespace Vorn.Defaine.Master;

/// <summary>The places for spells of one level.</summary>
public enum AbilitySlotType
{
    Slot1 = 1,
    Slot2,
    Slot3,
}
