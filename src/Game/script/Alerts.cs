namespace Vorn.Interpreter;

/// <summary>Whoever starts a script learns here how it went.</summary>
public interface ICallbacks
{
    void End(EndCondition end, long frames, long clocks);
    void Error(ErrorFactorBase e);
    void Warning(WarningFactorBase e);
}

/// <summary>Why a script ended; its host goes on from there.</summary>
public enum EndCondition
{
    kExit,
    kChangeMap,
    kEncount,
    kShowGps,
    kShowMenu,
    kShowContinue,
    kShowHelp,
    kTransport,
    kGoToTitle,
}
