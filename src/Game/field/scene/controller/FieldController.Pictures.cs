/*
 * Draws the field into render targets at a chosen scale, and refits the normal view when the scale
 * of its render target changes. ScreenShot does the drawing: it borrows the cameras, the view
 * renderer and the camera follower that the running field itself uses, sets them up for one
 * picture, draws, and puts them back in a finally block. CreateScreenShot goes through
 * MapScreenShotProcedure and adds only the hiding of the player. Whatever ScreenShot newly changes
 * needs its counterpart in that finally block, or the field goes on with the picture's settings.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Entity.Field;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// Pictures of the map, at any scale. Whatever is moved for them is put back at once.
partial class FieldController
{
    public Texture? CreateScreenShot(float scale, bool targetVisibility, ScreenShotOverrideChangeSize? overrideCallback = null)
    {
        // With true the player and its puppet are left out of the picture; with false nobody is
        // hidden.
        Node?[] hidden = targetVisibility ? [player?.VisualParent, GetPlayerPuppetEntity()?.VisualParent] : [];
        foreach (var node in hidden)
            node?.Active = false;
        try
        {
            // To ScreenShot a mask of 0 and a loop type of -1 mean that the map is drawn as it is
            // set now.
            MapScreenShotProcedure.Instance.RunScreenShot(scale, 0, -1, overrideCallback);
        }
        finally
        {
            foreach (var node in hidden)
                node?.Active = true;
        }
        return MapScreenShotProcedure.Instance.ScreenShotTexture;
    }

    public void OnChangeRTScale(RenderTarget texture, float scale)
    {
        if (MapViewType != ViewType.Normal || player is null)
            return;
        // The share of the texture that the scaled field fills: a field 180 high at scale 2 in a
        // texture 720 high gives 360 / 720 = 0.5. The offset below is then (1 - 0.5) / 2 = 0.25,
        // which keeps that part in the middle.
        float height = FrontRenderTarget.GetSize(FrontRenderTarget.Type.kField).Y,
            part = height * scale / texture.Height;
        mainViewMapRenderer?.ChangeMapViewSize(
            new Vector2(height * Math.Min(FrontRenderTarget.GetAspectRatio(), AspectLimit), height) * scale,
            player,
            false
        );
        FrontRenderTarget.SetFieldTarget(false, true);
        FrontRenderTarget.SetMainRenderTexScale(new(part), new((1 - part) / 2));
    }

    /// <summary>The picture belongs to the caller. A mask of 0 and a loop type below 0 leave both as they are; a whole one is not moved to what a narrow window shows.</summary>
    internal RenderTarget ScreenShot(float scale, int cullingMask, int loopType, bool whole, ScreenShotOverrideChangeSize? overrideCallback)
    {
        var (tiles, main) = (CommonCamera.Instance!.CameraFieldTileMap, CommonCamera.Instance!.CameraFieldMain);
        var (view, following) = (mainViewMapRenderer!, cameraFollowing!);
        float half = main.HalfHeight,
            cameraHeight = 2 * half,
            aspect = Math.Min(FrontRenderTarget.GetAspectRatio(), AspectLimit);
        float width = cameraHeight * aspect,
            height = cameraHeight,
            ortho = half;
        // The callback gets the camera's own measures and may replace them; it has to run before
        // the size of the picture is worked out from them.
        overrideCallback?.Invoke(cameraHeight, aspect, ref width, ref height, ref ortho);
        // Read before anything is changed, since the finally block restores from these. Without a
        // target the view goes back to the origin.
        var (mask, place, followed) = (tiles.Mask, tiles.Node.WorldPlace, following.TargetEntity?.Node.WorldPlace ?? default);
        // Rounded up, so that a part of a pixel at the edge is not lost: 320.4 becomes 321.
        int pixelsAcross = (int)MathF.Ceiling(width * scale),
            pixelsUp = (int)MathF.Ceiling(height * scale);
        var picture = new RenderTarget("map picture", pixelsAcross, pixelsUp);
        try
        {
            if (cullingMask >= 1)
                tiles.Mask = cullingMask;
            tiles.HalfHeight = main.HalfHeight = ortho * scale;
            if (loopType >= 0)
                SetLoops((LoopType)loopType);
            UpdateCamera();
            Resize(new Vector2(width, height) * scale);
            // An odd number of pixels has its middle in a pixel.
            float left = whole
                ? 0
                : FrontRenderTarget.GetMainGameLeftOffset()
                    * tiles.HalfHeight
                    * tiles.Aspect
                    * 2
                    / FrontRenderTarget.GetEffectiveScreenSize().X;
            // A picture 321 pixels across and 181 up moves the camera by +0.5 and -0.5; even sizes
            // add nothing. Z stays as it was.
            tiles.Node.WorldPlace = new(left + (pixelsAcross % 2 == 1 ? .5f : 0), pixelsUp % 2 == 1 ? -.5f : 0, place.Z);
            UpdateVisualInstancePosition();
            if (tiles.Mask.Has(Layer.MinimapRender))
                PlaceMarkers();
            tiles.Draw(picture);
        }
        finally
        {
            (tiles.Mask, tiles.Node.WorldPlace, tiles.HalfHeight, main.HalfHeight) = (mask, place, half, half);
            // The loops come from the map again, not from a saved value; without a map there are
            // none.
            SetLoops(Map?.LoopType ?? LoopType.None);
            UpdateCamera();
            view.ChangeMapViewSize(new Vector2(cameraHeight * aspect, cameraHeight), followed, false);
            UpdateVisualInstancePosition();
        }
        return picture;

        // The renderer and the camera follower must be told of the same loops, so they are set
        // only together.
        void SetLoops(LoopType loops)
        {
            view.ChangeLoopType((int)loops);
            var (across, down) = MapUtility.GetIsLoop(loops);
            following.SetIsMapLoop(across, down);
        }
        void Resize(Vector2 size)
        {
            // With nobody to follow, the view keeps the size it has.
            if (following.TargetEntity is { } target)
                view.ChangeMapViewSize(size, target, false);
        }
    }
}
