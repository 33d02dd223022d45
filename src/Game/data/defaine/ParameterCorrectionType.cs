namespace Vorn.Defaine;

/// <summary>What a bonus comes with.</summary>
public enum ParameterCorrectionType
{
    Job = 1,
    Content = 2,
}
