namespace Vorn.Defaine.Master;

/// <summary>How a monster goes.</summary>
public enum MonsterDisappearType
{
    Default = 1,
    BossDefault = 2,
    Unique = 3,
    SlideToLeft = 4,
    BossFlashEffect = 5,
}
