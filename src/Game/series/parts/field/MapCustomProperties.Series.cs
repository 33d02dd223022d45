using System.FunctionCurves;
using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map.Renderer;

namespace Vorn.Map.Custom;

partial class MapCustomProperties
{
    public bool WaterCustomTextureIsExist(int layer) =>
        ConvertLayerIndex(layer) is >= 0 and <= 6 and var i && Layers[i].CustomTextures != null;
}
