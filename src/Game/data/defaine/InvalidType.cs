namespace Vorn.Defaine;

/// <summary>What a condition wards off.</summary>
public enum InvalidType
{
    Non,
    Physical,
    Magical,
}
