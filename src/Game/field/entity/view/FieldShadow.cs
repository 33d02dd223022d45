/*
 * Decides which shadow a figure has and puts it on a sprite view. FieldShadowInfo turns a type
 * number and a sprite name into a choice; FieldShadowEntity remembers the last choice given to
 * SwitchShadow, so that Show can bring it back after Hide.
 */
using Engine;
using Vorn.Entity;

namespace Vorn.Map;

/// <summary>Which shadow somebody has: none, the usual one, or one of the figure's own sprites.</summary>
public sealed partial class FieldShadowInfo
{
    public FieldShadowEntity.ShadowType ShadowType { get; }
    public partial Sprite? ShadowSprite { get; private set; }

    public FieldShadowInfo(int shadowType, string shadowName, SpriteAnimStructure? structure)
    {
        // Valid numbers are 0 to 2. With 3, for example, the error is logged and ShadowType stays
        // None, so no shadow is shown.
        if (shadowType is < 0 or > (int)FieldShadowEntity.ShadowType.Unique)
        {
            Log.Error($"There is no shadow type {shadowType}");
            return;
        }
        ShadowType = (FieldShadowEntity.ShadowType)shadowType;
        if (ShadowType != FieldShadowEntity.ShadowType.Unique)
            return;
        // Without a structure or a matching sprite this is null, yet the type remains Unique.
        ShadowSprite = structure?.SpriteModel.GetSprite(shadowName);
        if (ShadowSprite is null)
            Log.Error($"A figure has no sprite for its own shadow \"{shadowName}\"");
    }

    public void Destroy() => ShadowSprite = null;
}

/// <summary>The shadow below a figure.</summary>
public sealed partial class FieldShadowEntity : Component
{
    public enum ShadowType
    {
        None,
        Default,
        Unique,
    }

    FieldShadowInfo? shadowInfo;
    partial Sprite? spriteDefalut { get; set; }

    public partial SpriteView? ShadowVisualInstance { get; set; }

    /// <summary>It has begun to live.</summary>
    public bool Awaken { get; private set; }

    public void SwitchShadow(FieldShadowInfo info)
    {
        shadowInfo = info;
        // None only turns the node off; the view keeps its former sprite.
        ShadowVisualInstance?.Node.Active = info.ShadowType != ShadowType.None;
        if (info.ShadowType != ShadowType.None)
            ShadowVisualInstance?.Sprite = info.ShadowType == ShadowType.Default ? spriteDefalut : info.ShadowSprite;
    }

    /// <summary>
    /// Throws before the first SwitchShadow. If the remembered type is None, the shadow stays off.
    /// </summary>
    public void Show() =>
        SwitchShadow(shadowInfo ?? throw new InvalidOperationException("shadow info is null! please call after switch function"));

    public void Hide() => ShadowVisualInstance?.Node.Active = false;

    protected override void OnWake()
    {
        Awaken = true;
        ShadowVisualInstance?.Node.Layer = Layer.TileMap; // what bends the ground bends it, too
    }
}
