using Vorn.Scene;

namespace Misc;

/// <summary>What a title plays while nobody plays with it.</summary>
public abstract class AdverteisementDemo
{
    public abstract void Load();

    /// <summary>Begins behind the title's window, or waits anew.</summary>
    public abstract void Setup(ITitleWindowForAdvertisement window);
    public abstract bool IsLoaded();
    public abstract void StopRestartTimer();
    public abstract void Destroy();
    public abstract void Unload();
}
