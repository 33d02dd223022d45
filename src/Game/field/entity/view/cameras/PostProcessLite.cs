using System.Fade;
using Engine;

namespace Vorn.Camera;

/// <summary>How the game's picture and the overlay are put together on the screen: brightness, blur, colours, an old screen's look.</summary>
public static partial class PostProcessLite
{
    public const int kBrightnessDefault = 50;
    const float kMenuFadeTime = .175f;

    /// <summary>From and to, for each menu transition: blur, darkness over the game, alpha of the overlay.</summary>
    static readonly (float From, float To)[][] s_menu_transitions =
    [
        [(0, .8f), (0, .35f), (1, 0)],
        [(.8f, 1), (.35f, .7f), (0, 1)],
        [(1, .8f), (.7f, .35f), (1, 0)],
        [(.8f, 0), (.35f, 0), (0, 1)],
    ];

    sealed class State
    {
        public readonly Dictionary<string, Action<bool>> onFakeCRTs = [];
        public Material? material;
        public int brightness = kBrightnessDefault;
        public bool fakeCRT;
        public float fadedEdge;
        public (float From, float To)[] transitParams = s_menu_transitions[3];
        public double transitStart;
    }

    static readonly Kept<State> kept = new(static () => new());
    static State Now => kept.Value;

    public static void RegisterMaterial(Material screen)
    {
        Now.material = screen;
        SetMainGameFilterColor(Color.Clear);
        Apply();
    }

    public static Material? GetMaterial() => Now.material;

    public static int GetBrightness() => Now.brightness;

    /// <summary>0 to 100, 50 being normal; gives the former value.</summary>
    public static int SetBrightness(int value)
    {
        (int before, Now.brightness) = (Now.brightness, value);
        Apply();
        return before;
    }

    internal static float Magnification(int value) => value < 50 ? .25f + value * .75f / 50 : 1 + (value - 50) * 1.5f / 50;

    public static bool GetFakeCRT() => Now.fakeCRT;

    /// <summary>Gives the former value.</summary>
    public static bool SetFakeCRT(bool value)
    {
        (bool before, Now.fakeCRT) = (Now.fakeCRT, value);
        Apply();
        foreach (var listener in Now.onFakeCRTs.Values)
            listener(value);
        return before;
    }

    /// <summary>One listener a key; null takes it away.</summary>
    public static void SetOnFakeCRT(string key, Action<bool>? callback)
    {
        Now.onFakeCRTs.Remove(key);
        if (callback != null)
            Now.onFakeCRTs.Add(key, callback);
    }

    public static Filter CurrentFilterMode => Now.fakeCRT ? Filter.Smooth : Filter.Point;

    /// <summary>Mostly nothing special is to be seen; then a much shorter shader does. Once a frame.</summary>
    internal static void Simplify()
    {
        if (Now.material is not { } m)
            return;
        bool isFaded = m["_PartialFadeOverlay"] != 0 && UI.PopupManager.Instance is not { IsAsking: true }; // a question is seen whole
        if (m["PARTIAL_FADE_OVERLAY"] != (isFaded ? 1 : 0))
            m["PARTIAL_FADE_OVERLAY"] = isFaded ? 1 : 0;
        bool isPlain =
            m["_Brightness"] == 1
            && m["_OverlayAlpha"] == 1
            && m["_CancelOverlayAlphaCorrection"] == 1
            && m["FAKE_CRT"] + m["BLUR_MAIN_GAME"] + m["PARTIAL_FADE_OVERLAY"] + m["SEPIA_NON_COVERD_BLACK"] == 0
            && m.Color("_MainGameFilterColor").A + m.Color("_MainGameMonochromeColor").A + m.Color("_OverlayFilterColor").A == 0;
        if (m["PLAIN"] != (isPlain ? 1 : 0))
            m["PLAIN"] = isPlain ? 1 : 0;
        if (m["PARTIAL_FADE_OVERLAY"] != 0 && FadeManager.IsAvailable) // it must not fade with the overlay towards the edges
            m.Set("_ScreenCover", FadeManager.Instance!.Cover);

        var (seen, picture) = (m.Part("_MainGameTex"), m.Texture("_MainGameTex"));
        bool isWhole =
            picture != null
            && IsWhole(Window.Size.Width, picture.Width, seen.X + seen.Width * m["_MainGameUL"], seen.X + seen.Width * m["_MainGameUH"])
            && IsWhole(
                Window.Size.Height,
                picture.Height,
                seen.Y + seen.Height * m["_MainGameVL"],
                seen.Y + seen.Height * m["_MainGameVH"]
            );
        if (m["WHOLE_PIXELS"] != (isWhole ? 1 : 0))
            m["WHOLE_PIXELS"] = isWhole ? 1 : 0;
    }

