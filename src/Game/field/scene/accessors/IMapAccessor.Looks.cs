using System.FunctionCurves;
using Common;
using Engine;
using Vorn.Map.Custom;
using Vorn.Map.Filter;

namespace Vorn.Map;

/// How the map looks. Both views of it get every change.
partial interface IMapAccessor
{
    /// <summary>A picture of what is seen, with or without the player. It holds until the next one is taken.</summary>
    Texture? CreateScreenShot(float scale, bool targetVisibility, ScreenShotOverrideChangeSize? overrideCallback = null);
    IBackdropColor GetBackdropColor();

    void StartShaderEffect(string shader, WorldmapFarBgOcean.OceanEffectID id, Dictionary<string, KeyFrame[]> keys);
    void StartShaderEffect(string shader, int? id, Dictionary<string, KeyFrame[]> keys);
    bool ShaderEffectIsActive(string shader, WorldmapFarBgOcean.OceanEffectID id);
    void SetFarBgCustomShaderParams(string shader, Dictionary<string, Color> paramList);
    void SetFarBgCustomShaderParams(string shader, Dictionary<string, float> paramList);
    void SetTileLayerCustomShaderParams(string shader, Dictionary<string, float> paramList, List<Layer> layerList);
    void SetTileLayerCustomShaderParams(string shader, Dictionary<string, Color> paramList, List<Layer> layerList);
    void SetTileLayerCustomShaderKeyword(string shader, string keyword, bool value, bool map, bool entity, List<Layer> layers);

    /// <summary>The sky over the land as it is seen from above; a second one is only seen as far as the value "_BlendRatio" lets it.</summary>
    void SetWorldmapSkybox(string name, bool secondary);
    void SetWorldmapSkyboxMaterialParam(string name, float value);
    void FadeToWorldmapSkybox(string name, float seconds);

    void ShowScenery(int id, MapConstants.SceneryId sceneryId, float fadeInSec);
    void HideScenery(int id, MapConstants.SceneryId sceneryId, float fadeOutSec);
    void ScalingAlphaMask(int id, float scale, float scalingSec, Easing.Fuction? easing = null);
    void ScalingAlphaMask(int id, float startScale, float endScale, float scalingSec, Easing.Fuction? easing = null);

    void PlayScreenEffect(ScreenEffectSetting setting);
    void SetScreenEffectParameter(string propertyName, object value);
    void StopScreenEffect();
    void AddScreenEffectTask(string propertyName, float startValue, float endValue, float requiredSec, Easing.Fuction? easing = null);
}
