namespace Vorn.Defaine.Master;

/// <summary>What a command asks of its member.</summary>
public enum CommandReleaseType
{
    Default,
    Equipment,
    Event,
    HaveConditionType,
    PartnerSurvival,
    NotHaveConditionType,
}
