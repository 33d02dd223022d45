/*
 * Gives water its look, both on the tile meshes and on the figures that stand in it. Setup runs
 * for a tile material and stores the tiles and textures of its layer in MapCustomProperties.
 * ApplyCustomPropertiesToCharacterEntity later reads the same layer, so that a figure's water
 * matches the floor beneath it. Both write their values through ApplyParamsForWaterShader, and
 * UnapplyCustomTextures takes the textures and cells away again.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Entity;
using Vorn.Entity.Field;
using Vorn.Map.Renderer;

namespace Vorn.Map.Custom;

/// <summary>Water over tiles, and over the feet of those who stand in it. Its shape comes from the tiles of its layer.</summary>
public static class WaterLayer
{
    public const string kShaderName = "MapWaterOpaqueTileShader";
    const string kShaderNoise = "_NoiseTex",
        kShaderNormalS = "_NormalSmallTex",
        kShaderNormalL = "_NormalLargeTex",
        kShaderPattern = "_CondensingPatternTex";
    /// <summary>
    /// Figures get only the noise and the pattern, not the two normal maps.
    /// </summary>
    static readonly string[] mapTextures = [kShaderNoise, kShaderNormalS, kShaderNormalL, kShaderPattern],
        charaTextures = [kShaderNoise, kShaderPattern];
    /// <summary>
    /// Used where neither the layer nor the map brings water values.
    /// </summary>
    static readonly MapWaterLayerProperty usual = new();

    /// <summary>
    /// Must come after SetBasicProperties, which replaces the layers and clears the effects, and
    /// after SetWaterGroupProperty, whose values are read here.
    /// </summary>
    public static void Setup(MapCustomProperties properties, BaseMapRenderer renderer, Material material, int layer)
    {
        // Water belongs to the even meshes, where SetWaterGroupProperty puts its values; odd ones
        // are left untouched.
        if (layer % 2 == 1)
            return;
        var own = properties.Layers[layer];
        own.Water = renderer.Tiles;
        var (general, special) = (properties.GeneralWaterProperty, own.WaterProperty);
        string group = properties.AssetGroupName;
        // Each texture is chosen for itself: the layer's own goes before the map's general one,
        // and that before the common one. A name that is not found falls back to the one before
        // it.
        own.CustomTextures = new()
        {
            [kShaderNoise] = MapTextures.Find(group, "water_fluctuation_noise", general?.noise_texture_name, special?.noise_texture_name),
            [kShaderNormalS] = MapTextures.Find(
                group,
                "water_normal_small",
                general?.normal_small_texture_name,
                special?.normal_small_texture_name
            ),
            [kShaderNormalL] = MapTextures.Find(
                group,
                "water_normal_large",
                general?.normal_large_texture_name,
                special?.normal_large_texture_name
            ),
            [kShaderPattern] = MapTextures.Find(
                group,
                "water_condensing_pattern",
                general?.pattern_texture_name,
                special?.pattern_texture_name
            ),
        };
        // The layer serves as the effect's number, so a script can move the water of one floor or,
        // without a number, of all.
        properties.AddShaderEffect("Vorn/" + kShaderName, new(material, layer));
        // Reads the tiles and textures stored just above, so it has to come after them.
        ApplyParamsForWaterShader(material, layer, properties, mapTextures, true);
        renderer.SetOnShiftTileUV(renderer.SendCameraCentredCellAsCustomShaderWorldPosition);
    }

    public static void ApplyParamsForWaterShader(
        Material m,
        int layer,
        MapCustomProperties properties,
        string[] textures,
        bool applyCustomTextures
    )
    {
        var own = properties.Layers[layer];
        // Taken as a whole: a layer with its own values ignores the general ones entirely, unlike
        // the textures, which are chosen one by one.
        var w = own.WaterProperty ?? properties.GeneralWaterProperty ?? usual;
        // The shader gets the map's size in dots, while MapSize counts cells.
        m["_WorldW"] = properties.MapSize.Width * MapConstants.DotPerCell;
        m["_WorldH"] = properties.MapSize.Height * MapConstants.DotPerCell;
        (m["_ScrollSpeedX"], m["_ScrollSpeedY"]) = (w.scroll_speed_x, w.scroll_speed_y);
        m["_FluctuationSpeedScale"] = w.noise_speed;
        m["_FluctuationMagnification"] = w.noise_magnification;
        m["_FluctuationAspectRatio"] = w.noise_aspect_ratio;
        m["_NormalSpeedX"] = w.normal_map_scroll_speed_x;
        m["_NormalSpeedY"] = w.normal_map_scroll_speed_y;
        m["_NormalSpeedScaleL"] = w.normal_map_speed_scale;
        m["_HighlightCutoffThreshold"] = w.highlight_cutoff_threshold;
        m["_HighlightIntensity"] = w.highlight_intensity;
        m["_ReflectionIntensity"] = w.reflection_intensity;
        m["_UseCustomWaterColor"] = w.use_custom_water_color ? 1 : 0;
        m.Set("_WaterColor", w.custom_water_color);
        m["_WaterBlendRatio"] = w.water_blend_ratio;
        m["_BaseColorSaturation"] = w.base_color_saturation;
        m["_BaseColorBrightness"] = w.base_color_brightness;
        (m["_WaterDepthLevel"], m["_UnifiedWaterDepthAlpha"]) = (w.water_depth_level, w.unified_water_depth_alpha ? 1 : 0);
        (m["_CondensingPatternSpeed"], m["_CondensingPatternScale"]) = (w.condensing_pattern_speed, w.condensing_pattern_scale);
        m["_CondensingPatternIntensity"] = w.condensing_pattern_intensity;
        m.Set("_CondensingPatternColor", w.condensing_pattern_color);
        (m["_FallFluctuationSpeed"], m["_FallFluctuationHeight"]) = (w.falling_fluctuation_speed, w.falling_fluctuation_height);
        (m["_FallSpeed"], m["_FallLength"]) = (w.falling_speed, w.falling_splash_length);

        m.Set("_WaterTex", own.Water?.TileTexture);
        // Two meshes share a floor, so meshes 0, 2, 4 and 6 ask for the cells of 0, 1, 2 and 3.
        m.Set("_WaterCells", own.Water?.WaterCells(layer / 2));
        // Without custom textures each name is set to null, so none remains from an earlier floor.
        foreach (string name in textures)
            m.Set(name, applyCustomTextures ? own.CustomTextures?[name] : null);
        // For tiles PaletteAnimation.Setup follows and sets both values again; figures get them
        // from here.
        m.Set(PaletteAnimation.kPalAnimTex, properties.PaletteAnimTex);
        m[PaletteAnimation.kPalAnimSpeed] = own.TileProperty?.pal_anim_speed ?? 1;
    }

    /// <summary>Everything stands in the light of its map, people also in the water of their floor.</summary>
    public static void ApplyCustomPropertiesToCharacterEntity(Entities entity, object? argument)
    {
        // The argument comes back from the callback registration as a plain object. If it is not
        // the map's properties, the entity stays as it was.
        if (argument is not MapCustomProperties properties)
        {
            Log.Error(
                "ApplyCustomPropertiesToCharacterEntitiy: "
                    + (
                        argument is null
                            ? "引数オブジェクトがありません / Nothing was given"
                            : "引数オブジェクト型が違います / It was given something else"
                    )
            );
            return;
        }
        // Done for each entity before the check for figures, so things that are not people get the
        // light too.
        entity.ManipulateMaterial(
            (m, _) =>
            {
                m.Set("_LightTex", properties.LightTex);
                m["_WorldW"] = properties.MapSize.Width * MapConstants.DotPerCell;
                m["_WorldH"] = properties.MapSize.Height * MapConstants.DotPerCell;
            }
        );
        if (entity is not FieldCharaEntity figure)
            return;
        // Floor 9 gives 0, 10 gives 2 and 12 gives 6; floor 8 would give -2 and 13 would give 8,
        // and these have no water.
        int layer = MapCustomProperties.ConvertLayerIndex((int)figure.Node.Layer);
        if (layer is < 0 or > 6)
            return;
        // Null as long as Setup has not run for this floor. The water values are then still
        // written, but the textures are cleared.
        bool hasCustom = properties.Layers[layer].CustomTextures != null;
        // The layer is worked out once, from the floor the figure is on now; after a change of
        // floor this has to be applied again.
        figure.ManipulateMaterial((material, _) => ApplyParamsForWaterShader(material, layer, properties, charaTextures, hasCustom));
    }

    /// <summary>It stands on dry land again.</summary>
    public static void UnapplyCustomTextures(Material material)
    {
        // Clears all four names, though figures are given only two of them.
        foreach (string name in mapTextures)
            material.Set(name, null);
        material.Set("_WaterTex", null);
        material.Set("_WaterCells", null);
    }
}
