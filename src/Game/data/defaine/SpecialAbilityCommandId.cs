namespace Vorn.Defaine;

/// <summary>A step of what the player enters for a special ability.</summary>
public enum SpecialAbilityCommandId
{
    LeftArrow,
    LeftUpArrow,
    UpArrow,
    RightUpArrow,
    RightArrow,
    RightDownArrow,
    DownArrow,
    LeftDownArrow,
    ActionKey,
    SwitchLeft,
    SwitchRight,
}
