using Engine;

namespace Vorn.Map;

/// <summary>Where on a map which monsters are met.</summary>
[JsonRecord]
public sealed partial class EncountGridData
{
    public int width,
        height;

    /// <summary>The number of an area for each cell.</summary>
    public int[] cells = [];

    /// <summary>The same numbers, each once.</summary>
    public int[] unique_grid_number = [];
}
