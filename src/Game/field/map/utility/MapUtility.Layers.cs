using Engine;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Everything that can be told about maps without having one.</summary>
public static partial class MapUtility
{
    static readonly string[] floorNames = ["Bottom", "Ground", "Upper", "Ceil"];

    /// <summary>What follows the name of a floor in the name of a layer. The ceiling has no walls, objects and hidden ways.</summary>
    static readonly (string Ending, int Floors)[] layerKinds =
    [
        ("Layer", 4),
        ("Water", 4),
        ("Damage", 4),
        ("Attribute", 4),
        ("Collision", 3),
        ("SubCollision", 3),
        ("Object", 3),
        ("HiddenPassage", 3),
    ];
    static readonly Dictionary<string, Layer> layers = new(
        from kind in layerKinds
        from floor in Enumerable.Range(0, kind.Floors)
        select KeyValuePair.Create(floorNames[floor] + kind.Ending, (Layer)((int)Layer.BottomLayer + floor))
    );

    public static bool IsFloor(Layer layer) => layer is >= Layer.BottomLayer and <= Layer.CeilLayer;

    /// <summary>The depth of those who stand on a floor.</summary>
    public static int GetOnLayerZOrderByLayer(Layer layer) => IsFloor(layer) ? 1249 - 100 * (int)layer : 0;

    public static Layer GetLayerByZOrder(int z) =>
        z switch
        {
            ZOrderOnBottomLayer => Layer.BottomLayer,
            ZOrderOnGroundLayer => Layer.GroundLayer,
            ZOrderOnUpperLayer => Layer.UpperLayer,
            ZOrderOnCeilLayer => Layer.CeilLayer,
            _ => Layer.Default,
        };

    public static Layer GetLayerByInt(int value) =>
        value is >= 0 and <= byte.MaxValue && Enum.IsDefined((Layer)value) ? (Layer)value : Layer.Default;

    /// <summary>The floor of a layer of a map's file; letters count as they are written.</summary>
    public static Layer GetLayerByLayerName(string name) => layers.GetValueOrDefault(name);

    public static string GetTileLayerNameByLayer(Layer layer) => IsFloor(layer) ? floorNames[layer - Layer.BottomLayer] + "Layer" : "";

    /// <summary>The depth of a layer of tiles, water or scenery.</summary>
    public static int GetBgZOrderByLayerName(string name) =>
        IsTiles(name) || IsFloorWater(name) ? GetOnLayerZOrderByLayer(GetLayerByLayerName(name)) + 1
        : name.Contains(FarBgLayerName) ? ZOrderFarBgLayer
        : name.Contains(NearBgLayerName) ? ZOrderNearBgLayer
        : 0;

    public static SceneryId GetSceneryByLayerName(string name) =>
        IsTiles(name) || name.Contains("Water") ? SceneryId.InsideView
        : name.Contains(FarBgLayerName) ? SceneryId.DistantView
        : name.Contains(NearBgLayerName) ? SceneryId.CloseView
        : SceneryId.None;

    static bool IsTiles(string name) => name.EndsWith("Layer") && layers.ContainsKey(name);

    static bool IsFloorWater(string name) => name.EndsWith("Water") && layers.ContainsKey(name);
}
