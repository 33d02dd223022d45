namespace Vorn.Defaine;

/// <summary>A step of the keys that set off a special ability.</summary>
public enum SpecialAbilityCommandId { LeftArrow, LeftUpArrow, UpArrow, RightUpArrow, RightArrow, RightDownArrow, DownArrow, LeftDownArrow, ActionKey, SwitchLeft, SwitchRight }
