/*
 * Turns a layer of map data into a node ready to draw: a tile mesh, or scrolling scenery whose
 * picture comes from a named sprite or from a playing effect. Pictures, masks and foreground
 * shaders must be added before CreateInstance needs them, as a missing one ends in an exception.
 * Shaders for distant layers are kept by map number: SetCurrentMap opens the cache, SetShader
 * fills it, and SetCachedShader puts the right one on the shared BackgroundMaterial. Reset,
 * between maps, drops the pictures and masks but keeps the shaders, which stay until Destroy.
 */
using Engine;
using Vorn.Entity.Field;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Makes the objects that draw a map's layers: tiles, and scenery behind and before them. It knows the pictures of the current map.</summary>
public sealed partial class FactoryMapBackground
{
    /// <summary>The shaders that a map names for its layers.</summary>
    public sealed class OptionCache
    {
        /// <summary>
        /// Keyed by the layer's name; a name without an entry falls back to the default shader in
        /// SetCachedShader.
        /// </summary>
        internal readonly Dictionary<string, Shader> shaderList = [];
    }

    readonly LiveMap<string, Sprite> scenerySpriteList = new(),
        maskSpriteList = new();
    /// <summary>
    /// Keyed by map number and not emptied by Reset, so a map that is visited again finds its
    /// shaders.
    /// </summary>
    readonly Dictionary<int, OptionCache> optionCacheList = [];
    /// <summary>
    /// Keys are the names that CreateForeground puts together, such as
    /// ForegroundAlphaMaskOpaqueShader.
    /// </summary>
    readonly Dictionary<string, Shader> foregroundShaderList = [];
    int mapId;

    public partial Template? ForegroundAlphaMaskTemplate { get; set; }
    public partial Template? ForegroundMultipleScrollTemplate { get; set; }
    public partial Template? BackgroundMultipleScrollTemplate { get; set; }
    public Material OpaqueMaterial { get; set; } = new(Shader.Named("Vorn/MapOpaqueTileShader"));
    public Material TransparentMaterial { get; set; } = new(Shader.Named("Vorn/MapTransparentTileShader"));
    public Material BackgroundMaterial { get; set; } = new(Shader.Named("Vorn/MultipleScrollShader"));
    public Shader BackgroundDefaultShader { get; set; } = Shader.Named("Vorn/MultipleScrollShader");

    /// <summary>Finds a playing effect by the number of its camera.</summary>
    public Func<int, FieldEffectParticleEntity?>? DelegateGetParticleEntity { get; set; }

    // The first of a name stays.
    public void AddScenerySprite(string spriteName, Sprite sprite)
    {
        if (!scenerySpriteList.Has(spriteName))
            scenerySpriteList[spriteName] = sprite;
    }

    /// <summary>
    /// As with scenery, a second mask of the same name is ignored until Reset empties the list.
    /// </summary>
    public void AddMaskSprite(string spriteName, Sprite sprite)
    {
        if (!maskSpriteList.Has(spriteName))
            maskSpriteList[spriteName] = sprite;
    }

    public void AddForegroundShader(string key, Shader shader) => foregroundShaderList.TryAdd(key, shader);

    public void SetBackgroundDefaultShader() => SetBackgroundShader(null);

    /// <summary>
    /// Changes the one material shared through BackgroundMaterial, so the last call decides; null
    /// brings back the default shader.
    /// </summary>
    public void SetBackgroundShader(Shader? shader) => BackgroundMaterial.Use(shader ?? BackgroundDefaultShader);

    /// <summary>
    /// Must come before SetShader, which writes to the cache of the current map. TryAdd leaves the
    /// cache of a known map as it was.
    /// </summary>
    public void SetCurrentMap(int mapId)
    {
        this.mapId = mapId;
        optionCacheList.TryAdd(mapId, new());
    }

    /// <summary>
    /// Does nothing when the current map has no cache yet; a second shader for the same layer
    /// replaces the first.
    /// </summary>
    public void SetShader(string layerName, Shader shader) => GetCache(mapId)?.shaderList[layerName] = shader;

    public OptionCache? GetCache(int mapId) => optionCacheList.GetValueOrDefault(mapId);

    /// <summary>A distant layer is drawn with the shader that its map names, or the usual one.</summary>
    public void SetCachedShader(MapTileGroupLayerData layerData)
    {
        // A layer without a shader of its own yields null here, which also clears away the shader
        // that an earlier layer left on the material.
        if (layerData.SceneryId == SceneryId.DistantView)
            SetBackgroundShader(GetCache(mapId)?.shaderList.GetValueOrDefault(layerData.LayerName));
    }

    /// <summary>Another map follows.</summary>
    public void Reset()
    {
        SetBackgroundDefaultShader();
        scenerySpriteList.Clear();
        maskSpriteList.Clear();
    }

