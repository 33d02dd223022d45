namespace Vorn.Defaine;

/// <summary>Whether a unit with a condition can be attacked.</summary>
public enum AttackTargetType
{
    Non,
    NotTarget,
    AlwaysMiss,
}
