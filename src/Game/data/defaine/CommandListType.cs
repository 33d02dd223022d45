namespace Vorn.Defaine.Master;

/// <summary>What a command's list holds.</summary>
public enum CommandListType
{
    Non,
    Item,
    Magic,
    Ability,
}