    /// <summary>Each pixel of the picture has the same number of the window's.</summary>
    static bool IsWhole(int pixels, int size, float low, float high) => IsWhole(size * low) && IsWhole(pixels / (size * (high - low)));

    static bool IsWhole(float v) => Math.Abs(v - MathF.Round(v)) < 1e-4f;

    static void Apply()
    {
        Set("_Brightness", Magnification(Now.brightness));
        Set("_FakeCRT", Now.fakeCRT ? 1 : 0);
        Set("FAKE_CRT", Now.fakeCRT ? 1 : 0);
        Now.material?.Texture("_MainGameTex")?.Filter = Filter.Smooth;
        Now.material?.Texture("_OverlayTex")?.Filter = CurrentFilterMode;
    }

    public static void SetMainGameBlur(float distance)
    {
        Set("_BlurDistance", distance);
        Set("_BlurMainGame", distance > 0 ? 1 : 0);
        Set("BLUR_MAIN_GAME", distance > 0 ? 1 : 0);
    }

    /// <summary>A colour's alpha is its strength.</summary>
    public static void SetMainGameFilterColor(Color color) => Now.material?.Set("_MainGameFilterColor", color);

    public static void SetMainGameMonochromeColor(Color color) => Now.material?.Set("_MainGameMonochromeColor", color);

    public static void SetOverlayAlpha(float alpha) => Set("_OverlayAlpha", alpha);

    /// <summary>What part of the overlay's height is not seen in full at the top.</summary>
    public static float FadedEdge => Now.fadedEdge;

    /// <summary>The overlay is seen in a band around the centre only; all sizes are parts of the screen's height.</summary>
    public static void EnableOverlayPartialFade(float center, float main, float margin) => SetPartialFade(1, center, main, margin);

    public static void DisableOverlayPartialFade() => SetPartialFade(0, .5f, .4f, .1f);

    static void SetPartialFade(int on, float center, float main, float margin)
    {
        float low = Now.material?["_OverlayVL"] ?? 0,
            height = (Now.material?["_OverlayVH"] ?? 1) - low;
        Now.fadedEdge = on == 0 ? 0 : Math.Max(0, 1 - center - main);
        Set("_PartialFadeOverlay", on);
        Set("PARTIAL_FADE_OVERLAY", on);
        Set("_FadeCenter", low + height * center);
        Set("_NonFadeAreaSize", height * main);
        Set("_FadeAreaSize", height * margin);
    }

    public static void EnableOverlayAlphaCorrection() => Set("_CancelOverlayAlphaCorrection", 0);

    public static void DisableOverlayAlphaCorrection() => Set("_CancelOverlayAlphaCorrection", 1);

    /// <summary>Beyond 0 and 1 there is nothing.</summary>
    public static void SetMainGameHorizontalSamplingRange(float l, float h) => SetRange("_MainGameUL", l, "_MainGameUH", h);

    public static void SetMainGameVerticalSamplingRange(float l, float h) => SetRange("_MainGameVL", l, "_MainGameVH", h);

    public static void SetMainGameColorDiffuseDistanceBias(int ppu) => Set("_MainGameDiffuseBias", 6f / ppu);

    /// <summary>Lets the backdrop shine through, or replaces it.</summary>
    public static void SetNormaBlend() => SetRange("_SrcBlendFactor", 5, "_DstBlendFactor", 10);

    public static void SetDecalBlend() => SetRange("_SrcBlendFactor", 1, "_DstBlendFactor", 0);

    public static void SetMenuBackgroundParams() => SetMenu(1, .7f, 1);

    public static void SetMockMenuBackgroundParams() => SetMenu(0, 0, 1);

    /// <summary>0 and 1 lead from the game into a menu, 2 and 3 back.</summary>
    public static void StartMenuTransition(int index) => (Now.transitParams, Now.transitStart) = (s_menu_transitions[index], Clock.Time);

    /// <summary>True at the end of the transition.</summary>
    public static bool UpdateMenuTransition()
    {
        float t = (float)Math.Min(1, (Clock.Time - Now.transitStart + 1e-6) / kMenuFadeTime);
        SetMenu(At(0), At(1), At(2));
        return t >= 1;
        float At(int i) => float.Lerp(Now.transitParams[i].From, Now.transitParams[i].To, t);
    }

    static void SetMenu(float blur, float darkness, float overlay)
    {
        SetMainGameBlur(blur);
        SetMainGameFilterColor(new(0, 0, 0, darkness));
        SetOverlayAlpha(overlay);
    }

    static void Set(Prop name, float value) => Now.material?[name] = value;

    static void SetRange(Prop low, float l, Prop high, float h)
    {
        Set(low, l);
        Set(high, h);
    }
}
