/*
 * Prepares the materials of a world map's distant background: an ocean that scripts can stir up,
 * and a scenery with a second picture to turn into. MapCustomProperties chooses between the two
 * Setup methods by the last part of the scenery's opaque shader name. The ocean's Setup fills the
 * material, registers one effect per OceanEffectID and stores the map size and loop corrector.
 * OnScroll reads both of these at each scroll to tell the shader where the view is.
 */
using System.Numerics;
using Engine;

namespace Vorn.Map.Custom;

/// <summary>The open sea of a world map, which scripts can stir up.</summary>
public static class WorldmapFarBgOcean
{
    public const string kShaderName = "WorldmapFarBgWarterSurfaceShader";

    /// <summary>What events do to it; its general values have the number 0.</summary>
    public enum OceanEffectID
    {
        kGeneral,
        /// <summary>
        /// The number becomes part of the shader's value names, here "_Effect1", so the order of
        /// these members must not change.
        /// </summary>
        kRipple,
        kVortex,
        kRage,
    }

    static readonly string[] textures = ["_OceanTex", "_FreshTex", "_NoiseTex", "_ExtraTex1", "_ExtraTex2"];
    /// <summary>
    /// Null until Setup has run; OnScroll writes nothing before that.
    /// </summary>
    static readonly Kept<MapUtility.LoopedPositionCorrector?> keptCorrector = new(static () => null);
    static ref MapUtility.LoopedPositionCorrector? corrector => ref keptCorrector.Value;
    /// <summary>
    /// In dots, not cells.
    /// </summary>
    static readonly Kept<Vector2> keptMapSize = new(static () => default);
    static ref Vector2 mapSize => ref keptMapSize.Value;

    public static void Setup(MapCustomProperties properties, MapMultipleScroll scroll, Material material, MapSceneryProperty l)
    {
        var cells = new Vector2(properties.MapSize.Width, properties.MapSize.Height);
        mapSize = cells * MapConstants.DotPerCell;
        (material["_Width"], material["_Height"]) = (mapSize.X, mapSize.Y);
        // Names and pictures are paired by position: an empty entry in the scenery's list skips
        // its name, and entries beyond the fifth are ignored.
        MapCustomProperties.SetFarBgCustomTexturesCommon(material, textures, l);
        material.Set("_OceanBaseColor", l.ocean_surface_base_color);
        material.Set("_OceanAddColor", l.ocean_surface_add_color);
        material["_OceanAlphaIntensity"] = l.ocean_whitecap_intensity;
        material["_OceanScrollSpeed"] = l.ocean_tidal_speed_bias;
        material["_OceanRiverBlendRatio"] = l.ocean_river_blend_bias;
        material["_SubSolarX"] = l.ocean_subsolar_point_x;
        material["_SubSolarY"] = l.ocean_subsolar_point_y;
        material["_SubSolarRadius"] = l.ocean_subsolar_radius;

        // The effects are bound to the material that the scroll hands back, so that is the one
        // their curves change.
        var own = scroll.SetMaterial(material);
        foreach (var id in Enum.GetValues<OceanEffectID>())
            properties.AddShaderEffect(kShaderName, id == OceanEffectID.kGeneral ? new(own, 0) : new OceanShaderPresetEffect(own, (int)id));
        // A scenery that scrolls by itself gets no callback, so its position and loop counts are
        // not written here.
        if (!l.auto_scroll)
            scroll.SetScrollCallback(OnScroll);
        var (horizontal, vertical) = MapUtility.GetIsLoop(l.LoopType);
        corrector = new(cells, default, horizontal, vertical);
    }

    static void OnScroll(Material material, Vector2 position)
    {
        if (corrector is null)
            return;
        // On a map 1000 dots wide, a global x of 300 becomes -200.
        var place = corrector.GetGlobalPos(position) - mapSize / 2; // from the middle of the map, as its shader counts
        (material["_WorldX"], material["_WorldY"]) = (place.X, place.Y);
        (material["_LoopCntX"], material["_LoopCntY"]) = (corrector.LoopCount.X, corrector.LoopCount.Y);
    }

    /// <summary>A ripple, vortex or storm: its keys are the letters behind "_Effect" and its number.</summary>
    sealed class OceanShaderPresetEffect(Material material, int id) : ShaderEffect(material, id)
    {
        /// <summary>
        /// Key "Speed" of effect 2 becomes "_Effect2Speed". Part -1 means a plain number, so a
        /// colon is not split off and no key is refused.
        /// </summary>
        protected override bool Understand(string key, out Prop name, out int part)
        {
            (name, part) = ($"_Effect{Id}{key}", -1);
            return true;
        }
    }
}

/// <summary>Distant scenery that turns into another one.</summary>
public static class CrossFadeFarBg
{
    public const string kShaderName = "MapFarBgCrossFadeShader";

    public static void Setup(MapMultipleScroll scroll, Material material, MapSceneryProperty l)
    {
        // With a single name given, only the first picture of the scenery's list is used.
        MapCustomProperties.SetFarBgCustomTexturesCommon(material, ["_MainTex2"], l);
        scroll.SetMaterial(material, allPieces: true);
    }
}
