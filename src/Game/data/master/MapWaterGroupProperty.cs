using Vorn.Map;

namespace Vorn.Data.Master;

/// <summary>The water of a map: one look for all, and what each layer has of its own.</summary>
public sealed class MapWaterGroupProperty
{
    public MapWaterLayerProperty general { get; } = new();

    /// <summary>Bottom, ground, upper, ceiling.</summary>
    public MapWaterLayerProperty[] layers { get; }

    public MapWaterGroupProperty(IReadOnlyCollection<TileMapCustomPropertyData>? customProperties)
    {
        MapUtility.ParseTileMapCustomPropertyData(general, customProperties);
        layers = Array.ConvertAll(["bottom_%", "ground_%", "upper_%", "ceil_%"], filter =>
        {
            var layer = general.Clone();
            MapUtility.ParseTileMapCustomPropertyData(layer, customProperties, filter);
            return layer;
        });
    }
}
