using System.Networok;
using Engine;

namespace Vorn.Systems.Network;

/// <summary>Something that the makers have put on the web.</summary>
public abstract class VornRequestBase : RequestBase
{
    public Action? OnComplete { get; set; }

    /// <summary>Hears the status, or -1 when there was no sensible answer.</summary>
    public Action<long>? OnError { get; set; }

    /// <summary>Puts in force what was sent. What is not as it should be is a <see cref="FormatException"/>, and changes nothing.</summary>
    protected abstract void Take(string text);

    public override void ResponseCallback(WebResponse? response)
    {
        if (response is not { Error: null, Status: >= 200 and < 300 })
        {
            Log.Warn($"error : {(response is null ? "no network" : response.Error ?? $"{response.Status}")}");
            OnError?.Invoke(response is { Status: > 0 and var status } ? status : -1);
            return;
        }
        try
        {
            Take(response.Text);
        }
        catch (FormatException e)
        {
            Log.Error($"{GetType().Name} Parse Error : {e.Message}");
            OnError?.Invoke(-1);
            return;
        }
        OnComplete?.Invoke();
    }
}
