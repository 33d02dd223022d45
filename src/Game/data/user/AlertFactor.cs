namespace Vorn.Interpreter;

/// <summary>Something went wrong in a script. An error ends the script; a warning ends only the instruction.</summary>
public abstract class AlertFactor(string logMessage, Exception? cause = null) : Exception(logMessage, cause)
{
    public string logMessage => Message;
}

public sealed class ErrorFactorBase(string logMessage, Exception? cause = null) : AlertFactor(logMessage, cause);

public sealed class WarningFactorBase(string logMessage) : AlertFactor(logMessage);
