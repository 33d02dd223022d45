using Engine;
namespace Vorn.Map;

/// <summary>Smoke, light and the like on a map.</summary>
public class PropertyEffectEntity(MapObjectProperty property) : PropertyEvent(property)
{
    public const string AssetNameEffect = "Prefabs/EffectPrefab";

    public bool PlayOnAwake { get; set; }
    public string AssetGroupName { get; set; } = "";
    public string AssetName { get; set; } = AssetNameEffect;
    public bool IsFront { get; set; }
    public bool IsSplit { get; set; }
    public int ZOffset { get; set; }
    /// <summary>It stays on its place of the screen.</summary>
    public bool IsScreen { get; set; }
    public MapConstants.BlendType BlendType { get; set; }
    public bool Collision { get; set; }
    public bool Building { get; set; }
    public DepthTest ZTestCmpFunc { get; set; } = DepthTest.LessEqual;

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        AssetGroupName = property.GetAssetName().Group;
        (PlayOnAwake, IsFront, IsScreen, Collision, Building) = (property.play_on_awake, property.front ?? true, property.screen, property.collision, property.building);
        BlendType = (MapConstants.BlendType)property.blend_type;
        ZOffset = IsFront && property.zoffset < 0 ? 2 : property.zoffset;
        IsSplit = !Building && property.split != false;
        BirdviewPuppet &= !Building;
        if (property.ignore_depth_test) ZTestCmpFunc = DepthTest.Always;
    }
}

/// <summary>Something that bends or colours the whole screen.</summary>
public class PropertyScreenEffect(MapObjectProperty property) : PropertyEntity(property)
{
    public string TextureAssetGroupName { get; set; } = "";
    public string TextureAssetName { get; set; } = "";
    public string ShaderAssetGroupName { get; set; } = "";
    public string ShaderAssetName { get; set; } = "";

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        (TextureAssetGroupName, TextureAssetName) = (property.texture_asset_group_name, property.texture_asset_name);
        (ShaderAssetGroupName, ShaderAssetName) = (property.shader_asset_group_name, property.shader_asset_name);
    }
}
