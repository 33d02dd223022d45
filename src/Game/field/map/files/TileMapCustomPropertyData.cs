using Engine;

namespace Vorn.Map;

/// <summary>A value that the map's editor let somebody write to a layer or an object.</summary>
[JsonRecord]
public sealed partial class TileMapCustomPropertyData
{
    public string name = "",
        type = "",
        value = "";
}
