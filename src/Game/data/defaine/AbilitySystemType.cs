namespace Vorn.Defaine.Master;

/// <summary>What an ability is good for; chooses its first target.</summary>
public enum AbilitySystemType
{
    Non,
    Recovery,
    Support,
    Attack,
    Movement,
    Intercept,
}
