using Engine;

namespace Vorn.Map;

/// <summary>How a layer of tiles is drawn; the members are named as in the map's editor.</summary>
public sealed class MapTileProperty
{
    public string opaque_shader = "",
        transparent_shader = "";

    /// <summary>How fast its colours change.</summary>
    public float pal_anim_speed = 1;

    public Shader? OpaqueShader { get; set; }
    public Shader? TransparentShader { get; set; }

    public MapTileProperty(
        IEnumerable<TileMapCustomPropertyData>? properties,
        string replaceOpaqueShaderName,
        string replaceTransparentShaderName
    )
    {
        MapUtility.ParseTileMapCustomPropertyData(this, properties);
        if (opaque_shader == "")
            opaque_shader = replaceOpaqueShaderName;
        if (transparent_shader == "")
            transparent_shader = replaceTransparentShaderName;
    }
}
