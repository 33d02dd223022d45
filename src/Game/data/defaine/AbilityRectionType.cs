namespace Vorn.Defaine.Master;

/// <summary>How its user moves.</summary>
public enum AbilityRectionType
{
    Swing = 1,
    AnimOnly = 2,
    Non = 3,
}
