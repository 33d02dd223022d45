namespace Vorn.Management;

/// <summary>Ends when its function, called with the given arguments, answers true.</summary>
public sealed class ParamsActionTaskProcess(Func<object?[], bool> handler, object?[] args) : ActionTaskProcess(() => handler(args))
{
    public override void Terminate()
    {
        base.Terminate();
        Array.Clear(args);
    }
}
