using Engine;
using Vorn.Management;
using Vorn.Map;
namespace Vorn.Title;

/// <summary>Loads, behind the title, what the first map and the first battle would otherwise wait for.</summary>
public sealed class ResourceLoader
{
    /// <summary>Set once all of it is there, or was found to be missing.</summary>
    public bool taskFinished { get; private set; }

    public async Task Preload()
    {
        try
        {
            await LoadCommonMaterial();
            await FieldResourceLoader.Instance.Load();
        }
        catch (Exception e) { Log.Error($"Not everything could be loaded ahead; it will be loaded when it is needed: {e}"); }
        taskFinished = true;
    }

    static async Task LoadCommonMaterial()
    {
        var loader = new AssetLoader();
        loader.LoadAsset<Material>("common_material", "VornMaterial");
        ResourceManager.Instance!.SetAssetLoaderTask(loader);
        await Wait.Until(loader.IsCompleted);
    }

    public void Destroy() => taskFinished = false;
}
