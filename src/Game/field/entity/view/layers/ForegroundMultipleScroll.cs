/*
 * Doubles the pieces of a scrolling layer: the base class keeps the opaque set, this class a
 * transparent set with its own shader. Size, scrolling and actions on pieces are passed to both
 * sets, so that the two pictures stay in line. Only SetLayerEnable and GetLayerEnable tell them
 * apart.
 */
using System.Numerics;
using Engine;

namespace Vorn.Map;

/// <summary>Scenery in front of the tiles: what hides them and what shines through are drawn apart.</summary>
public partial class ForegroundMultipleScroll : MapMultipleScroll
{
    [MayBeEmpty]
    protected readonly LiveList<MapMultipleScrollMeshView> transparentPieces = new();

    public void Init(Texture picture, MapTileGroupLayerData layer, MapConstants.BlendStructure blend, Shader opaque, Shader transparent)
    {
        // The transparent pieces are made before the base Init, so they exist for any sizing or
        // scrolling during it.
        CreatePieces(transparentPieces, new("Transparent", Node), blend, transparent, layer.SceneryProperty!.zero_clip ? 1 : 0);
        Init(picture, layer, blend, opaque);
    }

    public override void ChangeMeshSize(Vector2 size)
    {
        base.ChangeMeshSize(size);
        Layout(transparentPieces);
    }

    private protected override float Scroll(ScrollAxis axis, float pixels, bool isAcross)
    {
        // The same axis and pixels go to both sets; a different shift would pull the see-through
        // edges away from the opaque parts.
        axis.Follow(pixels, transparentPieces, isAcross);
        return base.Scroll(axis, pixels, isAcross);
    }

    private protected override void ForEachPiece(Action<MapMultipleScrollMeshView, MapMultipleScroll> action)
    {
        base.ForEachPiece(action);
        foreach (var piece in transparentPieces)
            action(piece, this);
    }

    public override void SetLayerEnable(bool opaque, bool enable)
    {
        base.SetLayerEnable(opaque, enable);
        if (!opaque)
            foreach (var piece in transparentPieces)
                piece.Renderer.Enabled = enable;
    }

    /// <summary>
    /// SetLayerEnable switches the transparent pieces together, so the first one answers for the
    /// set; Init must have made it.
    /// </summary>
    public override bool GetLayerEnable(bool opaque) => opaque ? base.GetLayerEnable(true) : transparentPieces[0]!.Renderer.Enabled;
}
