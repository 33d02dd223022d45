namespace Vorn.Defaine.Master;

/// <summary>The kinds of screens that have a command.</summary>
public enum SubCommandType
{
    Common = 1,
    KeyInput = 2,
    Touch = 3,
}
