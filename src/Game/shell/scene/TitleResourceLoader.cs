using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems;
using Vorn.Systems.Effect;

namespace Vorn.Title;

/// <summary>Loads, behind the title, what the first map and the first battle would otherwise wait for.</summary>
public sealed class ResourceLoader
{
    /// <summary>Set once the first map can begin, or something was found to be missing. The title answers from then on.</summary>
    public bool taskFinished { get; private set; }

    public async Task Preload()
    {
        try
        {
            await SaveSlotManager.Instance.CreateSlotListTask();
            await FieldResourceLoader.Instance.Load();
            await LoadEffectColors();
            await LoadCommonMaterial();
            taskFinished = true;
            await LoadConditionEffects();
            await LoadCharacterAssets(); // thousands of pictures, for battles only
        }
        catch (Exception e)
        {
            Log.Error($"Not everything could be loaded ahead; it will be loaded when it is needed: {e}");
        }
        taskFinished = true;
    }

    /// <summary>The signs that are seen on the field as well.</summary>
    static async Task LoadConditionEffects()
    {
        foreach (var type in new[] { ConditionType.Poison, ConditionType.Mineralization })
            if (
                ConditionUtility.First(type) is { } condition
                && MasterManager.GetData<BattleEffectAsset>(condition.BattleEffectAssetId) is { } effect
            )
                await Load<Template>(effect.AssetName, EffectAssetLoader.AssetName);
    }

    static async Task LoadCharacterAssets()
    {
        var characters = CharacterAssetLoader.Instance;
        characters.RequestLoadAssetBundle();
        await Wait.Until(characters.PartiallyRequestSprites);
        await Wait.Until(characters.CheckLoadAssetCompleted);
    }

    static async Task LoadEffectColors()
    {
        await Load<TextAsset>(EffectVertexColorDictionary.MeshGroupName, EffectVertexColorDictionary.PackageAssetName);
        EffectVertexColorDictionary.Instance.Initialize();
    }

    static Task LoadCommonMaterial() => Load<Material>("common_material", "VornMaterial");

    static async Task Load<T>(string group, string name)
        where T : class
    {
        var loader = new AssetLoader();
        loader.LoadAsset<T>(group, name);
        ResourceManager.Instance!.SetAssetLoaderTask(loader);
        await Wait.Until(loader.IsCompleted);
    }

    public void Destroy() => taskFinished = false;
}
