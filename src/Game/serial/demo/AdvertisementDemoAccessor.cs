/*
 * Keeps one copy of the demo's prefab under the title window. Initialize puts the accessor into
 * the slot that the title's settings read; from then on Setup either resets the copy at hand or
 * loads the prefab and makes one. Destroy drops only the copy, Unload the asset as well.
 */
using Engine;
using Misc;
using Vorn.Management;
using Vorn.Scene;

namespace Vorn.Qelt.Demo;

/// <summary>Loads this title's demo, and puts it behind the title.</summary>
public sealed partial class AdvertisementDemoAccessor : AdverteisementDemo
{
    const string kAssetGroup = "qelt_advertisement_demo",
        kAssetName = "Prefabs/Advertisement";

    partial Advertisement? component { get; set; }

    public override void Load() => ResourceManager.Instance?.RequestLoadAssetBundle<Template>(kAssetGroup, kAssetName);

    /// <summary>
    /// Also true without a manager or without the asset, so that the wait in Begin ends instead of
    /// hanging; Begin then checks both again.
    /// </summary>
    public override bool IsLoaded() =>
        ResourceManager.Instance is not { } resources
        || !resources.IsExist(kAssetGroup, kAssetName)
        || resources.CheckLoadAssetCompleted(kAssetGroup, kAssetName);

    public override void Setup(ITitleWindowForAdvertisement window)
    {
        if (component is { } known)
            known.Reset();
        else
            Begin(window).Forget();
    }

    /// <summary>After a game it has to be loaded again.</summary>
    async Task Begin(ITitleWindowForAdvertisement window)
    {
        Load();
        await Wait.Until(IsLoaded);
        // Much can change during the wait: a second Setup may have made the copy already, or the
        // window may be gone.
        if (
            component is not null
            || window is Component { IsGone: true }
            || ResourceManager.Instance is not { } resources
            || !resources.IsExist(kAssetGroup, kAssetName)
        )
            return;
        component = resources.GetAssetData<Template>(kAssetGroup, kAssetName)?.Copy(window.GetRootTransform()).Get<Advertisement>();
        component?.Setup(window);
    }

    public override void StopRestartTimer() => component?.StopIdleTimer();

    public override void Destroy()
    {
        component?.Node.Destroy();
        // Setup tells by null that it must make a new copy; otherwise it would reset a destroyed
        // one.
        component = null;
    }

    public override void Unload()
    {
        Destroy();
        if (ResourceManager.Instance is { } resources && resources.IsExist(kAssetGroup, kAssetName))
            resources.DestroyAsset(kAssetGroup, kAssetName);
    }
}

public static class AdvertisementInitializer
{
    public static void Initialize() => MiscAssetDescAccessor.Instance.AdvertisementDemo = new AdvertisementDemoAccessor();
}
