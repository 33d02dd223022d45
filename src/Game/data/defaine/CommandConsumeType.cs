namespace Vorn.Defaine.Master;

/// <summary>Which cost a command shows.</summary>
public enum CommandConsumeType
{
    Non,
    MP,
    Count,
}
