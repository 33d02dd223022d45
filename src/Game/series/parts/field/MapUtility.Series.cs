using System.Numerics;
using Engine;
using Vorn.Camera;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

partial class MapUtility
{
    /// <summary>The bit of the way from a cell to a neighbour; 1024 when it leads to none.</summary>
    public static int GetBinaryNumberByDirection(Vector3 move)
    {
        int i = 0;
        while (i < MoveCellDirection.Length && !MoveCellDirection[i].IsNear(move))
            i++;
        return 1 << i;
    }

    /// <summary>Width by height of the game's picture.</summary>
    public static float GetAspect() => FrontRenderTarget.GetAspectRatio();

    public static string GetCollisionLayerNameByLayer(Layer layer) =>
        IsFloor(layer) && layer != Layer.CeilLayer ? floorNames[layer - Layer.BottomLayer] + "Collision" : "";
}
