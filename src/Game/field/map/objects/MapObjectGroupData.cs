using System.Numerics;
using Engine;

namespace Vorn.Map;

/// <summary>The things on one floor of a map, as the designer placed them.</summary>
public sealed record MapObjectGroupData(MapObjectProperty[] properties, Layer layer, string layerName, Vector2 cellSize);
