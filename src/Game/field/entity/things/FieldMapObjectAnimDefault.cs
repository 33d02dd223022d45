using Engine;
using Vorn.Map;

namespace Vorn.Entity.Field;

/// <summary>A thing that moves on its place: a flag, a fire, a mill.</summary>
public sealed partial class FieldMapObjectAnimDefault : FieldMapObject
{
    public const string AnimKeyEntity = AnimAssetData.CommonAnimDefault;

    /// <summary>Its multiples lie far apart, however many there are.</summary>
    const float goldenRatio = .618f;

    static readonly Prop minV = "_MinV",
        maxV = "_MaxV",
        zWrite = "_ZWrite";

    public void Init(FieldEntityAssetStructure? assetStructure)
    {
        if (Property is not PropertyDefaultAnimEntity property)
            return;
        InitAssetStructure(assetStructure);
        if (property.PlayOnAwake)
        {
            PlayAnimation();
            SpriteAnimVornField?.GoOnFrom(property.TmeId * goldenRatio % 1); // gulls side by side don't peck in step
        }
        if (property.IsSplit && SpriteRenderer is { Sprite: { } sprite } below)
            for (int i = 1; i < (int)sprite.Area.Height / MapConstants.DotPerCell; i++)
            {
                below = below.Node.Copy(below.Node).Get<SpriteView>()!;
                below.Node.Place = new(0, 0, 2);
                Visuals.Add(below);
            }
        int queue =
            property.IsBackground ? MapConstants.RenderQueue.Pool
            : property.IsFront ? MapConstants.RenderQueue.FrontEffect
            : MapConstants.RenderQueue.BackColorFilter;
        SetVisuals(zWrite, property is { IsFront: true, IsBackground: false } ? 1 : 0); // what lies on the ground hides nobody
        InitPicture(queue, DepthOf(property.ZOffset));
        InitProperty();
        UpdateSprite(true);
        SpriteAnimVornField!.UpdateSpriteCallback = UpdateSprite;
    }

    /// <summary>How many cells it reaches into the picture.</summary>
    internal static float DepthOf(int zOffset) => zOffset < 0 ? 0 : zOffset * -2 + (zOffset < 2 ? .25f : 0);

    public void PlayAnimation() => SpriteAnimVornField?.PlayByPlayMode(AnimKeyEntity, 1);

    /// <summary>Each row shows its band of the same sprite.</summary>
    void UpdateSprite(bool changeSprite)
    {
        if (SpriteRenderer is not { Sprite: { } sprite } main)
            return;
        float band = (float)MapConstants.DotPerCell / sprite.Texture.Height;
        for (int i = 0; i < Visuals.Count; i++)
        {
            if (Visuals[i] is not SpriteView row)
                continue;
            if (i > 0)
                (row.Node.Place, row.Flip, row.Color) = (new(0, 0, 2), main.Flip, main.Color);
            if (!changeSprite)
                continue;
            row.Sprite = sprite;
            row.Material[minV] = sprite.Uv.Y + band * i;
            row.Material[maxV] = i == Visuals.Count - 1 ? sprite.Uv.Top : sprite.Uv.Y + band * (i + 1);
        }
        MinimapEntity?.UpdateSprite();
    }
}
