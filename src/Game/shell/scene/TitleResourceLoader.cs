using Engine;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems.Effect;
namespace Vorn.Title;

/// <summary>Loads, behind the title, what the first map and the first battle would otherwise wait for. The battle's own pictures come with the battle.</summary>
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
            await LoadEffectMeshes();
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

    /// <summary>The colours of the effects' meshes; they lie beside the meshes, in one file.</summary>
    static async Task LoadEffectMeshes()
    {
        var resources = ResourceManager.Instance!;
        if (!resources.IsExist(EffectVertexColorDictionary.MeshGroupName, EffectVertexColorDictionary.PackageAssetName)) return;
        resources.RequestLoadAssetBundle<TextAsset>(EffectVertexColorDictionary.MeshGroupName, EffectVertexColorDictionary.PackageAssetName);
        await Wait.Until(() => resources.CheckLoadAssetCompleted(EffectVertexColorDictionary.MeshGroupName, EffectVertexColorDictionary.PackageAssetName));
        EffectVertexColorDictionary.Instance.Initialize();
    }

    public void Destroy() => taskFinished = false;
}
