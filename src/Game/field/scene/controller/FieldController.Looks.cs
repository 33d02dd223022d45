/*
 * Lets scripts alter the picture of the map: shaders, tile layers, scenery, masks and screen
 * effects. Calls are handed on to the map renderers, to mainViewCustomProperties or to
 * filterManager. Settings for tile layers go two ways, since the renderer draws the tiles while
 * figures have materials of their own, which ForEntities reaches through the EntityManager.
 * Without a main renderer the tiles are passed over, but the figures are still changed.
 */
using System.FunctionCurves;
using Common;
using Engine;
using Vorn.Management;
using Vorn.Map.Custom;
using Vorn.Map.Filter;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// What scripts do to the picture of the map.
partial class FieldController
{
    /// <summary>
    /// Serves GetFilterEntity as well, so filter entities and screen effects share this one
    /// manager.
    /// </summary>
    readonly FilterManager filterManager = new();

    public IBackdropColor GetBackdropColor() => backdropColor;

    /// <summary>
    /// The cast leads into the general overload, whose id may also be null.
    /// </summary>
    public void StartShaderEffect(string shader, WorldmapFarBgOcean.OceanEffectID id, Dictionary<string, KeyFrame[]> keys) =>
        StartShaderEffect(shader, (int)id, keys);

    public void StartShaderEffect(string shader, int? id, Dictionary<string, KeyFrame[]> keys) =>
        mainViewCustomProperties.StartShaderEffect(shader, keys, id);

    /// <summary>
    /// Asks with the same number that StartShaderEffect passed on, so shader and id both have to be
    /// those of the start.
    /// </summary>
    public bool ShaderEffectIsActive(string shader, WorldmapFarBgOcean.OceanEffectID id) =>
        mainViewCustomProperties.ShaderEffectIsActive(shader, (int)id);

    /// <summary>
    /// Reaches the far background only. Figures are not touched, unlike in
    /// SetTileLayerCustomShaderParams.
    /// </summary>
    public void SetFarBgCustomShaderParams(string shader, Dictionary<string, Color> paramList)
    {
        foreach (var (name, value) in paramList)
            mainViewMapRenderer?.SetFarBgShaderParam(shader, name, value);
    }

    public void SetFarBgCustomShaderParams(string shader, Dictionary<string, float> paramList)
    {
        foreach (var (name, value) in paramList)
            mainViewMapRenderer?.SetFarBgShaderParam(shader, name, value);
    }

    /// <summary>
    /// Tiles and the figures on the same layers get the same values, so that both keep one look.
    /// Changing only one of the two would make figures stand out from their ground.
    /// </summary>
    public void SetTileLayerCustomShaderParams(string shader, Dictionary<string, float> paramList, List<Layer> layerList)
    {
        mainViewMapRenderer?.SetTileLayerShaderParam(shader, paramList, Numbers(layerList));
        ForEntities(shader, layerList, m =>
        {
            foreach (var (name, value) in paramList)
                m[name] = value;
        });
    }

    public void SetTileLayerCustomShaderParams(string shader, Dictionary<string, Color> paramList, List<Layer> layerList)
    {
        mainViewMapRenderer?.SetTileLayerShaderParam(shader, paramList, Numbers(layerList));
        ForEntities(shader, layerList, m =>
        {
            // Colours go in through Set, while plain numbers use the indexer as in the overload
            // above.
            foreach (var (name, value) in paramList)
                m.Set(name, value);
        });
    }

    /// <summary>
    /// The flags map and entity are independent: tiles, figures, both or neither can be switched.
    /// </summary>
    public void SetTileLayerCustomShaderKeyword(string shader, string keyword, bool value, bool map, bool entity, List<Layer> layers)
    {
        if (map)
            mainViewMapRenderer?.SetTileLayerShaderKeyword(shader, keyword, value, Numbers(layers));
        // A figure's material keeps the keyword as a number, 1 for on and 0 for off, whereas the
        // renderer is given the bool itself.
        if (entity)
            ForEntities(shader, layers, m => m[keyword] = value ? 1 : 0);
    }

    /// <summary>
    /// The renderer wants plain layer numbers. ForEntities casts the other way, from number to
    /// Layer, for its comparison.
    /// </summary>
    static int[] Numbers(List<Layer> layers) => [.. layers.Select(l => (int)l)];

    /// <summary>Those who stand on these floors and are drawn with this shader.</summary>
    static void ForEntities(string shader, List<Layer> layers, Action<Material> change) =>
        EntityManager.Instance.ManipulateEntityMaterials(
            (material, layer) =>
            {
                // Layer and shader must both match, and the shader's name is compared with regard
                // to case. With an empty list of layers no figure is changed.
                if (layers.Contains((Layer)layer) && material.Shader.Name == shader)
                    change(material);
            }
        );

    public void ShowScenery(int id, SceneryId sceneryId, float fadeInSec) => mainViewMapRenderer?.ShowScenery(id, sceneryId, fadeInSec);

    public void HideScenery(int id, SceneryId sceneryId, float fadeOutSec) => mainViewMapRenderer?.HideScenery(id, sceneryId, fadeOutSec);

    /// <summary>
    /// Names only the scale to reach and leaves the start to the renderer. The overload below fixes
    /// the start too.
    /// </summary>
    public void ScalingAlphaMask(int id, float scale, float scalingSec, Easing.Fuction? easing = null) =>
        mainViewMapRenderer?.ScalingAlphaMask(id, scale, scalingSec, easing);

    public void ScalingAlphaMask(int id, float startScale, float endScale, float scalingSec, Easing.Fuction? easing = null) =>
        mainViewMapRenderer?.ScalingAlphaMask(id, startScale, endScale, scalingSec, easing);

    /// <summary>
    /// Both renderers are switched, so that the minimap does not go on showing a layer hidden in
    /// the main view. Either one may be missing without stopping the other.
    /// </summary>
    public void SetMapLayerEnabled(int layerNum, bool enabled)
    {
        mainViewMapRenderer?.SetLayerEnable(layerNum, enabled);
        miniMapViewMapRenderer?.SetLayerEnable(layerNum, enabled);
    }

    /// <summary>
    /// Goes to the normal view, not the one from above. SetScreenEffectParameter and
    /// AddScreenEffectTask pass the same false, which keeps the three on the same view.
    /// </summary>
    public void PlayScreenEffect(ScreenEffectSetting setting) => filterManager.UseScreenEffectFilter(setting, isBirdView: false);

    /// <summary>
    /// The value is a plain object, so the compiler does not notice a type that does not suit the
    /// property.
    /// </summary>
    public void SetScreenEffectParameter(string propertyName, object value) =>
        filterManager.SetScreenEffectParameter(propertyName, value, isBirdView: false);

    public void StopScreenEffect() => filterManager.StopScreenEffect();

    /// <summary>
    /// Changes a property over requiredSec from startValue to endValue, where
    /// SetScreenEffectParameter sets it in one go. The property's present value is not read here,
    /// so a smooth start needs the right startValue.
    /// </summary>
    public void AddScreenEffectTask(
        string propertyName,
        float startValue,
        float endValue,
        float requiredSec,
        Easing.Fuction? easing = null
    ) => filterManager.AddScreenEffectTask(propertyName, startValue, endValue, requiredSec, isBirdView: false, easing);
}
