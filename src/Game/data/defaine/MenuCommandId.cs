namespace Vorn.Defaine;

/// <summary>What the main menu offers.</summary>
public enum MenuCommandId
{
    Non,
    Item,
    Magic,
    Equipment,
    Status,
    Sort,
    Words,
    Config,
    Interruption,
    Save,
    Back,
    Job,
    Ability,
    Load,
}
