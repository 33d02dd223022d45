/*
 * Answers questions about the picture's place in the window and switches back to the previous main
 * texture, all from the shared Now.
 */
using Engine;

namespace Vorn.Camera;

partial class FrontRenderTarget
{
    public static (int X, int Y) GetAspectRatioFraction() => Now.currentAspectRatio;

    public static float GetMainGameLeftMergin() => Now.current.ul * GetEffectiveScreenWidth();

    /// <summary>
    /// Multiplies crosswise instead of dividing; 2520 by 1080 gives 22680 on both sides, so exactly
    /// 21:9 is not wider.
    /// </summary>
    public static bool ScreenIsWiderThan21vs9() => Window.Size.Height * 21 < Window.Size.Width * 9;

    /// <summary>How much of the window's width each bar beside a very wide picture takes.</summary>
    public static float GetSideSpacerRate()
    {
        if (Now.isPortrait)
            return 0;
        float beside = Window.Size.Width - GetEffectiveScreenWidth();
        // A 1000 wide window with an 800 wide picture gives 200 / 2 / 1000 = 0.1.
        return beside > 0 ? beside / 2 / Window.Size.Width : 0;
    }

    public static void SetPreviousMainGameTexture()
    {
        Now.currentType = Now.prevType;
        Material?.Set(kMainGameTexName, previousMainGameTexture);
    }
}
