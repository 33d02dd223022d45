namespace Vorn.Defaine;

/// <summary>Right hand, left hand, body, head, arms, accessory.</summary>
public enum EquipSlotType
{
    Non,
    Slot1,
    Slot2,
    Slot3,
    Slot4,
    Slot5,
    Slot6,
}
