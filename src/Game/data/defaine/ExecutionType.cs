namespace Vorn.Defaine.Master;

/// <summary>Whether a command acts at once or opens a list.</summary>
public enum ExecutionType
{
    Execution = 1,
    ToList = 2,
}
