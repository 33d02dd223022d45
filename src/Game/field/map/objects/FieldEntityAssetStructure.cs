using Engine;
using Vorn.Entity;

namespace Vorn.Map;

/// <summary>The look of somebody or something, loaded once for all who have it: animated sprites or one picture, and the shadow.</summary>
public sealed partial class FieldEntityAssetStructure
{
    public int AssetId { get; }
    public FieldShadowInfo? ShadowInfo { get; set; }
    public SpriteAnimStructure? SpriteAnimStructure { get; set; }
    public partial Sprite? Sprite { get; set; }

    public FieldEntityAssetStructure(int assetId, FieldShadowInfo? shadowInfo, SpriteAnimStructure? animStructure) =>
        (AssetId, ShadowInfo, SpriteAnimStructure) = (assetId, shadowInfo, animStructure);

    public FieldEntityAssetStructure(int assetId, FieldShadowInfo? shadowInfo, Sprite? sprite) =>
        (AssetId, ShadowInfo, Sprite) = (assetId, shadowInfo, sprite);

    public void Destroy()
    {
        SpriteAnimStructure?.Clear();
        ShadowInfo?.Destroy();
        (SpriteAnimStructure, Sprite, ShadowInfo) = (null, null, null);
    }
}
