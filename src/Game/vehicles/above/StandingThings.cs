using Engine;

namespace Vorn.Map;

/// <summary>What stands on the land and is painted flat on its map: woods, mountains, towns.</summary>
[JsonRecord]
public sealed partial class StandingThings
{
    /// <summary>The sheet with all pictures.</summary>
    public string picture = "";

    /// <summary>The pictures on the sheet: left, top, width, height of each.</summary>
    public int[] parts = [];

    /// <summary>Which pictures lean with the current.</summary>
    public int[] sways = [];

    /// <summary>For each thing its picture and the middle of its foot, in pixels from the upper left corner of the map.</summary>
    public int[] things = [];
}
