/*
 * Extends foreground scenery with a mask texture whose window follows the figure and can grow or
 * shrink over time. Init hands the mask to the material of each piece, opaque and transparent
 * alike. After that UpdateScroll runs the show: it passes on where the figure stands in relation
 * to the camera and moves a running scaling one step further. ChangeMaskScale is the one way to
 * the shader for a new scale, and it has to run again whenever the pieces change size.
 */
using System.Numerics;
using Common;
using Engine;
using Vorn.Camera;

namespace Vorn.Map;

/// <summary>Scenery in front of the tiles with a window around the followed figure: a lamp in the dark, a clear spot in the mist.</summary>
public sealed partial class ForegroundAlphaMask : ForegroundMultipleScroll
{
    static readonly Prop maskTex = "_MaskTex",
        relativeX = "_RelativeSizeX",
        relativeY = "_RelativeSizeY",
        multiplies = "_BLEND_MODE_MULTIPLY_ON",
        multiply = "_Blend_Mode_Multiply",
        fitX = "_FitCenterOfSpriteX",
        fitY = "_FitCenterOfSpriteY",
        inverseScale = "_InverseMaskScale",
        viewX = "_ViewPointX",
        viewY = "_ViewPointY";

    /// <summary>
    /// The scaling runs while scalingSec is above 0; maskScale is the scale now shown, and the
    /// start and end values matter only during a run.
    /// </summary>
    float maskScale = 1,
        startMaskScale = 1,
        endMaskScale = 1,
        scalingSec,
        scalingElapsedSec;
    Easing.Fuction easing = Easing.Linear;
    Vector2 maskSize = Vector2.One,
        viewPoint;
    partial Texture? mask { get; set; }

    public void Init(
        Texture picture,
        MapTileGroupLayerData layer,
        MapConstants.BlendStructure blend,
        Shader opaque,
        Shader transparent,
        Sprite maskSprite
    )
    {
        // The mask and its size are stored before the shared Init, so that a ChangeMeshSize during
        // it would already divide by the real size.
        mask = maskSprite.Texture;
        maskSize = new(mask.Width, mask.Height);
        Init(picture, layer, blend, opaque, transparent);
        bool isMultiplied = MapConstants.CheckBlendType(blend.SrcBlend, blend.DstBlend, MapConstants.BlendType.Multiply);
        if (isMultiplied)
            SetLayerEnable(true, false); // nothing of it may hide the tiles
        // The relative size is the picture measured in masks: a picture 1024 wide with a mask of
        // 512 gives 2.
        ForEachPiece(
            (piece, _) =>
            {
                var m = piece.Material;
                m.Set(maskTex, mask);
                (m[relativeX], m[relativeY]) = (picture.Width / maskSize.X, picture.Height / maskSize.Y);
                m[multiplies] = m[multiply] = isMultiplied ? 1 : 0;
            }
        );
    }

    public override void ChangeMeshSize(Vector2 size)
    {
        // The base lays out the pieces first, because the fit in setScale is worked out from their
        // new size.
        base.ChangeMeshSize(size);
        ChangeMaskScale(maskScale);
    }

    /// <summary>1 shows the mask in its own size, 0 closes the window.</summary>
    public void ChangeMaskScale(float scale)
    {
        maskScale = scale;
        ForEachPiece(setScale);
    }

    static readonly Action<MapMultipleScrollMeshView, MapMultipleScroll> setScale = (piece, layer) =>
    {
        var (self, m) = ((ForegroundAlphaMask)layer, piece.Material);
        // A closed window has scale 0, which can't be inverted; the inverse and the fit then both
        // become 0.
        float inverse = self.maskScale == 0 ? 0 : 1 / self.maskScale;
        // The margin beside a centred mask, measured in scaled masks. For a piece 1000 wide, a
        // mask of 200 and scale 2, the margin is (1000 - 400) / 2 = 300, and 300 / 400 gives .75.
        var fit = inverse * (piece.Size - self.maskSize * self.maskScale) * .5f / self.maskSize;
        (m[fitX], m[fitY], m[inverseScale]) = (fit.X, fit.Y, inverse);
    };

    /// <summary>
    /// Starts from the scale now shown, so a call in the middle of another scaling goes on without
    /// a jump.
    /// </summary>
    public void ScalingAlphaMask(float scale, float seconds, Easing.Fuction? easing) => ScalingAlphaMask(maskScale, scale, seconds, easing);

    public void ScalingAlphaMask(float start, float end, float seconds, Easing.Fuction? easing)
    {
        (startMaskScale, endMaskScale, scalingElapsedSec, this.easing) = (start, end, 0, easing ?? Easing.Linear);
        // Equal ends or zero seconds leave nothing to animate, so the end scale is set at once;
        // this also stops a scaling that was running.
        scalingSec = start == end ? 0 : seconds;
        if (scalingSec == 0)
            ChangeMaskScale(end);
    }

    public override void UpdateScroll(Vector2 mapPoint)
    {
        base.UpdateScroll(mapPoint);
        var camera = CommonCamera.Instance!.CameraFieldMain.Node.WorldPlace;
        // The point's place relative to the field camera, raised by half a cell.
        viewPoint = mapPoint - new Vector2(camera.X, camera.Y - MapConstants.DotPerCell / 2);
        ForEachPiece(setViewPoint);
        if (scalingSec <= 0)
            return;
        scalingElapsedSec += Clock.Delta;
        // Time advances only here, so the scaling stands still while UpdateScroll isn't called.
        // From 1 to 0 in 2 seconds, after .5 seconds and with linear easing, the scale is .75. The
        // clamp cuts off easings that overshoot.
        ChangeMaskScale(float.Lerp(startMaskScale, endMaskScale, Math.Clamp(easing(Math.Min(1, scalingElapsedSec / scalingSec)), 0, 1)));
        // Checked after the last step is drawn, so the end of the easing is shown before the run
        // stops.
        if (scalingElapsedSec >= scalingSec)
            scalingSec = 0;
    }

    static readonly Action<MapMultipleScrollMeshView, MapMultipleScroll> setViewPoint = (piece, layer) =>
    {
        // Each piece stands at its own place, so the shared view point is turned into one relative
        // to the piece.
        var place = piece.Node.WorldPlace;
        piece.Material[viewX] = ((ForegroundAlphaMask)layer).viewPoint.X - place.X;
        piece.Material[viewY] = ((ForegroundAlphaMask)layer).viewPoint.Y - place.Y;
    };
}
