/*
 * Draws the map into textures for callers, by two ways. Take switches some figures off and lets
 * the screenshot procedure draw; the texture stays with that procedure. ScreenShot borrows the
 * cameras, renderer and placement that the running field uses, draws once into a new target and
 * then restores them. Its steps depend on each other: cameras and loops first, then the renderer's
 * size, then the places of the figures, then the drawing.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Pictures of the map, at any scale. Whatever is moved for them is put back at once.</summary>
public sealed class FieldPictures(FieldGround ground, FieldView view, FieldPlacement placement, FieldMinimap minimap)
{
    /// <summary>Without these figures. It holds until the next one is taken.</summary>
    public static Texture? Take(float scale, ReadOnlySpan<Node?> hidden, ScreenShotOverrideChangeSize? overrideCallback)
    {
        foreach (var node in hidden)
            node?.Active = false;
        try
        {
            MapScreenShotProcedure.Instance.RunScreenShot(scale, 0, -1, overrideCallback);
        }
        finally
        {
            // The finally block brings the figures back even when the drawing throws.
            foreach (var node in hidden)
                node?.Active = true;
        }
        return MapScreenShotProcedure.Instance.ScreenShotTexture;
    }

    /// <summary>The picture belongs to the caller. A mask of 0 and a loop type below 0 leave both as they are; a whole one is not moved to what a narrow window shows.</summary>
    public RenderTarget ScreenShot(float scale, int cullingMask, int loopType, bool whole, ScreenShotOverrideChangeSize? overrideCallback)
    {
        var (tiles, main) = (CommonCamera.Instance!.CameraFieldTileMap, CommonCamera.Instance!.CameraFieldMain);
        var (renderer, following) = (view.Renderer!, view.Following!);
        float half = main.HalfHeight,
            cameraHeight = 2 * half,
            aspect = Math.Min(FrontRenderTarget.GetAspectRatio(), AspectLimit);
        float width = cameraHeight * aspect,
            height = cameraHeight,
            ortho = half;
        // The callback may replace all three sizes. The restoring below uses half, cameraHeight
        // and aspect instead, which it can't change.
        overrideCallback?.Invoke(cameraHeight, aspect, ref width, ref height, ref ortho);
        var (mask, place, followed) = (tiles.Mask, tiles.Node.WorldPlace, following.TargetEntity?.Node.WorldPlace ?? default);
        // One unit of the map is one pixel at scale 1. Fractions are rounded up: a width of 301 at
        // scale 0.5 gives 151 pixels.
        int pixelsAcross = (int)MathF.Ceiling(width * scale),
            pixelsUp = (int)MathF.Ceiling(height * scale);
        var picture = new RenderTarget("map picture", pixelsAcross, pixelsUp);
        // Nothing has been changed yet, so this way out needs no restoring. A mask of 1 or more
        // goes on to the flat drawing even in the bird view.
        if (view.MapViewType == ViewType.Bird && cullingMask < 1)
        {
            CommonCamera.Instance.CameraBirdView.Draw(picture);
            return picture;
        }
        try
        {
            if (cullingMask >= 1)
                tiles.Mask = cullingMask;
            tiles.HalfHeight = main.HalfHeight = ortho * scale;
            if (loopType >= 0)
                SetLoops((LoopType)loopType);
            view.UpdateCamera();
            if (following.TargetEntity is { } target)
                renderer.ChangeMapViewSize(new Vector2(width, height) * scale, target, false);
            // An odd number of pixels has its middle in a pixel.
            float left = whole
                ? 0
                : FrontRenderTarget.GetMainGameLeftOffset()
                    * tiles.HalfHeight
                    * tiles.Aspect
                    * 2
                    / FrontRenderTarget.GetEffectiveScreenSize().X;
            // The window's left offset becomes map units: 100 of a screen 1000 wide, with a half
            // height of 50 and an aspect of 1.5, is a tenth of 150, so 15.
            tiles.Node.WorldPlace = new(left + (pixelsAcross % 2 == 1 ? .5f : 0), pixelsUp % 2 == 1 ? -.5f : 0, place.Z);
            // Sight is measured from the main camera, so this must come after its half height and
            // place have changed.
            placement.UpdateVisualInstancePosition();
            if (tiles.Mask.Has(Layer.MinimapRender))
                minimap.PlaceMarkers(placement.GetSight().Centre);
            tiles.Draw(picture);
        }
        finally
        {
            (tiles.Mask, tiles.Node.WorldPlace, tiles.HalfHeight, main.HalfHeight) = (mask, place, half, half);
            // Loops come from the map again, not from a saved value; without a map there are none.
            SetLoops(ground.Map?.LoopType ?? LoopType.None);
            view.UpdateCamera();
            renderer.ChangeMapViewSize(new Vector2(cameraHeight * aspect, cameraHeight), followed, false);
            placement.UpdateVisualInstancePosition();
        }
        return picture;

        void SetLoops(LoopType loops)
        {
            renderer.ChangeLoopType((int)loops);
            var (across, down) = MapUtility.GetIsLoop(loops);
            following.SetIsMapLoop(across, down);
        }
    }
}
