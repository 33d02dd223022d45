/*
 * Passes filter and overlay settings on to the shared post-process material. Range setters write
 * the low and high bound together, one shader property for each.
 */
using Engine;

namespace Vorn.Camera;

partial class PostProcessLite
{
    public static void ApplyTextureFilterModeByFakeCRT(Texture texture) => texture.Filter = CurrentFilterMode;

    /// <summary>
    /// Does nothing while there is no material.
    /// </summary>
    public static void SetOverlayFilterColor(Color color) => Now.material?.Set("_OverlayFilterColor", color);

    public static void SetOverlayVerticalSamplingRange(float l, float h) => SetRange("_OverlayVL", l, "_OverlayVH", h);

    public static void SetOverlayHorizontalSamplingRange(float l, float h) => SetRange("_OverlayUL", l, "_OverlayUH", h);

    public static void SetDiffusePixelDistance(float v) => Set("_PixelDistance", v);
}
