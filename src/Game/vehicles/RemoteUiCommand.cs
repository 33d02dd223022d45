namespace Vorn.Map;

public interface IUiCommand : IDisposable
{
    RemoteUiCommand.Type GetType();

    /// <summary>False when there was nothing to do.</summary>
    bool Execute();
}

/// <summary>A screen that the player has asked for in the middle of a step.</summary>
public class UiCommand(RemoteUiCommand.Type type, Action? executeMethod) : IUiCommand
{
    Action? executeMethod = executeMethod;

    public static UiCommand CreateMenuCommand(Action execute) => new(RemoteUiCommand.Type.Menu, execute);

    public static UiCommand CreateMinimapCommand(Action execute) => new(RemoteUiCommand.Type.Minimap, execute);

    public new RemoteUiCommand.Type GetType() => type;

    public virtual bool Execute()
    {
        executeMethod?.Invoke();
        return executeMethod != null;
    }

    public virtual void Dispose() => executeMethod = null;
}

/// <summary>The map of the world, by magic or not.</summary>
public sealed class UiGpsCommand(Action<bool, bool>? executeGpsMethod, bool useMagic) : UiCommand(RemoteUiCommand.Type.Gps, null)
{
    Action<bool, bool>? executeGpsMethod = executeGpsMethod;

    public static UiGpsCommand CreateCommand(Action<bool, bool> execute, bool useMagic) => new(execute, useMagic);

    public override bool Execute()
    {
        executeGpsMethod?.Invoke(useMagic, true);
        return executeGpsMethod != null;
    }

    public override void Dispose()
    {
        base.Dispose();
        executeGpsMethod = null;
    }
}

/// <summary>Holds one such wish until the step is over; a later one takes the place of an earlier one.</summary>
public sealed class RemoteUiCommand
{
    public enum Type
    {
        Menu,
        Minimap,
        Gps,
    }

    IUiCommand? requestCommand;

    public void Request(IUiCommand command)
    {
        Clear();
        requestCommand = command;
    }

    /// <summary>False when nothing was waiting.</summary>
    public bool Excute()
    {
        var command = requestCommand;
        requestCommand = null;
        bool hasRun = command?.Execute() == true;
        command?.Dispose();
        return hasRun;
    }

    public void Clear()
    {
        requestCommand?.Dispose();
        requestCommand = null;
    }

    public void Destroy() => Clear();
}
