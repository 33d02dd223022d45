namespace Vorn.Interpreter;

/// <summary>Something went wrong in a script. An error ends the script; a warning ends only the instruction.</summary>
public abstract class AlertFactor(string logMessage, Exception? cause = null) : Exception(logMessage, cause)
{
    public string logMessage => Message;
}

public sealed class ErrorFactorBase(string logMessage, Exception? cause = null) : AlertFactor(logMessage, cause);

public sealed class WarningFactorBase(string logMessage) : AlertFactor(logMessage);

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
