namespace Vorn.Defaine.Master;

/// <summary>Where the battle shows a command.</summary>
public enum CommandType
{
    Default = 1,
    Extra,
    LimitedMap,
    LimitedCommand,
    LimitedTurnBattle,
    LimitedATBBattle,
    Change,
    Defence,
}
