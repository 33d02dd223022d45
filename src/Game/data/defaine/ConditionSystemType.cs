namespace Vorn.Defaine;

/// <summary>Where a condition is shown.</summary>
public enum ConditionSystemType
{
    Non,
    Default,
    Buff,
    Debuff,
    Other,
}
