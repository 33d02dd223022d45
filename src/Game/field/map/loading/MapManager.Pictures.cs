/*
 * Fetches the pictures, shaders and effects of a map's tiles and scenery and hands them to those
 * who draw. RequestPictures asks for them once the map data is parsed; when they are loaded,
 * SetPictures gives them to the tile data, the model and FactoryMapBackground. Both go through
 * SceneryOf and EffectGroupOf, so they agree on which scenery is an effect and which is a sprite.
 * SetupSceneryTemplates supplies the templates and foreground shaders, which do not depend on the
 * map.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// What is seen of a map itself: its tiles, and the scenery behind and before them.
partial class MapManager
{
    const string kShaders = "Vorn/",
        kFilterGroup = "map_filter",
        kCommonGroup = "map_common";
    readonly AssetSet mapAssets = new();

    void RequestPictures(string group, MapAssetData data)
    {
        // For the image "places/ground.png" this asks for "ground", without which the map cannot
        // be loaded, and for "ground_pal_anim", whose absence is ignored. Sets without an image
        // are skipped.
        foreach (var set in data.TileInfo!.TileSetDatas)
            if (AssetNameOf(set.image) is { Length: > 0 } picture)
            {
                if (!mapAssets.Request<Texture>(group, picture, optional: true))
                    throw new MapLoadException(data.MapName, $"there is no asset {group}/{picture}");
                mapAssets.Request<Texture>(group, picture + "_pal_anim", optional: true);
            }
        if (data.Stands is { picture: not "" } stands)
            mapAssets.Request<Texture>(group, stands.picture);
        foreach (string texture in data.TileInfo.MapTileGroupData.Property?.LoadTextureList ?? [])
            mapAssets.Request<Texture>(kFilterGroup, texture);
        foreach (var (layer, scenery) in SceneryOf(data))
        {
            // Scenery is either an effect or a set of sprites: the layer's own image first, then
            // its further textures, without the empty names. A mask is asked for in both cases.
            if (EffectGroupOf(scenery) is { } effect)
                mapAssets.Request<Template>(effect, PropertyEffectEntity.AssetNameEffect);
            else
                foreach (string picture in scenery.TextureNames.Prepend(layer.TileMapLayerGroupData!.image).Where(t => t != ""))
                    mapAssets.Request<Sprite>(scenery.tex_asset_group, AssetNameOf(picture));
            if (scenery.mask_asset != "")
                mapAssets.Request<Sprite>(scenery.mask_asset_group, scenery.mask_asset);
        }
    }

    /// <summary>"places/sky.png" is the asset "sky".</summary>
    static string AssetNameOf(string path) => path[(path.LastIndexOf('/') + 1)..].Replace(".png", "");

    static IEnumerable<(MapTileGroupLayerData, MapSceneryProperty)> SceneryOf(MapAssetData data) =>
        data.TileInfo!.MapTileGroupData.MapTileGroupLayerDatas.Where(l => l.SceneryProperty != null).Select(l => (l, l.SceneryProperty!));

    /// <summary>
    /// Null means that the scenery is drawn from sprites. That is so for an asset_id below 1, and
    /// also for one that the Mapobject table does not have.
    /// </summary>
    static string? EffectGroupOf(MapSceneryProperty scenery) =>
        scenery.asset_id >= 1 ? MasterManager.GetData<Mapobject>(scenery.asset_id)?.AssetName : null;

    void SetupSceneryTemplates()
    {
        Template? Of(string name) => AssetSet.Get<Template>(kCommonGroup, name);
        (
            FactoryMapBackground.ForegroundAlphaMaskTemplate,
            FactoryMapBackground.ForegroundMultipleScrollTemplate,
            FactoryMapBackground.BackgroundMultipleScrollTemplate
        ) = (Of("ForegroundAlphaMask"), Of("ForegroundMultipleScroll"), Of("BackgroundMultipleScroll"));
        // Four kinds times two passes make eight shaders; "AlphaMask" with "Opaque" gives
        // ForegroundAlphaMaskOpaqueShader. The key has no prefix, but the shader is looked up
        // under kShaders.
        foreach (string kind in (ReadOnlySpan<string>)["", "Effect", "AlphaMask", "EffectAlphaMask"])
        foreach (string pass in (ReadOnlySpan<string>)["Opaque", "Transparent"])
            FactoryMapBackground.AddForegroundShader(
                $"Foreground{kind}{pass}Shader",
                Shader.Named($"{kShaders}Foreground{kind}{pass}Shader")
            );
    }

    void SetPictures(MapModel model)
    {
        var (group, tiles) = (model.GetMapGroupName(), model.AssetData.TileInfo!);
        // A view draws with one picture: the one that most cells of some layer use.
        int first = tiles
            .MapTileGroupData.MapTileGroupLayerDatas.SelectMany(l => l.TilesetCountList.Values)
            .OrderByDescending(c => c.Count)
            .FirstOrDefault()
            .Firstgid;
        // Counts are compared layer by layer and not added up: a set with 300 cells in one layer
        // wins over one with 200 in each of two. When no layer counts any cells, first is 0; if no
        // set starts at that number, the picture stays empty and no texture is set.
        string picture = AssetNameOf(Array.Find(tiles.TileSetDatas, t => t.firstgid == first)?.image ?? "");
        if (picture != "")
            tiles.MapTileGroupData.TileTexture = AssetSet.Get<Texture>(group, picture)
                ?? throw new MapLoadException(model.GetMapName(), $"{group}/{picture} is no picture");

        if (model.AssetData.Stands is { picture: not "" } stands)
            model.StandsPicture = AssetSet.Get<Texture>(group, stands.picture);
        FactoryMapBackground.Reset();
        FactoryMapBackground.SetCurrentMap(model.GetId());
        // The layers in Above are a list of their own and need their shaders as well; layers
        // without a MapTileProperty are passed over.
        foreach (var layer in tiles.MapTileGroupData.MapTileGroupLayerDatas.Concat(tiles.MapTileGroupData.Above))
            if (layer.MapTileProperty is { } p)
            {
                p.OpaqueShader = Shader.Named(kShaders + p.opaque_shader);
                p.TransparentShader = Shader.Named(kShaders + p.transparent_shader);
            }
        foreach (var (layer, scenery) in SceneryOf(model.AssetData))
        {
            string image = layer.TileMapLayerGroupData!.image;
            // Chooses as RequestPictures did, so only what was asked for is fetched. An effect
            // that cannot be created leaves CameraId at 0, and a missing sprite is passed over;
            // neither stops the map.
            if (EffectGroupOf(scenery) is { } effect)
                scenery.CameraId = FieldEffectInstanceManager.CreateEffect(effect, scenery.active, Wrap.Repeat)?.CameraId ?? 0;
            else if (AssetSet.Get<Sprite>(scenery.tex_asset_group, AssetNameOf(image)) is { } sprite)
                FactoryMapBackground.AddScenerySprite(image, sprite);
            // Only the distant view sets shaders by layer name here, one call for each name that
            // is not empty.
            if (layer.SceneryId == SceneryId.DistantView)
                foreach (string shader in (ReadOnlySpan<string>)[scenery.opaque_shader, scenery.transparent_shader])
                    if (shader != "")
                        FactoryMapBackground.SetShader(layer.LayerName, Shader.Named(kShaders + shader));
            if (scenery.mask_asset != "" && AssetSet.Get<Sprite>(scenery.mask_asset_group, scenery.mask_asset) is { } mask)
                FactoryMapBackground.AddMaskSprite(scenery.mask_asset, mask);
        }
    }
}
