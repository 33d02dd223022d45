namespace Vorn.Defaine.Master;

/// <summary>Whether abilities of a kind are blows or magic.</summary>
public enum ForAiType
{
    Physical = 1,
    Magic = 2,
}
