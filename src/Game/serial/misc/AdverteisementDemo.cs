using Vorn.Scene;

namespace Misc;

/// <summary>What a title plays while nobody plays with it.</summary>
public abstract partial class AdverteisementDemo
{
    public abstract void Load();

    /// <summary>Begins behind the title's window, or waits anew.</summary>
    public abstract void Setup(ITitleWindowForAdvertisement window);
    public abstract bool IsLoaded();
    public abstract void Unload();
}