    /// <summary>Two meshes draw a layer of tiles: the second one, for what shines through, is given the first.</summary>
    public Node? CreateInstance(
        MapTileGroupData groupData,
        MapTileGroupLayerData layerData,
        string suffix = "",
        MapLayerMesh? duplication = null
    )
    {
        // The kind of mesh follows from duplication alone: without one the opaque material is
        // used, with one the transparent material, and the first mesh is handed on to
        // CreatePolygonMesh.
        if (layerData.SceneryId == SceneryId.InsideView)
        {
            var node = new Node(suffix == "" ? layerData.LayerName : $"{layerData.LayerName}_{suffix}");
            node.Add<MapLayerMesh>().CreatePolygonMesh(duplication is null ? OpaqueMaterial : TransparentMaterial, duplication);
            return node;
        }
        // Other kinds of layer, and scenery without properties, give no node; the caller has to
        // skip a null.
        if (layerData.SceneryId is not (SceneryId.DistantView or SceneryId.CloseView) || layerData.SceneryProperty is not { } p)
            return null;

        // With an asset number of 1 or more the picture is the main texture of a playing effect,
        // and the sprite list is not asked.
        bool isEffect = p.asset_id >= 1;
        var effect = isEffect ? DelegateGetParticleEntity?.Invoke(p.CameraId) : null;
        // An effect that isn't found, because no delegate is set or it returns null, leaves the
        // picture null and so throws just like a missing sprite.
        var picture = (
            isEffect ? effect?.EffectMaterial?.Texture("_MainTex") : scenerySpriteList[layerData.TileMapLayerGroupData!.image]?.Texture
        ) ?? throw new FileNotFoundException($"The layer {layerData.LayerName} has no picture");
        var scroll =
            layerData.SceneryId == SceneryId.DistantView
                ? CreateBackground(picture, layerData)
                : CreateForeground(picture, layerData, isEffect);
        if (effect != null)
            scroll.SetParticleEntity(effect);
        // Only the depth is replaced; X and Y stay as Init left them.
        scroll.Node.Place = scroll.Node.Place with { Z = layerData.ZOrder };
        return scroll.Node;
    }

    MapMultipleScroll CreateBackground(Texture picture, MapTileGroupLayerData layerData)
    {
        var scroll = Copy<MapMultipleScroll>(BackgroundMultipleScrollTemplate, layerData);
        // Distant scenery is blended by alpha whatever blend_type its data holds; only foregrounds
        // read that field.
        scroll.Init(picture, layerData, BlendTypeTable[(int)BlendType.Alpha]);
        return scroll;
    }

    ForegroundMultipleScroll CreateForeground(Texture picture, MapTileGroupLayerData layerData, bool isEffect)
    {
        var p = layerData.SceneryProperty!;
        var blend = BlendTypeTable[p.blend_type];
        // A white point at alpha .5 is stored as .5 in such a picture; multiplying by alpha once
        // more would darken it to .25, while a factor of One keeps .5.
        if (isEffect && p.blend_type == (int)BlendType.Alpha)
            blend = blend with { SrcBlend = BlendFactor.One }; // its colours are multiplied by their alpha already
        bool isMasked = p.mask_asset != "";
        // A masked effect gives ForegroundEffectAlphaMask, a plain sprite just Foreground. Both
        // the OpaqueShader and the TransparentShader of that name must have been added, or the
        // dictionary throws KeyNotFoundException.
        string name = $"Foreground{(isEffect ? "Effect" : "")}{(isMasked ? "AlphaMask" : "")}";
        var (opaque, transparent) = (foregroundShaderList[name + "OpaqueShader"], foregroundShaderList[name + "TransparentShader"]);
        if (!isMasked)
        {
            var plain = Copy<ForegroundMultipleScroll>(ForegroundMultipleScrollTemplate, layerData);
            plain.Init(picture, layerData, blend, opaque, transparent);
            return plain;
        }
        var masked = Copy<ForegroundAlphaMask>(ForegroundAlphaMaskTemplate, layerData);
        var mask = maskSpriteList[p.mask_asset]
            ?? throw new FileNotFoundException($"The layer {layerData.LayerName} has no mask {p.mask_asset}");
        masked.Init(picture, layerData, blend, opaque, transparent, mask);
        return masked;
    }

    static T Copy<T>(Template? template, MapTileGroupLayerData layerData)
        where T : MapMultipleScroll, new()
    {
        // Without a template a bare node named after the layer is made. A copy that already
        // carries the component keeps it with its settings; otherwise one is added.
        var node = template?.Copy() ?? new Node(layerData.LayerName);
        return node.Get<T>() ?? node.Add<T>();
    }

    public void Destroy()
    {
        // Reset comes along for the pictures and the material; the lines after it drop what Reset
        // keeps from map to map.
        Reset();
        optionCacheList.Clear();
        foregroundShaderList.Clear();
        DelegateGetParticleEntity = null;
    }
}
