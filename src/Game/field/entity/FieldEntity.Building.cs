/*
 * Writes layers, shader values and transforms onto the renderers in Visuals, so that one entity
 * can be drawn both on the flat map and in the view from above. SetupBuilding enters that view by
 * handing over the fog textures and changing the layer; ResetBuilding takes both back and also
 * clears turn, stretch and shadow place. Rotation, scale and ratios have setters of their own.
 * IsAffected, set through SetAffected, decides which layer the visuals return to. The shadow is
 * not among the Visuals, so it is moved separately.
 */
using System.Numerics;
using Engine;

namespace Vorn.Entity.Field;

/// What <see cref="IBuildingEntity"/> asks for, and how things stand to the screen effect.
partial class FieldEntity
{
    static readonly Prop mainTex = "_MainTex",
        fogTex = "_FogTex",
        fogTex2 = "_FogTex2",
        useBuilding = "_UseBuilding",
        fogRatioProp = "_FogRatio",
        stencilRef = "_StencilRef",
        horizontalSprite = "_HorizontalSpriteRatio",
        horizontalPos = "_HorizontalPosRatio",
        verticalSprite = "_VerticalSpriteRatio",
        verticalPos = "_VerticalPosRatio";

    /// <summary>The screen effect covers it, and does not only stand behind it.</summary>
    protected bool IsAffected { get; private set; }

    /// <summary>Turned and stretched in the view from above.</summary>
    protected virtual Node? VisualNode => Visuals[0]?.Node.Parent;

    /// <summary>
    /// The layer is picked from the two for the flat map, so a call between SetupBuilding and
    /// ResetBuilding takes the visuals off the layer that SetupBuilding gave them.
    /// </summary>
    protected void SetAffected(bool isAffected)
    {
        IsAffected = isAffected;
        SetVisuals(stencilRef, isAffected ? 0 : 2);
        SetVisualLayer(isAffected ? Layer.BackScreenEntity : Layer.Default);
    }

    /// <summary>
    /// Sets the layer on the renderers' nodes and not on the entity's own Node, because Begin
    /// derives the depth of a step from Node.Layer.
    /// </summary>
    void SetVisualLayer(Layer layer)
    {
        foreach (var renderer in Visuals)
            renderer.Node.Layer = layer;
    }

    protected void SetVisuals(Prop name, float value)
    {
        foreach (var renderer in Visuals)
            renderer.Material[name] = value;
    }

    protected void SetVisuals(Prop name, Texture? texture)
    {
        foreach (var renderer in Visuals)
            renderer.Material.Set(name, texture);
    }

    /// <summary>It flies over the land that is seen from above, and lies no longer flat on the map.</summary>
    public void SetSeenFromAbove(bool isFlying) =>
        SetVisualLayer(
            isFlying ? Layer.MapWorldObject
            : IsAffected ? Layer.BackScreenEntity
            : Layer.Default
        );

    public virtual void SetupBuilding(Texture? texture, Texture? secondary)
    {
        SetFog(texture, secondary, 1);
        SetVisualLayer(IsAffected ? Layer.BackScreenMapWorldObject : Layer.MapWorldObject);
    }

    /// <summary>
    /// Goes back to fixed values, not to those that stood before SetupBuilding: no turn, a scale of
    /// 1 and the shadow at its local origin. The texture filter is not touched; that takes a call
    /// of SetTextureFilter.
    /// </summary>
    public virtual void ResetBuilding()
    {
        SetFog(null, null, 0);
        SetVisualLayer(IsAffected ? Layer.BackScreenEntity : Layer.Default);
        SetVisualLocalRotation(Quaternion.Identity);
        SetVisualLocalScale(Vector3.One);
        SetShadowLocalPosition(default);
    }

    void SetFog(Texture? texture, Texture? secondary, int use)
    {
        SetVisuals(fogTex, texture);
        SetVisuals(fogTex2, secondary);
        SetVisuals(useBuilding, use);
    }

    /// <summary>Its pictures may be shared: whoever leaves the view from above gives them back with hard pixels.</summary>
    public void SetTextureFilter(Filter filter)
    {
        foreach (var renderer in Visuals)
        {
            // A sprite view names its texture through its sprite, other renderers through
            // _MainTex; where there is none, nothing is set.
            var picture = renderer is SpriteView sprite ? sprite.Sprite?.Texture : renderer.Material.Texture(mainTex);
            picture?.Filter = filter;
        }
    }

    /// <summary>
    /// Without a shadow the answer is zero, and the setter below does nothing.
    /// </summary>
    public virtual Vector3 GetShadowLocalPosition() => ShadowEntity?.Node.Place ?? default;

    public virtual void SetShadowLocalPosition(Vector3 localPos) => ShadowEntity?.Node.Place = localPos;

    public void SetVisualLocalRotation(Quaternion quaternion) => VisualNode?.Rotation = quaternion;

    public void SetVisualLocalScale(Vector3 localScale) => VisualNode?.Scale = localScale;

    public void SetScreenRatio(float horizontalSpriteRatio, float horizontalPosRatio, float verticalSpriteRatio, float verticalPosRatio)
    {
        SetVisuals(horizontalSprite, horizontalSpriteRatio);
        SetVisuals(horizontalPos, horizontalPosRatio);
        SetVisuals(verticalSprite, verticalSpriteRatio);
        SetVisuals(verticalPos, verticalPosRatio);
    }

    public void SetFogRatio(float fogRatio) => SetVisuals(fogRatioProp, fogRatio);

    public void SetShaderParam(Prop name, float value) => SetVisuals(name, value);

    public virtual float GetDefaultScale() => 1;

    public virtual float GetPivotDifference() => 0;
}
