namespace Vorn.Defaine;

/// <summary>How a unit takes a condition.</summary>
public enum ResistanceConditionType
{
    Normal,
    Resist,
}
