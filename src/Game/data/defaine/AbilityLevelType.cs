namespace Vorn.Defaine.Master;

/// <summary>The levels of spells.</summary>
public enum AbilityLevelType
{
    Level1 = 1,
    Level2,
    Level3,
    Level4,
    Level5,
    Level6,
    Level7,
    Level8,
}
