using Engine;
using Vorn.Map;
using Vorn.Map.Filter;

namespace Vorn.Data.Master;

/// <summary>How a map's picture is bent and coloured; the members are named as in the map's editor.</summary>
public sealed class MapTileGroupProperty : ScreenEffectSetting
{
    public Color backdrop = Color.Black;

    public MapTileGroupProperty(IEnumerable<TileMapCustomPropertyData>? customProperties) =>
        MapUtility.ParseTileMapCustomPropertyData(this, customProperties);

    public IEnumerable<string> LoadTextureList => new[] { normalmap_texture_name, affected_texture_name }.Where(name => name != "");

    /// <summary>Whether there is anything to see of it.</summary>
    public bool IsActive => use_wave || use_raster || auto_scroll || use_magnetic_effect || apply_change_saturation || sepia_ratio > 0;
}
