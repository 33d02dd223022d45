using System.FunctionCurves;
using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map.Renderer;

namespace Vorn.Map.Custom;

/// <summary>What one view of a map needs for special looks: water, changing colours, oceans, and the effects that scripts start on them.</summary>
public sealed partial class MapCustomProperties
{
    /// <summary>One for each mesh of tiles: bottom, ground, upper, ceiling, each opaque and transparent.</summary>
    const int kRenderTileLayerNum = 8;

    /// <summary>What is special about a layer.</summary>
    internal sealed class Layer
    {
        /// <summary>The tiles of its map; null where no water lies over it.</summary>
        public MapTileGroupData? Water;
        public MapTileProperty? TileProperty;
        public MapWaterLayerProperty? WaterProperty;
        public LiveMap<string, Texture>? CustomTextures;
    }

    readonly Dictionary<string, List<ShaderEffect>> shaderEffects = [];
    internal Layer[] Layers { get; private set; } = NewLayers();
    internal MapWaterLayerProperty? GeneralWaterProperty { get; private set; }
    internal partial Texture? PaletteAnimTex { get; set; }

    /// <summary>How light each place of a dark map is.</summary>
    internal partial Texture? LightTex { get; set; }
    internal string AssetGroupName { get; private set; } = "";

    /// <summary>In cells.</summary>
    internal (int Width, int Height) MapSize { get; private set; }

    static Layer[] NewLayers()
    {
        var layers = new Layer[kRenderTileLayerNum];
        for (int i = 0; i < layers.Length; i++)
            layers[i] = new();
        return layers;
    }

    public void SetBasicProperties(string assetGroup, int width, int height)
    {
        (AssetGroupName, MapSize, Layers) = (assetGroup, (width, height), NewLayers());
        shaderEffects.Clear();
    }

    /// <summary>From now on all who are registered take on the light and the water of the map.</summary>
    public void Dress(Texture? tiles)
    {
        LightTex = tiles is null ? null : MapTextures.Find(AssetGroupName, tiles.Name + "_light");
        EntityManager.Instance.SetRegisteredCallback(WaterLayer.ApplyCustomPropertiesToCharacterEntity, this);
    }

    public void SetTileProperty(int layer, MapTileProperty? property) => Layers[layer].TileProperty = property;

    public void SetWaterGroupProperty(MapWaterGroupProperty? property)
    {
        if (property is null)
            return;
        GeneralWaterProperty = property.general;
        for (int i = 0; i < property.layers.Length; i++)
            Layers[2 * i].WaterProperty = property.layers[i];
    }

    /// <summary>Floors 9 to 12 are drawn by every second mesh.</summary>
    public static int ConvertLayerIndex(int layer) => 2 * layer - 18;

    public static bool IsExistInLayerList(int index, IReadOnlyCollection<int>? layers) =>
        layers is null || layers.Any(l => ConvertLayerIndex(l) == index);

    public void AddShaderEffect(string shaderName, ShaderEffect effect)
    {
        if (!shaderEffects.TryGetValue(shaderName, out var list))
            shaderEffects[shaderName] = list = [];
        list.Add(effect);
    }

    /// <summary>Lets values of a shader follow curves; without a number in all layers that it draws.</summary>
    public void StartShaderEffect(string shaderName, IReadOnlyDictionary<string, KeyFrame[]> keys, int? id = null)
    {
        foreach (var effect in Effects(shaderName, id))
            effect.Start(keys);
    }

    public bool ShaderEffectIsActive(string shaderName, int? id = null) => Effects(shaderName, id).Any(e => e.IsActive);

    IEnumerable<ShaderEffect> Effects(string shaderName, int? id) =>
        shaderEffects.GetValueOrDefault(shaderName)?.Where(e => id is null || e.Id == id) ?? [];

    public void UpdateShaderEffects()
    {
        foreach (var list in shaderEffects.Values)
        foreach (var effect in list)
            effect.Update();
    }

    public static void SetupTileLayerCustomShaderEnvironments(
        MapCustomProperties properties,
        BaseMapRenderer renderer,
        Material material,
        int layer
    )
    {
        if (LastPart(material.Shader.Name) == WaterLayer.kShaderName)
            WaterLayer.Setup(properties, renderer, material, layer);
        PaletteAnimation.Setup(properties, material, properties.Layers[layer].TileProperty?.pal_anim_speed ?? 1);
    }

    public static void SetupFarBgLayerCustomShaderEnvironments(
        MapCustomProperties properties,
        MapMultipleScroll scroll,
        Material material,
        MapSceneryProperty scenery
    )
    {
        switch (LastPart(scenery.opaque_shader))
        {
            case WorldmapFarBgOcean.kShaderName:
                WorldmapFarBgOcean.Setup(properties, scroll, material, scenery);
                break;
            case CrossFadeFarBg.kShaderName:
                CrossFadeFarBg.Setup(scroll, material, scenery);
                break;
        }
    }

    static string LastPart(string name) => name[(name.LastIndexOfAny(['/', '\\']) + 1)..];

    /// <summary>Gives a material the further pictures of a scenery, in order.</summary>
    internal static void SetFarBgCustomTexturesCommon(Material material, string[] names, MapSceneryProperty scenery)
    {
        string[] textures = scenery.textures.Split(',');
        for (int i = 0; i < textures.Length && i < names.Length; i++)
            if (textures[i] != "")
                material.Set(names[i], MapTextures.Find(scenery.tex_asset_group, Path.GetFileNameWithoutExtension(textures[i])));
    }
}
