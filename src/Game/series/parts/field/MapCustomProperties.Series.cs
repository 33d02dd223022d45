/*
 * Checks the converted index against 0 to 6 before it reads Layers.
 */
namespace Vorn.Map.Custom;

partial class MapCustomProperties
{
    public bool WaterCustomTextureIsExist(int layer) =>
        ConvertLayerIndex(layer) is >= 0 and <= 6 and var i && Layers[i].CustomTextures != null;
}
