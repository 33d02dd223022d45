/*
 * Copies the settings of placed effects, and of shaders over the whole screen, from the map record
 * into properties when the object is made, so that nobody has to look at the record again.
 * Defaults and dependent values are settled at that moment.
 */
using Engine;

namespace Vorn.Map;

/// <summary>Smoke, light and the like on a map.</summary>
public class PropertyEffectEntity : PropertyEvent
{
    public const string AssetNameEffect = "Prefabs/EffectPrefab";

    public bool PlayOnAwake { get; set; }
    public string AssetGroupName { get; set; }
    public string AssetName { get; set; } = AssetNameEffect;
    public bool IsFront { get; set; }
    public bool IsSplit { get; set; }
    public int ZOffset { get; set; }

    /// <summary>It stays on its place of the screen.</summary>
    public bool IsScreen { get; set; }
    public MapConstants.BlendType BlendType { get; set; }
    public bool Collision { get; set; }
    public bool Building { get; set; }
    public DepthTest ZTestCmpFunc { get; set; }

    public PropertyEffectEntity(MapObjectProperty property)
        : base(property)
    {
        (AssetGroupName, BlendType) = (property.GetAssetName().Group, (MapConstants.BlendType)property.blend_type);
        (PlayOnAwake, IsFront, IsScreen, Collision, Building) = (
            property.play_on_awake,
            property.front ?? true,
            property.screen,
            property.collision,
            property.building
        );
        // IsFront must be set by now. In front, any negative offset becomes 2; behind, it is kept,
        // so that -1 stays -1.
        ZOffset = IsFront && property.zoffset < 0 ? 2 : property.zoffset;
        // Unset counts as split here, whereas PropertyDefaultAnimEntity splits only on an explicit
        // true. A building is not split in either.
        IsSplit = !Building && property.split != false;
        // This can only clear the flag that the base constructor read, not set it.
        BirdviewPuppet &= !Building;
        ZTestCmpFunc = property.ignore_depth_test ? DepthTest.Always : DepthTest.LessEqual;
    }
}

/// <summary>Something that bends or colours the whole screen.</summary>
public class PropertyScreenEffect(MapObjectProperty property) : PropertyEntity(property)
{
    public string TextureAssetGroupName { get; set; } = property.texture_asset_group_name;
    public string TextureAssetName { get; set; } = property.texture_asset_name;
    public string ShaderAssetGroupName { get; set; } = property.shader_asset_group_name;
    public string ShaderAssetName { get; set; } = property.shader_asset_name;
}
