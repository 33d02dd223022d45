namespace Vorn.Defaine;

/// <summary>What lies over a whole battle.</summary>
public enum FieldConditionType
{
    Non,
    Golem,
    Mute,
    Quick,
}
